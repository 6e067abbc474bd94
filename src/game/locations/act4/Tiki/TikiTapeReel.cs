namespace Clv;

/// <summary>A reel on a tape recorder that nobody has switched off.</summary>
public class TikiTapeReel : VexelBehavior
{
    /// <summary>Degrees a second, and where it began.</summary>
    public float speed, offset;

    protected override void Update() => node.LocalEuler = new Vector3(0, Clock.Cycle(speed) + offset, 0);
}
