namespace Clv;

/// <summary>Duvo wears the headphones that were won for him.</summary>
public class DuvoWithHeadphones : VexelBehavior
{
    public Renderer duvoBody;
    /// <summary>Lines that only the headphones have, where the body does not draw its own.</summary>
    public Renderer duvoBodyLines;
    public Mesh withWalkman, withoutWalkman;

    protected override void Create()
    {
        duvoBody ??= node.GetInChildren<SkinnedMesh>();
        withWalkman ??= Resources.Find<Mesh>("DuvoWithHeadphones");
        withoutWalkman ??= Resources.Find<Mesh>("Duvo");
    }

    protected override void Start()
    {
        if (GameStateManager.CheckCondition("four:restaurant-won-claw-game")) WithWalkman();
        else WithoutWalkman();
    }

    public void WithWalkman() => Wear(withWalkman, true);
    public void WithoutWalkman() => Wear(withoutWalkman, false);

    void Wear(Mesh mesh, bool lines)
    {
        duvoBody.mesh = mesh;
        if (duvoBodyLines.Exists()) duvoBodyLines.enabled = lines;
    }
}
