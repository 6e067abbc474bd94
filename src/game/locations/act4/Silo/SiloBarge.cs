namespace Clv;

/// <summary>The barge that carries the truck and the characters.</summary>
public class SiloBarge : TippingPlatform
{
    [Singleton] public static SiloBarge main;
}
