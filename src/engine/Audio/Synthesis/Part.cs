namespace Engine;

/// <summary>One element of a synthesised sound, rendered in small steps from start to end.</summary>
abstract class Part
{
    /// <summary>Frames per step. Volume, pitch and filters are calculated once for each step.</summary>
    public const int ControlPeriod = 32;

    /// <summary>Start in seconds, relative to the parent.</summary>
    public double at;
    /// <summary>Duration in seconds.</summary>
    public double length;
    /// <summary>Seconds of the attack.</summary>
    public float rise;
    /// <summary>Seconds at full volume after the attack.</summary>
    public float hold;
    /// <summary>Seconds in which the part then fades by 60 dB; 0 if it does not.</summary>
    public float fall;
    /// <summary>Seconds of the fade-out at the very end.</summary>
    public float fade;
    public Automation volume = Automation.Constant(1);
    /// <summary>From -1 (left) to 1 (right).</summary>
    public Automation pan = Automation.Constant(0);
    /// <summary>Cutoff of a low-pass filter in Hz. Null for none.</summary>
    public Automation below;
    /// <summary>Cutoff of a high-pass filter in Hz. Null for none.</summary>
    public Automation above;
    /// <summary>Centre of a band-pass filter in Hz. Null for none.</summary>
    public Automation around;
    /// <summary>Higher values narrow the band of <see cref="around"/>.</summary>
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
    protected bool IsEndless => loop > 0 && at == 0 && length >= loop && rise + fall + fade == 0;
    protected virtual bool IsStereo => false;

    public virtual void Transpose(float factor) { }

    /// <summary>Sets the default envelope of an instrument whose file gives none. <paramref name="duration"/> is the time that the note has, in seconds.</summary>
    public virtual void SetDefaultEnvelope(float duration) { }

    /// <summary>Seconds until the part has faded; null if it lasts as long as its parent allows.</summary>
    public virtual double? DefaultLength => fall > 0 ? rise + hold + fall * 1.3 : null;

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
        time -= at;
        if (loop > 0) time -= Math.Floor(time / loop) * loop;
        if (time < 0 || time >= length)
        {
            if (isSounding) End();
            isSounding = false;
            return;
        }
        float level = volume.At(time, length) * Envelope(time);
        if (!isSounding)
        {
            isSounding = true;
            lastVolume = rise > 0 ? 0 : level;
            lowLeft = lowRight = highLeft = highRight = bandLeft = bandRight = default;
            Begin();
        }
        Fill(time);
        ApplyFilters(time);
        float panning = pan.At(time, length);
        float l = Math.Clamp(1 - panning, 0, 1), r = Math.Clamp(1 + panning, 0, 1), step = (level - lastVolume) / ControlPeriod;
        float[] other = IsStereo ? right : left;
        for (int i = 0; i < ControlPeriod; i++)
        {
            float now = lastVolume + step * i;
            toLeft[i] += left[i] * now * l;
            toRight[i] += other[i] * now * r;
        }
        lastVolume = level;
    }

    protected virtual float Envelope(double time)
    {
        float level = 1;
        if (time < rise) level = MathF.Sin((float)time / rise * MathF.PI / 2);
        if (fall > 0 && time > rise + hold) level *= MathF.Exp(-6.9f * ((float)time - rise - hold) / fall);
        if (fade > 0 && time > length - fade) level *= (float)(length - time) / fade;
        return level;
    }

    void ApplyFilters(double time)
    {
        if (around != null)
        {
            var coefficients = new FilterCoefficients(around.At(time, length), resonance, rate);
            for (int i = 0; i < ControlPeriod; i++)
            {
                bandLeft.Process(left[i], coefficients);
                left[i] = bandLeft.band * coefficients.damping;
                if (!IsStereo) continue;
                bandRight.Process(right[i], coefficients);
                right[i] = bandRight.band * coefficients.damping;
            }
        }
        if (above != null)
        {
            var coefficients = new FilterCoefficients(above.At(time, length), 0.707f, rate);
            for (int i = 0; i < ControlPeriod; i++)
            {
                highLeft.Process(left[i], coefficients);
                left[i] = highLeft.high;
                if (!IsStereo) continue;
                highRight.Process(right[i], coefficients);
                right[i] = highRight.high;
            }
        }
        if (below != null)
        {
            var coefficients = new FilterCoefficients(below.At(time, length), 0.707f, rate);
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
