namespace Clv;

/// <summary>A desk with files and a lamp of its own, which is lit when the offices are not.</summary>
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
