namespace Clv;

/// <summary>Who stands where when one arrives, whom the player leads, and who follows whom: on the hill Raverav, below it Vidizazov.</summary>
[Order(50)]
public partial class DistilleryBlocking : VexelBehavior
{
    /// <summary>Between the church and the distillery.</summary>
    const float SurfaceHeight = 30;
    /// <summary>How far behind somebody the others stand, and how far aside.</summary>
    const float Behind = 2, Aside = 2;

    [Singleton] public static DistilleryBlocking main;

    public CharacterManager ravida, raverav, vidizazov;
    /// <summary>Where each of them walks to, and looks, while people talk.</summary>
    public Node vidizazovBlockingGuide, ravidaBlockingGuide, raveravBlockingGuide;
    public Node skeletonPoi, asideDialogHint;
    /// <summary>Where they are put at once: beside the parked carts, the one that was left, the altar, and in the church.</summary>
    public Node warpCarts, warpShuttle, warpAltar, warpChurch, blockingAltar;
    public Node altarStand, vidizazovInsideStoragePosition, vidizazovOutsideStoragePosition;

    public bool raveravIsPlayer => IsPlayer(raverav);
    public bool vidizazovIsPlayer => IsPlayer(vidizazov);

    static bool IsPlayer(CharacterManager who) => who.node.tag == "Player";
    static bool IsUnderground(Vector3 place) => place.Y < SurfaceHeight;

    protected override void Start()
    {
        Listen();
        if (GameStateManager.CheckCondition("distillery-saw-carts", false))
        {
            bool parked = GameStateManager.GetGameVar("distillery-shuttle-waypoint").stringValue == "Parked";
            if (parked || !DistilleryShuttleWaypoint.RestoreFromGameVars()) WarpToCarts();
            else WarpToShuttle();
        }
        // With a hat on, the carts come next.
        else if (GameStateManager.CheckCondition("distillery-saw-storage", false)) WarpToCarts();
        else if (GameStateManager.CheckCondition("distillery-met-vidizazov", false)) WarpToAltar();
        else SetSurfaceState();
    }

    // ---- places, by name

    public void WarpToCarts() => WarpTo(warpCarts);
    /// <summary>Beside the cart, wherever it was left.</summary>
    public void WarpToShuttle()
    {
        WarpTo(warpShuttle);
        DistilleryCameraRig.main.rig.controls["Shuttle"].weight = 1;
        DistilleryCameraRig.main.Snap();
        StartCoroutine(TimeUtils.DelayOneFrame(() =>
        {
            DistilleryCameraRig.main.OnDismountShuttle();
            DistilleryNavigation.main.OnDismountShuttle();
        }));
    }

    public void WarpToAltar() => WarpTo(warpAltar);
    public void WarpToChurch() => WarpTo(warpChurch);

    public void WarpTo(Node point)
    {
        Vector3 place = point.Position, ahead = point.Forward, right = point.Right;
        if (IsUnderground(place))
        {
            vidizazov.SnapTo(point, true);
            ravida.SnapTo(place - Behind * ahead + Aside * right, ahead);
            raverav.SnapTo(place - Behind * ahead - Aside * right, ahead);
            ravida.Follow(vidizazov);
            raverav.Follow(vidizazov);
            SetUndergroundState();
        }
        else
        {
            vidizazov.SnapTo(blockingAltar);
            raverav.SnapTo(point);
            raverav.ClearFollow();
            ravida.SnapTo(place - Behind * ahead - right, ahead);
            ravida.Follow(raverav);
            SetSurfaceState();
        }
        Marker.main.MoveToFollower();
    }

    // ---- whom the player leads

    public void SetRaveravAsPlayer() => SetPlayer(raverav, vidizazov);
    public void SetVidizazovAsPlayer() => SetPlayer(vidizazov, raverav);

    void SetPlayer(CharacterManager player, CharacterManager other)
    {
        player.node.tag = "Player";
        other.node.tag = "Untagged";
        player.platform.gamepadMobilityFactor = other.platform.gamepadMobilityFactor = 1;
        Marker.main.characterAgent = player.characterAgent;
        StartCoroutine(TimeUtils.DelayOneFrame(() => EventManager.TriggerEvent("switch-player")));
    }

    // ---- the two levels

    public void SetSurfaceState()
    {
        SetRaveravAsPlayer();
        raverav.ClearFollow();
        ravida.Follow(raverav);
        DistilleryPew.main.SnapToTop();
        vidizazov.SnapTo(altarStand);
        if (IsUnderground(raverav.node.Position))
        {
            raverav.SnapTo(warpChurch);
            ravida.SnapTo(raverav.node.Position - Behind * raverav.node.Forward, raverav.node.Forward);
        }
        Watch(raverav);
        AudioEventManager.main.FadeOut("inside", 10);
        AudioEventManager.main.SetVolume("outside", 1);
        Subtitler.main.LocAndShowCaptionAfterDelay(2, "[night insects chirp softly]", "Captions.json|64");
        StartCoroutine(TimeUtils.DelayOneFrame(() => EventManager.TriggerEvent("set-surface-state")));
    }

    public void SetUndergroundState()
    {
        SetVidizazovAsPlayer();
        ravida.Follow(vidizazov);
        raverav.Follow(ravida);
        DistilleryPew.main.SnapToBottom();
        Watch(vidizazov);
        AudioEventManager.main.FadeOut("outside", 10);
        AudioEventManager.main.SetVolume("inside", 1);
        GameStateManager.SetGameVar("distillery-met-vidizazov", true);
        StartCoroutine(TimeUtils.DelayOneFrame(() =>
        {
            EventManager.TriggerEvent("set-underground-state");
            EventManager.TriggerEvent("visitors-collected");
        }));
    }

    /// <summary>Cuts to the view that goes with somebody.</summary>
    void Watch(CharacterManager player)
    {
        var views = DistilleryCameraRig.main;
        bool below = player == vidizazov;
        views.BlendLevels(below ? 1 : 0, 0);
        views.vidizazovActor.enabled = below;
        views.raveravActor.enabled = !below;
        (below ? views.vidizazovActor : views.raveravActor).SnapToPosition(player.node.Position);
    }
}
