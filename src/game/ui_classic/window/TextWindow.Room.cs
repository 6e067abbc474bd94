namespace Clv;

// Placement of conversation windows that have no given position. They stand where they cover little, and stay there while the player reads.
public partial class TextWindow
{
    /// <summary>Seconds for which something must be covered before the window makes way.</summary>
    const float patience = 0.3f;
    /// <summary>Duration of the window's movement, in seconds.</summary>
    const float wayTime = 0.5f;
    /// <summary>Fraction of an obstacle that may be covered in addition to what was covered when the position was chosen.</summary>
    const float tolerance = 0.12f;
    /// <summary>Characters of at least this height are near, as a fraction of the screen.</summary>
    const float near = 0.2f;
    /// <summary>Cost that the window must save with another position before it moves there.</summary>
    const float worth = 10000;
    /// <summary>The same between two lines, about what a lit screen costs. The player looks for the next line where the last one was.</summary>
    const float worthWhileReading = 2000;

    /// <summary>Frames until a new view no longer changes.</summary>
    const int settling = 3;
    /// <summary>Possible numbers of columns, the most readable first.</summary>
    static readonly int[] widths = [57, 71, 47, 37];
    /// <summary>Cost of each column more or less than the first choice.</summary>
    const float narrowCost = 8;
    /// <summary>Cost of not being able to point at a speaker: more than any scenery, but less than covering characters.</summary>
    const float pointless = 20000;
    /// <summary>Rows with which the window opens.</summary>
    const int first = 4;

    /// <summary>Remaining frames until the view no longer changes.</summary>
    int fresh;
    /// <summary>Number of columns that was chosen with the position; -1 for none.</summary>
    int fitting = -1;
    /// <summary>Whether the position must be checked before the next line.</summary>
    bool looksAgain;
    /// <summary>The middle of the upper edge, and the side of the target. The window grows downwards, so that the text stays in place.</summary>
    (Vector2 top, Placement side) found;
    /// <summary>Where the current movement begins and ends.</summary>
    Vector2 from, to;
    /// <summary>Size of the screen when the position was chosen.</summary>
    Vector2 roomView;
    /// <summary>Progress of the movement, from 0 to 1.</summary>
    float way = 1;
    /// <summary>Seconds for which the window has covered too much.</summary>
    float covering;
    /// <summary>Largest fraction of an obstacle that was covered when the position was chosen.</summary>
    float accepted;
    /// <summary>The target may stay in place on the screen while the camera moves round it, and may move while the camera rests. So both are tracked.</summary>
    readonly MotionTracker who = new(0.12f, 0.02f), gaze = new(0.25f, 0.5f);
    /// <summary>The map from the last choice of a position.</summary>
    PlacementCostMap room;
    /// <summary>The speakers on the screen, and the cost of not pointing at each. It grows with the number of their lines.</summary>
    readonly List<(ArrowTarget who, float worth)> heard = [];

    bool IsLookingForRoom => avoided != null && (locking & Locking.Vertical) == 0 && !continuous && (Follows || position.X < 0);

    void KeepRoom(in Dimensions box)
    {
        // A window that fades out stays in place.
        if (!visible) return;
        var figures = Figures();
        // Reserve the height that the text may reach.
        float full = MathF.Max(box.height, (Math.Max(_height, Usual(_width)) + 2) * area.glyph.Y);
        if (roomView != view) fresh = settling;
        Watch(figures);
        if (fresh > 0)
        {
            // Cameras adapt to the size of the screen a moment later, and the window's own size follows its columns after one frame. So the position is chosen at once, and again in the last of these frames.
            if (fresh-- != 2) Choose(box, figures, full, 0);
            way = 1;
            found.top = to;
            return;
        }
        // Links must not move away from a finger, which only counts as a press once it stays.
        if (area.press || Devices.Touches.Count > 0) return;
        way = Motion.MoveTowards(way, 1, Clock.Delta / wayTime);
        found.top = Vector2.Lerp(from, to, way * way * (3 - 2 * way));
        if (way < 1) return;
        covering = Hidden(Plate(box, found.top, box.height), figures) > accepted + tolerance ? covering + Clock.Delta : 0;
        // To make way, room for the current height is enough.
        if (covering > patience) Choose(box, figures, box.height, worth);
        else if (who.isElsewhere || gaze.isElsewhere) Choose(box, figures, full, worth);
        else if (looksAgain) Choose(box, figures, full, worthWhileReading);
    }

