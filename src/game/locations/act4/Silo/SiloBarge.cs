namespace Clv;

/// <summary>The barge that takes a truck and everybody else across.</summary>
public class SiloBarge : TippingPlatform
{
    [Singleton] public static SiloBarge main;
}
