namespace Engine;

/// <summary>One playback of a sound. The game sets its parameters once a frame; only the mixer moves it forwards.</summary>
sealed class Voice(Sound sound, SoundSource source, double position = 0)
{
    /// <summary>Highest playback speed, forwards and backwards.</summary>
    const float MaxPitch = 16;

    public readonly Sound Sound = sound;
    /// <summary>Whether it plays in addition to the source's clip, and never loops.</summary>
    public bool IsOneShot;
    /// <summary>Factor on the source's volume.</summary>
    public float VolumeFactor = 1;
    /// <summary>Frame of the mixer's clock at which it starts; 0 to start at once.</summary>
    public long StartFrame;
    public volatile bool HasEnded;

    double position = position;
    StreamBuffer stream;
    long endFrame = sound.Frames;
    bool isInitialised, isFadingOut, isLooping;
    double step;
    SoundGroup group;
    Reverb reverb;
    float lowPassCutoff, highPassCutoff, lowPassResonance, highPassResonance;
    float targetLeftGain, targetRightGain, leftGain, rightGain;
    Filter lowPass, highPass;

    public float Loudness => isInitialised && !HasEnded ? MathF.Max(leftGain, rightGain) : 0;

    /// <summary>Position in the sound, in frames.</summary>
    public double Position => stream == null ? position : position % Sound.Frames;

    public void Prepare()
    {
        Sound.Prepare();
        stream = Sound.OpenStream();
        // A scheduled sound has to start on time, so its first samples are rendered now.
        if (StartFrame > 0) stream?.AdvanceTo((long)position);
    }

    /// <summary>Reads the settings of the source, and of the effects on its node.</summary>
    public void ReadSource()
    {
        if (isFadingOut) return;
        step = Math.Clamp(source.pitch, -MaxPitch, MaxPitch) * Sound.rate / Sound.Rate;
        isLooping = source.loop && !IsOneShot;
        if (stream != null) UpdateStreamEnd();
        float level = source.mute || step == 0 ? 0 : MathF.Max(source.volume, 0) * MathF.Max(VolumeFactor, 0);
        targetLeftGain = level * Math.Clamp(1 - source.pan, 0, 1);
        targetRightGain = level * Math.Clamp(1 + source.pan, 0, 1);
        group = source.group ?? Mixer.DefaultGroup;
        reverb = source.Get<Reverb>() is { IsActiveAndEnabled: true } active ? active : null;
        UpdateFilter(source.Get<LowPassFilter>(), ref lowPass, ref lowPassCutoff, ref lowPassResonance);
        UpdateFilter(source.Get<HighPassFilter>(), ref highPass, ref highPassCutoff, ref highPassResonance);
        if (isInitialised) return;
        isInitialised = true;
        // A sound that starts in the middle fades in. At its beginning it keeps its attack.
        if (position == 0) (leftGain, rightGain) = (targetLeftGain, targetRightGain);
    }

    /// <summary>Updates where a streamed sound ends. In a stream the loops follow each other, so the end is only known when the source stops looping.</summary>
    void UpdateStreamEnd()
    {
        int frames = Sound.Frames;
        if (isLooping) endFrame = long.MaxValue;
        else if (endFrame == long.MaxValue) endFrame = ((long)position / frames + 1) * frames;
        if (step >= 0) return;
        // Streams cannot run backwards, so the whole sound is rendered.
        Sound.Render();
        stream = null;
        endFrame = frames;
        if (position > endFrame) position %= endFrame;
    }

    static void UpdateFilter(SoundFilter settings, ref Filter filter, ref float frequency, ref float resonance)
    {
        if (settings is not { IsActiveAndEnabled: true })
        {
            filter = null;
            return;
        }
        filter ??= new Filter();
        frequency = settings.cutoff;
        resonance = settings.resonance;
    }

    /// <summary>Fades out within one block, then ends.</summary>
    public void FadeOut()
    {
        isFadingOut = true;
        targetLeftGain = targetRightGain = 0;
        if (!isInitialised) HasEnded = true;
    }

