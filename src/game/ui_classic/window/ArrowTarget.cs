namespace Clv;

/// <summary>Something that a text window can point at: its area, and the point to aim at, which is the face of a character. In pixels.</summary>
public readonly record struct ArrowTarget(Rect body, Vector2 face)
{
    /// <summary>Half the width of a body as a fraction of its height. Arms and what they carry reach further, but don't count.</summary>
    const float slim = 0.2f;

    static readonly List<ArrowTarget> seen = [];
    static int frame = -1;

    /// <summary>All characters on the screen, updated once per frame.</summary>
    public static List<ArrowTarget> Seen
    {
        get
        {
            if (frame == Clock.Frame) return seen;
            frame = Clock.Frame;
            seen.Clear();
            foreach (var renderer in Cameras.Renderers)
                if (renderer is SkinnedMesh who && Of(who) is { } somebody) seen.Add(somebody);
            return seen;
        }
    }

    /// <summary>Returns null if the character is outside the screen.</summary>
    public static ArrowTarget? Of(SkinnedMesh who)
    {
        if (!who.Exists() || !who.IsVisible || Camera.Main is not { } camera || camera.WorldToViewport(who.Bounds.Center).Z <= 0) return null;
        var body = BoundsUtility.WorldBoundsToViewportRect(who.Bounds, camera).ToScreen();
        var face = body.Center;
        if (Faces.Of(who) is { Width: > 0 } head)
        {
            face = head.Center;
            float half = body.Height * slim;
            body = body.Intersection(new Rect(face.X - half, body.Y, 2 * half, body.Height));
        }
        return face.X >= 0 && face.X < View.width && face.Y >= 0 && face.Y < View.height ? new ArrowTarget(body, face) : null;
    }

    /// <summary>Returns the side of the target on which a window stands, and the distance of the arrow's tip from the window's centre. Null if the arrow cannot reach the target or, with <paramref name="surely"/>, might no longer reach it after a small movement.</summary>
    public (ActorTabPlacement side, float at)? PointedAtFrom(Rect plate, float triangle, bool leans, bool surely = false)
    {
        var way = face - plate.Center;
        bool beside = MathF.Abs(way.Y) < plate.Height / 2;
        return From(plate, triangle, way, beside, leans, surely) ?? From(plate, triangle, way, !beside, leans, surely);
    }

    (ActorTabPlacement side, float at)? From(Rect plate, float triangle, Vector2 way, bool beside, bool leans, bool surely)
    {
        var (side, gap) = beside
            ? way.X < 0 ? (ActorTabPlacement.Right, plate.X - body.Right) : (ActorTabPlacement.Left, body.X - plate.Right)
            : way.Y < 0 ? (ActorTabPlacement.Above, plate.Y - body.Top) : (ActorTabPlacement.Below, body.Y - plate.Top);
        // A window may cover the target's feet: its arrow is still clear.
        if (side == ActorTabPlacement.Below) gap = MathF.Max(gap, way.Y - plate.Height / 2 - 3 * triangle);
        if (gap < triangle - 1) return null;
        float reach = MathF.Max((beside ? plate.Height : plate.Width) / 2 - 2 * triangle, 0), off = beside ? way.Y : way.X;
        // A window that is kept in the centre points towards its target even if that is too far to one side.
        float missed = leans && !beside ? 0 : MathF.Abs(off) - reach - body.Width / 2;
        if (missed > (surely ? 0 : 2 * triangle + gap / 3)) return null;
        float at = Math.Clamp(off, -reach, reach);
        return IsAnybodyBetween(plate, side, at) ? null : (side, at);
    }

    /// <summary>Whether another character is between window and target, and would be mistaken for it.</summary>
    bool IsAnybodyBetween(Rect plate, ActorTabPlacement side, float at)
    {
        var line = TabPositioner.ArrowLine(plate, body, side, at);
        foreach (var other in Seen)
            if (other.body.Intersects(line) && !other.body.Contains(face)) return true;
        return false;
    }
}
