namespace Clv;

/// <summary>Hides the action of the stone figures in the hall when the television is switched off.</summary>
public class BureauTvGrotesque : VexelBehavior
{
    protected override void Start() => EventManager.AddEventListener("tv-off", () => Get<Actor>().suppress = true);
}
