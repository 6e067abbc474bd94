namespace Clv;

// A window of a talk stands where little is to be seen, and stays there while one reads.
public partial class TextWindow
{
    /// <summary>Seconds for which somebody must stand behind the window before it makes way, and for which it is on its way.</summary>
    const float patience = 0.3f, wayTime = 0.5f;
    /// <summary>The share of a figure that may be covered more than when the place was chosen.</summary>
    const float tolerance = 0.12f;
    /// <summary>Who is at least that high in the picture is near.</summary>
    const float near = 0.2f;
    /// <summary>How much less it must cover elsewhere, by the measure of the map, before it goes there.</summary>
    const float worth = 100;

    /// <summary>Frames after which a picture stands as it will be.</summary>
    const int settling = 3;
    const float still = 0.002f;
    /// <summary>How narrow it may become, and what each column less counts.</summary>
    static readonly float[] shares = [1, 0.7f, 0.5f];
    const float narrowCost = 5;

    int fresh;
    float narrow = 1;
    /// <summary>Where the tip of its triangle stands, and on which side of whom it follows.</summary>
    (Vector2 at, Placement side) found;
    Vector2 from, to, roomView;
    Placement wanted;
    float way = 1, covering, resting, accepted;
    Vector4 looked, chosen;

    bool IsLookingForRoom => spared != null && (_track != null || position.X < 0) && (locking & Locking.Vertical) == 0 && !continuous;

    void KeepRoom(in Box box)
    {
        // What fades away stays where it was read.
        if (!visible) return;
        var figures = Figures();
        if (roomView != view) fresh = settling;
        if (fresh > 0)
        {
            // Cameras follow the size of the picture a moment later.
            fresh--;
            Choose(box, figures, 0);
            way = 1;
            found = (to, wanted);
            return;
        }
        way = Motion.Towards(way, 1, Clock.Delta / wayTime);
        found.at = Vector2.Lerp(from, to, way * way * (3 - 2 * way));
        if (way < 1) return;
        covering = Hidden(Plate(box, found.at, found.side, box.height), figures) > accepted + tolerance ? covering + Clock.Delta : 0;
        if (covering > patience || HasPictureChanged(figures)) Choose(box, figures, worth);
    }

    /// <summary>What one sees is elsewhere than when the place was chosen, and has come to rest.</summary>
    bool HasPictureChanged(List<Rect> figures)
    {
        var now = Look(figures);
        resting = Vector4.Distance(now, looked) < still ? resting + Clock.Delta : 0;
        looked = now;
        return resting > patience && Vector4.Distance(now, chosen) > 10 * still;
    }

    /// <summary>Where somebody is in the picture, or where the camera stands.</summary>
    static Vector4 Look(List<Rect> figures) => figures.Count > 0 ? new Vector4(figures[0].Center, figures[0].Width, figures[0].Height)
        : Camera.Main is { } camera ? new Vector4(camera.node.Position, camera.fieldOfView) : default;

    void Choose(in Box box, List<Rect> figures, float worth)
    {
        covering = resting = 0;
        chosen = looked = Look(figures);
        var room = new FreeRoom(Camera.Main, figures, Follows ? figures[0] : null);
        if (fresh > 0) narrow = Narrowness(room, box);
        // It will be as high as its text may become.
        float height = MathF.Max(box.height, (_height + 2) * area.glyph.Y);
        var (place, side, cost) = Find(room, Size(box.half, height + box.arrow));
        if (worth == 0 || room.Cost(Plate(box, found.at, found.side, height), found.side) > cost + worth)
        {
            (from, to, wanted, way) = (found.at, new Vector2(place.Center.X, side == Placement.Above ? place.Y : place.Top), side, 0);
            // Seen from its other edge, it stands where it stood.
            if (side != found.side) from.Y += (box.height + box.arrow) * frag.Y * (side == Placement.Above ? -1 : 1);
            found = (from, side);
        }
        roomView = view;
        accepted = Hidden(Plate(box, to, found.side, height), figures);
    }

    /// <summary>Beside something large there may be room for a column.</summary>
    float Narrowness(FreeRoom room, in Box box)
    {
        if (width >= 0) return 1;
        float best = 1, least = float.PositiveInfinity;
        int full = Columns(1);
        foreach (float share in shares)
        {
            int columns = Columns(share);
            float high = (Rows(columns) + 2) * area.glyph.Y + box.arrow, half = (columns + padding) * area.glyph.X / 2;
            float cost = Find(room, Size(half, high)).cost + (full - columns) * narrowCost;
            if (cost < least) (best, least) = (share, cost);
        }
        return best;
    }

    Vector2 Size(float half, float height) => new Vector2(2 * half, height) * frag;

    /// <summary>Who is kept in the middle has no room to the left and right.</summary>
    (Rect place, Placement side, float cost) Find(FreeRoom room, Vector2 size)
    {
        var free = new Vector2(margin) * frag;
        if ((locking & Locking.Horizontal) != 0) free.X = (1 - size.X) / 2;
        return room.Find(size, free, placement);
    }

    /// <summary>Whom it follows comes first; who is seen from near takes part as well.</summary>
    List<Rect> Figures()
    {
        List<Rect> all = Follows ? [frame.Alive()?.GetViewportRect() ?? rect] : [];
        foreach (var node in spared)
            if (node.Exists() && node != _track && node.Active) all.Add(Frame.GetOrCreate(node).GetViewportRect());
        if (Camera.Main is not { } camera) return all;
        foreach (var renderer in Cameras.Renderers)
            if (renderer is Skin { IsVisible: true } body && BoundsUtility.WorldBoundsToViewportRect(body.Bounds, camera) is var seen && seen.Height > near) all.Add(seen);
        return all;
    }

    Rect Plate(in Box box, Vector2 at, Placement side, float height)
    {
        var size = Size(box.half, height + box.arrow);
        return new Rect(at.X - size.X / 2, side == Placement.Above ? at.Y : at.Y - size.Y, size.X, size.Y);
    }

    /// <summary>The largest share of a figure that the plate covers.</summary>
    static float Hidden(Rect plate, List<Rect> figures)
    {
        float most = 0;
        foreach (var figure in figures)
        {
            var seen = figure.Inside(new Rect(0, 0, 1, 1));
            var both = seen.Inside(plate);
            if (seen.Width * seen.Height > 0) most = MathF.Max(most, both.Width * both.Height / (seen.Width * seen.Height));
        }
        return most;
    }
}
