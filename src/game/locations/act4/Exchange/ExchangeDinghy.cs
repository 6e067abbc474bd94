namespace Clv;

/// <summary>Raverav's boat. It stops during conversations and while her flashlight is off, and slows down while the player aims the flashlight.</summary>
public class ExchangeDinghy : ExchangeBoat
{
    [Singleton] public static ExchangeDinghy main;

    /// <summary>The active hint, or null.</summary>
    public ExchangeDinghyHint hint;

    protected override void Start()
    {
        EventManager.AddEventListener("start-conversation", Stop);
        EventManager.AddEventListener("end-conversation", Go);
        DebugManager.AddKey(Key.P, () => stop = !stop);
    }

    public void JumpToLocation(string t) => location = Maths.ToFloat(t);

    /// <summary>Takes "0.8", or "0.8,boat-is-there" to raise an event on arrival.</summary>
    public void SetEndpoint(string text)
    {
        var (t, action) = ParseEndpoint(text);
        SetEndpoint(t, action);
    }

    public void Dock(string text)
    {
        var (t, action) = ParseEndpoint(text);
        Dock(t, action);
    }

    static (float t, Action action) ParseEndpoint(string text)
    {
        int comma = text.IndexOf(',');
        if (comma < 0) return (Maths.ToFloat(text), null);
        string eventName = text[(comma + 1)..];
        return (Maths.ToFloat(text[..comma]), () => EventManager.TriggerEvent(eventName));
    }

    static bool IsAiming => Stick.inUse ? Stick.main.offset != default : Pointer.pressed;

    public override void UpdateTargetSpeed()
    {
        base.UpdateTargetSpeed();
        if (IsAiming) targetSpeed = 0;
        if (hint.Exists()) targetSpeed = hint.speed;
        if (GameStateManager.paused) targetSpeed = 0;
    }

    public override void UpdateFinalSpeed()
    {
        base.UpdateFinalSpeed();
        if (ExchangeDinghyFlashlight.main is not { IsLit: true } || hint.Exists() && hint.stop) finalSpeed = 0;
    }
}
