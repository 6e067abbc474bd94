namespace Clv;

/// <summary>Whoever has been to the palm colony comes back with flowers.</summary>
public class TugboatRavidaModelSwap : VexelBehavior
{
    public Mesh leiMesh;
    public Skin skinnedMeshRenderer;

    protected override void Start()
    {
        if (GameStateManager.CheckCondition("!(riverworld-palm-colony=uncharted)")) skinnedMeshRenderer.mesh = leiMesh;
    }
}
