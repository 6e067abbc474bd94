using System.Numerics;

namespace Engine.Desktop.Rendering;

/// <summary>Sets the values that all shaders share: camera, time, ambient light and fog.</summary>
static class CameraUniforms
{
    /// <summary>In seconds, about nine hours. Shader time then restarts, because floats become too coarse. All periodic animations are back at their start by then.</summary>
    const double Round = Math.Tau / 0.05 * 256;

    static readonly Atmosphere usualAir = new();

    public static void Take(Camera camera, float width, float height) =>
        Take(camera.View, camera.Projection, new Vector4(camera.node.Position, camera.orthographic ? 0 : 1), camera.node.Forward, width, height);

    /// <summary>For images that are placed in pixels.</summary>
    public static void TakeFlat(float width, float height) => Take(Matrix4x4.Identity, Camera.Orthographic(0, width, 0, height, -1, 1), default, -Axis.Forward, width, height);

    static void Take(in Matrix4x4 view, in Matrix4x4 projection, Vector4 eye, Vector3 ahead, float width, float height)
    {
        var air = Atmosphere.Current ?? usualAir;
        var all = Material.Global;
        all.Set("View", view);
        all.Set("Projection", projection);
        all.Set("CameraPosition", eye);
        all.Set("CameraDirection", new Vector4(ahead, 0));
        all.Set("Time", new Vector4((float)(Clock.Time % Round), Clock.Delta, 0, 0));
        all.Set("Resolution", new Vector4(width, height, height / 1080, 0));
        all.Set("Ambient", air.ambient);
        all.Set("FogColour", air.fogColour);
        all.Set("FogRange", new Vector4(air.fogStart, air.fogEnd, 0, 0));
    }
}
