using System.Numerics;

namespace Engine.Desktop.Rendering;

/// <summary>Sets the values that all shaders share: camera, resolution, time, ambient light and fog.</summary>
static class CameraUniforms
{
    /// <summary>In seconds, about nine hours. Shader time then restarts, because floats become too coarse. By then, all waves whose speed is a multiple of 0.05 radians per second are back at their start.</summary>
    const double TimePeriod = Math.Tau / 0.05 * 256;

    static readonly Atmosphere defaultAtmosphere = new();

    public static void Set(Camera camera, float width, float height) =>
        Set(camera.View, camera.Projection, new Vector4(camera.node.Position, camera.orthographic ? 0 : 1), camera.node.Forward, width, height);

    /// <summary>For images that are placed in pixels.</summary>
    public static void SetForPixels(float width, float height) => Set(Matrix4x4.Identity, Camera.CreateOrthographic(0, width, 0, height, -1, 1), default, -Axis.Forward, width, height);

    static void Set(in Matrix4x4 view, in Matrix4x4 projection, Vector4 cameraPosition, Vector3 forward, float width, float height)
    {
        var atmosphere = Atmosphere.Current ?? defaultAtmosphere;
        var globals = Material.Global;
        globals.Set("View", view);
        globals.Set("Projection", projection);
        globals.Set("CameraPosition", cameraPosition);
        globals.Set("CameraDirection", new Vector4(forward, 0));
        globals.Set("Time", new Vector4((float)(Clock.Time % TimePeriod), Clock.Delta, 0, 0));
        globals.Set("Resolution", new Vector4(width, height, height / 1080, 0));
        globals.Set("Ambient", atmosphere.ambient);
        globals.Set("FogColour", atmosphere.fogColour);
        globals.Set("FogRange", new Vector4(atmosphere.fogStart, atmosphere.fogEnd, 0, 0));
    }
}
