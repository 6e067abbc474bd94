namespace Engine;

/// <summary>One passage of a sound. At the end of each frame the game says how it should sound; the mixer alone moves it on.</summary>
sealed class Voice(Sound sound, SoundSource source, double place = 0)
{
    const float FastestStep = 16;

    public readonly Sound sound = sound;
    /// <summary>Plays beside the source's own clip, and never again from the start.</summary>
    public bool once;
    /// <summary>A factor on the source's volume.</summary>
    public float share = 1;
    /// <summary>Where on the mixer's clock it begins; 0 for at once.</summary>
    public long start;
    public volatile bool ended;

    double place = place;
    bool heard, leaving, loops;
    double step;
    SoundGroup group;
    Reverb reverb;
    float cutLow, cutHigh, resonanceLow, resonanceHigh;
    float wantedLeft, wantedRight, left, right;
    Filter low, high;

    /// <summary>In moments of the sound.</summary>
    public double Place => place;

    /// <summary>Takes over what the source and its neighbours say now.</summary>
    public void Listen()
    {
        if (leaving) return;
        step = Math.Clamp(source.pitch, -FastestStep, FastestStep) * sound.rate / Sound.Rate;
        loops = source.loop && !once;
        float level = source.mute || step == 0 ? 0 : MathF.Max(source.volume, 0) * MathF.Max(share, 0);
        wantedLeft = level * Math.Clamp(1 - source.pan, 0, 1);
        wantedRight = level * Math.Clamp(1 + source.pan, 0, 1);
        group = source.group ?? Mixer.Main;
        reverb = source.Get<Reverb>() is { IsOn: true } room ? room : null;
        Follow(source.Get<LowPass>(), ref low, ref cutLow, ref resonanceLow);
        Follow(source.Get<HighPass>(), ref high, ref cutHigh, ref resonanceHigh);
        if (heard) return;
        heard = true;
        // From the middle of a sound it comes up softly; a beginning keeps its edge.
        if (place == 0) (left, right) = (wantedLeft, wantedRight);
    }

    static void Follow(Cut cut, ref Filter filter, ref float frequency, ref float resonance)
    {
        if (cut is not { IsOn: true })
        {
            filter = null;
            return;
        }
        filter ??= new Filter();
        frequency = cut.cutoff;
        resonance = cut.resonance;
    }

    /// <summary>Fades within one block and is then forgotten.</summary>
    public void Leave()
    {
        leaving = true;
        wantedLeft = wantedRight = 0;
        if (!heard) ended = true;
    }

    public void Mix(long now, Block spare)
    {
        if (!heard || ended || start >= now + Block.Size) return;
        bool filtered = low != null || high != null;
        var target = filtered ? spare : reverb?.input ?? group.sum;
        if (filtered) spare.Clear();
        Play(target, (int)Math.Max(start - now, 0));
        if (filtered)
        {
            high?.KeepAbove(spare, cutHigh, resonanceHigh);
            low?.KeepBelow(spare, cutLow, resonanceLow);
            (reverb?.input ?? group.sum).Add(spare, 1, 1, 1, 1);
        }
        if (reverb != null) reverb.output = group;
        left = wantedLeft;
        right = wantedRight;
        if (leaving) ended = true;
    }

    void Play(Block target, int from)
    {
        float[] samples = sound.samples;
        int moments = sound.Moments, ready = sound.Ready, channels = sound.channels;
        float stepLeft = (wantedLeft - left) / Block.Size, stepRight = (wantedRight - right) / Block.Size;
        for (int i = from; i < Block.Size; i++)
        {
            if (!Inside(moments)) return;
            int here = (int)place;
            // Still being made: it goes on where it stopped.
            if (here >= ready) return;
            int next = here + 1 < moments ? here + 1 : loops ? 0 : here;
            if (next >= ready) next = here;
            float part = (float)(place - here);
            float a = samples[here * channels], b = a;
            a += (samples[next * channels] - a) * part;
            if (channels == 1) b = a;
            else
            {
                b = samples[here * 2 + 1];
                b += (samples[next * 2 + 1] - b) * part;
            }
            target.left[i] += a * (left + stepLeft * i);
            target.right[i] += b * (right + stepRight * i);
            target.silent = false;
            place += step;
        }
    }

    /// <summary>Without anybody listening, only the time passes.</summary>
    public void Skip(long now, int frames)
    {
        if (leaving) ended = true;
        if (!heard || ended || start >= now + frames) return;
        place += step * (frames - Math.Max(start - now, 0));
        Inside(sound.Moments);
    }

    bool Inside(int moments)
    {
        if (place >= 0 && place < moments) return true;
        if (loops && moments > 0)
        {
            place %= moments;
            if (place < 0) place += moments;
            return true;
        }
        // Backwards from the very end is a beginning.
        if (place == moments && step < 0 && moments > 0)
        {
            place = moments - 1;
            return true;
        }
        ended = true;
        return false;
    }
}
