/*
 * Sets the albedo each frame to between baseAlbedo and baseAlbedo + 0.1, following a sine.
 */
namespace Clv;

/// <summary>Lets a light pulse slightly.</summary>
public class ZaveriFlicker : VexelBehavior
{
    public float speed = 1, baseAlbedo = 1;

    protected override void Update() => myRenderer.material.Set("_Albedo", baseAlbedo + 0.05f * (1 - MathF.Sin(Clock.Time * speed)));
}
