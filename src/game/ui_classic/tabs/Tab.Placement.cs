namespace Clv;

// A tab opens near its actor, where it covers little of what should stay visible. It later makes way for something after a moment, but not while the pointer approaches it.
public partial class Tab
{
    // Costs of covering something: the distance that the tab would move to avoid it, in pixels on a screen of the reference size.
    /// <summary>Other tabs, and buttons on the screen.</summary>
    const float ControlCost = 4000;
    /// <summary>Captions.</summary>
    const float CaptionCost = 1600;
    /// <summary>Faces, also where the player character's face will be.</summary>
    const float FaceCost = 1200;
    /// <summary>The vehicle that the player drives.</summary>
    const float VehicleCost = 800;
    /// <summary>The tab's own actor, and objects with <see cref="KeepVisible"/>.</summary>
    const float ObjectCost = 500;
    /// <summary>The player character.</summary>
    const float PlayerCost = 280;
    /// <summary>Actors of other tabs.</summary>
    const float OtherActorCost = 120;

    /// <summary>Objects and bodies that fill more of the screen than this fraction are not avoided.</summary>
    const float MaxAvoidedArea = 0.1f;
    /// <summary>Seconds for which the tab must be in the way before it moves.</summary>
    const float MoveDelay = 0.5f;
    /// <summary>The tab stays while its cost has not risen by more than this, or would not fall by more than this elsewhere.</summary>
    const float MinImprovement = 120;
    /// <summary>Exponential rate, per second, at which the tab approaches a new position.</summary>
    const float speed = 10;
    /// <summary>Distance within which a moving pointer may be on its way to the tab, in pixels on a screen of the reference size.</summary>
    const float ApproachDistance = 90;
    /// <summary>Seconds after its last movement for which the pointer still counts as moving.</summary>
    const float ApproachDuration = 0.7f;

    /// <summary>The reference size: shorter side of the screen in pixels.</summary>
    const float ReferenceHeight = 720;

    static int openedTabs;

    readonly TabPositioner positioner = new();
    /// <summary>Current distance from the desired position, in pixels.</summary>
    Vector2 offset;
    /// <summary>The value that <see cref="offset"/> approaches.</summary>
    Vector2 targetOffset;
    /// <summary>Cost of the current position when it was chosen or last confirmed.</summary>
    float acceptedCost;
    /// <summary>Seconds for which the tab has been in the way.</summary>
    float blockedDuration;
    /// <summary>Time of the pointer's last movement.</summary>
    double lastPointerMove;
    Vector2 lastPointerPosition;
    /// <summary>Order in which the tabs were opened.</summary>
    int openingOrder;
    /// <summary>Frames for which the position is still chosen anew, because the tab moves round its actor or the screen has been resized.</summary>
    int settlingFrames;
    /// <summary>Head of the actor; null if it has none.</summary>
    Node actorHead;

    Vector2 AvoidObstacles(Vector2 desiredCentre, bool shouldShow)
    {
        UpdatePositioner(desiredCentre);
        if (visibility == 0) openingOrder = shouldShow ? ++openedTabs : 0;
        if (shouldShow)
        {
            CollectObstacles();
            if (visibility == 1 && settlingFrames == 0) MoveIfBlocked();
            else offset = targetOffset = ChoosePosition() - desiredCentre;
            settlingFrames = Math.Max(settlingFrames - 1, 0);
        }
        offset = Vector2.Lerp(offset, targetOffset, 1 - MathF.Exp(-speed * Clock.Delta));
        return shouldShow ? ClampToAllowed(desiredCentre + offset) : desiredCentre + offset;
    }

    Vector2 ClampToAllowed(Vector2 centre) => Vector2.Clamp(centre, Vector2.Min(positioner.AllowedCentres.Min, positioner.DesiredCentre), Vector2.Max(positioner.AllowedCentres.Max, positioner.DesiredCentre));

    void MoveIfBlocked()
    {
        float cost = positioner.GetCost(ClampToAllowed(positioner.DesiredCentre + targetOffset));
        blockedDuration = cost > acceptedCost + MinImprovement && !IsPointerNear ? blockedDuration + Clock.Delta : 0;
        if (blockedDuration < MoveDelay) return;
        var newPosition = ChoosePosition();
        if (acceptedCost < cost - MinImprovement) targetOffset = newPosition - positioner.DesiredCentre;
        else acceptedCost = cost;
    }

    Vector2 ChoosePosition()
    {
        blockedDuration = 0;
        var newPosition = positioner.FindBestCentre();
        acceptedCost = positioner.GetCost(newPosition);
        return newPosition;
    }

