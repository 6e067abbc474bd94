/*
 * Collects meshes in two lists on the CPU and draws them with one call. Add transforms the
 * vertices and appends them, since the meshes in a draw call share one set of uniforms but have
 * different transforms and tints. Draw uploads both lists and leaves them filled, so Clear must be
 * called before the next batch is collected. The caller has to check Accepts and keep to one
 * material per batch.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Rendering;

/// <summary>Draws small meshes with the same material together, because each draw call costs more than their vertices.</summary>
sealed unsafe class Batch
{
    /// <summary>
    /// The attributes in the constructor depend on this order: the position is at byte 0, the
    /// normal at 12, the colour at 24, and a vertex has 40 bytes.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    readonly record struct Vertex(Vector3 Position, Vector3 Normal, Vector4 Colour);

    /// <summary>Larger meshes are drawn alone.</summary>
    const int MaxVertices = 3000;

    readonly GL gl;
    readonly uint vertexArray, vertexBuffer, indexBuffer;
    readonly List<Vertex> vertices = [];
    readonly List<int> indices = [];

    public bool IsEmpty => indices.Count == 0;

    public Batch(GL gl)
    {
        this.gl = gl;
        (vertexArray, vertexBuffer, indexBuffer) = (gl.GenVertexArray(), gl.GenBuffer(), gl.GenBuffer());
        gl.BindVertexArray(vertexArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertexBuffer);
        // The vertex array remembers this binding, so Draw does not have to bind the index buffer
        // again.
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indexBuffer);
        DefineAttribute(0, 3, 0);
        DefineAttribute(1, 3, sizeof(Vector3));
        DefineAttribute(2, 4, 2 * sizeof(Vector3));

        void DefineAttribute(uint attribute, int componentCount, int offset)
        {
            gl.EnableVertexAttribArray(attribute);
            gl.VertexAttribPointer(attribute, componentCount, VertexAttribPointerType.Float, false, (uint)sizeof(Vertex), (void*)offset);
        }
    }

    /// <summary>Whether a mesh can be part of a batch. Textured and large meshes are drawn alone.</summary>
    public static bool Accepts(Mesh mesh) => mesh.Positions.Count <= MaxVertices && mesh.Uv.Count == 0 && mesh.Uv2.Count == 0;

    public void Add(Mesh mesh, ReadOnlySpan<int> partIndices, Topology topology, in Matrix4x4 transform, Colour tint)
    {
        if (partIndices.IsEmpty) return;
        // Only the range of vertices between the lowest and highest index is copied, because a
        // part may use a small section of its mesh.
        int lowestIndex = int.MaxValue, highestIndex = 0;
        foreach (int index in partIndices) (lowestIndex, highestIndex) = (Math.Min(lowestIndex, index), Math.Max(highestIndex, index));

        // Moves indices from the mesh to the batch. With 100 vertices in the batch and indices
        // from 10 to 13, the offset is 90 and the count 4, so index 10 becomes 100.
        int indexOffset = vertices.Count - lowestIndex, count = highestIndex - lowestIndex + 1;
        // Has to come before the span is taken, because growing the list can replace its array.
        CollectionsMarshal.SetCount(vertices, vertices.Count + count);
        var addedVertices = CollectionsMarshal.AsSpan(vertices)[^count..];
        var positions = CollectionsMarshal.AsSpan(mesh.Positions).Slice(lowestIndex, count);
        bool isLines = topology == Topology.Lines;
        // For lines, the attribute of the normal contains the position of the other end.
        var normals = !isLines && mesh.Normals.Count > highestIndex ? CollectionsMarshal.AsSpan(mesh.Normals).Slice(lowestIndex, count) : default;
        // Colours that do not reach the highest index are ignored, and the tint is used alone.
        var colours = mesh.Colours.Count > highestIndex ? CollectionsMarshal.AsSpan(mesh.Colours).Slice(lowestIndex, count) : default;
        for (int i = 0; i < count; i++)
            addedVertices[i] = new Vertex(
                Vector3.Transform(positions[i], transform),
                isLines ? Vector3.Transform(mesh.Positions[MeshBuffers.GetOtherEnd(lowestIndex + i)], transform) : normals.IsEmpty ? default : Vector3.TransformNormal(normals[i], transform),
                colours.IsEmpty ? tint.Vector : colours[i].Vector * tint.Vector);

        int oldIndexCount = indices.Count;
        CollectionsMarshal.SetCount(indices, oldIndexCount + partIndices.Length);
        var addedIndices = CollectionsMarshal.AsSpan(indices)[oldIndexCount..];
        for (int i = 0; i < partIndices.Length; i++) addedIndices[i] = partIndices[i] + indexOffset;
    }

    /// <summary>Draws the batch, and returns how many indices it has.</summary>
    public int Draw()
    {
        gl.BindVertexArray(vertexArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertexBuffer);
        gl.BufferData<Vertex>(BufferTargetARB.ArrayBuffer, CollectionsMarshal.AsSpan(vertices), BufferUsageARB.StreamDraw);
        gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, CollectionsMarshal.AsSpan(indices), BufferUsageARB.StreamDraw);
        // Lines are drawn as triangles, too, so their indices must already form triangles.
        gl.DrawElements(PrimitiveType.Triangles, (uint)indices.Count, DrawElementsType.UnsignedInt, null);
        return indices.Count;
    }

    /// <summary>
    /// Keeps the capacity of the lists, so the next batch can reuse their memory.
    /// </summary>
    public void Clear()
    {
        vertices.Clear();
        indices.Clear();
    }
}
