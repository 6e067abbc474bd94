namespace Clv;

/// <summary>Seats the guests who are present on chairs, and lets them stand up again later.</summary>
public class SeatAssignment : VexelBehavior
{
    public List<CharacterSitMovement> guests = [];
    /// <summary>Positions in front of the chairs, facing away from them. The guest nearest to the first position takes it.</summary>
    public List<Node> seats = [];
    /// <summary>Where the guests walk after standing up, in the order of the seats. Optional.</summary>
    public List<Node> exits = [];
    /// <summary>The seated guests, in the order of the seats.</summary>
    List<CharacterSitMovement> seated = [];
    readonly List<Coroutine> sitCoroutines = [];
    bool isOver;

    public void Sit(MessageTask.Response done) => StartCoroutine(SitDown(done));
    public void Stand(MessageTask.Response done) => StartCoroutine(StandUp(done));

    IEnumerator<Wait> SitDown(MessageTask.Response done)
    {
        isOver = false;
        sitCoroutines.Clear();
        seated = [.. guests.Where(g => g.IsActiveAndEnabled).OrderBy(g => Vector3.Distance(g.node.Position, seats[0].Position))];
        foreach (var guest in seated) SetFollowing(guest, false);
        foreach (var (guest, seat) in seated.Zip(seats))
        {
            sitCoroutines.Add(guest.StartCoroutine(guest.SitUntil(seat, () => isOver)));
            // The nearest guest takes the first chair, and the next one waits, so that they do not walk through each other.
            while (!guest.sitDown.Enabled) yield return null;
        }
        while (seated.Exists(g => !g.sitLoop.Enabled)) yield return null;
        done();
    }

    IEnumerator<Wait> StandUp(MessageTask.Response done)
    {
        isOver = true;
        foreach (var coroutine in sitCoroutines) yield return coroutine.Settled;
        foreach (var (guest, exit) in seated.Zip(exits)) yield return StartCoroutine(guest.manager.MoveToAndWait(exit));
        foreach (var guest in guests) SetFollowing(guest, true);
        done();
    }

    /// <summary>While sitting, companions must not follow the player character, or they would stand up again at once.</summary>
    static void SetFollowing(CharacterSitMovement guest, bool isFollowing)
    {
        if (guest.Get<CharacterCompanion>() is { } companion) companion.enabled = guest.Get<CharacterFollower>().enabled = isFollowing;
    }
}
