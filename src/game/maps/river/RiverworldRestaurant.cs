namespace Clv;

/// <summary>Places the tugboat near the restaurant, where it waits for its passengers.</summary>
public class RiverworldRestaurant : VexelBehavior
{
    const float DistanceFromLanding = 0.15f;

    public void DockTugboat()
    {
        var river = RiverworldManager.main;
        var tugboat = river.GetBoat("tugboat");
        tugboat.node.IsActive = true;
        tugboat.SetLocation(river.GetDestination("Restaurant").GetAbsoluteLocation() + DistanceFromLanding);
        tugboat.Stop();
    }
}
