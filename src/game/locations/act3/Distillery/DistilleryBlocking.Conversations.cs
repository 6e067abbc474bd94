namespace Clv;

// Positions of the three characters during conversations on the tour.
public partial class DistilleryBlocking
{
    const string SkeletonAction = "Skeleton", CompanionAction = "Companion";
    const float GroundSearchDistance = 10;
    /// <summary>In metres.</summary>
    const float MinDistance = 2;

    /// <summary>Whether conversations may move the characters into position.</summary>
    public bool tourBlocking;
    /// <summary>Whether the characters have been moved for the current conversation.</summary>
    public bool tourBlockingApplied;

    static string ActiveActionName => Actor.current.OrNull()?.activeAction.OrNull()?.action ?? "";
    bool CanPositionCharacters => tourBlocking && Actor.current.Exists() && vidizazovIsPlayer;

    /// <summary>Positions the characters before conversations with workers and before asides. For other actions, <see cref="OnStartConversation"/> does it.</summary>
    void OnActorStartConversation()
    {
        if (!CanPositionCharacters || tourBlockingApplied) return;
        tourBlockingApplied = true;
        if (ActiveActionName == SkeletonAction) ApplySkeletonBlocking();
        else if (ActiveActionName == CompanionAction) ApplyCompanionBlocking();
        else tourBlockingApplied = false;
    }

    void OnStartConversation()
    {
        if (!CanPositionCharacters || tourBlockingApplied) return;
        if (ActiveActionName is SkeletonAction or CompanionAction) return;
        tourBlockingApplied = true;
        ApplyVidizazovBlocking();
    }

    void OnEndConversation()
    {
        if (!CanPositionCharacters) return;
        tourBlockingApplied = false;
        foreach (var character in (CharacterManager[])[vidizazov, raverav, ravida]) character.ClearMove();
        ravida.Follow(vidizazov);
        raverav.Follow(ravida);
        if (ActiveActionName == SkeletonAction) vidizazov.ClearLook();
        ravida.ClearLook();
        raverav.ClearLook();
    }

    // ---- formations

    /// <summary>Turns all three characters to a worker. Ravida and Raverav are placed two metres further away than Vidizazov if they are too far behind him.</summary>
    void ApplySkeletonBlocking()
    {
        var workerPosition = Actor.current.Get<DistillerySkeletonModal>().glitch.node.Position;
        skeletonPoi.Position = workerPosition + 1.5f * Axis.Up;
        Node vidizazovGuide = vidizazovBlockingGuide, ravidaGuide = ravidaBlockingGuide, raveravGuide = raveravBlockingGuide;

        AlignGuide(vidizazovGuide, vidizazov, workerPosition);
        float vidizazovDistance = Vector3.Distance(workerPosition, vidizazov.node.Position), maxDistance = vidizazovDistance + 2;
        AlignGuide(ravidaGuide, ravida, workerPosition);
        if (Vector3.Distance(ravida.node.Position, workerPosition) > vidizazovDistance + 1) PlaceAtDistance(ravidaGuide, workerPosition, maxDistance);
        Separate(vidizazovGuide, ravidaGuide, 1);
        AlignGuide(raveravGuide, raverav, workerPosition);
        if (Vector3.Distance(raverav.node.Position, workerPosition) > maxDistance) PlaceAtDistance(raveravGuide, workerPosition, maxDistance);
        Separate(ravidaGuide, raveravGuide, 2);

        vidizazov.ClearMove();
        vidizazov.MoveTo(vidizazovGuide);
        vidizazov.LookAt(skeletonPoi);
        MoveAndLookAt(ravida, ravidaGuide, skeletonPoi);
        MoveAndLookAt(raverav, raveravGuide, skeletonPoi);
    }

