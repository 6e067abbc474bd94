namespace Clv;

// A tab opens where it covers neither faces nor other tabs, buttons or its own actor. It then stays there as long as possible, and never moves away from a pointer that approaches it.
public partial class Tab
{
    // Costs of covering something: the distance that the tab would move to avoid it, in pixels on a screen of the reference size.
    /// <summary>Other tabs, and buttons on the screen.</summary>
    const float forSign = 4000;
    /// <summary>Captions.</summary>
    const float forWords = 1600;
    /// <summary>Faces, also where the player character's face will be.</summary>
    const float forFace = 1200;
    /// <summary>The vehicle that the player drives.</summary>
    const float forTruck = 800;
    /// <summary>The tab's own actor, and objects that conversations refer to.</summary>
    const float forThing = 500;
    /// <summary>The player character.</summary>
    const float forBody = 280;
    /// <summary>Actors of other tabs.</summary>
    const float forNeighbour = 120;
    /// <summary>Objects that fill more than this fraction of the screen are not avoided, because nothing would be left.</summary>
    const float large = 0.1f;
    /// <summary>Seconds for which the tab must be in the way before it moves.</summary>
    const float patience = 0.5f;
    /// <summary>Cost that the tab must save with another position before it moves there.</summary>
    const float worth = 120;
    /// <summary>Exponential rate, per second, at which the tab approaches a new position.</summary>
    const float speed = 10;
    /// <summary>Distance within which a moving pointer may be on its way to the tab, in pixels on a screen of the reference size.</summary>
    const float reach = 90;
    /// <summary>Seconds after its last movement for which the pointer still counts as moving.</summary>
    const float reachTime = 0.7f;

    /// <summary>The reference size: shorter side of the screen in pixels.</summary>
    const float small = 720;

    static int openings;

    readonly TabPositioner room = new();
    /// <summary>Current distance from the desired position, in pixels.</summary>
    Vector2 aside;
    /// <summary>Where <see cref="aside"/> is going.</summary>
    Vector2 asideGoal;
    /// <summary>Cost of the current position when it was chosen.</summary>
    float accepted;
    /// <summary>Seconds for which the tab has been in the way.</summary>
    float inTheWay;
    /// <summary>Time of the pointer's last movement.</summary>
    double pointerMoved;
    Vector2 pointer;
    /// <summary>Order in which the tabs were opened: earlier ones keep their place.</summary>
    int turn;
    /// <summary>Frames for which the position is still chosen anew, because the tab moves round its actor or the screen has been resized.</summary>
    int settling;
    /// <summary>Head of the actor; null if it has none.</summary>
    Node face;

    Vector2 KeepClear(Vector2 home, bool show)
    {
        Measure(home);
        if (shown == 0) turn = show ? ++openings : 0;
        if (show)
        {
            LookAround();
            if (shown == 1 && settling == 0) MakeWay();
            else aside = asideGoal = Choose() - home;
            settling = Math.Max(settling - 1, 0);
        }
        aside = Vector2.Lerp(aside, asideGoal, 1 - MathF.Exp(-speed * Clock.Delta));
        return show ? Inside(home + aside) : home + aside;
    }

    Vector2 Inside(Vector2 centre) => Vector2.Clamp(centre, Vector2.Min(room.allowed.Min, room.home), Vector2.Max(room.allowed.Max, room.home));

    void MakeWay()
    {
        float cost = room.Cost(Inside(room.home + asideGoal));
        inTheWay = cost > accepted + worth && !IsReachedFor ? inTheWay + Clock.Delta : 0;
        if (inTheWay < patience) return;
        var better = Choose();
        if (accepted < cost - worth) asideGoal = better - room.home;
        else accepted = cost;
    }

    Vector2 Choose()
    {
        inTheWay = 0;
        var place = room.Find();
        accepted = room.Cost(place);
        return place;
    }

