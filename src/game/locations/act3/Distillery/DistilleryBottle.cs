/*
 * Moves a row of bottles from stop to stop along a belt made of three straights and two quarter
 * bends. Shift only assigns the next stop; Update then drives the location towards it, places the
 * bottles and tells DistilleryBottling when the row starts and stops moving. GetTransformAt turns
 * a distance along the belt into a position and heading, so the rest of the code works with one
 * number. Fill and visibility are passed to the bottle art on each update.
 */
namespace Clv;

/// <summary>One row of bottles on its way along the U-shaped conveyor belt.</summary>
public class DistilleryBottle : VexelBehavior
{
    const float offsetLength = 0.5f, endpointLength = 6, centerLength = 14, bendRadius = 3, bendLength = MathF.PI / 2 * bendRadius, tailLength = 6;
    /// <summary>
    /// Distances at which the sections end: 6, about 10.71, 24.71 and 29.42 m. The last straight is
    /// 12 m long, which makes the track about 41.42 m.
    /// </summary>
    const float waypoint1 = endpointLength, waypoint2 = waypoint1 + bendLength, waypoint3 = waypoint2 + centerLength, waypoint4 = waypoint3 + bendLength;
    const float trackOffset = 0.2f, trackLength = waypoint4 + endpointLength + tailLength;
    const float Acceleration = 1, TopSpeed = 0.5f;
    /// <summary>Index of the first stop at which new rows are created already filled, capped or labelled.</summary>
    const int FirstFilledStop = 3, FirstCappedStop = 5, FirstLabelledStop = 8;

    public int track;
    public float location, locationVelocity;
    public DistilleryBottlingStop stop;
    public bool idling = true;
    public float fill;
    /// <summary>0 bare, 1 capped, 2 labelled.</summary>
    public float visibility;
    public Node[] bottleSet;
    public DistilleryBottleArt bottleArt;

    static DistilleryBottling Line => DistilleryBottling.main;

    protected override void Create()
    {
        bottleSet = [.. node.Find("Armature").Children];
        bottleArt = node.Find("BottleSet").Get<DistilleryBottleArt>();
    }

    public void Shift()
    {
        if (stop.index < Line.stops.Count - 1)
        {
            stop = Line.stops[stop.index + 1];
            return;
        }
        // Past the last stop the row is reused as a new one. The stop must be set before Reset,
        // which reads its index.
        stop = Line.stops[0];
        location = 0;
        Reset();
    }

    public void Reset()
    {
        // Stop 4 gives filled bare bottles, stop 5 filled and capped ones, and stop 8 filled and
        // labelled ones.
        fill = stop.index >= FirstFilledStop ? 1 : 0;
        visibility = stop.index >= FirstLabelledStop ? 2 : stop.index >= FirstCappedStop ? 1 : 0;
        bottleArt.ApplyMaterial(fill, visibility);
    }

    protected override void Update()
    {
        location = Maths.AccelerateTowards(location, stop.location, ref locationVelocity, Acceleration, TopSpeed);
        bool wasIdling = idling;
        // Only a velocity of exactly zero counts as standing still. The two changes of this flag
        // lock the track on departure and, on arrival, send the station's event before unlocking
        // it.
        idling = locationVelocity == 0;
        if (!idling) PlaceBottles();
        if (wasIdling && !idling) Line.LockTrack(track);
        else if (!wasIdling && idling)
        {
            // Starts the station at this stop.
            if (stop.eventNamePrefix != "") EventManager.TriggerEvent(stop.eventNamePrefix + track);
            Line.UnlockTrack(track);
        }
        bottleArt.ApplyMaterial(fill, visibility);
    }

    public void PlaceBottles()
    {
        // Each bottle trails the one before it by 0.5 m. At location 0 the trailing distances are
        // negative, and GetTransformAt clamps them to the start of the belt.
        for (int i = 0; i < bottleSet.Length; i++)
        {
            var (position, angle) = GetTransformAt(location - offsetLength * i, track);
            bottleSet[i].LocalPosition = position;
            bottleSet[i].LocalEuler = new Vector3(0, angle, 0);
        }
        bottleArt.UpdateMesh(bottleSet);
    }

    /// <summary>Returns the position on the belt after <paramref name="distance"/> metres, in the belt's own coordinates, and its direction in degrees.</summary>
    public static (Vector3 Position, float Angle) GetTransformAt(float distance, int track)
    {
        // Track 1 runs on the outer lane with a radius of 3.2 m, any other on the inner lane with
        // 2.8 m. Both use the same section lengths, so rows at equal distances stay level in the
        // bends.
        float laneRadius = bendRadius + (track == 1 ? trackOffset : -trackOffset);
        if (distance < waypoint1) return (new(-laneRadius, 0, endpointLength * Math.Clamp(distance / endpointLength, 0, 1)), 0);
        if (distance < waypoint2) return GetBendTransform(new(0, 0, endpointLength), new(-laneRadius, 0, 0), 0, distance - waypoint1);
        if (distance < waypoint3) return (new(distance - waypoint2, 0, laneRadius + endpointLength), 90);
        if (distance < waypoint4) return GetBendTransform(new(centerLength, 0, endpointLength), new(0, 0, laneRadius), 90, distance - waypoint3);
        float progress = Math.Clamp((distance - waypoint4) / (trackLength - waypoint4), 0, 1);
        // Runs back from z = 6 to z = -6; halfway along, at about 35.42 m, z is 0. Greater
        // distances stay at the end.
        return (new(laneRadius + centerLength, 0, endpointLength - (endpointLength + tailLength) * progress), 180);
    }

    static (Vector3, float) GetBendTransform(Vector3 centre, Vector3 centreOffset, float heading, float distance)
    {
        // Maps the distance within the bend to 0 to 90 degrees, so half of bendLength, about 2.36
        // m, gives 45. The same angle turns the offset and the heading, which keeps bottles
        // aligned with the curve.
        float angle = 90 * Math.Clamp(distance / bendLength, 0, 1);
        return (centre + Rotations.FromAxisAngle(Axis.Up, angle).Rotate(centreOffset), heading + angle);
    }
}
