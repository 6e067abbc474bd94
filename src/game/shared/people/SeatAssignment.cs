namespace Clv;

/// <summary>Seats all guests on chairs, and lets them stand up again later.</summary>
public class SeatAssignment : VexelBehavior
{
    public List<CharacterSitMovement> guests = [];
    /// <summary>Positions in front of the chairs, facing away from them. The first is the furthest inside.</summary>
    public List<Node> seats = [];
    /// <summary>Where each guest walks after standing up, if there is no space between the chairs.</summary>
    public List<Node> exits = [];
    /// <summary>The seated guests, in the order of the seats.</summary>
    List<CharacterSitMovement> seated = [];
    readonly List<Coroutine> sitting = [];
    bool over;

    public void Sit(MessageTask.Response done) => StartCoroutine(SitDown(done));
    public void Stand(MessageTask.Response done) => StartCoroutine(StandUp(done));

    IEnumerator<Wait> SitDown(MessageTask.Response done)
    {
        over = false;
        sitting.Clear();
        seated = [.. guests.Where(g => g.IsActiveAndEnabled).OrderBy(g => Vector3.Distance(g.node.Position, seats[0].Position))];
        foreach (var guest in seated) Accompany(guest, false);
        foreach (var (guest, seat) in seated.Zip(seats))
        {
            sitting.Add(guest.StartCoroutine(guest.SitUntil(seat, () => over)));
            // The nearest guest takes the innermost chair first, and the next one waits, so that they do not walk through each other.
            while (!guest.sitDown.enabled) yield return null;
        }
        while (seated.Exists(g => !g.sitLoop.enabled)) yield return null;
        done();
    }

    IEnumerator<Wait> StandUp(MessageTask.Response done)
    {
        over = true;
        foreach (var one in sitting) yield return one.Settled;
        foreach (var (guest, place) in seated.Zip(exits)) yield return StartCoroutine(guest.manager.MoveToAndWait(place));
        foreach (var guest in guests) Accompany(guest, true);
        done();
    }

    /// <summary>While sitting, companions must not follow the player, or they would stand up again at once.</summary>
    static void Accompany(CharacterSitMovement guest, bool on)
    {
        if (guest.Get<CharacterCompanion>() is { } companion) companion.enabled = guest.Get<CharacterFollower>().enabled = on;
    }
}
