namespace Engine;

/// <summary>A clip of a <see cref="ClipPlayer"/>, with its weight, speed and current time.</summary>
public sealed class ClipState(string name, Clip clip)
{
    public readonly string name = name;
    public readonly Clip clip = clip;
    public bool enabled;
    public float weight = 1;
    public float speed = 1;
    /// <summary>In seconds. Continues beyond the clip's length while the clip loops or holds.</summary>
    public float time;
    /// <summary>Higher layers take their weight first; lower layers get what remains.</summary>
    public int layer;
    public Wrap wrap = clip.wrap;
    /// <summary>Adds the clip to the pose instead of replacing lower layers.</summary>
    public bool additive;

    readonly List<Node> bones = [];
    internal PropertyCurve[] boundCurves;
    internal Fade? fade;
    /// <summary>Time of the event that is being called. The pose then shows this time instead of <see cref="time"/>.</summary>
    internal float? eventTime;
    /// <summary>The time at which the last step ended. If <see cref="time"/> differs from it, playback starts anew.</summary>
    internal float lastTime = float.NaN;

    internal readonly record struct Fade(float To, float Speed, bool ThenStop);

    public float length => clip.length;
    public float normalizedTime { get => time / MathF.Max(length, 1e-6f); set => time = value * length; }
    public float normalizedSpeed { get => speed / MathF.Max(length, 1e-6f); set => speed = value * length; }

    /// <summary>The nodes that the clip may change, with all nodes below them. Empty: all nodes.</summary>
    public IReadOnlyList<Node> Bones => bones;
    /// <summary>Restricts the clip to this node and its descendants. Can be called several times.</summary>
    public void AddBone(Node bone)
    {
        bones.Add(bone);
        boundCurves = null;
    }

    internal bool Affects(Node node)
    {
        if (bones.Count == 0) return true;
        for (; node != null; node = node.Parent)
            if (bones.Contains(node)) return true;
        return false;
    }

    /// <summary>The time within the clip that the pose shows.</summary>
    internal float ClipTime
    {
        get
        {
            if (eventTime is { } exactTime) return exactTime;
            if (wrap != Wrap.Loop || length <= 0) return Math.Clamp(time, 0, length);
            float loopTime = time % length;
            return loopTime < 0 ? loopTime + length : loopTime;
        }
    }

    internal void Stop()
    {
        enabled = false;
        time = 0;
        lastTime = float.NaN;
        fade = null;
    }
}
