namespace Clv;

/// <summary>The action for getting on. It ends at once, because boarding takes its own time.</summary>
public class DistilleryShuttleMount : ActorAction
{
    public override void OnActionStart() => Release();
}
