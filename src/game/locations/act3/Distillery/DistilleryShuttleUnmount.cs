namespace Clv;

/// <summary>Somebody wants to get off.</summary>
public class DistilleryShuttleUnmount : ActorAction
{
    public override void OnActionStart() => Release();
}
