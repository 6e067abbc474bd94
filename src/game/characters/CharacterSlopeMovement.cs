namespace Clv;

/// <summary>The ground under a character as its body feels it. So far all ground is level to it.</summary>
public class CharacterSlopeMovement : VexelBehavior
{
    public bool onSlope;
    public Vector3 surfaceUp, surfaceForward, surfaceRight;
    public Quaternion rotation;

    public Quaternion CalculateRotation() => rotation = Turns.Looking(node.Forward with { Y = 0 }) ?? node.Rotation;
}
