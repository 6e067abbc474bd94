namespace Clv;

// Nobody is led where the picture does not show him: he goes round what would hide him, or stops before it.
public partial class Stick
{
    /// <summary>In metres: how far ahead he must be seen, and how long a way behind something he may pass, and how long where there is no other.</summary>
    const float near = 1.5f, passed = 1.2f, longest = 7, pace = 0.3f;
    /// <summary>What must be in the picture, and what nothing may hide.</summary>
    const float knees = 0.5f, chest = 1.15f, eyes = 1.55f;
    /// <summary>To either side, so that he does not stop half behind something.</summary>
    const float shoulder = 0.3f;
    /// <summary>A share of the picture: the camera goes back a little when he stops.</summary>
    const float edge = 0.04f;
    /// <summary>By so many degrees he turns aside rather than stop, and turns back when he has gone too far.</summary>
    static readonly float[] aside = [25, -25, 50, -50, 75, -75], back = [105, -105, 140, -140, 180];

    Vector3 InSight(Platform deck, Vector3 target, int mask)
    {
        var way = target - origin;
        if (way == default || Camera.Main is not { } camera) return target;
        Seen(camera, deck, way, mask, passed, out bool goesOn);
        if (goesOn) return target;
        if (Turned(aside) is { } round) return round;
        float straight = Seen(camera, deck, way, mask, longest, out bool comesOut);
        if (comesOut) return target;
        if (Frames(camera, deck, origin) && Shows(camera, deck, origin, shoulder)) return origin + way.Unit() * straight;
        // Who has got far out of sight otherwise, or is seen through a crack only, may go where he likes.
        return Turned(back) ?? target;

        Vector3? Turned(float[] angles)
        {
            foreach (float angle in angles)
            {
                var other = Turns.Around(Axis.Up, angle).Times(way);
                if (Seen(camera, deck, other, mask, passed, out bool isWay) > pace && isWay && Navigation.Nearest(origin + other, out var ground, sampleDistance, mask)) return ground.Point;
            }
            return null;
        }
    }

    /// <summary>How far he is seen on that way, and whether he would be again.</summary>
    float Seen(Camera camera, Platform deck, Vector3 way, int mask, float passed, out bool goesOn)
    {
        way = way.Unit();
        float end = near + passed, seen = 0;
        if (Navigation.Ray(origin, origin + way * end, out var wall, mask)) end = Vector3.Distance(origin, wall.Point);
        for (float at = 0; at < end && seen < near && at - seen <= passed;)
        {
            at = MathF.Min(at + pace, end);
            // Farther on the camera will have come along.
            if (at <= near && !Frames(camera, deck, origin + way * at)) break;
            if (Shows(camera, deck, origin + way * at, shoulder)) seen = at;
        }
        goesOn = seen >= MathF.Min(near, end);
        return seen;
    }

    static Vector3 OnDeck(Platform deck, Vector3 place) => deck == null ? place : deck.PointToPlatformSpace(place);

    /// <summary>He is in the picture there, from knees to eyes.</summary>
    static bool Frames(Camera camera, Platform deck, Vector3 place)
    {
        var (feet, aside) = (OnDeck(deck, place), camera.node.Right * shoulder);
        return IsInPicture(feet + Axis.Up * knees - aside) && IsInPicture(feet + Axis.Up * eyes + aside);

        bool IsInPicture(Vector3 point) => camera.WorldToViewport(point) is { X: > edge and < 1 - edge, Y: > 0 and < 1 };
    }

    /// <summary>Nothing hides him there.</summary>
    static bool Shows(Camera camera, Platform deck, Vector3 place, float width = 0)
    {
        var (feet, aside) = (OnDeck(deck, place), camera.node.Right * width);
        return IsSeen(feet + Axis.Up * eyes) && IsSeen(feet + Axis.Up * chest - aside) && (width == 0 || IsSeen(feet + Axis.Up * chest + aside));

        bool IsSeen(Vector3 point) => !camera.IsHidden(point, Marker.main.body);
    }
}
