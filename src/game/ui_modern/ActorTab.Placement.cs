namespace Clv.UI.Modern;

// Where the tab stands. All rectangles are in canvas units.
public partial class ActorTab
{
    /// <summary>Room between the tab, its actor and the edges of the screen.</summary>
    public const float margin = 25;
    const float triangleSize = 16;
    /// <summary>Seconds to swing to another side.</summary>
    const float smoothing = 0.25f;

    public ActorTabPlacement placementAtRest, placement;
    public ActorTabLocking locking;
    /// <summary>Degrees around the actor; the target grows past 360 as the tab orbits.</summary>
    float placementAngle, placementAngleTarget, placementAngleVelocity;
    /// <summary>No side fits: it waits in a corner of the screen.</summary>
    bool isAtBoundaryCorner;
    bool isOffscreen;
    Rect cornerRect;

    static float Gap => margin + Scale * triangleSize;
    Vector2 ScaledSize => rect.Size * Scale;
    static Rect Around(Vector2 centre, Vector2 size) => Rect.Between(centre - size / 2, centre + size / 2);
    static bool IsInside(Rect inner, Rect outer) => inner.X > outer.X && inner.Y > outer.Y && inner.Right < outer.Right && inner.Top < outer.Top;

    static Rect Boundary
    {
        get
        {
            const float inset = margin + triangleSize;
            return new Rect(inset, inset, Canvas.Width - inset, Canvas.Height - inset);
        }
    }

    Rect FrameRect => frame.Exists() ? frame.GetCanvasRect() : new Rect(Canvas.Width / 2, Canvas.Height / 2, 0, 0);

    /// <summary>The tab at an angle around its actor, clockwise from above.</summary>
    Rect OrbitRect(Rect frame, float angle)
    {
        var reach = (frame.Size + ScaledSize) / 2 + new Vector2(Gap);
        float lengthwise = MathF.Abs(2 * (Turns.Wrap(angle) % 180) / 180 - 1);
        float radius = reach.X + lengthwise * (reach.Y - reach.X);
        var (sin, cos) = MathF.SinCos(angle * Turns.ToRadians);
        return Around(frame.Center + new Vector2(sin, cos) * radius, ScaledSize);
    }

    void FollowActor()
    {
        var frame = FrameRect;
        var reach = Around(frame.Center, frame.Size + 2 * (new Vector2(Gap) + ScaledSize));
        if (isOpened && !isOffscreen && !isEmpty || reach.Meets(Boundary)) UpdateTargetPlacement();
        placementAngle = Maths.DampedSpring(placementAngle, placementAngleTarget, ref placementAngleVelocity, smoothing, float.PositiveInfinity, Clock.Delta);

        var centre = (isAtBoundaryCorner ? cornerRect : OrbitRect(frame, placementAngle)).Center;
        var nearest = ScaledSize / 2 + new Vector2(Gap);
        var held = Vector2.Max(Vector2.Min(centre, Canvas.Size - nearest), nearest);
        if (locking is ActorTabLocking.Vertical or ActorTabLocking.Orbit or ActorTabLocking.AllEdges) centre.Y = held.Y;
        if (locking is ActorTabLocking.Horizontal or ActorTabLocking.Orbit or ActorTabLocking.AllEdges) centre.X = held.X;
        // On whole pixels letters are sharpest.
        node.LocalPosition = new Vector3(Maths.Quantize(centre.X, 1 / Canvas.Scale), Maths.Quantize(centre.Y, 1 / Canvas.Scale), 0);
        UpdateTriangle();
    }

    void UpdateTargetPlacement()
    {
        var frame = FrameRect;
        var atRest = OrbitRect(frame, (int)placementAtRest);
        var boundary = Boundary;
        isOffscreen = locking switch
        {
            ActorTabLocking.None => !IsInside(atRest, boundary),
            ActorTabLocking.Vertical => atRest.X <= boundary.X || atRest.Right >= boundary.Right,
            ActorTabLocking.Horizontal => atRest.Y <= boundary.Y || atRest.Top >= boundary.Top,
            _ => false,
        };
        if (locking == ActorTabLocking.None) TurnBy(ShortestTurn());
        else if (locking == ActorTabLocking.Orbit) Orbit(frame, atRest, boundary);
    }

    int ShortestTurn() => Maths.Mod((int)placementAtRest - (int)placement + 179, 360) - 179;

    void TurnBy(int degrees)
    {
        placementAngleTarget += degrees;
        placement = (ActorTabPlacement)Maths.Mod((int)MathF.Round(placementAngleTarget), 360);
    }

    /// <summary>Goes round its actor until it finds a side with room.</summary>
    void Orbit(Rect frame, Rect atRest, Rect boundary)
    {
        bool onRight = frame.Center.X / Canvas.Width >= 0.5f, onTop = frame.Center.Y / Canvas.Height >= 0.5f;
        int turn;
        if (IsInside(atRest, boundary))
        {
            turn = ShortestTurn();
            // Half way round leads past the middle of the screen.
            bool upright = placementAtRest is ActorTabPlacement.Above or ActorTabPlacement.Below;
            if (turn == 180 && (upright ? !onRight : onTop)) turn = -180;
        }
        else turn = TurnAway(OrbitRect(frame, (int)placement), boundary, onRight, onTop);

        if (turn == 0 || IsInside(OrbitRect(frame, Maths.Mod((int)placementAngleTarget + turn, 360)), boundary))
        {
            if (isAtBoundaryCorner)
            {
                placementAngle = placementAngleTarget;
                placementAngleVelocity = 0;
            }
            isAtBoundaryCorner = false;
        }
        else
        {
            isAtBoundaryCorner = true;
            var size = ScaledSize;
            cornerRect = new Rect(onRight ? boundary.Right - size.X : boundary.X, onTop ? boundary.Top - size.Y : boundary.Y, size.X, size.Y);
        }
        TurnBy(turn);
    }

    int TurnAway(Rect now, Rect boundary, bool onRight, bool onTop)
    {
        int turn = 0;
        if (now.X <= boundary.X)
            turn = placement switch { ActorTabPlacement.Above => 90, ActorTabPlacement.Below => -90, ActorTabPlacement.Left => onTop ? -90 : 90, _ => turn };
        if (now.Right >= boundary.Right)
            turn = placement switch { ActorTabPlacement.Above => -90, ActorTabPlacement.Below => 90, ActorTabPlacement.Right => onTop ? 90 : -90, _ => turn };
        if (now.Y <= boundary.Y)
            turn = placement switch { ActorTabPlacement.Right => -90, ActorTabPlacement.Left => 90, ActorTabPlacement.Below => onRight ? 90 : -90, _ => turn };
        if (now.Top >= boundary.Top)
            turn = placement switch { ActorTabPlacement.Left => -90, ActorTabPlacement.Right => 90, ActorTabPlacement.Above => onRight ? -90 : 90, _ => turn };
        return turn;
    }

    /// <summary>Points at the actor once the tab has almost arrived on a side.</summary>
    void UpdateTriangle()
    {
        bool arrived = !isAtBoundaryCorner && MathF.Abs(Turns.Between(placementAngle, (int)placement)) < 45;
        var target = Vector4.Zero;
        if (arrived) target[(int)placement / 90] = 1;
        var weights = panel.triangleWeights;
        for (int i = 0; i < 4; i++) weights[i] = Motion.Towards(weights[i], target[i], fadeSpeed * Clock.Delta);
        panel.triangleWeights = weights;
    }
}
