using System.Numerics;

namespace Engine.Desktop.Rendering;

/// <summary>The lights that a camera needs. Each object is lit only by those that reach it.</summary>
sealed class VisibleLights
{
    /// <summary>Most lights that an object can have. The weakest are left out.</summary>
    public const int Most = 8;
    /// <summary>Most lights that a camera can have: a set has one bit for each.</summary>
    const int All = 64;
    const float Infinity = 1e6f;

    readonly record struct LightData(Vector3 Place, float Reach, Vector4 PlaceAndReach, Vector4 ColourAndCone, Vector4 Cone, Vector3 Back, float Strength);

    readonly List<LightData> lamps = new(All);
    readonly Vector4[] chosen = new Vector4[Most * 3];

    public void Collect(Camera camera)
    {
        lamps.Clear();
        var view = new Frustum(camera);
        foreach (var light in Cameras.Lights)
        {
            if (lamps.Count == All) return;
            bool sun = light.kind == LightKind.Sun;
            if (light.intensity <= 0 || !sun && (light.range <= 0 || !view.Intersects(new Bounds(light.node.Position, new Vector3(light.range * 2))))) continue;
            var back = -light.node.Forward;
            // The sun is a light that is very far away.
            var place = sun ? camera.node.Position + back * Infinity / 100 : light.node.Position;
            float reach = sun ? Infinity : light.range;
            // From the edge of a spotlight inwards, the light increases over a seventh of the cone.
            float edge = MathF.Cos(light.angle / 2 * Rotations.ToRadians), full = edge + (1 - edge) / 7;
            bool spot = light.kind == LightKind.Spot;
            float slope = spot ? 1 / MathF.Max(full - edge, 0.0001f) : 0;
            var colour = new Vector3(light.colour.R, light.colour.G, light.colour.B) * light.intensity;
            lamps.Add(new LightData(place, reach, new Vector4(place, 1 / reach), new Vector4(colour, spot ? -edge * slope : 1), new Vector4(back * slope, 0), spot ? back : default, sun ? Infinity : colour.Length()));
        }
    }

    /// <summary>Returns the set of lights that reach a box, with one bit for each.</summary>
    public ulong On(in Bounds box)
    {
        ulong set = 0;
        for (int i = 0; i < lamps.Count; i++)
            if (Reaches(lamps[i], box)) set |= 1UL << i;
        while (BitOperations.PopCount(set) > Most) set &= ~(1UL << Weakest(set, box));
        return set;
    }

    /// <summary>A spotlight reaches nothing behind it.</summary>
    static bool Reaches(in LightData lamp, in Bounds box) =>
        Vector3.DistanceSquared(lamp.Place, box.ClosestPoint(lamp.Place)) < lamp.Reach * lamp.Reach
        && Vector3.Dot(lamp.Place - box.Center, lamp.Back) + Vector3.Dot(Vector3.Abs(lamp.Back), box.Extents) >= 0;

    int Weakest(ulong set, in Bounds box)
    {
        int weakest = 0;
        float least = float.MaxValue;
        for (int i = 0; i < lamps.Count; i++)
        {
            if ((set & 1UL << i) == 0) continue;
            float strength = lamps[i].Strength * (1 - Vector3.Distance(lamps[i].Place, box.ClosestPoint(lamps[i].Place)) / lamps[i].Reach);
            if (strength >= least) continue;
            least = strength;
            weakest = i;
        }
        return weakest;
    }

    /// <summary>Numbers of lights for which lit shaders are compiled: few and many. More variants would take longer to compile than they save.</summary>
    public static ReadOnlySpan<int> Variants => [3, Most];
    public static int VariantFor(ulong set) => BitOperations.PopCount(set) <= Variants[0] ? Variants[0] : Most;

    /// <summary>Returns three rows for each light. Unused rows stay dark.</summary>
    public ReadOnlySpan<Vector4> Rows(ulong set)
    {
        int count = 0;
        for (; set != 0; set &= set - 1)
        {
            int index = BitOperations.TrailingZeroCount(set);
            if (index >= lamps.Count) break;
            var lamp = lamps[index];
            chosen[count++] = lamp.PlaceAndReach;
            chosen[count++] = lamp.ColourAndCone;
            chosen[count++] = lamp.Cone;
        }
        Array.Clear(chosen, count, chosen.Length - count);
        return chosen;
    }
}
