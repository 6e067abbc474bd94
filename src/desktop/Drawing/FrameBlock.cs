using System.Numerics;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Drawing;

/// <summary>What all shaders know of the camera, the air and the lights. The order is that of the block "Frame" in Stage.glsl.</summary>
sealed class FrameBlock
{
    const int MostLights = 24, LightsAt = 14;
    readonly GL gl;
    readonly uint buffer;
    readonly Vector4[] data = new Vector4[LightsAt + MostLights * 3];

    public FrameBlock(GL gl)
    {
        this.gl = gl;
        buffer = gl.GenBuffer();
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, 0, buffer);
    }

    public void Upload(Camera camera, float width, float height) =>
        Upload(camera.View, camera.Projection, new Vector4(camera.node.Position, camera.orthographic ? 0 : 1), width, height, PutLights(camera));

    /// <summary>For what is placed in pixels.</summary>
    public void UploadFlat(float width, float height) =>
        Upload(Matrix4x4.Identity, Camera.Orthographic(0, width, 0, height, -1, 1), default, width, height, 0);

    void Upload(in Matrix4x4 view, in Matrix4x4 projection, Vector4 eye, float width, float height, int lights)
    {
        Put(0, view);
        Put(4, projection);
        data[8] = eye;
        data[9] = new Vector4(Clock.Time, Clock.Delta, Clock.RealTime, 0);
        data[10] = new Vector4(width, height, height / 1080, 0);
        var air = Atmosphere.Current;
        data[11] = air?.ambient.Vector ?? new Vector4(0.20f, 0.22f, 0.34f, 1);
        data[12] = air?.darkness.Vector ?? new Vector4(0.02f, 0.025f, 0.06f, 1);
        data[13] = new Vector4(air?.near ?? 20, air?.far ?? 120, lights, 0);
        gl.BindBuffer(BufferTargetARB.UniformBuffer, buffer);
        gl.BufferData<Vector4>(BufferTargetARB.UniformBuffer, data, BufferUsageARB.StreamDraw);
    }

    int PutLights(Camera camera)
    {
        var view = new ViewVolume(camera);
        int count = 0;
        foreach (var light in Cameras.Lights)
        {
            if (count == MostLights) break;
            var place = light.node.Position;
            if (light.intensity <= 0 || light.kind != LightKind.Sun && !view.Meets(new Bounds(place, new Vector3(light.range * 2)))) continue;
            float cone = light.kind == LightKind.Spot ? MathF.Cos(light.angle / 2 * Turns.ToRadians) : -2;
            int at = LightsAt + count * 3;
            data[at] = new Vector4(place, light.kind == LightKind.Sun ? 0 : light.range);
            data[at + 1] = new Vector4(light.colour.R, light.colour.G, light.colour.B, 1) * light.intensity;
            data[at + 2] = new Vector4(light.node.Forward, cone);
            count++;
        }
        return count;
    }

    void Put(int at, in Matrix4x4 m)
    {
        data[at] = new Vector4(m.M11, m.M12, m.M13, m.M14);
        data[at + 1] = new Vector4(m.M21, m.M22, m.M23, m.M24);
        data[at + 2] = new Vector4(m.M31, m.M32, m.M33, m.M34);
        data[at + 3] = new Vector4(m.M41, m.M42, m.M43, m.M44);
    }
}
