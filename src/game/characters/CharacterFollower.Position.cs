namespace Clv;

// Finds a good position near the target: outside characters, animals and objects, and during conversations without hiding other characters. A follower in a good position stays there.
public partial class CharacterFollower
{
    /// <summary>Time without movement after which the follower looks for a better position, in seconds.</summary>
    const float RepositionDelay = 0.7f;
    /// <summary>Characters further away from the target are ignored, in metres.</summary>
    const float RelevantDistance = 5;
    /// <summary>Change of the target's position or destination between two frames of a conversation, in metres, after which the follower looks for a new position.</summary>
    const float MinTargetMovement = 0.5f;
    /// <summary>Minimum lateral distance between two characters as seen by the camera, in metres. Applies to the current position.</summary>
    const float MinSeparation = 0.55f;
    /// <summary>Applies to a new position. Higher than <see cref="MinSeparation"/>, so that the follower does not have to move again soon.</summary>
    const float PreferredSeparation = 0.8f;
    /// <summary>Horizontal distance below which two characters overlap, in metres.</summary>
    const float OverlapDistance = 0.5f;
    /// <summary>Horizontal distance from a position in which objects are detected, in metres.</summary>
    const float ProbeRadius = 0.2f;
    /// <summary>Penalty for standing inside an object. Hiding a character counts 1.</summary>
    const float ObjectPenalty = 3;
    /// <summary>Penalty for overlapping with a character.</summary>
    const float OverlapPenalty = 3;
    /// <summary>Penalty for standing between the two speakers, as seen by the camera. Lower than for hiding one of them.</summary>
    const float BetweenSpeakersPenalty = 0.5f;
    /// <summary>Distances of possible positions from the target, as fractions of <see cref="maxRange"/>.</summary>
    static readonly float[] ringRadii = [0.5f, 0.7f, 0.95f];
    const int DirectionCount = 12;

    /// <summary>The position that the follower has chosen.</summary>
    Vector3? reservedPosition;
    /// <summary>The target's position or destination in the previous frame of a conversation.</summary>
    Vector3? lastTargetPosition;
    float restDuration;

    /// <summary>Chooses a <see cref="reservedPosition"/> if necessary, and sends the follower there. Returns whether there is such a position, so that the follower need not come closer.</summary>
    bool UpdateReservedPosition()
    {
        bool isTargetSent = targetManager.OrNull() is { isMoving: true }, isTargetWalking = target.velocity != default && !isTargetSent;
        if (isTargetWalking || Camera.Main is not { } camera || targetManager.OrNull()?.platform.OrNull()?.platform.Exists() == true)
        {
            reservedPosition = lastTargetPosition = null;
            restDuration = 0;
            return false;
        }
        bool inConversation = Actor.current.Exists() || DialogManager.main.OrNull()?.dialogRunning == true;
        var targetPosition = isTargetSent ? targetManager.targetPosition : target.node.Position;
        bool mustReposition = inConversation && (lastTargetPosition is not { } previousPosition || Vector3.Distance(previousPosition, targetPosition) > MinTargetMovement);
        lastTargetPosition = inConversation ? targetPosition : null;
        bool isResting = agent.velocity == default && agent.RemainingDistance <= movementThreshold && target.velocity == default && manager is not { isMoving: true };
        restDuration = isResting ? restDuration + Clock.Delta : 0;
        if (mustReposition || restDuration >= RepositionDelay)
        {
            restDuration = 0;
            if (FindBetterPosition(new ConversationView(camera), targetPosition, inConversation) is { } betterPosition) ReservePosition(betterPosition);
            else if (mustReposition) ReservePosition(node.Position);
        }
        if (!inConversation && isResting) reservedPosition = null;
        return reservedPosition != null;
    }

    void ReservePosition(Vector3 position)
    {
        if (manager.Exists() && manager.isMoving) manager.ClearMove();
        reservedPosition = position;
        state = CharacterFollowerState.Idling;
        agent.destination = position;
    }

    /// <summary>Returns null if the current position is good, or if there is no better one.</summary>
    Vector3? FindBetterPosition(ConversationView view, Vector3 targetPosition, bool inConversation)
    {
        var occupiedPositions = GetOccupiedPositions(targetPosition);
        float lowestPenalty = Vector3.Distance(node.Position, targetPosition) > maxRange ? float.PositiveInfinity
            : GetCharacterPenalty(occupiedPositions, view, node.Position, MinSeparation, inConversation) + GetBetweenSpeakersPenalty(view, targetPosition, node.Position) + (IsInsideObject(view.Camera, node.Position) ? ObjectPenalty : 0);
        if (lowestPenalty == 0) return null;
        Vector3? bestPosition = null;
        float shortestDistance = float.PositiveInfinity;
        foreach (float ringRadius in ringRadii)
            for (int i = 0; i < DirectionCount; i++)
            {
                var candidate = targetPosition + Rotations.FromAxisAngle(Axis.Up, 360f / DirectionCount * i).Rotate(Axis.Forward) * ringRadius * maxRange;
                if (!Navigation.FindNearest(candidate, out var ground, 0.3f, agent.areaMask) || Navigation.Raycast(targetPosition, ground.Point, out _, agent.areaMask)) continue;
                float penalty = GetCharacterPenalty(occupiedPositions, view, ground.Point, PreferredSeparation, inConversation) + GetBetweenSpeakersPenalty(view, targetPosition, ground.Point), distance = Vector3.Distance(node.Position, ground.Point);
                if (!IsBetter(penalty, distance) || IsInsideObject(view.Camera, ground.Point) && !IsBetter(penalty += ObjectPenalty, distance)) continue;
                (lowestPenalty, shortestDistance, bestPosition) = (penalty, distance, ground.Point);
            }
        return bestPosition;

        bool IsBetter(float candidatePenalty, float candidateDistance) => candidatePenalty < lowestPenalty || candidatePenalty == lowestPenalty && bestPosition != null && candidateDistance < shortestDistance;
    }

