namespace Engine;

/// <summary>Ambient light and fog of a scene.</summary>
public class Atmosphere : Component
{
    public Colour ambient = new(0.20f, 0.22f, 0.34f);
    public Colour fogColour = new(0.02f, 0.025f, 0.06f);
    /// <summary>Distance from the camera, in metres, at which the fog begins, and at which it is opaque.</summary>
    public float fogStart = 20, fogEnd = 120;

    /// <summary>The atmosphere that applies: the last one that was activated. Null if there is none.</summary>
    public static Atmosphere Current => all.Count > 0 ? all[^1] : null;
    static readonly List<Atmosphere> all = [];

    protected internal override void OnActivated() => all.Add(this);
    protected internal override void OnDeactivated() => all.Remove(this);
}
