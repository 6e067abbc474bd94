namespace Clv;

// Positions of the three characters during conversations on the tour.
public partial class DistilleryBlocking
{
    const string Skeleton = "Skeleton", Companion = "Companion";
    const float GroundReach = 10;
    /// <summary>Characters that are closer together than this, in metres, are moved apart.</summary>
    const float Apart = 2;

    /// <summary>Whether the characters are moved into position when a conversation starts.</summary>
    public bool tourBlocking;
    /// <summary>Whether that has been done for the current conversation.</summary>
    public bool tourBlockingApplied;

    static string RunningAction => Actor.current.OrNull()?.activeAction.OrNull()?.action ?? "";
    bool CanStage => tourBlocking && Actor.current.Exists() && vidizazovIsPlayer;

    /// <summary>Positions the characters for workers and asides before the conversation starts. <see cref="OnStartConversation"/> does it for all others.</summary>
    void OnActorStartConversation()
    {
        if (!CanStage || tourBlockingApplied) return;
        tourBlockingApplied = true;
        if (RunningAction == Skeleton) ApplySkeletonBlocking();
        else if (RunningAction == Companion) ApplyCompanionBlocking();
        else tourBlockingApplied = false;
    }

    void OnStartConversation()
    {
        if (!CanStage || tourBlockingApplied) return;
        if (RunningAction is Skeleton or Companion) return;
        tourBlockingApplied = true;
        ApplyVidizazovBlocking();
    }

    void OnEndConversation()
    {
        if (!CanStage) return;
        tourBlockingApplied = false;
        foreach (var who in (CharacterManager[])[vidizazov, raverav, ravida]) who.ClearMove();
        ravida.Follow(vidizazov);
        raverav.Follow(ravida);
        if (RunningAction == Skeleton) vidizazov.ClearLook();
        ravida.ClearLook();
        raverav.ClearLook();
    }

    // ---- formations

    /// <summary>Turns all three characters to a worker. Ravida and Raverav come closer if they are much further away than Vidizazov.</summary>
    void ApplySkeletonBlocking()
    {
        var worker = Actor.current.Get<DistillerySkeletonModal>().glitch.node.Position;
        skeletonPoi.Position = worker + 1.5f * Axis.Up;
        Node host = vidizazovBlockingGuide, he = ravidaBlockingGuide, she = raveravBlockingGuide;

        Put(host, vidizazov, worker);
        float near = Vector3.Distance(worker, vidizazov.node.Position), far = near + 2;
        Put(he, ravida, worker);
        if (Vector3.Distance(ravida.node.Position, worker) > near + 1) StepBack(he, worker, far);
        Separate(host, he, 1);
        Put(she, raverav, worker);
        if (Vector3.Distance(raverav.node.Position, worker) > far) StepBack(she, worker, far);
        Separate(he, she, 2);

        vidizazov.ClearMove();
        vidizazov.MoveTo(host);
        vidizazov.LookAt(skeletonPoi);
        Stand(ravida, he, skeletonPoi);
        Stand(raverav, she, skeletonPoi);
    }

    /// <summary>Turns the two visitors to each other, and sends Vidizazov away if he stands too close to them.</summary>
    void ApplyCompanionBlocking()
    {
        var actor = Actor.current.node.Position;
        var place = Actor.current.activeAction.playerPosition.OrNull();
        if (place == null)
        {
            place = skeletonPoi;
            place.Position = ravida.node.Position;
            DirectBlockingGuide(place, actor);
            if (!ravida.platform.idling) place.Translate(place.Forward);
            place.Translate(place.Right);
        }
        Turn(ravidaBlockingGuide, place, -1);
        Turn(raveravBlockingGuide, place, 1);
        if (Vector3.Distance(vidizazov.node.Position, place.Position) < Apart)
        {
            Put(vidizazovBlockingGuide, vidizazov, actor);
            vidizazovBlockingGuide.Translate(-4 * vidizazovBlockingGuide.Forward);
            SnapBlockingGuide(vidizazovBlockingGuide);
            vidizazov.ClearMove();
            vidizazov.MoveTo(vidizazovBlockingGuide);
        }
        asideDialogHint.Position = (ravidaBlockingGuide.Position + raveravBlockingGuide.Position) / 2 + 2 * Axis.Up;
        Stand(ravida, ravidaBlockingGuide, raverav.focus);
        Stand(raverav, raveravBlockingGuide, ravida.focus);

        void Turn(Node guide, Node about, float side)
        {
            guide.Position = about.Position + side * about.Right;
            guide.Forward = (about.Forward - side * about.Right).Normalized();
            SnapBlockingGuide(guide);
        }
    }

    /// <summary>Turns the visitors and Vidizazov to each other, and brings the visitors closer if necessary.</summary>
    void ApplyVidizazovBlocking()
    {
        var host = vidizazov.node.Position;
        ComeNear(ravidaBlockingGuide, ravida, 2.25f);
        DirectBlockingGuide(ravidaBlockingGuide, host);
        ComeNear(raveravBlockingGuide, raverav, 3.25f);
        Separate(ravidaBlockingGuide, raveravBlockingGuide, 1);
        DirectBlockingGuide(raveravBlockingGuide, host);

        vidizazovBlockingGuide.Position = host;
        if (!vidizazov.platform.idling)
        {
            vidizazovBlockingGuide.Position += vidizazov.node.Forward;
            SnapBlockingGuide(vidizazovBlockingGuide);
        }
        DirectBlockingGuide(vidizazovBlockingGuide, (raveravBlockingGuide.Position + ravidaBlockingGuide.Position) / 2);
        Stand(ravida, ravidaBlockingGuide, vidizazov.focus);
        Stand(raverav, raveravBlockingGuide, vidizazov.focus);
        vidizazov.ClearMove();
        vidizazov.MoveTo(vidizazovBlockingGuide);

        void ComeNear(Node guide, CharacterManager who, float reach)
        {
            guide.Position = who.node.Position;
            if (Vector3.Distance(host, guide.Position) <= reach) return;
            StepBack(guide, host, 3);
        }
    }

    // ---- helpers

    static void Stand(CharacterManager who, Node guide, Node seen)
    {
        who.ClearFollow();
        who.ClearMove();
        who.LookAt(seen);
        who.MoveTo(guide);
    }

    static void Put(Node guide, CharacterManager who, Vector3 seen)
    {
        guide.Position = who.node.Position;
        DirectBlockingGuide(guide, seen);
    }

    /// <summary>Places the guide at this distance from the target, on the side where it already is, facing the target.</summary>
    static void StepBack(Node guide, Vector3 target, float distance)
    {
        DirectBlockingGuide(guide, target);
        guide.Position = target - distance * guide.Forward;
        SnapBlockingGuide(guide);
        DirectBlockingGuide(guide, target);
    }

    /// <summary>Moves both nodes apart by this many metres each if they are closer together than <see cref="Apart"/>.</summary>
    static void Separate(Node a, Node b, float metres)
    {
        if (Vector3.Distance(a.Position, b.Position) >= Apart) return;
        var way = metres * (a.Position - b.Position).Normalized();
        a.Translate(way);
        b.Translate(-way);
        SnapBlockingGuide(a);
        SnapBlockingGuide(b);
    }

    static void DirectBlockingGuide(Node t, Vector3 target) => t.Forward = ((target - t.Position) with { Y = 0 }).Normalized();

    static void SnapBlockingGuide(Node t)
    {
        if (Navigation.FindNearest(t.Position, out var hit, GroundReach, -1)) t.Position = hit.Point;
    }
}
