namespace Clv;

/// <summary>Extensions for sending characters to positions.</summary>
public static class Staging
{
    const float Nearer = 0.1f;

    /// <summary>
    /// Walks to a place, turns like it, and ends. A character who gets no nearer for <paramref name="patience"/> seconds is moved there directly, so that the scene can continue.
    /// A character who has been sent elsewhere in the meantime is left alone.
    /// </summary>
    public static IEnumerator<Wait> MoveToAndWait(this CharacterManager who, Node place, float patience = 4)
    {
        bool arrived = false;
        float nearest = float.PositiveInfinity, idle = 0;
        who.MoveTo(place, () => arrived = true);
        var goal = who.targetPosition;
        while (!arrived && who.Exists() && who.targetPosition == goal)
        {
            float distance = who.DistanceTo(goal);
            if (distance < nearest - Nearer) (nearest, idle) = (distance, 0);
            else if (!GameStateManager.paused) idle += Clock.Delta;
            if (idle > patience)
            {
                who.ClearMove(true);
                who.SnapTo(place);
                yield break;
            }
            yield return null;
        }
    }

    /// <summary>Moves several characters at once. Ends when all of them have arrived.</summary>
    public static IEnumerator<Wait> MoveToAndWait(params (CharacterManager who, Node place)[] people)
    {
        var ways = Array.ConvertAll(people, p => p.who.StartCoroutine(p.who.MoveToAndWait(p.place)));
        foreach (var way in ways) yield return way;
    }
}
