namespace Clv;

/// <summary>The ring road below the earth. Each time the truck enters a section, the one on the far side is dug anew.</summary>
public class UnderworldTunnel : VexelBehavior
{
    /// <summary>How far the road strays from its circle, to either side.</summary>
    public const float Stray = 2;

    [Singleton] public static UnderworldTunnel main;
    /// <summary>How often each road goes round before it is back at its beginning.</summary>
    public int[] revolutionsPerRoad = [];
    /// <summary>Makes a road wider with every section, or narrower.</summary>
    public float[] offsetPerRoad = [];
    public int sections = 16;
    /// <summary>Wire rings in a section, and corners in a ring.</summary>
    public int segments = 32, segmentVertices = 64;
    /// <summary>So many sections ahead of the truck are dug anew.</summary>
    public int shiftOffset = 8;
    public float tunnelRadius = 1, circleRadius = 10;
    /// <summary>Of the ball in the middle of each section that notices the truck.</summary>
    public float colliderRadius = 1;
    public Material tunnelMaterial = new("Tunnel", "Line");

    /// <summary>Where the road runs: outwards, up, and how wide the tunnel is there. A sample for the beginning of each section.</summary>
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
            section.Add(new SphereCollider { trigger = true, radius = colliderRadius, center = circleRadius * Direction((i + 0.5f) / sections * 360) });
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

    // ---- the ring: degrees go from the right away from us, and on for as many rounds as one likes

    public static Vector3 Direction(float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * Rotations.ToRadians);
        return new Vector3(cos, 0, sin);
    }

    /// <summary>Turns what rides the ring, so that its own forward leads there from the middle.</summary>
    public static Quaternion Heading(float degrees) => Rotations.FromAxisAngle(Axis.Up, 90 - degrees);

    /// <summary>How far round, from 0 to 1.</summary>
    public static float ToFraction(float degrees) => degrees / 360 - MathF.Floor(degrees / 360);

    /// <summary>The road at that share of the ring: how high it is, and how far from the middle.</summary>
    public Vector3 RoadAt(float share) =>
        new(0, samplesV.Cubic(share) - tunnelRadius, (2 * samplesU.Cubic(share) - 1) * Stray + circleRadius);

    public int GetRoadRevolutions(int road) => road < revolutionsPerRoad.Length ? revolutionsPerRoad[road] : 1;

    /// <summary>Which of its rounds a road is on at that angle.</summary>
    public int RevolutionOf(int road, float degrees)
    {
        int rounds = GetRoadRevolutions(road);
        return Math.Clamp((int)(degrees / 360 - rounds * MathF.Floor(degrees / 360 / rounds)), 0, rounds);
    }

    // ---- what changes behind one's back

    /// <summary>Whoever drives here has arrived: all of the ring is dug for his road.</summary>
    public void StartAfterTruck()
    {
        Array.Fill(baseWidths, UnderworldTruck.main.road <= 0 ? 1 : 0);
        for (int i = 0; i < sections; i++) OnSectionVisited(i);
    }

    public void OnSectionVisited(int index)
    {
        var truck = UnderworldTruck.main;
        int far = Maths.Mod(truck.timeVelocity > 0 ? index + shiftOffset + 1 : index - shiftOffset, sections);
        // The first road opens up, the others close in.
        float step = truck.road <= 0 ? 0.5f : -0.5f;
        if (truck.road < offsetPerRoad.Length) step += offsetPerRoad[Math.Max(truck.road, 0)];
        DebugUtils.Set("tunnel-radius-offset", step);
        float width = baseWidths[far] = Math.Clamp(baseWidths[index] + step, 0, 1);

        float chance = SharedRandom.Value, bend = SharedRandom.Value, depth = SharedRandom.Value, stray = SharedRandom.Value;
        samplesU.samples[far] = chance > 0.75f ? Math.Clamp((2 * bend - 1) * 2 + 0.5f, 0, 1) : 0.4f + 0.2f * bend;
        samplesV.samples[far] = 2 * depth - 1;
        samplesW.samples[far] = Math.Clamp(width + (2 * stray - 1) * (0.2f + 0.6f * width), 0, 1);
        averageDepthTarget = samplesV.samples.Average();
    }
}