    /// <summary>Called before a new line: by now there may be something behind the window that the player should see.</summary>
    public void ReconsiderPlacement() => looksAgain = true;

    void Watch(List<Obstacle> figures)
    {
        who.Watch(Place(figures));
        gaze.Watch(Gaze());
    }

    /// <summary>Detects that something has moved and come to rest elsewhere. <paramref name="speed"/> is the change per second that still counts as rest, <paramref name="far"/> the distance that counts as elsewhere.</summary>
    sealed class MotionTracker(float speed, float far)
    {
        Vector4 known, looked;
        float resting;
        /// <summary>Whether it is still near the accepted place, perhaps on its way from there.</summary>
        public bool isThere => Vector4.Distance(looked, known) <= far;
        public bool isElsewhere => resting > patience && !isThere;

        public void Know() => known = looked;

        public void Watch(Vector4 now)
        {
            resting = Vector4.Distance(now, looked) <= speed * Clock.Delta ? resting + Clock.Delta : 0;
            looked = now;
        }
    }

    /// <summary>A character in the conversation, or an object that it refers to, with its area as a fraction of the screen.</summary>
    readonly record struct Obstacle(Rect place, bool isAlive)
    {
        public Obstacle(Frame frame) : this(frame.GetViewportRect(), frame.subject is Frame.Subject.Person or Frame.Subject.Creature) { }
    }

    static Vector4 Place(List<Obstacle> figures) => figures.Count > 0 && figures[0].place is var first ? new Vector4(first.Center, first.Width, first.Height) : default;

    /// <summary>A point 10 metres ahead of the camera, and the field of view.</summary>
    static Vector4 Gaze() => Camera.Main is { } camera ? new Vector4(camera.node.Position + camera.node.Forward * 10, camera.fieldOfView) : default;

    void Choose(in Dimensions box, List<Obstacle> figures, float height, float worth)
    {
        covering = 0;
        looksAgain = false;
        // While the window opens, only its own size has changed.
        if (worth > 0 || fresh > 0 || opacity == 1) Look(figures);
        if (fresh > 0) fitting = Fitting(box);
        var (place, side, cost) = Find(Size(box.half, height + box.arrow));
        if (worth == 0 || Staying(Plate(box, found.top, height), worth) > cost + worth)
        {
            (from, to, way) = (found.top, new Vector2(place.Center.X, place.Top), 0);
            found.side = side;
        }
        roomView = view;
        accepted = Hidden(Plate(box, to, height), figures);
    }

    /// <summary>Returns the cost of the current position. Between two lines the arrow does not count, because the text can be read without it.</summary>
    float Staying(Rect plate, float worth) => room.Cost(plate, found.side) + (worth == worthWhileReading ? 0 : Missed(plate, found.side, false));

    void Look(List<Obstacle> figures)
    {
        // What was visible in another view says nothing about this one.
        var before = fresh > 0 || !gaze.isThere ? null : room;
        who.Know();
        gaze.Know();
        IEnumerable<Rect> Those(bool alive) => figures.Where(f => f.isAlive == alive).Select(f => f.place);
        Rect? owner = Follows ? figures[0].place : null;
        room = new PlacementCostMap(Camera.Main, [.. Those(true), .. Neighbours()], [.. Those(false), .. Labels()], owner, before);
        Listen();
    }

    void Listen()
    {
        heard.Clear();
        if (speakers == null || !arrow && !pointsAtSpeakers) return;
        var all = speakers().ToList();
        foreach (var (skin, lines) in all)
            if (ArrowTarget.Of(skin) is { } who) heard.Add((who, pointless * (0.5f + (float)lines / all.Sum(speaker => speaker.lines))));
    }

