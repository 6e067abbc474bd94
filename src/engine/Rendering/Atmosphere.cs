namespace Engine;

/// <summary>The air of a scene: ambient light, and the dark into which distance fades.</summary>
public class Atmosphere : Component
{
    public Colour ambient = new(0.20f, 0.22f, 0.34f);
    public Colour fogColour = new(0.02f, 0.025f, 0.06f);
    /// <summary>Metres from the eye at which things begin to fade, and at which they are gone.</summary>
    public float fogStart = 20, fogEnd = 120;

    /// <summary>The one that counts now: the last that was switched on.</summary>
    public static Atmosphere Current => all.Count > 0 ? all[^1] : null;
    static readonly List<Atmosphere> all = [];

    protected internal override void OnActivated() => all.Add(this);
    protected internal override void OnDeactivated() => all.Remove(this);
}
