namespace Clv;

/// <summary>People whom a scene sends to their places.</summary>
public static class Staging
{
    const float Nearer = 0.1f;

    /// <summary>Walks there, turns as the place does, and the routine ends. Who gets no nearer for some seconds is put there, so that the scene goes on;
    /// who has been sent elsewhere meanwhile is left alone.</summary>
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

    /// <summary>Several at once; ends when the last one stands in place.</summary>
    public static IEnumerator<Wait> MoveToAndWait(params (CharacterManager who, Node place)[] people)
    {
        var ways = Array.ConvertAll(people, p => p.who.StartCoroutine(p.who.MoveToAndWait(p.place)));
        foreach (var way in ways) yield return way;
    }
}
