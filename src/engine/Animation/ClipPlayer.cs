namespace Engine;

public enum Wrap
{
    /// <summary>Plays to its end, then stops and rewinds.</summary>
    Once,
    Loop,
    /// <summary>Stays on its last frame; its time runs on.</summary>
    Hold,
}

/// <summary>Keys on named properties, and events on the way.</summary>
public sealed partial class Clip
{
    public string name;
    public float length = 1;
    public Wrap wrap;
}

/// <summary>One clip of a player: what it contributes, and where it stands.</summary>
public sealed class ClipState(string name, Clip clip)
{
    public readonly string name = name;
    public readonly Clip clip = clip;
    public bool enabled;
    public float weight = 1;
    public float speed = 1;
    public float time;
    /// <summary>Higher layers take their weight first, lower ones share the rest.</summary>
    public int layer;
    public Wrap wrap = clip.wrap;
    /// <summary>Adds to the pose below instead of covering it.</summary>
    public bool additive;
    /// <summary>Only these nodes and what is below them; empty means all.</summary>
    public readonly List<Node> bones = [];
    public float length => clip.length;
    public float normalizedTime { get => time / MathF.Max(length, 1e-6f); set => time = value * length; }
    public float normalizedSpeed { get => speed / MathF.Max(length, 1e-6f); set => speed = value * length; }
    /// <summary>Restricts the state to this node and its descendants; several may be named.</summary>
    public void AddBone(Node bone) => bones.Add(bone);
    public void RemoveBone(Node bone) => bones.Remove(bone);
}

/// <summary>Plays clips on its node and everything below: nodes move, fields of behaviours, materials and lights change.</summary>
public class ClipPlayer : Component
{
    /// <summary>Names of the clips, as the scene file lists them.</summary>
    public List<string> clips = [];
    /// <summary>Starts with the first clip as soon as the player is on.</summary>
    public bool playOnStart;
    readonly List<ClipState> states = [];

    public IReadOnlyList<ClipState> States => states;
    /// <summary>The state of that name, or null.</summary>
    public ClipState this[string name] => states.Find(s => s.name == name);
    public bool IsPlaying => states.Exists(s => s.enabled);
    public bool Playing(string name) => this[name]?.enabled == true;

    public ClipState AddClip(Clip clip, string name = null) => null;
    public void RemoveClip(string name) { }
    /// <summary>Plays a clip from where its time stands, and stops the others of its layer unless told to let them be.</summary>
    public ClipState Play(string name, bool stopOthers = true) => null;
    public void Stop() { }
    public void Stop(string name) { }
    public void Rewind(string name) { }
    /// <summary>Fades a clip in while the others of its layer fade out.</summary>
    public void CrossFade(string name, float seconds = 0.3f) { }
    /// <summary>Brings one clip's weight to a value over time, and leaves the others alone.</summary>
    public void Blend(string name, float weight = 1, float seconds = 0.3f) { }
    /// <summary>Keeps the clips of a layer at the same share of their length.</summary>
    public void SyncLayer(int layer) { }
    /// <summary>Applies the pose now.</summary>
    public void Sample() { }
}

static class Clips
{
    /// <summary>Advances all players, calls clip events, writes poses.</summary>
    public static void Step(float seconds) { }
}
