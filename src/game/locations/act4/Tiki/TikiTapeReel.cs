namespace Clv;

/// <summary>A turning reel of the tape recorder.</summary>
public class TikiTapeReel : VexelBehavior
{
    /// <summary>In degrees per second, and in degrees.</summary>
    public float speed, offset;

    protected override void Update() => node.LocalEuler = new Vector3(0, Clock.Cycle(speed) + offset, 0);
}
