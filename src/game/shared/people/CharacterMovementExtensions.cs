namespace Clv;

/// <summary>Extensions for sending characters to positions.</summary>
public static class CharacterMovementExtensions
{
    const float MinProgress = 0.1f;

    /// <summary>Moves a character to the position and direction of a node, and ends on arrival. A character that gets no closer for <paramref name="timeout"/> seconds is moved there directly, so that the scene can continue. A character that has been sent elsewhere in the meantime is left alone.</summary>
    public static IEnumerator<Wait> MoveToAndWait(this CharacterManager character, Node target, float timeout = 4)
    {
        bool hasArrived = false;
        float shortestDistance = float.PositiveInfinity, idleTime = 0;
        character.MoveTo(target, () => hasArrived = true);
        var destination = character.targetPosition;
        while (!hasArrived && character.Exists() && character.targetPosition == destination)
        {
            float distance = character.DistanceTo(destination);
            if (distance < shortestDistance - MinProgress) (shortestDistance, idleTime) = (distance, 0);
            else if (!GameStateManager.paused) idleTime += Clock.Delta;
            if (idleTime > timeout)
            {
                character.ClearMove(true);
                character.SnapTo(target);
                yield break;
            }
            yield return null;
        }
    }

    /// <summary>Moves several characters at once. Ends when all of them have arrived.</summary>
    public static IEnumerator<Wait> MoveToAndWait(params (CharacterManager character, Node target)[] moves)
    {
        var coroutines = Array.ConvertAll(moves, p => p.character.StartCoroutine(p.character.MoveToAndWait(p.target)));
        foreach (var coroutine in coroutines) yield return coroutine;
    }
}
