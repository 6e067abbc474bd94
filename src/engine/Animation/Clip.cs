using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

public enum Wrap
{
    /// <summary>Plays to its end, then stops and rewinds.</summary>
    Once,
    Loop,
    /// <summary>Stays on the last frame while its time runs on.</summary>
    Hold,
}

/// <summary>Keyframes of named properties, and the events that playback raises.</summary>
public sealed class Clip
{
    public string Name;
    public float Length = 1;
    public Wrap Wrap;
    public readonly List<Curve> Curves = [];
    public readonly List<ClipEvent> Events = [];
    /// <summary>File and line.</summary>
    public string Source;

    /// <summary>Returns the curve of a property such as "Truck/Wheels.turn", or adds one.</summary>
    public Curve GetCurve(string target)
    {
        var curve = Curves.Find(c => c.target == target);
        if (curve == null) Curves.Add(curve = new Curve(target));
        return curve;
    }

    /// <summary>Prepares the clip for playback. Call this after adding all keys and events.</summary>
    public void Finish()
    {
        foreach (var curve in Curves)
            foreach (var channel in curve.Channels) channel?.ComputeSlopes(Wrap == Wrap.Loop);
        Events.Sort((a, b) => a.Time.CompareTo(b.Time));
    }
}

/// <summary>A method that is called by name when playback passes a point in time, in either direction.</summary>
public sealed record ClipEvent(float Time, string Method, string Text = null)
{
    /// <summary>Called when playback starts, at whatever time, and not again when the clip loops.</summary>
    public bool IsAtStart { get; init; }
}

public enum Ease { Smooth, Linear, Step, In, Out }

/// <summary>How one property changes over time: up to four channels, of which a clip may leave some out.</summary>
public sealed class Curve(string target)
{
    public readonly string target = target;
    public readonly Channel[] Channels = new Channel[4];

    public Channel GetChannel(int number) => Channels[number] ??= new Channel();

    /// <summary>Channels that the clip leaves out keep their authored value.</summary>
    public Vector4 Evaluate(float time, Vector4 authored)
    {
        for (int i = 0; i < 4; i++)
            if (Channels[i] != null) authored[i] = Channels[i].Evaluate(time);
        return authored;
    }
}

/// <summary>One number over time.</summary>
public sealed class Channel
{
    struct Key
    {
        public float Time, Value, Slope;
        public Ease Ease;
    }

    List<Key> keyframes = [];

    public void Add(float time, float value, Ease ease = Ease.Smooth) => keyframes.Add(new Key { Time = time, Value = value, Ease = ease });

    /// <summary>Sorts the keys, drops repeated times, and computes the slopes by monotone cubic interpolation: the curve is level at peaks and never overshoots.</summary>
    internal void ComputeSlopes(bool loops)
    {
        keyframes = [.. keyframes.OrderBy(k => k.Time).DistinctBy(k => MathF.Round(k.Time, 4))];
        var keys = CollectionsMarshal.AsSpan(keyframes);
        int last = keys.Length - 1;
        if (last < 1) return;
        for (int i = 1; i < last; i++) keys[i].Slope = GetSlope(GetSecant(i - 1), GetSecant(i), keys[i].Time - keys[i - 1].Time, keys[i + 1].Time - keys[i].Time);
        if (!loops) return;
        keys[0].Slope = keys[last].Slope = GetSlope(GetSecant(last - 1), GetSecant(0), keys[last].Time - keys[last - 1].Time, keys[1].Time - keys[0].Time);

        float GetSecant(int i) => (keyframes[i + 1].Value - keyframes[i].Value) / MathF.Max(keyframes[i + 1].Time - keyframes[i].Time, 1e-6f);
        static float GetSlope(float before, float after, float width, float nextWidth)
        {
            if (before * after <= 0) return 0;
            float a = 2 * nextWidth + width, b = nextWidth + 2 * width;
            return (a + b) / (a / before + b / after);
        }
    }

    public float Evaluate(float time)
    {
        var keys = CollectionsMarshal.AsSpan(keyframes);
        if (time <= keys[0].Time) return keys[0].Value;
        // Binary search for the first key after this time: curves computed for feet have hundreds of keys.
        int next = 1;
        for (int end = keys.Length; next < end;)
        {
            int middle = (next + end) / 2;
            if (keys[middle].Time <= time) next = middle + 1;
            else end = middle;
        }
        if (next == keys.Length) return keys[^1].Value;
        ref readonly var a = ref keys[next - 1];
        ref readonly var b = ref keys[next];
        float width = b.Time - a.Time, t = (time - a.Time) / width;
        switch (a.Ease)
        {
            case Ease.Step: return a.Value;
            case Ease.Linear: break;
            case Ease.In: t *= t; break;
            case Ease.Out: t *= 2 - t; break;
            default:
                float u = 1 - t;
                return a.Value * (1 + 2 * t) * u * u + a.Slope * width * t * u * u + b.Value * t * t * (3 - 2 * t) - b.Slope * width * t * t * u;
        }
        return a.Value + (b.Value - a.Value) * t;
    }
}
