namespace Clv;

/// <summary>Switches the stick between aiming in the boat and walking ashore.</summary>
public class ExchangeGamepad : VexelBehavior
{
    public static ExchangeGamepad main;

    protected override void Create() => main = this;

    public void OnBoat() => SetMode(StickMode.ScreenGeneric);
    public void OnFoot() => SetMode(StickMode.WorldMarker);

    static void SetMode(StickMode mode)
    {
        if (Stick.main.Exists()) Stick.main.mode = mode;
    }
}
