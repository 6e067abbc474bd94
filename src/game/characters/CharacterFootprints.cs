namespace Clv;

/// <summary>Leaves prints on ground that takes them.</summary>
public class CharacterFootprints : VexelBehavior
{
    public Node leftFoot, rightFoot;
    public float idleThreshold = 0.5f;
    public float runWalkThreshold = 0.5f;
    public float leftRightThreshold = 0.5f;

    public void OnFootstep(string gait) { }
    public void Dispatch(Node foot) { }
}
