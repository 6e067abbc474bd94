namespace Clv;

/// <summary>Ravida wears flowers once the palm colony is on the map.</summary>
public class TugboatRavidaModelSwap : VexelBehavior
{
    public Mesh leiMesh;
    public SkinnedMesh skinnedMeshRenderer;

    protected override void Start()
    {
        if (!GameStateManager.CheckCondition("!(riverworld-palm-colony=uncharted)")) return;
        skinnedMeshRenderer.mesh = leiMesh;
        // RavidaLimp also sets the mesh when it starts.
        if (Get<RavidaLimp>() is { } limp) limp.meshWithHat = limp.meshWithoutHat = leiMesh;
    }
}