    /// <summary>Whether the pointer is on the tab or on its way there. A gamepad finds the tab anywhere.</summary>
    bool IsPointerNear
    {
        get
        {
            if (Pointer.position != lastPointerPosition) (lastPointerPosition, lastPointerMove) = (Pointer.position, Clock.RealTime);
            return selected >= 0 && !Gamepad.enabled || held
                || Clock.RealTime - lastPointerMove < ApproachDuration && Inflate(TargetRect, new Vector2(ApproachDistance * positioner.PixelScale)).Contains(lastPointerPosition / View.frag);
        }
    }

    /// <summary>Whether this tab keeps its position and the other tab moves. The tab of an actor outside the screen moves first, because its arrow can point there from many positions.</summary>
    bool Precedes(Tab other) => IsActorOnScreen != other.IsActorOnScreen ? IsActorOnScreen : openingOrder < other.openingOrder;
    bool IsActorOnScreen => positioner.Screen.Contains(orbit.ActorRect.Centre);

    /// <summary>Area of the tab at its target position, in pixels.</summary>
    Rect TargetRect => TabPositioner.CreateCentredRect(Vector.ToVector2(node.Position) / View.frag + targetOffset - offset, area);

    void UpdatePositioner(Vector2 desiredCentre)
    {
        var minCentre = area / 2 + new Vector2(orbit.Gap);
        (positioner.DesiredCentre, positioner.Size, positioner.ArrowRange) = (desiredCentre, area, area - 2 * new Vector2(Shape.triangle * 1.5f));
        (positioner.ActorRect, positioner.AimPoint) = (orbit.ActorRect, orbit.ActorRect.Centre);
        if (Camera.Main is { } camera && actorHead.Exists() && Faces.GetRect(camera, actorHead, 1) is { Width: > 0 } headRect) positioner.AimPoint = headRect.Centre;
        positioner.PixelScale = Math.Min(View.width, View.height) / ReferenceHeight;
        positioner.Screen = new Rect(0, 0, orbit.ScreenSize.X, orbit.ScreenSize.Y);
        positioner.AllowedCentres = Rect.Between(minCentre, Vector2.Max(orbit.ScreenSize - minCentre, minCentre));
    }

    void CollectObstacles()
    {
        positioner.Clear();
        var gap = new Vector2(margin / 2);
        foreach (var other in all)
        {
            if (other == this || !other.opened || !other.visible) continue;
            if (other.selected >= 0 || selected < 0 && other.Precedes(this)) positioner.AddObstacle(Inflate(other.TargetRect, gap + new Vector2(Shape.triangle)), ControlCost);
            AvoidUnlessLarge(other.orbit.ActorRect, OtherActorCost);
        }
        foreach (var button in ScreenTrigger.all)
            if (button != trigger && button.node.Get<SymbolButton>() is { } symbolButton) positioner.AddObstacle(Inflate(symbolButton.ScreenRect, gap), ControlCost);
        foreach (var caption in Caption.all)
            if (caption.show) positioner.AddObstacle(Inflate(caption.TextRect, gap), CaptionCost);
        // The arrow needs room as well.
        AvoidUnlessLarge(Inflate(orbit.ActorRect, new Vector2(Shape.triangle)), ObjectCost);
        foreach (var marker in KeepVisible.All) AvoidUnlessLarge(Frame.GetOrCreate(marker.node).GetScreenRect(), ObjectCost);
        AvoidCharacters();
    }

    void AvoidUnlessLarge(Rect rect, float cost)
    {
        var visiblePart = rect.Intersection(positioner.Screen);
        if (visiblePart.Width * visiblePart.Height < MaxAvoidedArea * orbit.ScreenSize.X * orbit.ScreenSize.Y) positioner.AddObstacle(rect, cost);
    }

    void AvoidCharacters()
    {
        foreach (var face in Faces.Visible) positioner.AddObstacle(face, FaceCost);
        if (Marker.main.OrNull() is not { } marker || marker.follower.OrNull()?.node is not { } player) return;
        var body = Frame.GetOrCreate(player).GetScreenRect();
        // The player may drive a vehicle, which has no face.
        bool isPerson = player.GetInChildren<SkinnedMesh>() != null;
        AvoidUnlessLarge(Inflate(body, new Vector2(margin / 2)), isPerson ? PlayerCost : VehicleCost);
        if (!isPerson || !marker.isMoving || Camera.Main is not { } camera) return;
        // Where the player character is heading, its head needs room as well.
        var direction = camera.WorldToViewport(marker.follower.destination) - camera.WorldToViewport(player.Position);
        var destinationCorner = body.Min + new Vector2(direction.X, direction.Y) / View.frag;
        positioner.AddObstacle(new Rect(destinationCorner.X, destinationCorner.Y + body.Height * 0.8f, body.Width, body.Height * 0.2f), FaceCost);
    }

    static Rect Inflate(Rect rect, Vector2 margins) => Rect.Between(rect.Min - margins, rect.Max + margins);
}
