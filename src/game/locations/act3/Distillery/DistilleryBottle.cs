namespace Clv;

/// <summary>One row of bottles on its way along the U-shaped conveyor belt.</summary>
public class DistilleryBottle : VexelBehavior
{
    const float offsetLength = 0.5f, endpointLength = 6, centerLength = 14, bendRadius = 3, bendLength = MathF.PI / 2 * bendRadius, tailLength = 6;
    const float waypoint1 = endpointLength, waypoint2 = waypoint1 + bendLength, waypoint3 = waypoint2 + centerLength, waypoint4 = waypoint3 + bendLength;
    const float trackOffset = 0.2f, trackLength = waypoint4 + endpointLength + tailLength;
    const float Acceleration = 1, TopSpeed = 0.5f;
    /// <summary>Index of the first stop at which a row is already filled, capped or labelled.</summary>
    const int Filled = 3, Capped = 5, Labelled = 8;

    public int track;
    public float location, locationVelocity;
    public DistilleryBottlingStop stop;
    public bool idling = true;
    public float fill;
    /// <summary>0 bare, 1 capped, 2 labelled.</summary>
    public float visibility;
    public Node[] bottleSet;
    public DistilleryBottleArt bottleArt;

    static DistilleryBottling line => DistilleryBottling.main;

    protected override void Create()
    {
        bottleSet = [.. node.Find("Armature").Children];
        bottleArt = node.Find("BottleSet").Get<DistilleryBottleArt>();
    }

    public void Shift()
    {
        if (stop.index < line.stops.Count - 1)
        {
            stop = line.stops[stop.index + 1];
            return;
        }
        stop = line.stops[0];
        location = 0;
        Reset();
    }

    public void Reset()
    {
        fill = stop.index >= Filled ? 1 : 0;
        visibility = stop.index >= Labelled ? 2 : stop.index >= Capped ? 1 : 0;
        bottleArt.Show(fill, visibility);
    }

    protected override void Update()
    {
        location = Maths.AccelerateTowards(location, stop.location, ref locationVelocity, Acceleration, TopSpeed);
        bool rested = idling;
        idling = locationVelocity == 0;
        if (!idling) PlaceBottles();
        if (rested && !idling) line.LockTrack(track);
        else if (!rested && idling)
        {
            // Starts the station at this stop.
            if (stop.eventNamePrefix != "") EventManager.TriggerEvent(stop.eventNamePrefix + track);
            line.UnlockTrack(track);
        }
        bottleArt.Show(fill, visibility);
    }

    public void PlaceBottles()
    {
        for (int i = 0; i < bottleSet.Length; i++)
        {
            var (place, turn) = PlaceAt(location - offsetLength * i, track);
            bottleSet[i].LocalPosition = place;
            bottleSet[i].LocalEuler = new Vector3(0, turn, 0);
        }
        bottleArt.Follow(bottleSet);
    }

    /// <summary>Returns the position on the belt after <paramref name="s"/> metres, relative to the belt's start, and its direction in degrees.</summary>
    public static (Vector3 Place, float Turn) PlaceAt(float s, int track)
    {
        float lane = bendRadius + (track == 1 ? trackOffset : -trackOffset);
        if (s < waypoint1) return (new(-lane, 0, endpointLength * Math.Clamp(s / endpointLength, 0, 1)), 0);
        if (s < waypoint2) return Bend(new(0, 0, endpointLength), new(-lane, 0, 0), 0, s - waypoint1);
        if (s < waypoint3) return (new(s - waypoint2, 0, lane + endpointLength), 90);
        if (s < waypoint4) return Bend(new(centerLength, 0, endpointLength), new(0, 0, lane), 90, s - waypoint3);
        float down = Math.Clamp((s - waypoint4) / (trackLength - waypoint4), 0, 1);
        return (new(lane + centerLength, 0, endpointLength - (endpointLength + tailLength) * down), 180);
    }

    static (Vector3, float) Bend(Vector3 middle, Vector3 arm, float heading, float way)
    {
        float turn = 90 * Math.Clamp(way / bendLength, 0, 1);
        return (middle + Rotations.FromAxisAngle(Axis.Up, turn).Rotate(arm), heading + turn);
    }
}
