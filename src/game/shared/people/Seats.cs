namespace Clv;

/// <summary>Seats that a place offers to somebody who has been on his feet all night.</summary>
public static class Seats
{
    /// <summary>Walks there, sits down, and stands up again when it is over; the routine ends when he stands.</summary>
    public static IEnumerator<Wait> SitUntil(this CharacterSitMovement guest, Node seat, Func<bool> over)
    {
        yield return guest.StartCoroutine(guest.manager.MoveToAndWait(seat, 1));
        if (over()) yield break;
        guest.RaiseSitLayers();
        bool seated = false, standing = false;
        guest.SitDown(seat, () => seated = true);
        while (!seated || !over())
        {
            // The last few inches are made up while sitting down.
            if (!guest.manager.agent.enabled) guest.node.Position = Vector3.Lerp(guest.node.Position, seat.Position, MathF.Min(4 * Clock.Delta, 1));
            yield return null;
        }
        guest.StandUp(() => standing = true);
        while (!standing) yield return null;
    }

    /// <summary>It lies on everything else: without this, who limps stands before his seat.</summary>
    public static void RaiseSitLayers(this CharacterSitMovement guest)
    {
        guest.sitDown.layer = guest.standUp.layer = 21;
        guest.sitLoop.layer = 22;
    }
}
