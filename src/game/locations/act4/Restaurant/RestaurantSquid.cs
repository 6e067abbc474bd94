/*
 * Adds noise-driven yaw to tentacles, on top of their current pose. Create collects each child of
 * Armature/Head with its descendants, and LateUpdate bends them after the base class has run. Each
 * tentacle keeps its own clock and last written rotations, so that one frame's yaw does not pile
 * up on the next.
 */
namespace Clv;

/// <summary>A catch with tentacles that move independently.</summary>
public class RestaurantSquid : RestaurantCatch
{
    public class Tentacle
    {
        public Node[] segments;
        public bool extended;
        public readonly Noise1 noise = new(32);
        public double time;
        /// <summary>Rotations without the added movement, and those of the last frame with it.</summary>
        internal Quaternion[] restRotations, lastRotations;
    }

    public float tentacleSpeed = 0.1f, tentacleAmplitude = 20;
    public readonly List<Tentacle> tentacles = [];

    protected override void Create()
    {
        base.Create();
        foreach (var tentacle in node.Find("Armature/Head").Children)
        {
            Node[] segments = [.. tentacle.GetSelfAndDescendants()];
            var rest = Array.ConvertAll(segments, s => s.LocalRotation);
            // The copy keeps the rest pose intact when Wiggle overwrites lastRotations.
            tentacles.Add(new Tentacle { segments = segments, extended = tentacle.name.StartsWith("Long", StringComparison.Ordinal), restRotations = rest, lastRotations = [.. rest] });
        }
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        foreach (var tentacle in tentacles) Wiggle(tentacle);
    }

    void Wiggle(Tentacle tentacle)
    {
        // Stays between 0.25 and 1, so the tentacle's clock runs unevenly but never backwards.
        float rate = 0.25f + 0.75f * Math.Clamp(tentacle.noise.Cubic(Clock.Time * tentacleSpeed * 0.5f), 0, 1);
        tentacle.time += rate * Clock.Delta * (tentacle.extended ? 0.5f : 1);
        // Noise of 0.75 gives (1.5 - 1) * 20 = 10 degrees, or 1 degree if extended.
        float wiggle = (2 * tentacle.noise.Cubic(tentacleSpeed * tentacle.time) - 1) * tentacleAmplitude * (tentacle.extended ? 0.1f : 1);
        for (int i = 1; i < tentacle.segments.Length; i++)
        {
            // If no clip has changed the rotation since the last frame, it still includes the added movement.
            if (tentacle.segments[i].LocalRotation == tentacle.lastRotations[i]) tentacle.segments[i].LocalRotation = tentacle.restRotations[i];
            ChangeYaw(tentacle.segments[i], yaw => yaw + wiggle);
        }
        if (tentacle.extended)
        {
            // Multiplies yaw that already includes the wiggle, so it must follow the loop: 3
            // degrees become 6 here, and 12 in the last segment.
            ChangeYaw(tentacle.segments[^2], yaw => yaw * 2);
            ChangeYaw(tentacle.segments[^1], yaw => yaw * 4);
        }
        // Read back after the last change, because the comparison in the next frame needs the
        // exact stored value.
        for (int i = 1; i < tentacle.segments.Length; i++) tentacle.lastRotations[i] = tentacle.segments[i].LocalRotation;
    }

    static void ChangeYaw(Node segment, Func<float, float> change)
    {
        var angles = segment.LocalEuler;
        segment.LocalEuler = angles with { Y = change(Rotations.DeltaAngle(0, angles.Y)) };
    }
}
