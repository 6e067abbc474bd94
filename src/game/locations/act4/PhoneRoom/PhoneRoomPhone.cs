namespace Clv;

/// <summary>The telephone on the raft. It is still in the directory.</summary>
public class PhoneRoomPhone : Telephone
{
    [Singleton] public static PhoneRoomPhone main;

    /// <summary>How far back the table has to stand for it.</summary>
    public float tableOffset;

    protected override void Create()
    {
        base.Create();
        PhoneRoom.main.phoneTable.LocalPosition = new Vector3(0, 0, tableOffset);
    }
}

public class PhoneRoomPhoneCord : TelephoneCord;

/// <summary>Who has swum out to it.</summary>
public class PhoneRoomPhoneUser : TelephoneUser
{
    protected override Telephone Telephone => PhoneRoomPhone.main;
    protected override Node StandPosition => PhoneRoom.main.phoneStandPosition;
    protected override Node[] TurnPositions => PhoneRoom.main.turnPositions;
}
