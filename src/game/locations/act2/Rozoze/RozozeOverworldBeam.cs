namespace Clv;

/// <summary>Light on Rozoze and her passengers whenever the beam of the lighthouse passes them.</summary>
[Order(10)]
public class RozozeOverworldBeam : VexelBehavior
{
    /// <summary>The light is visible while the beam is closer than this, in degrees.</summary>
    const float Reach = 10;

    public Node bird;
    /// <summary>Turns by itself. This component only tilts it to Rozoze's height.</summary>
    public Node beam;
    public float intensity = 1;

    protected override void LateUpdate()
    {
        var way = bird.Position - beam.Position;
        float heading = beam.LocalEuler.Y, there = MathF.Atan2(way.X, way.Z) * Rotations.ToDegrees;
        beam.LocalEuler = new Vector3(-MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length()) * Rotations.ToDegrees, heading, 0);
        myLight.intensity = Lerp.EaseInOut(intensity, 0, MathF.Abs(Rotations.DeltaAngle(heading, there)), 0, Reach);
        node.Forward = way;
    }
}
