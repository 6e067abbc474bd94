namespace Clv;

/// <summary>Whoever has been to the palm colony, or near it, wears flowers from then on.</summary>
public class TugboatRavidaModelSwap : VexelBehavior
{
    public Mesh leiMesh;
    public SkinnedMesh skinnedMeshRenderer;

    protected override void Start()
    {
        if (!GameStateManager.CheckCondition("!(riverworld-palm-colony=uncharted)")) return;
        skinnedMeshRenderer.mesh = leiMesh;
        // Who limps only dresses after this.
        if (Get<RavidaLimp>() is { } limp) limp.meshWithHat = limp.meshWithoutHat = leiMesh;
    }
}
