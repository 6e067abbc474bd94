namespace Clv;

/// <summary>A stone figure in the hall. It stops talking when the television is switched off.</summary>
public class BureauTvGrotesque : VexelBehavior
{
    protected override void Start() => EventManager.AddEventListener("tv-off", () => Get<Actor>().suppress = true);
}
