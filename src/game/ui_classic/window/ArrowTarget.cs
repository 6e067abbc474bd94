namespace Clv;

/// <summary>Somebody in the picture: where he stands, and where one looks there. In pixels.</summary>
public readonly record struct ArrowTarget(Rect body, Vector2 face)
{
    /// <summary>How far people reach to each side of their face, of their height. Arms and what they carry reach farther.</summary>
    const float slim = 0.2f;

    static readonly List<ArrowTarget> seen = [];
    static int frame = -1;

    /// <summary>All who are in sight. Looked for once a frame.</summary>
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

    /// <summary>Who is outside the picture is nowhere.</summary>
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

    /// <summary>On which side of him a plate stands, and how far off its middle its triangle comes out, if it can point at him from there; surely, if it still can when he moves a little.</summary>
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
        // From a plate that lies on his feet one still sees whom it means.
        if (side == ActorTabPlacement.Below) gap = MathF.Max(gap, way.Y - plate.Height / 2 - 3 * triangle);
        if (gap < triangle - 1) return null;
        float reach = MathF.Max((beside ? plate.Height : plate.Width) / 2 - 2 * triangle, 0), off = beside ? way.Y : way.X;
        // A window that is kept in the middle leans to his side.
        float missed = leans && !beside ? 0 : MathF.Abs(off) - reach - body.Width / 2;
        if (missed > (surely ? 0 : 2 * triangle + gap / 3)) return null;
        float at = Math.Clamp(off, -reach, reach);
        return IsAnybodyBetween(plate, side, at) ? null : (side, at);
    }

    /// <summary>He would be taken for who is meant.</summary>
    bool IsAnybodyBetween(Rect plate, ActorTabPlacement side, float at)
    {
        var line = TabPositioner.ArrowLine(plate, body, side, at);
        foreach (var other in Seen)
            if (other.body.Intersects(line) && !other.body.Contains(face)) return true;
        return false;
    }
}
