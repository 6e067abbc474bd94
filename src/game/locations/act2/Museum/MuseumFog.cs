namespace Clv;

/// <summary>However far the camera goes, the air between it and the party stays as clear.</summary>
public class MuseumFog : VexelBehavior
{
    public Node party;
    /// <summary>Metres from which one usually looks.</summary>
    public float distance;

    Atmosphere air;
    float near, far;

    protected override void Create()
    {
        air = Get<Atmosphere>();
        (near, far) = (air.fogStart, air.fogEnd);
    }

    protected override void LateUpdate()
    {
        if (Camera.Main is not { } camera) return;
        float further = MathF.Max(Vector3.Distance(camera.node.Position, party.Position) - distance, 0);
        (air.fogStart, air.fogEnd) = (near + further, far + further);
    }
}
