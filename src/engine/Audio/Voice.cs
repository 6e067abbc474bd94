namespace Engine;

/// <summary>One playback of a sound. The game sets its parameters once a frame; only the mixer moves it forwards.</summary>
sealed class Voice(Sound sound, SoundSource source, double place = 0)
{
    const float FastestStep = 16;

    public readonly Sound sound = sound;
    /// <summary>Whether it plays in addition to the source's clip, and never loops.</summary>
    public bool once;
    /// <summary>Factor on the source's volume.</summary>
    public float share = 1;
    /// <summary>Frame of the mixer's clock at which it starts; 0 to start at once.</summary>
    public long start;
    public volatile bool ended;

    double place = place;
    StreamBuffer stream;
    long end = sound.Frames;
    bool heard, leaving, loops;
    double step;
    SoundGroup group;
    Reverb reverb;
    float cutLow, cutHigh, resonanceLow, resonanceHigh;
    float wantedLeft, wantedRight, left, right;
    Filter low, high;

    public float Loudness => heard && !ended ? MathF.Max(left, right) : 0;

    /// <summary>Position in the sound, in frames.</summary>
    public double Place => stream == null ? place : place % sound.Frames;

    public void Prepare()
    {
        sound.Prepare();
        stream = sound.OpenStream();
        // A scheduled sound has to start on time, so its first samples are rendered now.
        if (start > 0) stream?.Follow((long)place);
    }

    /// <summary>Reads the settings of the source, and of the effects on its node.</summary>
    public void Listen()
    {
        if (leaving) return;
        step = Math.Clamp(source.pitch, -FastestStep, FastestStep) * sound.rate / Sound.Rate;
        loops = source.loop && !once;
        if (stream != null) FindEnd();
        float level = source.mute || step == 0 ? 0 : MathF.Max(source.volume, 0) * MathF.Max(share, 0);
        wantedLeft = level * Math.Clamp(1 - source.pan, 0, 1);
        wantedRight = level * Math.Clamp(1 + source.pan, 0, 1);
        group = source.group ?? Mixer.Main;
        reverb = source.Get<Reverb>() is { IsActiveAndEnabled: true } room ? room : null;
        Follow(source.Get<LowPassFilter>(), ref low, ref cutLow, ref resonanceLow);
        Follow(source.Get<HighPassFilter>(), ref high, ref cutHigh, ref resonanceHigh);
        if (heard) return;
        heard = true;
        // A sound that starts in the middle fades in; one that starts at its beginning keeps its attack.
        if (place == 0) (left, right) = (wantedLeft, wantedRight);
    }

    /// <summary>Updates where a streamed sound ends. In the stream one loop follows the other, so that the end is only known when the source stops looping.</summary>
    void FindEnd()
    {
        int frames = sound.Frames;
        if (loops) end = long.MaxValue;
        else if (end == long.MaxValue) end = ((long)place / frames + 1) * frames;
        if (step >= 0) return;
        // Streams cannot run backwards, so the whole sound is rendered.
        sound.Make();
        stream = null;
        end = frames;
        if (place > end) place %= end;
    }

    static void Follow(SoundFilter cut, ref Filter filter, ref float frequency, ref float resonance)
    {
        if (cut is not { IsActiveAndEnabled: true })
        {
            filter = null;
            return;
        }
        filter ??= new Filter();
        frequency = cut.cutoff;
        resonance = cut.resonance;
    }

    /// <summary>Fades out within one block, then ends.</summary>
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
        if (!filtered && left == 0 && right == 0 && wantedLeft == 0 && wantedRight == 0)
        {
            // It is inaudible: without mixing, nothing has to be rendered.
            Skip(now, Block.Size);
            return;
        }
        var target = filtered ? spare : reverb?.input ?? group.sum;
        if (filtered) spare.Clear();
        Play(target, (int)Math.Max(start - now, 0));
        if (filtered)
        {
            high?.HighPass(spare, cutHigh, resonanceHigh);
            low?.LowPass(spare, cutLow, resonanceLow);
            (reverb?.input ?? group.sum).Add(spare, 1, 1, 1, 1);
        }
        if (reverb != null) reverb.output = group;
        left = wantedLeft;
        right = wantedRight;
        if (leaving) ended = true;
    }

    void Play(Block target, int from)
    {
        stream?.Follow((long)place);
        float[] samples = stream?.samples ?? sound.samples;
        long ready = stream?.Ready ?? sound.Ready;
        int channels = sound.channels, mask = stream == null ? int.MaxValue : StreamBuffer.Size - 1;
        float stepLeft = (wantedLeft - left) / Block.Size, stepRight = (wantedRight - right) / Block.Size;
        for (int i = from; i < Block.Size; i++)
        {
            if (!Inside()) return;
            long here = (long)place;
            // Not rendered yet. It continues here as soon as it is.
            if (here >= ready) return;
            long next = here + 1 < end ? here + 1 : loops ? 0 : here;
            if (next >= ready) next = here;
            float part = (float)(place - here);
            int first = ((int)here & mask) * channels, second = ((int)next & mask) * channels;
            float a = samples[first], b = a;
            a += (samples[second] - a) * part;
            if (channels == 1) b = a;
            else
            {
                b = samples[first + 1];
                b += (samples[second + 1] - b) * part;
            }
            target.left[i] += a * (left + stepLeft * i);
            target.right[i] += b * (right + stepRight * i);
            target.silent = false;
            place += step;
        }
    }

    /// <summary>Advances the position without mixing.</summary>
    public void Skip(long now, int frames)
    {
        if (leaving) ended = true;
        if (!heard || ended || start >= now + frames) return;
        place += step * (frames - Math.Max(start - now, 0));
        Inside();
    }

    bool Inside()
    {
        if (place >= 0 && place < end) return true;
        if (loops && end > 0)
        {
            place %= end;
            if (place < 0) place += end;
            return true;
        }
        // A sound that plays backwards starts at its very end.
        if (place == end && step < 0 && end > 0)
        {
            place = end - 1;
            return true;
        }
        ended = true;
        return false;
    }

    /// <summary>Copies the samples from the current position on, or silence where none are rendered yet.</summary>
    public void Show(Span<float> to)
    {
        stream?.Follow((long)place);
        float[] samples = stream?.samples ?? sound.samples;
        long from = (long)place * sound.channels, ready = (stream?.Ready ?? sound.Ready) * sound.channels;
        for (int i = 0; i < to.Length; i++) to[i] = from + i < ready ? samples[(from + i) % samples.Length] : 0;
    }
}
