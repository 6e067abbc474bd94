namespace Clv;

/// <summary>Light on Rozoze and her passengers whenever the beam of the lighthouse passes them.</summary>
[Order(10)]
public class RozozeOverworldBeam : VexelBehavior
{
    /// <summary>The light is visible while the beam is closer than this, in degrees.</summary>
    const float VisibleAngle = 10;

    public Node bird;
    /// <summary>Turns by itself. This component only tilts it to Rozoze's height.</summary>
    public Node beam;
    public float intensity = 1;

    protected override void LateUpdate()
    {
        var offset = bird.Position - beam.Position;
        float beamAngle = beam.LocalEuler.Y, birdAngle = MathF.Atan2(offset.X, offset.Z) * Rotations.ToDegrees;
        beam.LocalEuler = new Vector3(-MathF.Atan2(offset.Y, new Vector2(offset.X, offset.Z).Length()) * Rotations.ToDegrees, beamAngle, 0);
        myLight.intensity = Lerp.EaseInOut(intensity, 0, MathF.Abs(Rotations.DeltaAngle(beamAngle, birdAngle)), 0, VisibleAngle);
        node.Forward = offset;
    }
}
