namespace Clv;

/// <summary>Starts Orrin's idle clip at a quarter of its speed, and marks the van as seen.</summary>
public class OrrinTesksVanStaging : VexelBehavior
{
    const string IdleClip = "OrrinTesksVanOrrinIdle";

    public ClipPlayer orrin;

    protected override void Start()
    {
        orrin[IdleClip].Speed = 0.25f;
        orrin.Play(IdleClip);
        GameStateManager.SetGameVar("underworld-saw-orrin-tesks-van", "true", true);
    }
}
