namespace Clv;

/// <summary>A desk lamp, which lights up as the office lights go down.</summary>
public class BureauFiles : VexelBehavior
{
    public Node lampGlow;
    Renderer glow;

    protected override void Create() => glow = lampGlow.Get<Renderer>();

    protected override void LateUpdate()
    {
        if (BureauLighting.main is { } light) glow.material.Set("_Albedo", light.blend);
    }
}
