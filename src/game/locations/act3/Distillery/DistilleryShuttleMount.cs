namespace Clv;

/// <summary>Getting on takes as long as it takes: the action only says that somebody wants to.</summary>
public class DistilleryShuttleMount : ActorAction
{
    public override void OnActionStart() => Release();
}
