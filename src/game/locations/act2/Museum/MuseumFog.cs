namespace Clv;

/// <summary>Keeps the air between camera and party clear, however far away the camera is.</summary>
public class MuseumFog : VexelBehavior
{
    public Node party;
    /// <summary>Usual distance of the camera from the party, in metres.</summary>
    public float usualDistance;

    Atmosphere atmosphere;
    float usualFogStart, usualFogEnd;

    protected override void Create()
    {
        atmosphere = Get<Atmosphere>();
        (usualFogStart, usualFogEnd) = (atmosphere.fogStart, atmosphere.fogEnd);
    }

    protected override void LateUpdate()
    {
        if (Camera.Main is not { } camera) return;
        float extraDistance = MathF.Max(Vector3.Distance(camera.node.Position, party.Position) - usualDistance, 0);
        (atmosphere.fogStart, atmosphere.fogEnd) = (usualFogStart + extraDistance, usualFogEnd + extraDistance);
    }
}
