namespace Clv;

/// <summary>Drops down from ledges and climbs up again where a link named "Ledge..." lies.</summary>
public class CharacterLedgeMovement : VexelBehavior
{
    public enum State { Inactive, PreDrop, PreJump, StartDrop, Drop, Jump, Climb, Land }
    public State state;
}