    static Vector3? ActorPosition => Actor.current.OrNull()?.track.OrNull()?.Position;

    /// <summary>Returns the penalty for standing between the target and the actor of the current action.</summary>
    static float GetBetweenSpeakersPenalty(ConversationView view, Vector3 targetPosition, Vector3 position) =>
        ActorPosition is { } actorPosition && Vector3.Distance(actorPosition, targetPosition) < RelevantDistance && view.IsBetween(position, targetPosition, actorPosition) ? BetweenSpeakersPenalty : 0;

    /// <summary>Positions to keep clear: the target, characters near it, and the actor of the current action. Followers of the same target count at the position that they have chosen, if any.</summary>
    List<Vector3> GetOccupiedPositions(Vector3 targetPosition)
    {
        var positions = new List<Vector3> { targetPosition };
        foreach (var companion in Stage.FindAll<CharacterFollower>())
            if (companion != this && companion.target == target) positions.Add(companion.reservedPosition ?? companion.node.Position);
        foreach (var renderer in Cameras.Renderers)
        {
            if (renderer is not SkinnedMesh { IsVisible: true } body) continue;
            var character = body.node.GetInParents<CharacterManager>();
            if (character == null || character != manager && character != targetManager && character.follower.OrNull()?.target != target) positions.Add(body.bones[0].Position);
        }
        if (ActorPosition is { } actorPosition) positions.Add(actorPosition);
        positions.RemoveAll(position => Vector3.Distance(position, targetPosition) > RelevantDistance);
        return positions;
    }

    float GetCharacterPenalty(List<Vector3> occupiedPositions, ConversationView view, Vector3 position, float separation, bool inConversation)
    {
        float penalty = 0;
        foreach (var other in occupiedPositions)
        {
            if (((other - position) with { Y = 0 }).Length() < OverlapDistance) penalty += OverlapPenalty;
            // A small animal does not hide other characters.
            else if (inConversation && agent.height > 1 && view.OverlapOnScreen(position, other, separation)) penalty++;
        }
        return penalty;
    }

    bool IsInsideObject(Camera camera, Vector3 position)
    {
        Vector3 bottom = position + Axis.Up * 0.4f * agent.height / 1.8f, top = position + Axis.Up * 0.85f * agent.height;
        Vector3 sideOffset = Axis.Right * ProbeRadius, forwardOffset = Axis.Forward * ProbeRadius;
        return camera.IsOccluded(top, bottom - Axis.Up * 0.15f, node) || camera.IsOccluded(bottom - sideOffset, bottom + sideOffset, node) || camera.IsOccluded(bottom - forwardOffset, bottom + forwardOffset, node);
    }

    /// <summary>The view from which the conversation will be shown.</summary>
    readonly struct ConversationView
    {
        public readonly Camera Camera;
        readonly Vector3 viewpoint, forward, right;

        public ConversationView(Camera camera)
        {
            this.Camera = camera;
            (viewpoint, forward) = (camera.node.Position, camera.node.Forward);
            if (Actor.current.OrNull()?.activeAction.OrNull()?.cameraControl.OrNull() is { } view && view.lookAt.Exists()) (viewpoint, forward) = (view.cameraPosition, (view.focalPoint - view.cameraPosition).Normalized());
            right = Vector3.Cross(Axis.Up, forward).Normalized();
        }

        /// <summary>Whether one of two characters hides the other.</summary>
        public bool OverlapOnScreen(Vector3 first, Vector3 second, float separation)
        {
            // Compare distances at the depth of the nearer character: the closer it is to the camera, the more it hides.
            return MathF.Abs(GetLateralRatio(second) - GetLateralRatio(first)) * MathF.Min(ToViewSpace(first).Depth, ToViewSpace(second).Depth) < separation;
        }

        public bool IsBetween(Vector3 position, Vector3 first, Vector3 second) => (GetLateralRatio(position) - GetLateralRatio(first)) * (GetLateralRatio(position) - GetLateralRatio(second)) < 0;

        float GetLateralRatio(Vector3 position)
        {
            var (lateral, depth) = ToViewSpace(position);
            return lateral / depth;
        }

        (float Lateral, float Depth) ToViewSpace(Vector3 position) => (Vector3.Dot(position - viewpoint, right), MathF.Max(Vector3.Dot(position - viewpoint, forward), 1));
    }
}
