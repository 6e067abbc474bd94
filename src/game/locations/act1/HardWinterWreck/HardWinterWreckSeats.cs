namespace Clv;

/// <summary>Lets Ravida sit down on a chair until the play is over.</summary>
public class HardWinterWreckSeats : VexelBehavior
{
    public CharacterSitMovement sitMovement;
    /// <summary>Positions in front of the chair next to the dog, and of a chair at the back.</summary>
    public Node seatNearDog, backSeat;
    bool isPlayOver;

    protected override void Start()
    {
        EventManager.AddEventListener("wreck-take-seat", () =>
        {
            if (GameStateManager.CheckCondition("wreck-chair=near")) StartCoroutine(Sit(seatNearDog));
            else if (GameStateManager.CheckCondition("wreck-chair=back")) StartCoroutine(Sit(backSeat));
        });
        EventManager.AddEventListener("wreck-play-over", () => isPlayOver = true);
    }

    IEnumerator<Wait> Sit(Node seat)
    {
        isPlayOver = false;
        yield return StartCoroutine(sitMovement.SitUntil(seat, () => isPlayOver));
    }
}
