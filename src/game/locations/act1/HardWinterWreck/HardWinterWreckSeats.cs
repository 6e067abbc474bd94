namespace Clv;

/// <summary>Lets Ravida sit down on a chair until the play is over.</summary>
public class HardWinterWreckSeats : VexelBehavior
{
    public CharacterSitMovement guest;
    /// <summary>In front of the chair next to the dog, and of one at the back.</summary>
    public Node near, back;
    bool over;

    protected override void Start()
    {
        EventManager.AddEventListener("wreck-take-seat", () =>
        {
            if (GameStateManager.CheckCondition("wreck-chair=near")) StartCoroutine(Sit(near));
            else if (GameStateManager.CheckCondition("wreck-chair=back")) StartCoroutine(Sit(back));
        });
        EventManager.AddEventListener("wreck-play-over", () => over = true);
    }

    IEnumerator<Wait> Sit(Node seat)
    {
        over = false;
        yield return StartCoroutine(guest.SitUntil(seat, () => over));
    }
}
