namespace Clv;

/// <summary>One of the stone figures: once the programme is over there is nothing more to say.</summary>
public class BureauTvGrotesque : VexelBehavior
{
    protected override void Start() => EventManager.AddEventListener("tv-off", () => Get<Actor>().suppress = true);
}
