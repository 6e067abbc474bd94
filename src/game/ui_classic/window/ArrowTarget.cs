namespace Clv;

/// <summary>Target of a text window's arrow: its area, and the point to aim at, which is a face or the centre of the area. In pixels.</summary>
public readonly record struct ArrowTarget(Rect Body, Vector2 Face)
{
    /// <summary>Half the width of a body as a fraction of its height. Arms and what they carry reach further, but don't count.</summary>
    const float HalfWidthRatio = 0.2f;

    static readonly List<ArrowTarget> visible = [];
    static int updatedFrame = -1;

    /// <summary>All visible characters with their face on the screen, updated once per frame.</summary>
    public static List<ArrowTarget> Visible
    {
        get
        {
            if (updatedFrame == Clock.Frame) return visible;
            updatedFrame = Clock.Frame;
            visible.Clear();
            foreach (var renderer in Cameras.Renderers)
                if (renderer is SkinnedMesh character && FromCharacter(character) is { } target) visible.Add(target);
            return visible;
        }
    }

    /// <summary>Returns null unless the character is visible, with its face on the screen.</summary>
    public static ArrowTarget? FromCharacter(SkinnedMesh character)
    {
        if (!character.Exists() || !character.IsVisible || Camera.Main is not { } camera || camera.WorldToViewport(character.Bounds.Centre).Z <= 0) return null;
        var body = BoundsUtility.WorldBoundsToViewportRect(character.Bounds, camera).ToScreen();
        var face = body.Centre;
        if (Faces.GetRect(character) is { Width: > 0 } headRect)
        {
            face = headRect.Centre;
            float halfWidth = body.Height * HalfWidthRatio;
            body = body.Intersection(new Rect(face.X - halfWidth, body.Y, 2 * halfWidth, body.Height));
        }
        return face.X >= 0 && face.X < View.width && face.Y >= 0 && face.Y < View.height ? new ArrowTarget(body, face) : null;
    }

    /// <summary>Returns the side of the target on which a window stands, and the distance of the arrow's tip from the window's centre. Null if the arrow cannot clearly point at the target or, with <paramref name="isStrict"/>, might no longer do so after a small movement.</summary>
    public (ActorTabPlacement side, float tipOffset)? FindArrow(Rect windowRect, float arrowSize, bool isCentred, bool isStrict = false)
    {
        var direction = Face - windowRect.Centre;
        bool isBeside = MathF.Abs(direction.Y) < windowRect.Height / 2;
        return FindArrowOnAxis(windowRect, arrowSize, direction, isBeside, isCentred, isStrict) ?? FindArrowOnAxis(windowRect, arrowSize, direction, !isBeside, isCentred, isStrict);
    }

    (ActorTabPlacement side, float tipOffset)? FindArrowOnAxis(Rect windowRect, float arrowSize, Vector2 direction, bool isBeside, bool isCentred, bool isStrict)
    {
        var (side, gap) = isBeside
            ? direction.X < 0 ? (ActorTabPlacement.Right, windowRect.X - Body.Right) : (ActorTabPlacement.Left, Body.X - windowRect.Right)
            : direction.Y < 0 ? (ActorTabPlacement.Above, windowRect.Y - Body.Top) : (ActorTabPlacement.Below, Body.Y - windowRect.Top);
        // A window below the target may cover part of the body: its arrow still points at the face.
        if (side == ActorTabPlacement.Below) gap = MathF.Max(gap, direction.Y - windowRect.Height / 2 - 3 * arrowSize);
        if (gap < arrowSize - 1) return null;
        float maxOffset = MathF.Max((isBeside ? windowRect.Height : windowRect.Width) / 2 - 2 * arrowSize, 0), offset = isBeside ? direction.Y : direction.X;
        // A window that is kept in the centre points towards its target even if that is too far to one side.
        float missDistance = isCentred && !isBeside ? 0 : MathF.Abs(offset) - maxOffset - Body.Width / 2;
        if (missDistance > (isStrict ? 0 : 2 * arrowSize + gap / 3)) return null;
        float tipOffset = Math.Clamp(offset, -maxOffset, maxOffset);
        return IsBlocked(windowRect, side, tipOffset) ? null : (side, tipOffset);
    }

    /// <summary>Whether another character is between window and target, and would be mistaken for it.</summary>
    bool IsBlocked(Rect windowRect, ActorTabPlacement side, float tipOffset)
    {
        var arrowArea = TabPositioner.GetArrowArea(windowRect, Body, side, tipOffset);
        foreach (var other in Visible)
            if (other.Body.Intersects(arrowArea) && !other.Body.Contains(Face)) return true;
        return false;
    }
}
