namespace Clv;

/// <summary>The underground ring road. When the truck enters a section, the section on the opposite side gets a new random shape.</summary>
public class UnderworldTunnel : VexelBehavior
{
    /// <summary>Maximum distance of the road from a perfect circle, to either side.</summary>
    public const float MaxRoadOffset = 2;

    [Singleton] public static UnderworldTunnel main;
    /// <summary>How many revolutions each road makes before it is back at its start.</summary>
    public int[] revolutionsPerRoad = [];
    /// <summary>For each road, an additional change of the tunnel's width with every section.</summary>
    public float[] offsetPerRoad = [];
    public int sections = 16;
    /// <summary>Wire rings in a section, and corners of a ring.</summary>
    public int segments = 32, segmentVertices = 64;
    /// <summary>How many sections ahead of the truck the tunnel changes its shape.</summary>
    public int shiftOffset = 8;
    public float tunnelRadius = 1, circleRadius = 10;
    /// <summary>Radius of the sphere in the middle of each section that detects the truck.</summary>
    public float colliderRadius = 1;
    public Material tunnelMaterial = new("Tunnel", "Line");

    /// <summary>Course of the road, with one sample for the start of each section: outwards, upwards, and the width of the tunnel.</summary>
    public Noise1 samplesU, samplesV, samplesW;
    public float[] baseWidths;
    public float averageDepth, averageDepthTarget, averageDepthVelocity;

    protected override void Create()
    {
        BuildSections();
        Material.Global.Set("_UnderworldAlbedo", 1);
    }

    void BuildSections()
    {
        samplesU = new Noise1(sections);
        samplesV = new Noise1(sections);
        samplesW = new Noise1(sections);
        baseWidths = [.. Enumerable.Repeat(1f, sections)];
        foreach (var child in node.Children.ToList()) child.Destroy();
        for (int i = 0; i < sections; i++)
        {
            var section = new Node("UnderworldTunnelSection_" + i, node) { layer = 2 };
            section.Add<Renderer>().material = tunnelMaterial.Copy();
            section.Add(new SphereCollider { trigger = true, radius = colliderRadius, centre = circleRadius * GetDirection((i + 0.5f) / sections * 360) });
            section.Add(new UnderworldTunnelSection
            {
                parent = this,
                sections = sections,
                sectionIndex = i,
                segments = segments,
                segmentVertices = segmentVertices,
                tunnelRadius = tunnelRadius,
                circleRadius = circleRadius,
            });
        }
    }

    protected override void Update() =>
        averageDepth = Maths.DampedSpring(averageDepth, averageDepthTarget, ref averageDepthVelocity, 2);

    // ---- angles

    /// <summary>Converts an angle on the ring to a direction. Angles start at the right and grow counterclockwise, seen from above. They go beyond 360, because roads have several revolutions.</summary>
    public static Vector3 GetDirection(float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * Rotations.ToRadians);
        return new Vector3(cos, 0, sin);
    }

    /// <summary>Returns the rotation with which a node at the centre of the ring points towards this angle.</summary>
    public static Quaternion GetHeading(float degrees) => Rotations.FromAxisAngle(Axis.Up, 90 - degrees);

    /// <summary>Converts an angle to the position within its revolution, from 0 to 1.</summary>
    public static float ToRingFraction(float degrees) => degrees / 360 - MathF.Floor(degrees / 360);

    /// <summary>Returns the position of the road for a fraction of the ring: y is the height, z the distance from the centre.</summary>
    public Vector3 GetRoadPosition(float fraction) =>
        new(0, samplesV.Cubic(fraction) - tunnelRadius, (2 * samplesU.Cubic(fraction) - 1) * MaxRoadOffset + circleRadius);

    public int GetRoadRevolutions(int road) => road < revolutionsPerRoad.Length ? revolutionsPerRoad[road] : 1;

    /// <summary>Returns in which of its revolutions a road is at this angle, starting with 0.</summary>
    public int GetRevolution(int road, float degrees)
    {
        int revolutions = GetRoadRevolutions(road);
        return Math.Clamp((int)(degrees / 360 - revolutions * MathF.Floor(degrees / 360 / revolutions)), 0, revolutions);
    }

    // ---- reshaping

    /// <summary>Called when a vehicle has been placed on the ring: gives the whole ring a shape for the truck's road.</summary>
    public void StartAfterTruck()
    {
        Array.Fill(baseWidths, UnderworldTruck.main.road <= 0 ? 1 : 0);
        for (int i = 0; i < sections; i++) OnSectionVisited(i);
    }

    public void OnSectionVisited(int index)
    {
        var truck = UnderworldTruck.main;
        int changedIndex = Maths.Mod(truck.timeVelocity > 0 ? index + shiftOffset + 1 : index - shiftOffset, sections);
        // On the first road the tunnel widens, on the others it narrows.
        float step = truck.road <= 0 ? 0.5f : -0.5f;
        if (truck.road < offsetPerRoad.Length) step += offsetPerRoad[Math.Max(truck.road, 0)];
        DebugUtils.Set("tunnel-radius-offset", step);
        float width = baseWidths[changedIndex] = Math.Clamp(baseWidths[index] + step, 0, 1);

        float chance = SharedRandom.Value, bend = SharedRandom.Value, depth = SharedRandom.Value, widthChange = SharedRandom.Value;
        samplesU.samples[changedIndex] = chance > 0.75f ? Math.Clamp((2 * bend - 1) * 2 + 0.5f, 0, 1) : 0.4f + 0.2f * bend;
        samplesV.samples[changedIndex] = 2 * depth - 1;
        samplesW.samples[changedIndex] = Math.Clamp(width + (2 * widthChange - 1) * (0.2f + 0.6f * width), 0, 1);
        averageDepthTarget = samplesV.samples.Average();
    }
}
