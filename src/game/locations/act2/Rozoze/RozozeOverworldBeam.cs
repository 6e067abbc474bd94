namespace Clv;

/// <summary>The lighthouse as one meets it up there: it comes by at eye level, and for a moment everything on her back has a bright side.</summary>
[Order(10)]
public class RozozeOverworldBeam : VexelBehavior
{
    /// <summary>Degrees to each side within which the light is felt.</summary>
    const float Reach = 10;

    public Node bird;
    /// <summary>Goes round by itself; here it only learns how high to shine.</summary>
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
