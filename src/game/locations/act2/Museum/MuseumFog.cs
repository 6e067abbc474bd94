namespace Clv;

/// <summary>Keeps the air between camera and party clear, however far away the camera is.</summary>
public class MuseumFog : VexelBehavior
{
    public Node party;
    /// <summary>Usual distance of the camera from the party, in metres.</summary>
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
