/*
 * Opening, closing and toggling only set doorTarget; Update eases door towards it and derives both
 * panel angles and the width of the shadow from that one value.
 */
namespace Clv;

/// <summary>The folding door of the telephone booth.</summary>
public class LabPhoneBooth : VexelBehavior
{
    public Node doorLeft, doorRight, doorShadow;
    /// <summary>1 is open.</summary>
    public float door, doorTarget, doorVelocity;

    protected override void Start() => DebugManager.AddKey(Key.D5, ToggleDoor);

    public void OpenDoor() => doorTarget = 1;
    public void CloseDoor() => doorTarget = 0;
    /// <summary>
    /// Goes by the target and not the position, so a toggle during the movement reverses it.
    /// </summary>
    public void ToggleDoor() => doorTarget = doorTarget > 0 ? 0 : 1;

    protected override void Update()
    {
        door = Maths.AccelerateTowards(door, doorTarget, ref doorVelocity, 10);
        doorRight.LocalEuler = new Vector3(0, 85 * door, 0);
        doorLeft.LocalEuler = new Vector3(0, -170 * door, 0);
        doorShadow.LocalScale = new Vector3(1 - door, 1, 1);
    }
}
