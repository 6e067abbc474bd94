namespace Clv;

/// <summary>Who wants to may sit for as long as the play lasts.</summary>
public class HardWinterWreckSeats : VexelBehavior
{
    public CharacterSitMovement guest;
    /// <summary>Before the chair next to the dog, and before one at the back.</summary>
    public Node near, back;
    bool over;

    protected override void Start()
    {
        EventManager.AddEventListener("wreck-take-seat", () =>
        {
            if (GameStateManager.CheckCondition("wreck-chair=near")) Run(Sit(near));
            else if (GameStateManager.CheckCondition("wreck-chair=back")) Run(Sit(back));
        });
        EventManager.AddEventListener("wreck-play-over", () => over = true);
    }

    IEnumerator<Wait> Sit(Node seat)
    {
        over = false;
        yield return Run(guest.manager.Bring(seat, 1));
        if (over) yield break;
        // Above the limp, which lies on everything else.
        guest.sitDown.layer = guest.standUp.layer = 21;
        guest.sitLoop.layer = 22;
        bool seated = false;
        guest.SitDown(seat, () => seated = true);
        while (!seated || !over)
        {
            // The last few inches are made up while sitting down.
            if (!guest.manager.agent.enabled) guest.node.Position = Vector3.Lerp(guest.node.Position, seat.Position, MathF.Min(4 * Clock.Delta, 1));
            yield return null;
        }
        guest.StandUp();
    }
}
