namespace Clv;

/// <summary>A glow that is hidden while <see cref="TugboatStaging.blend"/> is 1.</summary>
public class TugboatGlow : GlowSprite
{
    protected override void LateUpdate()
    {
        base.LateUpdate();
        myRenderer.enabled &= TugboatStaging.main.blend != 1;
    }
}
