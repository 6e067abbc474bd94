namespace Engine;

/// <summary>One element of a described sound, made a few samples at a time from its beginning to its end.</summary>
abstract class Part
{
    /// <summary>Samples for which volumes, pitches and filters stand still.</summary>
    public const int ControlPeriod = 32;

    /// <summary>Seconds from the beginning of what it stands in, and how long it lasts.</summary>
    public double at, length;
    /// <summary>Seconds to come up, to stay, to die away, and to be faded out at the very end.</summary>
    public float rise, hold, fall, fade;
    public Automation volume = Automation.Constant(1), pan = Automation.Constant(0), below, above;
    /// <summary>Keeps what lies around a frequency; the higher the resonance, the purer.</summary>
    public Automation around;
    public float resonance = 0.707f;
    public int rate;
    /// <summary>Seconds after which everything comes round again; 0 when it does not.</summary>
    public double loop;

    protected float[] left, right;
    /// <summary>From there the next samples come up or down.</summary>
    protected float lastVolume;
    StateVariableFilter lowLeft, lowRight, highLeft, highRight, bandLeft, bandRight;
    bool sounds;

    /// <summary>Has neither beginning nor end within a loop.</summary>
    protected bool Endless => loop > 0 && at == 0 && length >= loop && rise + fall + fade == 0;
    protected virtual bool IsStereo => false;

    public virtual void Tune(float factor) { }

    /// <summary>How it comes and goes where nobody says: an instrument plays from one note to the next, <paramref name="room"/> seconds later.</summary>
    public virtual void TakeUsualEnvelope(float room) { }

    /// <summary>Seconds until nothing is left of it; null for what lasts as long as there is room.</summary>
    public virtual double? UsualLength => fall > 0 ? rise + hold + fall * 1.3 : null;

    /// <summary>The same, to be played: descriptions stay as they are.</summary>
    public virtual Part Copy()
    {
        var copy = (Part)MemberwiseClone();
        (copy.left, copy.right) = (new float[ControlPeriod], new float[ControlPeriod]);
        return copy;
    }

    /// <summary>Next time it begins anew.</summary>
    public void Rest() => sounds = false;

    /// <summary>Back to the beginning.</summary>
    protected abstract void Begin();
    protected virtual void End() { }
    protected abstract void Fill(double time);

    /// <summary>Adds its next samples, if this is its time.</summary>
    public void Add(float[] toLeft, float[] toRight, double time)
    {
        time -= at;
        if (loop > 0) time -= Math.Floor(time / loop) * loop;
        if (time < 0 || time >= length)
        {
            if (sounds) End();
            sounds = false;
            return;
        }
        float level = volume.At(time, length) * Envelope(time);
        if (!sounds)
        {
            sounds = true;
            lastVolume = rise > 0 ? 0 : level;
            lowLeft = lowRight = highLeft = highRight = bandLeft = bandRight = default;
            Begin();
        }
        Fill(time);
        Filter(time);
        float side = pan.At(time, length);
        float l = Math.Clamp(1 - side, 0, 1), r = Math.Clamp(1 + side, 0, 1), step = (level - lastVolume) / ControlPeriod;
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

    void Filter(double time)
    {
        if (around != null)
        {
            var coefficients = new Coefficients(around.At(time, length), resonance, rate);
            for (int i = 0; i < ControlPeriod; i++)
            {
                bandLeft.Next(left[i], coefficients);
                left[i] = bandLeft.band * coefficients.damping;
                if (!IsStereo) continue;
                bandRight.Next(right[i], coefficients);
                right[i] = bandRight.band * coefficients.damping;
            }
        }
        if (above != null)
        {
            var coefficients = new Coefficients(above.At(time, length), 0.707f, rate);
            for (int i = 0; i < ControlPeriod; i++)
            {
                highLeft.Next(left[i], coefficients);
                left[i] = highLeft.high;
                if (!IsStereo) continue;
                highRight.Next(right[i], coefficients);
                right[i] = highRight.high;
            }
        }
        if (below != null)
        {
            var coefficients = new Coefficients(below.At(time, length), 0.707f, rate);
            for (int i = 0; i < ControlPeriod; i++)
            {
                lowLeft.Next(left[i], coefficients);
                left[i] = lowLeft.low;
                if (!IsStereo) continue;
                lowRight.Next(right[i], coefficients);
                right[i] = lowRight.low;
            }
        }
    }
}
