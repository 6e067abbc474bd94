/*
 * Keeps the marker at the viewport position of center, turns it along the stick and scales it by
 * the deflection, so that it vanishes while the stick rests.
 */
namespace Clv;

/// <summary>Shows the direction of the stick.</summary>
public class CompassMarker : VexelBehavior
{
    public Node center;
    public Vector3 velocity;
    public float lastMagnitude;

    protected override void LateUpdate()
    {
        node.Position = Camera.Main.WorldToViewport(center.Position) with { Z = 0 };
        var stick = Gamepad.Live(Revidod.main) && Stick.main.Exists() ? Stick.main.offset : default;
        float magnitude = stick.Length();
        node.LocalScale = new Vector3(magnitude);
        var direction = new Vector3(stick.X, stick.Y, 0);
        // A new deflection takes its direction at once, as the spring would swing over from the
        // old one.
        if (magnitude > 0 && lastMagnitude == 0) node.Up = direction;
        else if (magnitude > 0) node.Up = Maths.DampedSpring(node.Up, direction, ref velocity, 0.025f);
        lastMagnitude = magnitude;
    }
}