    public void Mix(long mixedFrames, Block scratch)
    {
        if (!isInitialised || HasEnded) return;
        if (StartFrame >= mixedFrames + Block.Size)
        {
            if (isFadingOut) HasEnded = true;
            return;
        }
        bool isFiltered = lowPass != null || highPass != null;
        if (!isFiltered && leftGain == 0 && rightGain == 0 && targetLeftGain == 0 && targetRightGain == 0)
        {
            // It is inaudible: without mixing, nothing has to be rendered.
            Skip(mixedFrames, Block.Size);
            return;
        }
        var target = isFiltered ? scratch : reverb?.input ?? group.sum;
        if (isFiltered) scratch.Clear();
        AddSamples(target, (int)Math.Max(StartFrame - mixedFrames, 0));
        if (isFiltered)
        {
            highPass?.ApplyHighPass(scratch, highPassCutoff, highPassResonance);
            lowPass?.ApplyLowPass(scratch, lowPassCutoff, lowPassResonance);
            (reverb?.input ?? group.sum).Add(scratch, 1, 1, 1, 1);
        }
        if (reverb != null) reverb.output = group;
        leftGain = targetLeftGain;
        rightGain = targetRightGain;
        if (isFadingOut) HasEnded = true;
    }

    void AddSamples(Block target, int firstFrame)
    {
        stream?.AdvanceTo((long)position);
        float[] samples = stream?.Samples ?? Sound.samples;
        long readyFrames = stream?.ReadyFrames ?? Sound.ReadyFrames;
        int channels = Sound.Channels, mask = stream == null ? int.MaxValue : StreamBuffer.Size - 1;
        float leftGainStep = (targetLeftGain - leftGain) / Block.Size, rightGainStep = (targetRightGain - rightGain) / Block.Size;
        for (int i = firstFrame; i < Block.Size; i++)
        {
            if (!WrapOrEnd()) return;
            long frame = (long)position;
            // Not rendered yet. It continues here as soon as it is.
            if (frame >= readyFrames) return;
            long nextFrame = frame + 1 < endFrame ? frame + 1 : isLooping ? 0 : frame;
            if (nextFrame >= readyFrames) nextFrame = frame;
            float fraction = (float)(position - frame);
            int index = ((int)frame & mask) * channels, nextIndex = ((int)nextFrame & mask) * channels;
            float a = samples[index], b = a;
            a += (samples[nextIndex] - a) * fraction;
            if (channels == 1) b = a;
            else
            {
                b = samples[index + 1];
                b += (samples[nextIndex + 1] - b) * fraction;
            }
            target.Left[i] += a * (leftGain + leftGainStep * i);
            target.Right[i] += b * (rightGain + rightGainStep * i);
            target.IsSilent = false;
            position += step;
        }
    }

    /// <summary>Advances the position without mixing.</summary>
    public void Skip(long mixedFrames, int frameCount)
    {
        if (isFadingOut) HasEnded = true;
        if (!isInitialised || HasEnded || StartFrame >= mixedFrames + frameCount) return;
        position += step * (frameCount - Math.Max(StartFrame - mixedFrames, 0));
        WrapOrEnd();
    }

    bool WrapOrEnd()
    {
        if (position >= 0 && position < endFrame) return true;
        if (isLooping && endFrame > 0)
        {
            position %= endFrame;
            if (position < 0) position += endFrame;
            return true;
        }
        // A sound that plays backwards starts at its very end.
        if (position == endFrame && step < 0 && endFrame > 0)
        {
            position = endFrame - 1;
            return true;
        }
        HasEnded = true;
        return false;
    }

    /// <summary>Copies the samples from the current position on, or silence where none are rendered yet.</summary>
    public void CopySamples(Span<float> target)
    {
        stream?.AdvanceTo((long)position);
        float[] samples = stream?.Samples ?? Sound.samples;
        long from = (long)position * Sound.Channels, ready = (stream?.ReadyFrames ?? Sound.ReadyFrames) * Sound.Channels;
        for (int i = 0; i < target.Length; i++) target[i] = from + i < ready ? samples[(from + i) % samples.Length] : 0;
    }
}
