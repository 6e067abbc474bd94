/*
 * Gathers small meshes into one list of corners and one of joints, so that a single call draws
 * them all. Takes tells whether a mesh qualifies, Add appends it with its place and tint already
 * worked in, and Draw sends both lists to the card. Draw leaves the lists filled, so Clear has to
 * follow before other meshes are gathered, or the old ones are drawn again.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Drawing;

/// <summary>Small meshes that look alike, on their way to the card together: each drawing by itself costs more than its corners.</summary>
sealed unsafe class Bundle
{
    /// <summary>
    /// The constructor gives the offsets by hand, so the fields must keep this order: they start at
    /// 0, 12 and 24 in a corner of 40 bytes.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    readonly record struct Corner(Vector3 Place, Vector3 Normal, Vector4 Colour);

    const int LargestMesh = 3000;

    readonly GL gl;
    readonly uint array, cornerBuffer, orderBuffer;
    readonly List<Corner> corners = [];
    readonly List<int> order = [];

    public bool IsEmpty => order.Count == 0;

    public Bundle(GL gl)
    {
        this.gl = gl;
        (array, cornerBuffer, orderBuffer) = (gl.GenVertexArray(), gl.GenBuffer(), gl.GenBuffer());
        // The array records the attributes and the element buffer bound below, so it must be bound
        // first.
        gl.BindVertexArray(array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, cornerBuffer);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, orderBuffer);
        Describe(0, 3, 0);
        Describe(1, 3, sizeof(Vector3));
        Describe(2, 4, 2 * sizeof(Vector3));

        void Describe(uint attribute, int numbers, int at)
        {
            gl.EnableVertexAttribArray(attribute);
            gl.VertexAttribPointer(attribute, numbers, VertexAttribPointerType.Float, false, (uint)sizeof(Corner), (void*)at);
        }
    }

    /// <summary>Textured meshes and large ones travel alone.</summary>
    public static bool Takes(Mesh mesh) => mesh.positions.Count <= LargestMesh && mesh.uv.Count == 0 && mesh.uv2.Count == 0;

    public void Add(Mesh mesh, ReadOnlySpan<int> joined, Shape shape, in Matrix4x4 place, Colour tint)
    {
        if (joined.IsEmpty) return;
        int low = int.MaxValue, high = 0;
        foreach (int corner in joined) (low, high) = (Math.Min(low, corner), Math.Max(high, corner));

        // Only the stretch from low to high is copied, and the joints move with it: if 10 corners
        // are present, joints 4, 5, 6 get a shift of 6 and become 10, 11, 12.
        int shift = corners.Count - low, count = high - low + 1;
        CollectionsMarshal.SetCount(corners, corners.Count + count);
        // Taken after SetCount, which may move the list to new memory.
        var to = CollectionsMarshal.AsSpan(corners)[^count..];
        var positions = CollectionsMarshal.AsSpan(mesh.positions).Slice(low, count);
        bool lines = shape == Shape.Lines;
        // Lines bring their other end instead.
        var normals = !lines && mesh.normals.Count > high ? CollectionsMarshal.AsSpan(mesh.normals).Slice(low, count) : default;
        // A list that ends before the highest joined corner is ignored, and the tint alone counts.
        var colours = mesh.colours.Count > high ? CollectionsMarshal.AsSpan(mesh.colours).Slice(low, count) : default;
        for (int i = 0; i < count; i++)
            to[i] = new Corner(
                Vector3.Transform(positions[i], place),
                lines ? Vector3.Transform(mesh.positions[MeshBuffers.OtherEnd(low + i)], place) : normals.IsEmpty ? default : Vector3.TransformNormal(normals[i], place),
                colours.IsEmpty ? tint.Vector : colours[i].Vector * tint.Vector);

        int from = order.Count;
        CollectionsMarshal.SetCount(order, from + joined.Length);
        var joints = CollectionsMarshal.AsSpan(order)[from..];
        for (int i = 0; i < joined.Length; i++) joints[i] = joined[i] + shift;
    }

    /// <summary>Tells how many corners were joined.</summary>
    public int Draw()
    {
        gl.BindVertexArray(array);
        // Unlike the element buffer, this binding is not part of the array, so BufferData needs it
        // anew.
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, cornerBuffer);
        gl.BufferData<Corner>(BufferTargetARB.ArrayBuffer, CollectionsMarshal.AsSpan(corners), BufferUsageARB.StreamDraw);
        gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, CollectionsMarshal.AsSpan(order), BufferUsageARB.StreamDraw);
        gl.DrawElements(PrimitiveType.Triangles, (uint)order.Count, DrawElementsType.UnsignedInt, null);
        return order.Count;
    }

    public void Clear()
    {
        corners.Clear();
        order.Clear();
    }
}
