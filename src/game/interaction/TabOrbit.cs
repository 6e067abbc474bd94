namespace Clv;

/// <summary>Positions a tab around its actor: on its default side, or on another one with enough space. All lengths are in the same unit, which the caller chooses.</summary>
public sealed class TabOrbit
{
    /// <summary>Smoothing time of the movement to another side, in seconds.</summary>
    const float SmoothTime = 0.25f;

    public ActorTabPlacement restPlacement, placement;
    public ActorTabLocking locking;
    /// <summary>Whether no side has enough space, so that the tab is in a corner of the screen.</summary>
    public bool isCornered;
    public bool isOffscreen;
    /// <summary>The area of the actor, and the area available to the tab.</summary>
    public Rect actorRect, boundary;
    /// <summary>Size of the whole screen.</summary>
    public Vector2 screenSize;
    /// <summary>Size of the tab.</summary>
    public Vector2 tabSize;
    /// <summary>Free space around the tab.</summary>
    public float gap;
    Rect cornerRect;
    /// <summary>Angles around the actor, in degrees. The target can exceed 360 as the tab moves around.</summary>
    float angle, targetAngle, angularVelocity;

    public TabOrbit(ActorTabPlacement restPlacement)
    {
        this.restPlacement = placement = restPlacement;
        angle = targetAngle = (int)restPlacement;
    }

    public void SetBoundary(float inset) => boundary = Rect.Between(new Vector2(inset), screenSize - new Vector2(inset));

    /// <summary>Whether the tab is close enough to its side to point at the actor.</summary>
    public bool HasArrived => !isCornered && MathF.Abs(Rotations.DeltaAngle(angle, (int)placement)) < 45;

    static Rect CreateCentredRect(Vector2 centre, Vector2 size) => Rect.Between(centre - size / 2, centre + size / 2);

    /// <summary>Returns the tab's area at an angle around its actor, clockwise from above.</summary>
    Rect GetRect(float angle)
    {
        var reach = (actorRect.Size + tabSize) / 2 + new Vector2(gap);
        float verticalFraction = MathF.Abs(2 * (Rotations.WrapAngle(angle) % 180) / 180 - 1);
        float radius = reach.X + verticalFraction * (reach.Y - reach.X);
        var (sin, cos) = MathF.SinCos(angle * Rotations.ToRadians);
        return CreateCentredRect(actorRect.Centre + new Vector2(sin, cos) * radius, tabSize);
    }

    /// <summary>Whether the tab could be visible on any side.</summary>
    public bool IsNearScreen => CreateCentredRect(actorRect.Centre, actorRect.Size + 2 * (new Vector2(gap) + tabSize)).Intersects(boundary);

    /// <summary>Updates the side according to the available space.</summary>
    public void ChooseSide()
    {
        var restRect = GetRect((int)restPlacement);
        isOffscreen = locking switch
        {
            ActorTabLocking.None => !boundary.Contains(restRect),
            ActorTabLocking.Vertical => restRect.X <= boundary.X || restRect.Right >= boundary.Right,
            ActorTabLocking.Horizontal => restRect.Y <= boundary.Y || restRect.Top >= boundary.Top,
            _ => false,
        };
        if (locking == ActorTabLocking.None) TurnBy(GetTurnToRest());
        else if (locking == ActorTabLocking.Orbit) Orbit(restRect);
    }

    /// <summary>Moves the tab to its side at once, before it becomes visible.</summary>
    public void SnapToSide()
    {
        for (int side = 0; side < 4; side++) ChooseSide();
        angle = targetAngle;
        angularVelocity = 0;
    }

    /// <summary>Continues the movement to the current side, and returns the centre of the tab.</summary>
    public Vector2 Advance()
    {
        angle = Maths.DampedSpring(angle, targetAngle, ref angularVelocity, SmoothTime);
        return (isCornered ? cornerRect : GetRect(angle)).Centre;
    }

    /// <summary>Keeps the whole tab on the screen.</summary>
    public Vector2 ClampToScreen(Vector2 centre)
    {
        var edgeDistance = tabSize / 2 + new Vector2(gap);
        return Vector2.Max(Vector2.Min(centre, screenSize - edgeDistance), edgeDistance);
    }

    int GetTurnToRest() => Maths.Mod((int)restPlacement - (int)placement + 179, 360) - 179;

    void TurnBy(int degrees)
    {
        targetAngle += degrees;
        placement = (ActorTabPlacement)Maths.Mod((int)MathF.Round(targetAngle), 360);
    }

    /// <summary>Moves the tab around its actor to a side with enough space.</summary>
    void Orbit(Rect restRect)
    {
        bool isOnRight = actorRect.Centre.X / screenSize.X >= 0.5f, isOnTop = actorRect.Centre.Y / screenSize.Y >= 0.5f;
        int turn;
        if (boundary.Contains(restRect))
        {
            turn = GetTurnToRest();
            // A half turn passes the side that faces the centre of the screen.
            bool isVertical = restPlacement is ActorTabPlacement.Above or ActorTabPlacement.Below;
            if (turn == 180 && (isVertical ? !isOnRight : isOnTop)) turn = -180;
        }
        else turn = GetTurnFromEdges(GetRect((int)placement), isOnRight, isOnTop);

        if (turn == 0 || boundary.Contains(GetRect(Maths.Mod((int)targetAngle + turn, 360))))
        {
            if (isCornered)
            {
                angle = targetAngle;
                angularVelocity = 0;
            }
            isCornered = false;
        }
        else
        {
            isCornered = true;
            cornerRect = new Rect(isOnRight ? boundary.Right - tabSize.X : boundary.X, isOnTop ? boundary.Top - tabSize.Y : boundary.Y, tabSize.X, tabSize.Y);
        }
        TurnBy(turn);
    }

    int GetTurnFromEdges(Rect currentRect, bool isOnRight, bool isOnTop)
    {
        int turn = 0;
        if (currentRect.X <= boundary.X)
            turn = placement switch { ActorTabPlacement.Above => 90, ActorTabPlacement.Below => -90, ActorTabPlacement.Left => isOnTop ? -90 : 90, _ => turn };
        if (currentRect.Right >= boundary.Right)
            turn = placement switch { ActorTabPlacement.Above => -90, ActorTabPlacement.Below => 90, ActorTabPlacement.Right => isOnTop ? 90 : -90, _ => turn };
        if (currentRect.Y <= boundary.Y)
            turn = placement switch { ActorTabPlacement.Right => -90, ActorTabPlacement.Left => 90, ActorTabPlacement.Below => isOnRight ? 90 : -90, _ => turn };
        if (currentRect.Top >= boundary.Top)
            turn = placement switch { ActorTabPlacement.Left => -90, ActorTabPlacement.Right => 90, ActorTabPlacement.Above => isOnRight ? -90 : 90, _ => turn };
        return turn;
    }
}
