namespace Clv;

/// <summary>Moves the fog away from the camera as the camera moves away from the hall.</summary>
public class MuseumFog : VexelBehavior
{
    public Node party;
    /// <summary>Distance of the camera from <see cref="party"/>, in metres, up to which the fog is unchanged.</summary>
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
