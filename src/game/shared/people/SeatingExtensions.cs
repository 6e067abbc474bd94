namespace Clv;

/// <summary>Extensions for sitting down on the seats of a scene.</summary>
public static class SeatingExtensions
{
    /// <summary>Walks to the seat, sits down, and stands up again when <paramref name="isOver"/> returns true. Ends when the character is standing.</summary>
    public static IEnumerator<Wait> SitUntil(this CharacterSitMovement guest, Node seat, Func<bool> isOver)
    {
        yield return guest.StartCoroutine(guest.manager.MoveToAndWait(seat, 1));
        if (isOver()) yield break;
        guest.RaiseSitLayers();
        bool isSeated = false, isStanding = false;
        guest.SitDown(seat, () => isSeated = true);
        while (!isSeated || !isOver())
        {
            // Close the remaining gap to the seat while the character sits down.
            if (!guest.manager.agent.enabled) guest.node.Position = Vector3.Lerp(guest.node.Position, seat.Position, MathF.Min(4 * Clock.Delta, 1));
            yield return null;
        }
        guest.StandUp(() => isStanding = true);
        while (!isStanding) yield return null;
    }

    /// <summary>Moves the sitting clips to layers above those of the limp. Otherwise a limping character would stand in front of the seat.</summary>
    public static void RaiseSitLayers(this CharacterSitMovement guest)
    {
        guest.sitDown.Layer = guest.standUp.Layer = 21;
        guest.sitLoop.Layer = 22;
    }
}
