namespace Clv;

/// <summary>Duvo, who wears headphones if the player has won them in the claw game.</summary>
public class DuvoWithHeadphones : VexelBehavior
{
    public Renderer duvoBody;
    /// <summary>Outlines of the headphones, for a body that does not draw its own.</summary>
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

    void Wear(Mesh mesh, bool showLines)
    {
        duvoBody.mesh = mesh;
        if (duvoBodyLines.Exists()) duvoBodyLines.enabled = showLines;
    }
}
