namespace Clv;

/// <summary>Positions a tab around its actor: on its default side, or on another one with enough space. All lengths are in the same unit, which the caller chooses.</summary>
public sealed class TabOrbit
{
    /// <summary>Smoothing time of the movement to another side, in seconds.</summary>
    const float SmoothTime = 0.25f;

    public ActorTabPlacement RestPlacement, Placement;
    public ActorTabLocking Locking;
    /// <summary>Whether the next side has no space either, so that the tab is in a corner of the screen.</summary>
    public bool IsCornered;
    public bool IsOffscreen;
    /// <summary>The area of the actor, and the area available to the tab.</summary>
    public Rect ActorRect, Boundary;
    /// <summary>Size of the whole screen.</summary>
    public Vector2 ScreenSize;
    /// <summary>Size of the tab.</summary>
    public Vector2 TabSize;
    /// <summary>Free space around the tab.</summary>
    public float Gap;
    Rect cornerRect;
    /// <summary>The tab's angle around the actor in degrees, its target, and the speed towards it. Both angles can exceed 360 as the tab moves around.</summary>
    float angle, targetAngle, angularVelocity;

    public TabOrbit(ActorTabPlacement restPlacement)
    {
        this.RestPlacement = Placement = restPlacement;
        angle = targetAngle = (int)restPlacement;
    }

    public void SetBoundary(float inset) => Boundary = Rect.Between(new Vector2(inset), ScreenSize - new Vector2(inset));

    /// <summary>Whether the tab is close enough to its side to point at the actor.</summary>
    public bool HasArrived => !IsCornered && MathF.Abs(Rotations.DeltaAngle(angle, (int)Placement)) < 45;

    static Rect CreateCentredRect(Vector2 centre, Vector2 size) => Rect.Between(centre - size / 2, centre + size / 2);

    /// <summary>Returns the tab's area at an angle around its actor, clockwise from above.</summary>
    Rect GetRect(float angle)
    {
        var reach = (ActorRect.Size + TabSize) / 2 + new Vector2(Gap);
        float verticalFraction = MathF.Abs(2 * (Rotations.WrapAngle(angle) % 180) / 180 - 1);
        float radius = reach.X + verticalFraction * (reach.Y - reach.X);
        var (sin, cos) = MathF.SinCos(angle * Rotations.ToRadians);
        return CreateCentredRect(ActorRect.Centre + new Vector2(sin, cos) * radius, TabSize);
    }

    /// <summary>Whether the actor, with space for the tab around it, overlaps the <see cref="Boundary"/>.</summary>
    public bool IsNearScreen => CreateCentredRect(ActorRect.Centre, ActorRect.Size + 2 * (new Vector2(Gap) + TabSize)).Intersects(Boundary);

    /// <summary>Updates <see cref="Placement"/> and <see cref="IsOffscreen"/>, depending on the locking.</summary>
    public void ChooseSide()
    {
        var restRect = GetRect((int)RestPlacement);
        IsOffscreen = Locking switch
        {
            ActorTabLocking.None => !Boundary.Contains(restRect),
            ActorTabLocking.Vertical => restRect.X <= Boundary.X || restRect.Right >= Boundary.Right,
            ActorTabLocking.Horizontal => restRect.Y <= Boundary.Y || restRect.Top >= Boundary.Top,
            _ => false,
        };
        if (Locking == ActorTabLocking.None) TurnBy(GetTurnToRest());
        else if (Locking == ActorTabLocking.Orbit) Orbit(restRect);
    }

    /// <summary>Moves the tab to its side at once.</summary>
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
        return (IsCornered ? cornerRect : GetRect(angle)).Centre;
    }

    /// <summary>Keeps the whole tab on the screen.</summary>
    public Vector2 ClampToScreen(Vector2 centre)
    {
        var edgeDistance = TabSize / 2 + new Vector2(Gap);
        return Vector2.Max(Vector2.Min(centre, ScreenSize - edgeDistance), edgeDistance);
    }

    int GetTurnToRest() => Maths.Mod((int)RestPlacement - (int)Placement + 179, 360) - 179;

    void TurnBy(int degrees)
    {
        targetAngle += degrees;
        Placement = (ActorTabPlacement)Maths.Mod((int)MathF.Round(targetAngle), 360);
    }

    /// <summary>Moves the tab around its actor to a side with enough space, or into a corner of the screen.</summary>
    void Orbit(Rect restRect)
    {
        bool isOnRight = ActorRect.Centre.X / ScreenSize.X >= 0.5f, isOnTop = ActorRect.Centre.Y / ScreenSize.Y >= 0.5f;
        int turn;
        if (Boundary.Contains(restRect))
        {
            turn = GetTurnToRest();
            // On its way to the top or to the right, a half turn passes the side that faces the centre of the screen.
            bool isVertical = RestPlacement is ActorTabPlacement.Above or ActorTabPlacement.Below;
            if (turn == 180 && (isVertical ? !isOnRight : isOnTop)) turn = -180;
        }
        else turn = GetTurnFromEdges(GetRect((int)Placement), isOnRight, isOnTop);

        if (turn == 0 || Boundary.Contains(GetRect(Maths.Mod((int)targetAngle + turn, 360))))
        {
            if (IsCornered)
            {
                angle = targetAngle;
                angularVelocity = 0;
            }
            IsCornered = false;
        }
        else
        {
            IsCornered = true;
            cornerRect = new Rect(isOnRight ? Boundary.Right - TabSize.X : Boundary.X, isOnTop ? Boundary.Top - TabSize.Y : Boundary.Y, TabSize.X, TabSize.Y);
        }
        TurnBy(turn);
    }

    int GetTurnFromEdges(Rect currentRect, bool isOnRight, bool isOnTop)
    {
        int turn = 0;
        if (currentRect.X <= Boundary.X)
            turn = Placement switch { ActorTabPlacement.Above => 90, ActorTabPlacement.Below => -90, ActorTabPlacement.Left => isOnTop ? -90 : 90, _ => turn };
        if (currentRect.Right >= Boundary.Right)
            turn = Placement switch { ActorTabPlacement.Above => -90, ActorTabPlacement.Below => 90, ActorTabPlacement.Right => isOnTop ? 90 : -90, _ => turn };
        if (currentRect.Y <= Boundary.Y)
            turn = Placement switch { ActorTabPlacement.Right => -90, ActorTabPlacement.Left => 90, ActorTabPlacement.Below => isOnRight ? 90 : -90, _ => turn };
        if (currentRect.Top >= Boundary.Top)
            turn = Placement switch { ActorTabPlacement.Left => -90, ActorTabPlacement.Right => 90, ActorTabPlacement.Above => isOnRight ? -90 : 90, _ => turn };
        return turn;
    }
}
