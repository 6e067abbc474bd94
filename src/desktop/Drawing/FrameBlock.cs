/*
 * Fills one uniform buffer with the camera, the times, the picture size and the air. Both public
 * uploads end in the private one, which rewrites the whole array and sends it, so nothing remains
 * from the camera before. An upload has to precede the drawing that relies on it.
 */
using System.Numerics;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Drawing;

/// <summary>What all shaders know of the camera and the air. The order is that of the block "Frame" in Stage.glsl.</summary>
sealed class FrameBlock
{
    static readonly Vector4 usualAmbient = new(0.20f, 0.22f, 0.34f, 1), usualDarkness = new(0.02f, 0.025f, 0.06f, 1);

    readonly GL gl;
    readonly uint buffer;
    readonly Vector4[] data = new Vector4[14];

    public FrameBlock(GL gl)
    {
        this.gl = gl;
        buffer = gl.GenBuffer();
        // Ties the buffer to binding point 0 for good; uploads only replace its content.
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, 0, buffer);
    }

    /// <summary>
    /// The fourth number of the eye is 1 for perspective and 0 for orthographic cameras.
    /// </summary>
    public void Upload(Camera camera, float width, float height) =>
        Upload(camera.View, camera.Projection, new Vector4(camera.node.Position, camera.orthographic ? 0 : 1), width, height);

    /// <summary>For what is placed in pixels.</summary>
    public void UploadFlat(float width, float height) => Upload(Matrix4x4.Identity, Camera.Orthographic(0, width, 0, height, -1, 1), default, width, height);

    void Upload(in Matrix4x4 view, in Matrix4x4 projection, Vector4 eye, float width, float height)
    {
        var air = Atmosphere.Current;
        Put(0, view);
        Put(4, projection);
        data[8] = eye;
        data[9] = new Vector4(Clock.Time, Clock.Delta, Clock.RealTime, 0);
        // The third number is the scale against a height of 1080: 2160 gives 2.
        data[10] = new Vector4(width, height, height / 1080, 0);
        data[11] = air?.ambient.Vector ?? usualAmbient;
        data[12] = air?.darkness.Vector ?? usualDarkness;
        data[13] = new Vector4(air?.near ?? 20, air?.far ?? 120, 0, 0);
        gl.BindBuffer(BufferTargetARB.UniformBuffer, buffer);
        gl.BufferData<Vector4>(BufferTargetARB.UniformBuffer, data, BufferUsageARB.StreamDraw);
    }

    /// <summary>
    /// Writes row after row. GLSL reads columns by default and so sees the transpose, which suits a
    /// matrix multiplied by a column vector.
    /// </summary>
    void Put(int at, in Matrix4x4 m)
    {
        data[at] = new Vector4(m.M11, m.M12, m.M13, m.M14);
        data[at + 1] = new Vector4(m.M21, m.M22, m.M23, m.M24);
        data[at + 2] = new Vector4(m.M31, m.M32, m.M33, m.M34);
        data[at + 3] = new Vector4(m.M41, m.M42, m.M43, m.M44);
    }
}
