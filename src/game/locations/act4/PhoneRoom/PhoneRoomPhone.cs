namespace Clv;

/// <summary>The telephone on the raft.</summary>
public class PhoneRoomPhone : Telephone
{
    [Singleton] public static PhoneRoomPhone main;

    /// <summary>Local z of the table below this phone.</summary>
    public float tableOffset;

    protected override void Create()
    {
        base.Create();
        PhoneRoom.main.phoneTable.LocalPosition = new Vector3(0, 0, tableOffset);
    }
}

public class PhoneRoomPhoneCord : TelephoneCord;

/// <summary>The player character as a user of this phone.</summary>
public class PhoneRoomPhoneUser : TelephoneUser
{
    protected override Telephone Telephone => PhoneRoomPhone.main;
    protected override Node StandPosition => PhoneRoom.main.phoneStandPosition;
    protected override Node[] TurnPositions => PhoneRoom.main.turnPositions;
}
