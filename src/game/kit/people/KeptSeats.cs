namespace Clv;

/// <summary>Finds everybody a chair for as long as it takes.</summary>
public class KeptSeats : VexelBehavior
{
    public List<CharacterSitMovement> guests = [];
    /// <summary>Before the chair of each of them, with their back to it.</summary>
    public List<Node> seats = [];
    /// <summary>Where they go once they have got up, if there is no room between the chairs.</summary>
    public List<Node> afterwards = [];
    readonly List<Routine> sitting = [];
    bool over;

    public void Sit(MessageTask.Response done) => Run(SitDown(done));
    public void Stand(MessageTask.Response done) => Run(StandUp(done));

    IEnumerator<Wait> SitDown(MessageTask.Response done)
    {
        over = false;
        sitting.Clear();
        var here = guests.FindAll(g => g.IsOn);
        foreach (var guest in here) Accompany(guest, false);
        foreach (var guest in here) sitting.Add(guest.Run(guest.SitUntil(seats[guests.IndexOf(guest)], () => over)));
        while (here.Exists(g => !g.sitLoop.enabled)) yield return null;
        done();
    }

    IEnumerator<Wait> StandUp(MessageTask.Response done)
    {
        over = true;
        foreach (var one in sitting) yield return one.Settled;
        if (afterwards.Count > 0) yield return Run(Staging.Bring([.. guests.Where(g => g.IsOn).Select(g => (g.Get<CharacterManager>(), afterwards[guests.IndexOf(g)]))]));
        foreach (var guest in guests) Accompany(guest, true);
        done();
    }

    /// <summary>Whoever goes with somebody would get up again at once.</summary>
    static void Accompany(CharacterSitMovement guest, bool on)
    {
        if (guest.Get<CharacterCompanion>() is { } companion) companion.enabled = guest.Get<CharacterFollower>().enabled = on;
    }
}
