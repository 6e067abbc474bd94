namespace Clv;

/// <summary>A truck with its engine running.</summary>
public class DavivurValleyIntroTruck : VexelBehavior
{
    public Node body, glow, lines;
    readonly Noise1 noise1 = Waves.Triangle();

    protected override void Update() => Shake(new Vector3(0, 0, noise1.IdlingShake()));

    protected virtual void Shake(Vector3 place) => body.LocalPosition = glow.LocalPosition = lines.LocalPosition = place;
}

public class DavivurValleyOutroTruck : DavivurValleyIntroTruck
{
    public Node headlights;

    protected override void Shake(Vector3 place)
    {
        base.Shake(place);
        headlights.LocalPosition = place;
    }
}
