/*
 * Chooses between two body meshes at the start, by a game condition, and can be switched later
 * through the two public methods. Both go through Wear, which keeps the mesh and the line renderer
 * in step.
 */
namespace Clv;

/// <summary>Duvo wears the headphones that were won for him.</summary>
public class DuvoWithHeadphones : VexelBehavior
{
    public Renderer duvoBody, duvoBodyLines;
    public Mesh withWalkman, withoutWalkman;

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
        duvoBodyLines.enabled = lines;
    }
}
