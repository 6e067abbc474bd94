namespace Clv;

/// <summary>Quarter and half turns on the spot.</summary>
public class CharacterTurnMovement : VexelBehavior
{
    public int layer = 200;
    public float speed = 1;
    public Node guide;
    public bool turning;

    public void TurnQcw() { }
    public void TurnQccw() { }
    public void TurnHcw() { }
    public void TurnHccw() { }
}
