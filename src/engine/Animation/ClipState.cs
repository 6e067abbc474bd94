namespace Engine;

/// <summary>One clip of a player: what it contributes, and where it stands.</summary>
public sealed class ClipState(string name, Clip clip)
{
    public readonly string name = name;
    public readonly Clip clip = clip;
    public bool enabled;
    public float weight = 1;
    public float speed = 1;
    /// <summary>In seconds; runs on beyond the length while the clip loops or holds.</summary>
    public float time;
    /// <summary>Higher layers take their weight first, lower ones share the rest.</summary>
    public int layer;
    public Wrap wrap = clip.wrap;
    /// <summary>Adds to the pose below instead of covering it.</summary>
    public bool additive;

    readonly List<Node> bones = [];
    internal PropertyCurve[] bound;
    internal Fade? fade;
    /// <summary>The moment of an event that is being called.</summary>
    internal float? shown;
    /// <summary>Where the last step left it; anywhere else means that playback begins anew.</summary>
    internal float leftAt = float.NaN;

    internal readonly record struct Fade(float To, float Speed, bool ThenStop);

    public float length => clip.length;
    public float normalizedTime { get => time / MathF.Max(length, 1e-6f); set => time = value * length; }
    public float normalizedSpeed { get => speed / MathF.Max(length, 1e-6f); set => speed = value * length; }

    /// <summary>Only these nodes and what is below them; empty means all.</summary>
    public IReadOnlyList<Node> Bones => bones;
    /// <summary>Restricts the state to this node and its descendants; several may be named.</summary>
    public void AddBone(Node bone)
    {
        bones.Add(bone);
        bound = null;
    }

    internal bool Moves(Node node)
    {
        if (bones.Count == 0) return true;
        for (; node != null; node = node.Parent)
            if (bones.Contains(node)) return true;
        return false;
    }

    /// <summary>The moment of the clip that is shown.</summary>
    internal float Moment
    {
        get
        {
            if (shown is { } moment) return moment;
            if (wrap != Wrap.Loop || length <= 0) return Math.Clamp(time, 0, length);
            float inside = time % length;
            return inside < 0 ? inside + length : inside;
        }
    }

    internal void Stop()
    {
        enabled = false;
        time = 0;
        leftAt = float.NaN;
        fade = null;
    }
}