    /// <summary>Whether the pointer is on the tab or on its way there. A gamepad finds the tab anywhere.</summary>
    bool IsReachedFor
    {
        get
        {
            if (Pointer.position != pointer) (pointer, pointerMoved) = (Pointer.position, Clock.RealTime);
            return selected >= 0 && !Gamepad.enabled || held
                || Clock.RealTime - pointerMoved < reachTime && Wider(Seat, new Vector2(reach * room.unit)).Contains(pointer / View.frag);
        }
    }

    /// <summary>Whether this tab keeps its place and the other one makes way. The tab of an actor outside the screen makes way first, because it can point there from many places.</summary>
    bool Precedes(Tab other) => IsActorSeen != other.IsActorSeen ? IsActorSeen : turn < other.turn;
    bool IsActorSeen => room.picture.Contains(orbit.actor.Center);

    /// <summary>Where the tab is or is going to be, in pixels.</summary>
    Rect Seat => TabPositioner.Around(Vector.ToVector2(node.Position) / View.frag + asideGoal - aside, area);

    void Measure(Vector2 home)
    {
        var least = area / 2 + new Vector2(orbit.gap);
        (room.home, room.size, room.sides) = (home, area, area - 2 * new Vector2(Shape.triangle * 1.5f));
        (room.owner, room.aim) = (orbit.actor, orbit.actor.Center);
        if (Camera.Main is { } camera && face.Exists() && Faces.Of(camera, face, 1) is { Width: > 0 } seen) room.aim = seen.Center;
        room.unit = Math.Min(View.width, View.height) / small;
        room.picture = new Rect(0, 0, orbit.screen.X, orbit.screen.Y);
        room.allowed = Rect.Between(least, Vector2.Max(orbit.screen - least, least));
    }

    void LookAround()
    {
        room.Clear();
        var gap = new Vector2(margin / 2);
        foreach (var other in all)
        {
            if (other == this || !other.opened || !other.visible) continue;
            if (other.selected >= 0 || selected < 0 && other.Precedes(this)) room.Spare(Wider(other.Seat, gap + new Vector2(Shape.triangle)), forSign);
            SpareThing(other.orbit.actor, forNeighbour);
        }
        foreach (var button in ScreenTrigger.all)
            if (button != trigger && button.node.Get<SymbolButton>() is { } sign) room.Spare(Wider(sign.Place, gap), forSign);
        foreach (var caption in Caption.all)
            if (caption.show) room.Spare(Wider(caption.TextRect, gap), forWords);
        // The arrow needs room as well.
        SpareThing(Wider(orbit.actor, new Vector2(Shape.triangle)), forThing);
        foreach (var thing in KeepVisible.all) SpareThing(Frame.GetOrCreate(thing.node).GetScreenRect(), forThing);
        SparePeople();
    }

    void SpareThing(Rect thing, float worth)
    {
        var seen = thing.Intersection(room.picture);
        if (seen.Width * seen.Height < large * orbit.screen.X * orbit.screen.Y) room.Spare(thing, worth);
    }

    void SparePeople()
    {
        foreach (var face in Faces.Visible) room.Spare(face, forFace);
        if (Marker.main.OrNull() is not { } marker || marker.follower.OrNull()?.node is not { } player) return;
        var body = Frame.GetOrCreate(player).GetScreenRect();
        // The player may drive a vehicle, which has no face.
        bool isPerson = player.GetInChildren<SkinnedMesh>() != null;
        SpareThing(Wider(body, new Vector2(margin / 2)), isPerson ? forBody : forTruck);
        if (!isPerson || !marker.isMoving || Camera.Main is not { } camera) return;
        // Where the player character is heading, its head needs room as well.
        var way = camera.WorldToViewport(marker.follower.destination) - camera.WorldToViewport(player.Position);
        var there = body.Min + new Vector2(way.X, way.Y) / View.frag;
        room.Spare(new Rect(there.X, there.Y + body.Height * 0.8f, body.Width, body.Height * 0.2f), forFace);
    }

    static Rect Wider(Rect rect, Vector2 by) => Rect.Between(rect.Min - by, rect.Max + by);
}
