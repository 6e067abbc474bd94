namespace Clv;

/// <summary>Four boards on the water. They tip under whoever stands on them.</summary>
public class PhoneRoomPlatform : TippingFloat
{
    public static PhoneRoomPlatform main;

    protected override void Create()
    {
        if (!main.Exists()) main = this;
        base.Create();
    }
}

/// <summary>Stands on the boards.</summary>
public class PhoneRoomVisitor : FloatVisitor;
