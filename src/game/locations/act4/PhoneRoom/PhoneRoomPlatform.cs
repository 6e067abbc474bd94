namespace Clv;

/// <summary>The raft. It tilts under its passengers.</summary>
public class PhoneRoomPlatform : TippingPlatform
{
    [Singleton] public static PhoneRoomPlatform main;
}

/// <summary>A passenger of the raft.</summary>
public class PhoneRoomVisitor : PlatformPassenger;
