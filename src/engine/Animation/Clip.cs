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
    public string name;
    public float length = 1;
    public Wrap wrap;
    public readonly List<Curve> curves = [];
    public readonly List<ClipEvent> events = [];
    /// <summary>File and line, for messages.</summary>
    public string source;

    /// <summary>Returns the curve of a property such as "Truck/Wheels.turn", or adds one.</summary>
    public Curve GetCurve(string target)
    {
        var curve = curves.Find(c => c.target == target);
        if (curve == null) curves.Add(curve = new Curve(target));
        return curve;
    }

    /// <summary>Prepares the clip for playback. Call this after adding all keys and events.</summary>
    public void Finish()
    {
        foreach (var curve in curves)
            foreach (var channel in curve.channels) channel?.ComputeSlopes(wrap == Wrap.Loop);
        events.Sort((a, b) => a.Time.CompareTo(b.Time));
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
    public readonly Channel[] channels = new Channel[4];

    public Channel GetChannel(int number) => channels[number] ??= new Channel();

    /// <summary>Channels that the clip leaves out keep their authored value.</summary>
    public Vector4 Evaluate(float time, Vector4 authored)
    {
        for (int i = 0; i < 4; i++)
            if (channels[i] != null) authored[i] = channels[i].Evaluate(time);
        return authored;
    }
}

/// <summary>One number over time.</summary>
public sealed class Channel
{
    struct Key
    {
        public float time, value, slope;
        public Ease ease;
    }

    List<Key> keyframes = [];

    public void Add(float time, float value, Ease ease = Ease.Smooth) => keyframes.Add(new Key { time = time, value = value, ease = ease });

    /// <summary>Sorts the keys and computes their slopes by monotone cubic interpolation: the curve is level at peaks and never overshoots.</summary>
    internal void ComputeSlopes(bool loops)
    {
        keyframes = [.. keyframes.OrderBy(k => k.time).DistinctBy(k => MathF.Round(k.time, 4))];
        var keys = CollectionsMarshal.AsSpan(keyframes);
        int last = keys.Length - 1;
        if (last < 1) return;
        for (int i = 1; i < last; i++) keys[i].slope = GetSlope(GetSecant(i - 1), GetSecant(i), keys[i].time - keys[i - 1].time, keys[i + 1].time - keys[i].time);
        if (!loops) return;
        keys[0].slope = keys[last].slope = GetSlope(GetSecant(last - 1), GetSecant(0), keys[last].time - keys[last - 1].time, keys[1].time - keys[0].time);

        float GetSecant(int i) => (keyframes[i + 1].value - keyframes[i].value) / MathF.Max(keyframes[i + 1].time - keyframes[i].time, 1e-6f);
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
        if (time <= keys[0].time) return keys[0].value;
        // Binary search for the first key after this time: curves computed for feet have hundreds of keys.
        int next = 1;
        for (int end = keys.Length; next < end;)
        {
            int middle = (next + end) / 2;
            if (keys[middle].time <= time) next = middle + 1;
            else end = middle;
        }
        if (next == keys.Length) return keys[^1].value;
        ref readonly var a = ref keys[next - 1];
        ref readonly var b = ref keys[next];
        float width = b.time - a.time, t = (time - a.time) / width;
        switch (a.ease)
        {
            case Ease.Step: return a.value;
            case Ease.Linear: break;
            case Ease.In: t *= t; break;
            case Ease.Out: t *= 2 - t; break;
            default:
                float u = 1 - t;
                return a.value * (1 + 2 * t) * u * u + a.slope * width * t * u * u + b.value * t * t * (3 - 2 * t) - b.slope * width * t * t * u;
        }
        return a.value + (b.value - a.value) * t;
    }
}
