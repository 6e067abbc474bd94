/*
 * Update puts a noise value on the z axis every frame and hands it to ApplyShake, which the outro
 * truck extends so that its headlights shake with the rest.
 */
namespace Clv;

/// <summary>A truck with its engine running.</summary>
public class DavivurValleyIntroTruck : VexelBehavior
{
    public Node body, glow, lines;
    readonly Noise1 noise1 = Waves.CreateTriangle();

    protected override void Update() => ApplyShake(new Vector3(0, 0, noise1.GetIdlingShake()));

    /// <summary>
    /// The offset replaces the local position instead of adding to it, so the shake cannot
    /// accumulate, and the parts rest at their local origin.
    /// </summary>
    protected virtual void ApplyShake(Vector3 offset) => body.LocalPosition = glow.LocalPosition = lines.LocalPosition = offset;
}

public class DavivurValleyOutroTruck : DavivurValleyIntroTruck
{
    public Node headlights;

    protected override void ApplyShake(Vector3 offset)
    {
        base.ApplyShake(offset);
        headlights.LocalPosition = offset;
    }
}
