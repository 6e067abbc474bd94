namespace Clv;

// A window of a talk that nobody has put anywhere stands where little is to be seen, and stays there while one reads.
public partial class TextWindow
{
    /// <summary>Seconds for which somebody must stand behind the window before it makes way, and for which it is on its way.</summary>
    const float patience = 0.3f, wayTime = 0.5f;
    /// <summary>The share of a figure that may be covered more than when the place was chosen.</summary>
    const float tolerance = 0.12f;
    /// <summary>Who is at least that high in the picture is near.</summary>
    const float near = 0.2f;
    /// <summary>How much less it must cover elsewhere, by the measure of the map, before it goes there.</summary>
    const float worth = 10000;
    /// <summary>Between two lines one looks for the next where the last one stood: only what is as striking as a lit screen moves it.</summary>
    const float worthWhileReading = 2000;

    /// <summary>Frames after which a picture stands as it will be.</summary>
    const int settling = 3;
    /// <summary>How many columns read well, the best first, and what each one less counts.</summary>
    static readonly int[] widths = [57, 71, 47, 37];
    const float narrowCost = 8;
    /// <summary>What it costs not to be able to point at somebody: more than anything that it may cover but people.</summary>
    const float pointless = 20000;
    /// <summary>Rows with which it begins.</summary>
    const int first = 4;

    int fresh;
    int fitting = -1;
    bool looksAgain;
    /// <summary>The middle of its upper edge, and on which side of whom it follows it stands. It grows downwards, so that words stand still.</summary>
    (Vector2 top, Placement side) found;
    Vector2 from, to, roomView;
    float way = 1, covering, accepted;
    /// <summary>Whom it follows may stay in his place while the camera goes round him, and he may move through a picture that stands.</summary>
    readonly MotionTracker who = new(0.12f, 0.02f), gaze = new(0.25f, 0.5f);
    /// <summary>As it was when it last looked.</summary>
    PlacementCostMap room;
    /// <summary>Those who speak, and are in the picture. Who speaks more is worth more.</summary>
    readonly List<(ArrowTarget who, float worth)> heard = [];

    bool IsLookingForRoom => avoided != null && (locking & Locking.Vertical) == 0 && !continuous && (Follows || position.X < 0);

    void KeepRoom(in Dimensions box)
    {
        // What fades away stays where it was read.
        if (!visible) return;
        var figures = Figures();
        // It will be as high as its text may become.
        float full = MathF.Max(box.height, (Math.Max(_height, Usual(_width)) + 2) * area.glyph.Y);
        if (roomView != view) fresh = settling;
        Watch(figures);
        if (fresh > 0)
        {
            // Cameras follow the size of the picture a moment later, and the plate's own size comes a frame after its columns.
            if (fresh-- != 2) Choose(box, figures, full, 0);
            way = 1;
            found.top = to;
            return;
        }
        // No answer slips away from under a finger, which is only told as a press when it stays.
        if (area.press || Devices.Touches.Count > 0) return;
        way = Motion.MoveTowards(way, 1, Clock.Delta / wayTime);
        found.top = Vector2.Lerp(from, to, way * way * (3 - 2 * way));
        if (way < 1) return;
        covering = Hidden(Plate(box, found.top, box.height), figures) > accepted + tolerance ? covering + Clock.Delta : 0;
        // To get out of the way, the room that it needs now is enough.
        if (covering > patience) Choose(box, figures, box.height, worth);
        else if (who.isElsewhere || gaze.isElsewhere) Choose(box, figures, full, worth);
        else if (looksAgain) Choose(box, figures, full, worthWhileReading);
    }

    /// <summary>Before something new is said: by now there may be something behind it that one should see.</summary>
    public void ReconsiderPlacement() => looksAgain = true;

    void Watch(List<Obstacle> figures)
    {
        who.Watch(Place(figures));
        gaze.Watch(Gaze());
    }

