namespace Engine;

/// <summary>One element of a synthesised sound, rendered in small steps from start to end.</summary>
abstract class Part
{
    /// <summary>Frames per step. Volume, pitch and filters are calculated once for each step.</summary>
    public const int ControlPeriod = 32;

    /// <summary>Start in seconds, relative to the parent.</summary>
    public double Start;
    /// <summary>Duration in seconds.</summary>
    public double Length;
    /// <summary>Seconds of the attack.</summary>
    public float Attack;
    /// <summary>Seconds at full volume after the attack.</summary>
    public float Hold;
    /// <summary>Seconds in which the part then fades by 60 dB; 0 if it does not.</summary>
    public float Decay;
    /// <summary>Seconds of the fade-out at the very end.</summary>
    public float FadeOut;
    public Automation Volume = Automation.CreateConstant(1);
    /// <summary>From -1 (left) to 1 (right).</summary>
    public Automation Pan = Automation.CreateConstant(0);
    /// <summary>Cutoff of a low-pass filter in Hz. Null for none.</summary>
    public Automation LowPassCutoff;
    /// <summary>Cutoff of a high-pass filter in Hz. Null for none.</summary>
    public Automation HighPassCutoff;
    /// <summary>Centre of a band-pass filter in Hz. Null for none.</summary>
    public Automation BandPassCentre;
    /// <summary>Higher values narrow the band of <see cref="BandPassCentre"/>.</summary>
    public float Resonance = 0.707f;
    public int Rate;
    /// <summary>Length of the loop in seconds; 0 if the part does not repeat.</summary>
    public double Loop;

    protected float[] left, right;
    /// <summary>Volume at the end of the previous step. The next step starts from it, because jumps would click.</summary>
    protected float lastVolume;
    StateVariableFilter lowLeft, lowRight, highLeft, highRight, bandLeft, bandRight;
    bool isSounding;

    /// <summary>Whether it sounds throughout the loop, without start or end.</summary>
    protected bool IsEndless => Loop > 0 && Start == 0 && Length >= Loop && Attack + Decay + FadeOut == 0;
    protected virtual bool IsStereo => false;

    public virtual void Transpose(float factor) { }

    /// <summary>Sets the default envelope of an instrument whose file gives none. <paramref name="duration"/> is the time that the note has, in seconds.</summary>
    public virtual void SetDefaultEnvelope(float duration) { }

    /// <summary>Seconds until the part has faded; null if it lasts as long as its parent allows.</summary>
    public virtual double? DefaultLength => Decay > 0 ? Attack + Hold + Decay * 1.3 : null;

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
        time -= Start;
        if (Loop > 0) time -= Math.Floor(time / Loop) * Loop;
        if (time < 0 || time >= Length)
        {
            if (isSounding) End();
            isSounding = false;
            return;
        }
        float level = Volume.Evaluate(time, Length) * GetEnvelope(time);
        if (!isSounding)
        {
            isSounding = true;
            lastVolume = Attack > 0 ? 0 : level;
            lowLeft = lowRight = highLeft = highRight = bandLeft = bandRight = default;
            Begin();
        }
        Fill(time);
        ApplyFilters(time);
        float panning = Pan.Evaluate(time, Length);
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
        if (time < Attack) level = MathF.Sin((float)time / Attack * MathF.PI / 2);
        if (Decay > 0 && time > Attack + Hold) level *= MathF.Exp(-6.9f * ((float)time - Attack - Hold) / Decay);
        if (FadeOut > 0 && time > Length - FadeOut) level *= (float)(Length - time) / FadeOut;
        return level;
    }

    void ApplyFilters(double time)
    {
        if (BandPassCentre != null)
        {
            var coefficients = new FilterCoefficients(BandPassCentre.Evaluate(time, Length), Resonance, Rate);
            for (int i = 0; i < ControlPeriod; i++)
            {
                bandLeft.Process(left[i], coefficients);
                left[i] = bandLeft.Band * coefficients.Damping;
                if (!IsStereo) continue;
                bandRight.Process(right[i], coefficients);
                right[i] = bandRight.Band * coefficients.Damping;
            }
        }
        if (HighPassCutoff != null)
        {
            var coefficients = new FilterCoefficients(HighPassCutoff.Evaluate(time, Length), 0.707f, Rate);
            for (int i = 0; i < ControlPeriod; i++)
            {
                highLeft.Process(left[i], coefficients);
                left[i] = highLeft.High;
                if (!IsStereo) continue;
                highRight.Process(right[i], coefficients);
                right[i] = highRight.High;
            }
        }
        if (LowPassCutoff != null)
        {
            var coefficients = new FilterCoefficients(LowPassCutoff.Evaluate(time, Length), 0.707f, Rate);
            for (int i = 0; i < ControlPeriod; i++)
            {
                lowLeft.Process(left[i], coefficients);
                left[i] = lowLeft.Low;
                if (!IsStereo) continue;
                lowRight.Process(right[i], coefficients);
                right[i] = lowRight.Low;
            }
        }
    }
}
