namespace Clv;

/// <summary>In the boat the stick points with the light; ashore it walks.</summary>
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