    /// <summary>Tells when something that has gone elsewhere has come to rest there. Slower than so much a second is rest.</summary>
    sealed class MotionTracker(float speed, float far)
    {
        Vector4 known, looked;
        float resting;
        /// <summary>At least nearly, and perhaps on its way.</summary>
        public bool isThere => Vector4.Distance(looked, known) <= far;
        public bool isElsewhere => resting > patience && !isThere;

        public void Know() => known = looked;

        public void Watch(Vector4 now)
        {
            resting = Vector4.Distance(now, looked) <= speed * Clock.Delta ? resting + Clock.Delta : 0;
            looked = now;
        }
    }

    /// <summary>Somebody who takes part, or a thing that is talked about, in shares of the picture.</summary>
    readonly record struct Obstacle(Rect place, bool isAlive)
    {
        public Obstacle(Frame frame) : this(frame.GetViewportRect(), frame.subject is Frame.Subject.Person or Frame.Subject.Creature) { }
    }

    static Vector4 Place(List<Obstacle> figures) => figures.Count > 0 && figures[0].place is var first ? new Vector4(first.Center, first.Width, first.Height) : default;

    /// <summary>A point some way ahead of the camera, and how wide it sees.</summary>
    static Vector4 Gaze() => Camera.Main is { } camera ? new Vector4(camera.node.Position + camera.node.Forward * 10, camera.fieldOfView) : default;

    void Choose(in Dimensions box, List<Obstacle> figures, float height, float worth)
    {
        covering = 0;
        looksAgain = false;
        // While it opens, only the plate has got another size.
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

    /// <summary>One can go on reading, also while it points at nobody.</summary>
    float Staying(Rect plate, float worth) => room.Cost(plate, found.side) + (worth == worthWhileReading ? 0 : Missed(plate, found.side, false));

    void Look(List<Obstacle> figures)
    {
        // What stood somewhere in another view says nothing about this one.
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

    /// <summary>What it costs that it cannot point at everybody who speaks: both when it opens, and once it is full.</summary>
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

    /// <summary>Beside something large there may be room for a column.</summary>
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

    /// <summary>Who is kept in the middle has no room to the left and right.</summary>
    (Rect place, Placement side, float cost) Find(Vector2 size)
    {
        var free = new Vector2(margin) * frag;
        if ((locking & Locking.Horizontal) != 0) free.X = (1 - size.X) / 2;
        return room.Find(size, free, placement, (place, side) => Missed(place, side, true));
    }

    /// <summary>Whom it follows comes first, and is as dear as somebody, also when it is a thing.</summary>
    List<Obstacle> Figures()
    {
        List<Obstacle> all = Follows ? [new Obstacle(frame.OrNull()?.GetViewportRect() ?? rect, true)] : [];
        foreach (var node in avoided)
            if (node.Exists() && node != _track && node.Active) all.Add(new Obstacle(Frame.GetOrCreate(node)));
        return all;
    }

    /// <summary>Who is seen from near counts like those who take part. But nobody who only passes by moves a window.</summary>
    static IEnumerable<Rect> Neighbours()
    {
        if (Camera.Main is not { } camera) yield break;
        foreach (var renderer in Cameras.Renderers)
            if (renderer is SkinnedMesh { IsVisible: true } body && BoundsUtility.WorldBoundsToViewportRect(body.Bounds, camera) is var seen && seen.Height > near) yield return seen;
    }

    /// <summary>What is still to be read at the edge of the picture, such as miles.</summary>
    static IEnumerable<Rect> Labels() =>
        OverlayManager.main.OrNull()?.allElements.OfType<OverlayLabel>().Where(label => label.Exists() && label.isAvailable).Select(label => label.Place) ?? [];

    Rect Plate(in Dimensions box, Vector2 top, float height)
    {
        var size = Size(box.half, height + box.arrow);
        return new Rect(top.X - size.X / 2, top.Y - size.Y, size.X, size.Y);
    }

    /// <summary>The largest share of a figure that the plate covers.</summary>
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
