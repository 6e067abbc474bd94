/*
 * Supplies the shared telephone classes with the places of this bar: TikiPhone holds the nodes,
 * and TikiPhoneUser passes them to its base class through properties that read the singleton at
 * each access.
 */
namespace Clv;

/// <summary>The telephone on the counter of the bar.</summary>
public class TikiPhone : Telephone
{
    [Singleton] public static TikiPhone main;

    public Node phoneStandPosition;
    public Node[] turnPositions = [];
}

public class TikiPhoneCord : TelephoneCord;

/// <summary>Patch, who answers the telephone.</summary>
public class TikiPhoneUser : TelephoneUser
{
    const int LookDown = 1;

    protected override Telephone Telephone => TikiPhone.main;
    protected override Node StandPosition => TikiPhone.main.phoneStandPosition;
    protected override Node[] TurnPositions => TikiPhone.main.turnPositions;

    public override void PickupPhone()
    {
        // Index and look target are set together, before the base class carries out the pickup.
        lookIndex = LookDown;
        manager.LookAt(Looks[LookDown]);
        base.PickupPhone();
    }
}