    /// <summary>Returns the cost of all speakers that the window cannot point at: one half for its opening size, the other for its full size.</summary>
    float Missed(Rect place, Placement side, bool surely)
    {
        float triangle = (int)area.glyph.X * 1.5f, low = side == Placement.Above ? triangle : 0;
        var whole = Rect.Between(place.Min / frag + new Vector2(0, low), place.Max / frag - new Vector2(0, triangle - low));
        float begun = MathF.Min(first * area.glyph.Y, whole.Height);
        var opening = new Rect(whole.X, whole.Top - begun, whole.Width, begun);
        float cost = 0;
        foreach (var (who, worth) in heard)
        {
            if (who.PointedAtFrom(whole, triangle, Leans, surely) == null) cost += worth / 2;
            if (who.PointedAtFrom(opening, triangle, Leans, surely) == null) cost += worth / 2;
        }
        return cost;
    }

    /// <summary>Returns the best number of columns. Beside a large object there may only be room for few.</summary>
    int Fitting(in Dimensions box)
    {
        if (width >= 0) return -1;
        var (best, least) = (-1, float.PositiveInfinity);
        foreach (int wanted in widths)
        {
            int columns = Columns(wanted);
            float high = (Usual(columns) + 2) * area.glyph.Y + box.arrow, half = (columns + padding) * area.glyph.X / 2;
            float cost = Find(Size(half, high)).cost + Math.Abs(widths[0] - wanted) * narrowCost;
            if (cost < least) (best, least) = (wanted, cost);
        }
        return best;
    }

    Vector2 Size(float half, float height) => new Vector2(2 * half, height) * frag;

    /// <summary>A window that is kept in the centre cannot move to the left or right.</summary>
    (Rect place, Placement side, float cost) Find(Vector2 size)
    {
        var free = new Vector2(margin) * frag;
        if ((locking & Locking.Horizontal) != 0) free.X = (1 - size.X) / 2;
        return room.Find(size, free, placement, (place, side) => Missed(place, side, true));
    }

    /// <summary>The window's target comes first, and counts as a character even if it is an object.</summary>
    List<Obstacle> Figures()
    {
        List<Obstacle> all = Follows ? [new Obstacle(frame.OrNull()?.GetViewportRect() ?? rect, true)] : [];
        foreach (var node in avoided)
            if (node.Exists() && node != _track && node.Active) all.Add(new Obstacle(Frame.GetOrCreate(node)));
        return all;
    }

    /// <summary>Characters seen from near count like participants. But the window does not move for those that only pass by.</summary>
    static IEnumerable<Rect> Neighbours()
    {
        if (Camera.Main is not { } camera) yield break;
        foreach (var renderer in Cameras.Renderers)
            if (renderer is SkinnedMesh { IsVisible: true } body && BoundsUtility.WorldBoundsToViewportRect(body.Bounds, camera) is var seen && seen.Height > near) yield return seen;
    }

    /// <summary>Labels at the edge of the screen that must stay readable, such as miles.</summary>
    static IEnumerable<Rect> Labels() =>
        OverlayManager.main.OrNull()?.allElements.OfType<OverlayLabel>().Where(label => label.Exists() && label.isAvailable).Select(label => label.Place) ?? [];

    Rect Plate(in Dimensions box, Vector2 top, float height)
    {
        var size = Size(box.half, height + box.arrow);
        return new Rect(top.X - size.X / 2, top.Y - size.Y, size.X, size.Y);
    }

    /// <summary>Returns the largest fraction of an obstacle that the window covers.</summary>
    static float Hidden(Rect plate, List<Obstacle> figures)
    {
        float most = 0;
        foreach (var figure in figures)
        {
            var seen = figure.place.Intersection(new Rect(0, 0, 1, 1));
            var both = seen.Intersection(plate);
            if (seen.Width * seen.Height > 0) most = MathF.Max(most, both.Width * both.Height / (seen.Width * seen.Height));
        }
        return most;
    }
}
