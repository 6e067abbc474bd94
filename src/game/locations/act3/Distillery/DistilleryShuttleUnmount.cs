namespace Clv;

/// <summary>The action for getting off. It ends at once, because getting off takes its own time.</summary>
public class DistilleryShuttleUnmount : ActorAction
{
    public override void OnActionStart() => Release();
}
