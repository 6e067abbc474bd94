using System.Numerics;

namespace Engine.Desktop.Rendering;

/// <summary>The lights that a camera needs. Each object is lit only by those that reach it: a mask with one bit for each light.</summary>
sealed class VisibleLights
{
    /// <summary>Largest number of lights on an object. The weakest are left out.</summary>
    public const int MaxPerObject = 8;
    /// <summary>Largest number of lights of a camera: a mask has one bit for each.</summary>
    const int MaxPerCamera = 64;
    /// <summary>Range (in metres) and strength of the sun.</summary>
    const float Infinity = 1e6f;

    readonly record struct LightData(Vector3 Position, float Range, Vector4 PositionAndRange, Vector4 ColourAndCone, Vector4 Cone, Vector3 Backward, float Strength);

    readonly List<LightData> lights = new(MaxPerCamera);
    readonly Vector4[] uniformRows = new Vector4[MaxPerObject * 3];

    public void Collect(Camera camera)
    {
        lights.Clear();
        var frustum = new Frustum(camera);
        foreach (var light in Cameras.Lights)
        {
            if (lights.Count == MaxPerCamera) return;
            bool isSun = light.kind == LightKind.Sun;
            if (light.intensity <= 0 || !isSun && (light.range <= 0 || !frustum.Intersects(new Bounds(light.node.Position, new Vector3(light.range * 2))))) continue;
            var backward = -light.node.Forward;
            // The sun is a light that is very far away.
            var position = isSun ? camera.node.Position + backward * Infinity / 100 : light.node.Position;
            float range = isSun ? Infinity : light.range;
            // In the outer seventh of a spotlight's solid angle, the light increases from the edge inwards.
            float edgeCosine = MathF.Cos(light.angle / 2 * Rotations.ToRadians), fullCosine = edgeCosine + (1 - edgeCosine) / 7;
            bool isSpot = light.kind == LightKind.Spot;
            float slope = isSpot ? 1 / MathF.Max(fullCosine - edgeCosine, 0.0001f) : 0;
            var colour = new Vector3(light.colour.R, light.colour.G, light.colour.B) * light.intensity;
            lights.Add(new LightData(position, range, new Vector4(position, 1 / range), new Vector4(colour, isSpot ? -edgeCosine * slope : 1), new Vector4(backward * slope, 0), isSpot ? backward : default, isSun ? Infinity : colour.Length()));
        }
    }

    /// <summary>Returns the mask of the strongest lights that reach a box, at most <see cref="MaxPerObject"/>.</summary>
    public ulong FindReaching(in Bounds box)
    {
        ulong mask = 0;
        for (int i = 0; i < lights.Count; i++)
            if (Reaches(lights[i], box)) mask |= 1UL << i;
        while (BitOperations.PopCount(mask) > MaxPerObject) mask &= ~(1UL << FindWeakest(mask, box));
        return mask;
    }

    /// <summary>Whether a box reaches into a light's range, and is not completely behind a spotlight.</summary>
    static bool Reaches(in LightData light, in Bounds box) =>
        Vector3.DistanceSquared(light.Position, box.ClosestPoint(light.Position)) < light.Range * light.Range
        && Vector3.Dot(light.Position - box.Centre, light.Backward) + Vector3.Dot(Vector3.Abs(light.Backward), box.Extents) >= 0;

    int FindWeakest(ulong mask, in Bounds box)
    {
        int weakest = 0;
        float lowestStrength = float.MaxValue;
        for (int i = 0; i < lights.Count; i++)
        {
            if ((mask & 1UL << i) == 0) continue;
            float strength = lights[i].Strength * (1 - Vector3.Distance(lights[i].Position, box.ClosestPoint(lights[i].Position)) / lights[i].Range);
            if (strength >= lowestStrength) continue;
            lowestStrength = strength;
            weakest = i;
        }
        return weakest;
    }

    /// <summary>Numbers of lights for which lit shaders are compiled: few and many. Each further variant would take time to compile.</summary>
    public static ReadOnlySpan<int> Variants => [3, MaxPerObject];
    public static int GetVariant(ulong mask) => BitOperations.PopCount(mask) <= Variants[0] ? Variants[0] : MaxPerObject;

    /// <summary>Returns three uniform rows for each light in the mask. Unused rows stay dark.</summary>
    public ReadOnlySpan<Vector4> GetUniformRows(ulong mask)
    {
        int count = 0;
        for (; mask != 0; mask &= mask - 1)
        {
            int index = BitOperations.TrailingZeroCount(mask);
            if (index >= lights.Count) break;
            var light = lights[index];
            uniformRows[count++] = light.PositionAndRange;
            uniformRows[count++] = light.ColourAndCone;
            uniformRows[count++] = light.Cone;
        }
        Array.Clear(uniformRows, count, uniformRows.Length - count);
        return uniformRows;
    }
}
