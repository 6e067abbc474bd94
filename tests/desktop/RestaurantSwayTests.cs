/*
 * Draws a small red wall with a restaurant shader, finds the centre of its red pixels, and
 * compares it with what TransformAt returns for the same place. Each case has its own window, and
 * the stage is reset before the window closes, because it still holds the window's renderer.
 */
using Clv;
using Engine.Desktop;

namespace Tests;

/// <summary>Shaders bend the restaurant in the river. Objects that code places there follow <see cref="RestaurantSway.TransformAt"/>, so both have to agree.</summary>
public sealed class RestaurantSwayTests : IDisposable
{
    const int Size = 128;
    /// <summary>
    /// The image shows 32 metres in 128 pixels, so the tolerance is about one and a half pixels.
    /// </summary>
    const float HalfHeight = 16, Tolerance = 0.35f;
    readonly Window window = new("", (Size, Size), true);

    public void Dispose()
    {
        Stage.Reset();
        window.Dispose();
    }

    [RenderingTheory]
    [InlineData(0, 10, 0)]
    [InlineData(-6, 11, 3)]
    [InlineData(5, 4, -4)]
    [InlineData(3, 13, -6)]
    [InlineData(4, -9, 2)]
    public void ShaderMovesWallToPositionFromTransformAt(float x, float y, float z)
    {
        Stage.Reset();
        Stage.RenderBackend = window.Renderer;
        new Node("Eye") { LocalPosition = new(0, 0, -40) }.Add(new Camera { orthographic = true, size = HalfHeight, near = 0, far = 100, clearMode = ClearMode.Colour });
        var sway = (RestaurantSway)new Node("Sway").Add(new RestaurantSway { shiftAmplitude = 3, twistAmplitude = 50, bendAmplitude = 0.3f, bendFix = 300 });
        // Equal samples make the noise constant.
        Array.Fill(sway.noise.samples, 1);
        var mesh = new Mesh();
        mesh.Positions.AddRange([new(-0.3f, -0.3f, 0), new(0.3f, -0.3f, 0), new(0.3f, 0.3f, 0), new(-0.3f, 0.3f, 0)]);
        mesh.AddPart(Primitive.Quads, 0, 1, 2, 3);
        mesh.RecalculateBounds();
        var material = new Material("Wall", "Restaurant/Solid") { colour = new Colour(1, 0, 0) };
        material.Set("_Emit", 1f);
        new Node("Wall") { LocalPosition = new(x, y, z) }.Add(new Renderer { mesh = mesh, material = material, neverCulled = true });
        Stage.Play(3);

        window.Renderer.BeginFrame();
        Stage.Step();
        var drawn = FindRedCentre(window.Renderer.Read());
        sway.TransformAt(new Vector3(x, y, z), out var expected, out _);
        // Without this check, the test would also pass if neither side moved the wall. The camera
        // looks along z, so only x and y are compared below.
        Assert.True(Vector3.Distance(new(x, y, z), expected) > Tolerance, "The wall hardly moves");
        Assert.True(Vector2.Distance(drawn, new(expected.X, expected.Y)) < Tolerance, $"drawn at {drawn}, but TransformAt returns {expected}");
    }

    /// <summary>Returns the centre of all red pixels, in metres.</summary>
    static Vector2 FindRedCentre(byte[] pixels)
    {
        var sum = Vector2.Zero;
        int count = 0;
        for (int i = 0; i < Size * Size; i++)
        {
            if (pixels[i * 4] < 128) continue;
            sum += new Vector2(i % Size + 0.5f, i / Size + 0.5f);
            count++;
        }
        // Column 64 has its centre at 64.5, which gives 0.125 metres. Without red pixels the
        // result is NaN, which fails every comparison, and so the test.
        return count == 0 ? new(float.NaN) : (sum / count / Size * 2 - Vector2.One) * HalfHeight;
    }
}
