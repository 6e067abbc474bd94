namespace Clv;

/// <summary>Four boards on the water. They tip under whoever stands on them.</summary>
public class PhoneRoomPlatform : TippingPlatform
{
    [Singleton] public static PhoneRoomPlatform main;
}

/// <summary>Stands on the boards.</summary>
public class PhoneRoomVisitor : PlatformPassenger;
