namespace Engine;

/// <summary>One element of a synthesised sound, rendered in small steps from start to end.</summary>
abstract class Part
{
    /// <summary>Frames per step. Volume, pitch and filters are calculated once for each step.</summary>
    public const int ControlPeriod = 32;

    /// <summary>Start in seconds, relative to the parent.</summary>
    public double start;
    /// <summary>Duration in seconds.</summary>
    public double length;
    /// <summary>Seconds of the attack.</summary>
    public float attack;
    /// <summary>Seconds at full volume after the attack.</summary>
    public float hold;
    /// <summary>Seconds in which the part then fades by 60 dB; 0 if it does not.</summary>
    public float decay;
    /// <summary>Seconds of the fade-out at the very end.</summary>
    public float fadeOut;
    public Automation volume = Automation.CreateConstant(1);
    /// <summary>From -1 (left) to 1 (right).</summary>
    public Automation pan = Automation.CreateConstant(0);
    /// <summary>Cutoff of a low-pass filter in Hz. Null for none.</summary>
    public Automation lowPassCutoff;
    /// <summary>Cutoff of a high-pass filter in Hz. Null for none.</summary>
    public Automation highPassCutoff;
    /// <summary>Centre of a band-pass filter in Hz. Null for none.</summary>
    public Automation bandPassCentre;
    /// <summary>Higher values narrow the band of <see cref="bandPassCentre"/>.</summary>
    public float resonance = 0.707f;
    public int rate;
    /// <summary>Length of the loop in seconds; 0 if the part does not repeat.</summary>
    public double loop;

    protected float[] left, right;
    /// <summary>Volume at the end of the previous step. The next step starts from it, because jumps would click.</summary>
    protected float lastVolume;
    StateVariableFilter lowLeft, lowRight, highLeft, highRight, bandLeft, bandRight;
    bool isSounding;

    /// <summary>Whether it sounds throughout the loop, without start or end.</summary>
    protected bool IsEndless => loop > 0 && start == 0 && length >= loop && attack + decay + fadeOut == 0;
    protected virtual bool IsStereo => false;

    public virtual void Transpose(float factor) { }

    /// <summary>Sets the default envelope of an instrument whose file gives none. <paramref name="duration"/> is the time that the note has, in seconds.</summary>
    public virtual void SetDefaultEnvelope(float duration) { }

    /// <summary>Seconds until the part has faded; null if it lasts as long as its parent allows.</summary>
    public virtual double? DefaultLength => decay > 0 ? attack + hold + decay * 1.3 : null;

    /// <summary>Returns a copy for rendering. The definition itself never changes.</summary>
    public virtual Part Copy()
    {
        var copy = (Part)MemberwiseClone();
        (copy.left, copy.right) = (new float[ControlPeriod], new float[ControlPeriod]);
        return copy;
    }

    /// <summary>Lets the part start anew at its next step.</summary>
    public void Reset() => isSounding = false;

    /// <summary>Resets the part to its start.</summary>
    protected abstract void Begin();
    protected virtual void End() { }
    protected abstract void Fill(double time);

    /// <summary>Adds the next frames, if <paramref name="time"/> lies within the part.</summary>
    public void Add(float[] toLeft, float[] toRight, double time)
    {
        time -= start;
        if (loop > 0) time -= Math.Floor(time / loop) * loop;
        if (time < 0 || time >= length)
        {
            if (isSounding) End();
            isSounding = false;
            return;
        }
        float level = volume.Evaluate(time, length) * GetEnvelope(time);
        if (!isSounding)
        {
            isSounding = true;
            lastVolume = attack > 0 ? 0 : level;
            lowLeft = lowRight = highLeft = highRight = bandLeft = bandRight = default;
            Begin();
        }
        Fill(time);
        ApplyFilters(time);
        float panning = pan.Evaluate(time, length);
        float leftGain = Math.Clamp(1 - panning, 0, 1), rightGain = Math.Clamp(1 + panning, 0, 1), step = (level - lastVolume) / ControlPeriod;
        float[] rightInput = IsStereo ? right : left;
        for (int i = 0; i < ControlPeriod; i++)
        {
            float gain = lastVolume + step * i;
            toLeft[i] += left[i] * gain * leftGain;
            toRight[i] += rightInput[i] * gain * rightGain;
        }
        lastVolume = level;
    }

    protected virtual float GetEnvelope(double time)
    {
        float level = 1;
        if (time < attack) level = MathF.Sin((float)time / attack * MathF.PI / 2);
        if (decay > 0 && time > attack + hold) level *= MathF.Exp(-6.9f * ((float)time - attack - hold) / decay);
        if (fadeOut > 0 && time > length - fadeOut) level *= (float)(length - time) / fadeOut;
        return level;
    }

    void ApplyFilters(double time)
    {
        if (bandPassCentre != null)
        {
            var coefficients = new FilterCoefficients(bandPassCentre.Evaluate(time, length), resonance, rate);
            for (int i = 0; i < ControlPeriod; i++)
            {
                bandLeft.Process(left[i], coefficients);
                left[i] = bandLeft.band * coefficients.damping;
                if (!IsStereo) continue;
                bandRight.Process(right[i], coefficients);
                right[i] = bandRight.band * coefficients.damping;
            }
        }
        if (highPassCutoff != null)
        {
            var coefficients = new FilterCoefficients(highPassCutoff.Evaluate(time, length), 0.707f, rate);
            for (int i = 0; i < ControlPeriod; i++)
            {
                highLeft.Process(left[i], coefficients);
                left[i] = highLeft.high;
                if (!IsStereo) continue;
                highRight.Process(right[i], coefficients);
                right[i] = highRight.high;
            }
        }
        if (lowPassCutoff != null)
        {
            var coefficients = new FilterCoefficients(lowPassCutoff.Evaluate(time, length), 0.707f, rate);
            for (int i = 0; i < ControlPeriod; i++)
            {
                lowLeft.Process(left[i], coefficients);
                left[i] = lowLeft.low;
                if (!IsStereo) continue;
                lowRight.Process(right[i], coefficients);
                right[i] = lowRight.low;
            }
        }
    }
}
