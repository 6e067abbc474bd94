namespace Clv;

/// <summary>Something along a stretch that is worth looking at, in the direction in which it lies.</summary>
public class RiverworldFeature : VexelBehavior
{
    /// <summary>From 0 to 1 within its stretch.</summary>
    public float location;
    /// <summary>Degrees to the right of where it looks by itself.</summary>
    public float angle;
    /// <summary>From so near, in stretches, it is beside the boat and can be talked about; 0 if there is nothing to say.</summary>
    public float viewDistance;
    public RiverworldSegment segment;

    public virtual float GetAbsoluteLocation() => segment.location + location * segment.length;

    /// <summary>The heading of somebody who looks at it.</summary>
    public float Facing => (node.Rotation * Rotations.FromAxisAngle(Axis.Up, angle)).ToEuler().Y;
}

/// <summary>A place where the boat can lie.</summary>
public class RiverworldDestination : RiverworldFeature;
