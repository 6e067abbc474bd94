using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Rendering;

/// <summary>
/// How the GPU draws a part of a mesh. Quads become triangles, and strips become lines. Faces are triangles with normals.
/// Lines and points are quads that a shader expands to their width.
/// </summary>
enum Topology { Faces, Triangles, Lines, Points }

/// <summary>The vertices and indices of a mesh for the GPU. Meshes that are only drawn in a <see cref="Batch"/> are never uploaded.</summary>
sealed class MeshBuffers(GL gl, DisposalQueue disposalQueue)
{
    readonly record struct PartRange(Topology Topology, int First, int Count, Mesh Expanded);

    readonly List<PartRange> ranges = [];
    readonly List<int> indices = [];
    uint vertexArray, vertexBuffer, indexBuffer;
    int version, uploadedVersion;

    ~MeshBuffers()
    {
        if (vertexArray != 0) disposalQueue.AddMesh(vertexArray, vertexBuffer, indexBuffer);
    }

    public int PartCount => ranges.Count;
    public Topology GetTopology(int part) => ranges[part].Topology;
    /// <summary>Returns the mesh that replaces a part of lines or points, with four vertices for each of them. Null for other parts.</summary>
    public Mesh GetExpandedMesh(int part) => ranges[part].Expanded;
    /// <summary>Returns the indices of a part, three for each triangle.</summary>
    public ReadOnlySpan<int> GetIndices(int part) => CollectionsMarshal.AsSpan(indices).Slice(ranges[part].First, ranges[part].Count);

    /// <summary>Reads the parts and indices again if the mesh has changed.</summary>
    public void Read(Mesh mesh)
    {
        if (version == mesh.Version) return;
        version = mesh.Version;
        indices.Clear();
        for (int i = 0; i < mesh.Parts.Count; i++)
        {
            var part = mesh.Parts[i];
            var expanded = i < ranges.Count ? ranges[i].Expanded : null;
            int first = indices.Count;
            switch (part.Primitive)
            {
                case Primitive.Triangles: indices.AddRange(part.Indices); break;
                case Primitive.Quads: AddQuads(part.Indices); break;
                default: ExpandToQuads(mesh, part, expanded ??= new Mesh { Name = mesh.Name, IsDynamic = mesh.IsDynamic }); break;
            }
            // A part with an index beyond the last vertex is left out, because the GPU would read foreign memory.
            foreach (int index in CollectionsMarshal.AsSpan(indices)[first..])
            {
                if ((uint)index < mesh.Positions.Count) continue;
                indices.RemoveRange(first, indices.Count - first);
                break;
            }
            var topology = part.Primitive switch
            {
                Primitive.Lines or Primitive.LineStrip => Topology.Lines,
                Primitive.Points => Topology.Points,
                _ => mesh.Normals.Count >= mesh.Positions.Count ? Topology.Faces : Topology.Triangles,
            };
            var range = new PartRange(topology, first, indices.Count - first, topology is Topology.Lines or Topology.Points ? expanded : null);
            if (i < ranges.Count) ranges[i] = range;
            else ranges.Add(range);
        }
        ranges.RemoveRange(mesh.Parts.Count, ranges.Count - mesh.Parts.Count);
    }

    void AddQuads(List<int> quads)
    {
        for (int i = 0; i + 3 < quads.Count; i += 4) indices.AddRange([quads[i], quads[i + 1], quads[i + 2], quads[i], quads[i + 2], quads[i + 3]]);
    }

    /// <summary>Replaces each line and each point by four vertices: two for each end.</summary>
    static void ExpandToQuads(Mesh mesh, Mesh.Part part, Mesh expanded)
    {
        expanded.Clear();
        var sourceIndices = part.Indices;
        int indicesPerQuad = part.Primitive == Primitive.Points ? 1 : 2, step = part.Primitive == Primitive.Lines ? 2 : 1;
        var quads = expanded.AddPart(Primitive.Quads).Indices;
        for (int i = 0; i + indicesPerQuad <= sourceIndices.Count; i += step)
        {
            int a = sourceIndices[i], b = sourceIndices[i + indicesPerQuad - 1], first = expanded.Positions.Count;
            if ((uint)a >= mesh.Positions.Count || (uint)b >= mesh.Positions.Count) continue;
            AddVertex(a);
            AddVertex(a);
            AddVertex(b);
            AddVertex(b);
            quads.AddRange([first, first + 1, first + 3, first + 2]);
        }
        expanded.MarkChanged(false);

        void AddVertex(int vertex)
        {
            expanded.Positions.Add(mesh.Positions[vertex]);
            if (vertex < mesh.Normals.Count) expanded.Normals.Add(mesh.Normals[vertex]);
            if (vertex < mesh.Colours.Count) expanded.Colours.Add(mesh.Colours[vertex]);
            if (vertex < mesh.Uv.Count) expanded.Uv.Add(mesh.Uv[vertex]);
            if (vertex < mesh.Uv2.Count) expanded.Uv2.Add(mesh.Uv2[vertex]);
        }
    }

