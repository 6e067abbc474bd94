namespace Clv;

/// <summary>Places the characters on arrival, and selects the player character: Raverav on the surface, Vidizazov underground.</summary>
[Order(50)]
public partial class DistilleryBlocking : VexelBehavior
{
    /// <summary>Height that separates the surface from the distillery, in metres.</summary>
    const float SurfaceHeight = 30;
    /// <summary>Initial distance of the followers behind the leading character and, underground, to the side, in metres.</summary>
    const float FollowDistance = 2, SideOffset = 2;

    [Singleton] public static DistilleryBlocking main;

    public CharacterManager ravida, raverav, vidizazov;
    /// <summary>Positions and directions of the characters during conversations, and of the visitors in the storage.</summary>
    public Node vidizazovBlockingGuide, ravidaBlockingGuide, raveravBlockingGuide;
    public Node skeletonPoi, asideDialogHint;
    /// <summary>Start positions: at the shuttle's bay, beside the shuttle, at the altar and in the church. <see cref="WarpToChurch"/> places Vidizazov at <see cref="blockingAltar"/>, and then at <see cref="altarStand"/>.</summary>
    public Node warpCarts, warpShuttle, warpAltar, warpChurch, blockingAltar;
    public Node altarStand, vidizazovInsideStoragePosition, vidizazovOutsideStoragePosition;

    public bool raveravIsPlayer => IsPlayer(raverav);
    public bool vidizazovIsPlayer => IsPlayer(vidizazov);

    static bool IsPlayer(CharacterManager character) => character.node.tag == "Player";
    static bool IsUnderground(Vector3 position) => position.Y < SurfaceHeight;

    protected override void Start()
    {
        AddListeners();
        if (GameStateManager.CheckCondition("distillery-saw-carts", false))
        {
            bool isParked = GameStateManager.GetGameVar("distillery-shuttle-waypoint").stringValue == "Parked";
            if (isParked || !DistilleryShuttleWaypoint.RestoreFromGameVars() || DistilleryEnding.IsShuttleRemoved) WarpToCarts();
            else WarpToShuttle();
        }
        // The shuttle is the next destination after the hard hats.
        else if (GameStateManager.CheckCondition("distillery-saw-storage", false)) WarpToCarts();
        else if (GameStateManager.CheckCondition("distillery-met-vidizazov", false)) WarpToAltar();
        else SetSurfaceState();
    }

    // ---- start positions

    public void WarpToCarts() => WarpTo(warpCarts);
    /// <summary>Places the characters beside the shuttle, wherever it was left.</summary>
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
        Vector3 position = point.Position, forward = point.Forward, right = point.Right;
        if (IsUnderground(position))
        {
            vidizazov.SnapTo(point, true);
            ravida.SnapTo(position - FollowDistance * forward + SideOffset * right, forward);
            raverav.SnapTo(position - FollowDistance * forward - SideOffset * right, forward);
            ravida.Follow(vidizazov);
            raverav.Follow(vidizazov);
            SetUndergroundState();
        }
        else
        {
            vidizazov.SnapTo(blockingAltar);
            raverav.SnapTo(point);
            raverav.ClearFollow();
            ravida.SnapTo(position - FollowDistance * forward - right, forward);
            ravida.Follow(raverav);
            SetSurfaceState();
        }
        Marker.main.MoveToFollower();
    }

    // ---- player character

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

    // ---- levels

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
            ravida.SnapTo(raverav.node.Position - FollowDistance * raverav.node.Forward, raverav.node.Forward);
        }
        CutToPlayer(raverav);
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
        CutToPlayer(vidizazov);
        AudioEventManager.main.FadeOut("outside", 10);
        AudioEventManager.main.SetVolume("inside", 1);
        GameStateManager.SetGameVar("distillery-met-vidizazov", true);
        StartCoroutine(TimeUtils.DelayOneFrame(() =>
        {
            EventManager.TriggerEvent("set-underground-state");
            EventManager.TriggerEvent("visitors-collected");
        }));
    }

    /// <summary>Cuts to the view of this player character.</summary>
    void CutToPlayer(CharacterManager player)
    {
        var cameraRig = DistilleryCameraRig.main;
        bool isUnderground = player == vidizazov;
        cameraRig.BlendLevels(isUnderground ? 1 : 0, 0);
        cameraRig.vidizazovActor.enabled = isUnderground;
        cameraRig.raveravActor.enabled = !isUnderground;
        (isUnderground ? cameraRig.vidizazovActor : cameraRig.raveravActor).SnapToPosition(player.node.Position);
    }
}
