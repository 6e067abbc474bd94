namespace Clv;

/// <summary>In the boat one points, ashore one walks: never both.</summary>
public class ExchangeNavigation : VexelBehavior
{
    [Singleton] public static ExchangeNavigation main;

    public float backtrackOffset;
    /// <summary>How far she has come, at most.</summary>
    public float backtrack;

    protected override void Start() => Marker.main.OnTargetSet = static target => target;

    protected override void Update()
    {
        if (ExchangeFlashlight.main.ashore) backtrack = MathF.Min(backtrack, Marker.main.followerPosition.Z + backtrackOffset);
    }

    public void DisableMarkerTriggers() => SwitchMarkerTriggers(false);
    public void EnableMarkerTriggers() => SwitchMarkerTriggers(true);

    static void SwitchMarkerTriggers(bool on)
    {
        foreach (var trigger in Stage.All<MarkerTrigger>(true)) trigger.myCollider.enabled = on;
    }

    public void DisableDinghyTriggers()
    {
        foreach (var volume in Stage.All<ExchangeDinghyFlashlightVolume>()) volume.node.Active = false;
        foreach (var hint in Stage.All<ExchangeDinghyFlashlightHint>()) hint.node.Active = false;
    }
}
