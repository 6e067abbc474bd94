namespace Clv;

/// <summary>Switches from the triggers for aiming in the boat to those for walking ashore.</summary>
public class ExchangeNavigation : VexelBehavior
{
    [Singleton] public static ExchangeNavigation main;

    public float backtrackOffset;
    /// <summary>Lowest z that Raverav has reached ashore, plus <see cref="backtrackOffset"/>.</summary>
    public float backtrack;

    protected override void Start() => Marker.main.OnTargetSet = static target => target;

    protected override void Update()
    {
        if (ExchangeFlashlight.main.ashore) backtrack = MathF.Min(backtrack, Marker.main.followerPosition.Z + backtrackOffset);
    }

    public void DisableMarkerTriggers() => SetMarkerTriggersEnabled(false);
    public void EnableMarkerTriggers() => SetMarkerTriggersEnabled(true);

    static void SetMarkerTriggersEnabled(bool isEnabled)
    {
        foreach (var trigger in Stage.FindAll<MarkerTrigger>(true)) trigger.myCollider.enabled = isEnabled;
    }

    public void DisableDinghyTriggers()
    {
        foreach (var volume in Stage.FindAll<ExchangeDinghyFlashlightVolume>()) volume.node.IsActive = false;
        foreach (var hint in Stage.FindAll<ExchangeDinghyFlashlightHint>()) hint.node.IsActive = false;
    }
}
