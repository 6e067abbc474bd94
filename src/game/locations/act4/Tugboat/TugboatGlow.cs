namespace Clv;

/// <summary>A glow in the mist, hidden while the player is inside the cabin.</summary>
public class TugboatGlow : GlowSprite
{
    protected override void LateUpdate()
    {
        base.LateUpdate();
        myRenderer.enabled &= TugboatStaging.main.blend != 1;
    }
}