    /// <summary>Returns the index of a vertex at the other end of the line.</summary>
    public static int GetOtherEnd(int vertex) => vertex ^ 2;

    /// <summary>Returns how many indices were drawn. The vertices of lines also get the attributes of their other end.</summary>
    public unsafe int Draw(Mesh mesh, int part, bool isLines)
    {
        var range = ranges[part];
        if (range.Count == 0) return 0;
        Upload(mesh, isLines);
        gl.BindVertexArray(vertexArray);
        gl.DrawElements(PrimitiveType.Triangles, (uint)range.Count, DrawElementsType.UnsignedInt, (void*)(range.First * sizeof(uint)));
        return range.Count;
    }

    void Upload(Mesh mesh, bool isLines)
    {
        if (uploadedVersion == version) return;
        uploadedVersion = version;
        if (vertexArray == 0) (vertexArray, vertexBuffer, indexBuffer) = (gl.GenVertexArray(), gl.GenBuffer(), gl.GenBuffer());
        gl.BindVertexArray(vertexArray);
        var usage = mesh.IsDynamic ? BufferUsageARB.StreamDraw : BufferUsageARB.StaticDraw;
        UploadVertices(mesh, usage, isLines);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indexBuffer);
        gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, CollectionsMarshal.AsSpan(indices), usage);
    }

    /// <summary>Uploads the lists one after the other. If a list is missing or too short, all vertices use the attribute's constant value.</summary>
    unsafe void UploadVertices(Mesh mesh, BufferUsageARB usage, bool isLines)
    {
        int count = mesh.Positions.Count;
        int size = 0, endsPerVertex = isLines ? 2 : 1;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertexBuffer);
        nint positions = Reserve(mesh.Positions), normals = Reserve(mesh.Normals), colours = Reserve(mesh.Colours);
        nint uv = Reserve(mesh.Uv), uv2 = Reserve(mesh.Uv2);
        gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)size, null, usage);
        // The numbers are the locations in content/Shaders, in Common.glsl and, for lines, in Ends.glsl.
        UploadList(0, 1, mesh.Positions, positions, 3);
        UploadList(isLines ? 5u : 1, 6, mesh.Normals, normals, 3);
        UploadList(2, 7, mesh.Colours, colours, 4);
        UploadList(3, 8, mesh.Uv, uv, 4);
        UploadList(4, 9, mesh.Uv2, uv2, 4);

        nint Reserve<T>(List<T> list) where T : unmanaged
        {
            if (list.Count < count) return -1;
            int offset = size;
            size += count * endsPerVertex * sizeof(T);
            return offset;
        }

        void UploadList<T>(uint attribute, uint otherEndAttribute, List<T> list, nint offset, int componentCount) where T : unmanaged
        {
            UploadAttribute(attribute, CollectionsMarshal.AsSpan(list), offset, componentCount);
            if (isLines) UploadAttribute(otherEndAttribute, offset < 0 ? default : Swapped<T>.Swap(list, count), offset + count * sizeof(T), componentCount);
        }

        void UploadAttribute<T>(uint attribute, ReadOnlySpan<T> values, nint offset, int componentCount) where T : unmanaged
        {
            if (values.Length < count || count == 0)
            {
                gl.DisableVertexAttribArray(attribute);
                return;
            }
            fixed (T* data = values) gl.BufferSubData(BufferTargetARB.ArrayBuffer, offset, (nuint)(count * sizeof(T)), data);
            gl.EnableVertexAttribArray(attribute);
            gl.VertexAttribPointer(attribute, componentCount, VertexAttribPointerType.Float, false, 0, (void*)offset);
        }
    }

    /// <summary>A copy of a list in which each vertex has the value of its other end. The memory is reused.</summary>
    static class Swapped<T>
    {
        static T[] values = [];

        public static ReadOnlySpan<T> Swap(List<T> list, int count)
        {
            if (values.Length < count) values = new T[count * 2];
            for (int i = 0; i < count; i++) values[i] = list[GetOtherEnd(i)];
            return values.AsSpan(0, count);
        }
    }
}