    /// <summary>Brings the two visitors together, turned to each other, and sends Vidizazov away if he stands too close to them.</summary>
    void ApplyCompanionBlocking()
    {
        var actorPosition = Actor.current.node.Position;
        var meetingPoint = Actor.current.activeAction.playerPosition.OrNull();
        if (meetingPoint == null)
        {
            meetingPoint = skeletonPoi;
            meetingPoint.Position = ravida.node.Position;
            DirectBlockingGuide(meetingPoint, actorPosition);
            if (!ravida.platform.idling) meetingPoint.Translate(meetingPoint.Forward);
            meetingPoint.Translate(meetingPoint.Right);
        }
        PlaceBeside(ravidaBlockingGuide, meetingPoint, -1);
        PlaceBeside(raveravBlockingGuide, meetingPoint, 1);
        if (Vector3.Distance(vidizazov.node.Position, meetingPoint.Position) < MinDistance)
        {
            AlignGuide(vidizazovBlockingGuide, vidizazov, actorPosition);
            vidizazovBlockingGuide.Translate(-4 * vidizazovBlockingGuide.Forward);
            SnapBlockingGuide(vidizazovBlockingGuide);
            vidizazov.ClearMove();
            vidizazov.MoveTo(vidizazovBlockingGuide);
        }
        asideDialogHint.Position = (ravidaBlockingGuide.Position + raveravBlockingGuide.Position) / 2 + 2 * Axis.Up;
        MoveAndLookAt(ravida, ravidaBlockingGuide, raverav.focus);
        MoveAndLookAt(raverav, raveravBlockingGuide, ravida.focus);

        void PlaceBeside(Node guide, Node centre, float side)
        {
            guide.Position = centre.Position + side * centre.Right;
            guide.Forward = (centre.Forward - side * centre.Right).Normalized();
            SnapBlockingGuide(guide);
        }
    }

    /// <summary>Turns the visitors and Vidizazov to each other. Visitors who are too far away are placed three metres from him.</summary>
    void ApplyVidizazovBlocking()
    {
        var vidizazovPosition = vidizazov.node.Position;
        LimitDistance(ravidaBlockingGuide, ravida, 2.25f);
        DirectBlockingGuide(ravidaBlockingGuide, vidizazovPosition);
        LimitDistance(raveravBlockingGuide, raverav, 3.25f);
        Separate(ravidaBlockingGuide, raveravBlockingGuide, 1);
        DirectBlockingGuide(raveravBlockingGuide, vidizazovPosition);

        vidizazovBlockingGuide.Position = vidizazovPosition;
        if (!vidizazov.platform.idling)
        {
            vidizazovBlockingGuide.Position += vidizazov.node.Forward;
            SnapBlockingGuide(vidizazovBlockingGuide);
        }
        DirectBlockingGuide(vidizazovBlockingGuide, (raveravBlockingGuide.Position + ravidaBlockingGuide.Position) / 2);
        MoveAndLookAt(ravida, ravidaBlockingGuide, vidizazov.focus);
        MoveAndLookAt(raverav, raveravBlockingGuide, vidizazov.focus);
        vidizazov.ClearMove();
        vidizazov.MoveTo(vidizazovBlockingGuide);

        void LimitDistance(Node guide, CharacterManager character, float maxDistance)
        {
            guide.Position = character.node.Position;
            if (Vector3.Distance(vidizazovPosition, guide.Position) <= maxDistance) return;
            PlaceAtDistance(guide, vidizazovPosition, 3);
        }
    }

    // ---- helpers

    static void MoveAndLookAt(CharacterManager character, Node guide, Node lookTarget)
    {
        character.ClearFollow();
        character.ClearMove();
        character.LookAt(lookTarget);
        character.MoveTo(guide);
    }

    static void AlignGuide(Node guide, CharacterManager character, Vector3 lookTarget)
    {
        guide.Position = character.node.Position;
        DirectBlockingGuide(guide, lookTarget);
    }

    /// <summary>Places the guide at this distance from the target, on the side where it already is, facing the target.</summary>
    static void PlaceAtDistance(Node guide, Vector3 target, float distance)
    {
        DirectBlockingGuide(guide, target);
        guide.Position = target - distance * guide.Forward;
        SnapBlockingGuide(guide);
        DirectBlockingGuide(guide, target);
    }

    /// <summary>Moves both nodes apart by <paramref name="distance"/> metres each if they are closer together than <see cref="MinDistance"/>.</summary>
    static void Separate(Node a, Node b, float distance)
    {
        if (Vector3.Distance(a.Position, b.Position) >= MinDistance) return;
        var offset = distance * (a.Position - b.Position).Normalized();
        a.Translate(offset);
        b.Translate(-offset);
        SnapBlockingGuide(a);
        SnapBlockingGuide(b);
    }

    static void DirectBlockingGuide(Node t, Vector3 target) => t.Forward = ((target - t.Position) with { Y = 0 }).Normalized();

    static void SnapBlockingGuide(Node t)
    {
        if (Navigation.FindNearest(t.Position, out var hit, GroundSearchDistance, -1)) t.Position = hit.Point;
    }
}
