namespace Clv;

/// <summary>In here one goes by the day that it is out there.</summary>
public class RestaurantDayOfWeek : VexelBehavior
{
    public bool debugTodayIsTuesday;

    protected override void Start()
    {
        var day = DebugManager.Debug && debugTodayIsTuesday ? DayOfWeek.Tuesday : DateTime.Now.DayOfWeek;
        GameStateManager.SetGameVar("restaurant-dotw", day.ToString().ToLowerInvariant());
    }
}
