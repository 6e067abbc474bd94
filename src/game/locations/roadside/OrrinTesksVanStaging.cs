namespace Clv;

/// <summary>A van in a lay-by of the road below, with its engine running. Its owner breathes as slowly.</summary>
public class OrrinTesksVanStaging : VexelBehavior
{
    const string Breathing = "OrrinTesksVanOrrinIdle";

    public ClipPlayer orrin;

    protected override void Start()
    {
        orrin[Breathing].speed = 0.25f;
        orrin.Play(Breathing);
        GameStateManager.SetGameVar("underworld-saw-orrin-tesks-van", "true", true);
    }
}
