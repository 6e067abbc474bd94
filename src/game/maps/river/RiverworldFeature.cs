namespace Clv;

/// <summary>A sight along a segment of the river, and the direction in which the camera finds it.</summary>
public class RiverworldFeature : VexelBehavior
{
    /// <summary>Position within the segment, from 0 to 1.</summary>
    public float location;
    /// <summary>Additional rotation to the right, in degrees.</summary>
    public float angle;
    /// <summary>Distance from which the boat is beside the feature, so that characters can talk about it. In the unit of <see cref="RiverworldBoat.location"/>; 0 if they never do.</summary>
    public float viewDistance;
    public RiverworldSegment segment;

    public virtual float GetAbsoluteLocation() => segment.location + location * segment.length;

    /// <summary>Heading of the camera while it looks at the feature, in degrees.</summary>
    public float Facing => (node.Rotation * Rotations.FromAxisAngle(Axis.Up, angle)).ToEuler().Y;
}

/// <summary>A landing, where the boat can stop.</summary>
public class RiverworldDestination : RiverworldFeature;
