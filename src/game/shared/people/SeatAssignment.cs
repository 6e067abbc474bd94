namespace Clv;

/// <summary>Finds everybody a chair for as long as it takes.</summary>
public class SeatAssignment : VexelBehavior
{
    public List<CharacterSitMovement> guests = [];
    /// <summary>Before each chair, with one's back to it. The first is the furthest in.</summary>
    public List<Node> seats = [];
    /// <summary>Where one goes from each chair once one has got up, if there is no room between them.</summary>
    public List<Node> exits = [];
    /// <summary>By chair.</summary>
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
            // Nobody walks through anybody: who is nearest goes in first, and the next one lets him.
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

    /// <summary>Whoever goes with somebody would get up again at once.</summary>
    static void Accompany(CharacterSitMovement guest, bool on)
    {
        if (guest.Get<CharacterCompanion>() is { } companion) companion.enabled = guest.Get<CharacterFollower>().enabled = on;
    }
}
