namespace Clv;

/// <summary>Stores the real day of the week, which the restaurant's conversations mention.</summary>
public class RestaurantDayOfWeek : VexelBehavior
{
    public bool debugTodayIsTuesday;

    protected override void Start()
    {
        var day = DebugManager.Debug && debugTodayIsTuesday ? DayOfWeek.Tuesday : DateTime.Now.DayOfWeek;
        GameStateManager.SetGameVar("restaurant-dotw", day.ToString().ToLowerInvariant());
    }
}
