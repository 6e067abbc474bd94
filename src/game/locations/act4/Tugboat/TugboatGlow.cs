namespace Clv;

/// <summary>Light in the mist, gone for whoever is inside.</summary>
public class TugboatGlow : GlowSprite
{
    protected override void LateUpdate()
    {
        base.LateUpdate();
        myRenderer.enabled &= TugboatStaging.main.blend != 1;
    }
}
