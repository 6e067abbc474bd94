namespace Engine;

/// <summary>A clip of a <see cref="ClipPlayer"/>, with its weight, speed and current time.</summary>
public sealed class ClipState(string name, Clip clip)
{
    public readonly string Name = name;
    public readonly Clip Clip = clip;
    public bool Enabled;
    public float Weight = 1;
    public float Speed = 1;
    /// <summary>In seconds. Continues beyond the clip's length while the clip loops or holds.</summary>
    public float Time;
    /// <summary>Higher layers take their weight first; lower layers get what remains.</summary>
    public int Layer;
    public Wrap Wrap = clip.Wrap;
    /// <summary>Adds the clip to the pose instead of replacing lower layers.</summary>
    public bool Additive;

    readonly List<Node> bones = [];
    internal PropertyCurve[] boundCurves;
    internal Fade? fade;
    /// <summary>Time of the event that is being called. The pose then shows this time instead of <see cref="Time"/>.</summary>
    internal float? eventTime;
    /// <summary>The time at which the last step ended. If <see cref="Time"/> differs from it, playback starts anew.</summary>
    internal float lastTime = float.NaN;

    internal readonly record struct Fade(float To, float Speed, bool ThenStop);

    public float Length => Clip.Length;
    public float NormalizedTime { get => Time / MathF.Max(Length, 1e-6f); set => Time = value * Length; }
    public float NormalizedSpeed { get => Speed / MathF.Max(Length, 1e-6f); set => Speed = value * Length; }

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
            if (Wrap != Wrap.Loop || Length <= 0) return Math.Clamp(Time, 0, Length);
            float loopTime = Time % Length;
            return loopTime < 0 ? loopTime + Length : loopTime;
        }
    }

    internal void Stop()
    {
        Enabled = false;
        Time = 0;
        lastTime = float.NaN;
        fade = null;
    }
}
