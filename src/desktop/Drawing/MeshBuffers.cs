using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Drawing;

/// <summary>What the card draws: quads have become triangles, strips have become lines.</summary>
enum Shape { Triangles, Lines, Points }

/// <summary>A mesh on the graphics card.</summary>
sealed class MeshBuffers
{
    readonly record struct Run(Shape Shape, int First, int Count);

    readonly GL gl;
    readonly Retired retired;
    readonly uint array, corners, order;
    readonly List<Run> runs = [];
    int version;

    public MeshBuffers(GL gl, Retired retired)
    {
        this.gl = gl;
        this.retired = retired;
        array = gl.GenVertexArray();
        corners = gl.GenBuffer();
        order = gl.GenBuffer();
    }

    ~MeshBuffers() => retired.Add(array, corners, order);

    public int Parts => runs.Count;
    public Shape ShapeOf(int part) => runs[part].Shape;

    public unsafe void Draw(int part)
    {
        var run = runs[part];
        if (run.Count == 0) return;
        gl.BindVertexArray(array);
        var kind = run.Shape switch { Shape.Lines => PrimitiveType.Lines, Shape.Points => PrimitiveType.Points, _ => PrimitiveType.Triangles };
        gl.DrawElements(kind, (uint)run.Count, DrawElementsType.UnsignedInt, (void*)(run.First * sizeof(uint)));
    }

    public void Update(Mesh mesh)
    {
        if (version == mesh.Version) return;
        version = mesh.Version;
        gl.BindVertexArray(array);
        var usage = mesh.changesOften ? BufferUsageARB.StreamDraw : BufferUsageARB.StaticDraw;
        UploadCorners(mesh, usage);
        UploadOrder(mesh, usage);
    }

    /// <summary>One list after the other. A list that is missing or too short leaves its attribute at the value for all.</summary>
    unsafe void UploadCorners(Mesh mesh, BufferUsageARB usage)
    {
        int count = mesh.positions.Count;
        int size = 0;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, corners);
        nint positions = Reserve(mesh.positions), normals = Reserve(mesh.normals), colours = Reserve(mesh.colours);
        nint uv = Reserve(mesh.uv), uv2 = Reserve(mesh.uv2);
        gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)size, null, usage);
        Fill(0, mesh.positions, positions, 3);
        Fill(1, mesh.normals, normals, 3);
        Fill(2, mesh.colours, colours, 4);
        Fill(3, mesh.uv, uv, 4);
        Fill(4, mesh.uv2, uv2, 4);

        nint Reserve<T>(List<T> list) where T : unmanaged
        {
            if (list.Count < count) return -1;
            int at = size;
            size += count * sizeof(T);
            return at;
        }

        void Fill<T>(uint attribute, List<T> list, nint at, int numbers) where T : unmanaged
        {
            if (at < 0 || count == 0)
            {
                gl.DisableVertexAttribArray(attribute);
                return;
            }
            fixed (T* data = CollectionsMarshal.AsSpan(list)) gl.BufferSubData(BufferTargetARB.ArrayBuffer, at, (nuint)(count * sizeof(T)), data);
            gl.EnableVertexAttribArray(attribute);
            gl.VertexAttribPointer(attribute, numbers, VertexAttribPointerType.Float, false, 0, (void*)at);
        }
    }

    static readonly List<int> joined = [];

    unsafe void UploadOrder(Mesh mesh, BufferUsageARB usage)
    {
        joined.Clear();
        runs.Clear();
        foreach (var part in mesh.parts)
        {
            int first = joined.Count;
            Join(part);
            // A corner that does not exist would read foreign memory.
            for (int i = first; i < joined.Count; i++)
                if ((uint)joined[i] >= mesh.positions.Count) joined.RemoveRange(first, joined.Count - first);
            var shape = part.primitive switch
            {
                Primitive.Lines or Primitive.LineStrip => Shape.Lines,
                Primitive.Points => Shape.Points,
                _ => Shape.Triangles,
            };
            runs.Add(new Run(shape, first, joined.Count - first));
        }
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, order);
        fixed (int* data = CollectionsMarshal.AsSpan(joined)) gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)(joined.Count * sizeof(int)), data, usage);
    }

    static void Join(Mesh.Part part)
    {
        var given = part.indices;
        switch (part.primitive)
        {
            case Primitive.Quads:
                for (int i = 0; i + 3 < given.Count; i += 4)
                {
                    joined.Add(given[i]);
                    joined.Add(given[i + 1]);
                    joined.Add(given[i + 2]);
                    joined.Add(given[i]);
                    joined.Add(given[i + 2]);
                    joined.Add(given[i + 3]);
                }
                break;
            case Primitive.LineStrip:
                for (int i = 0; i + 1 < given.Count; i++)
                {
                    joined.Add(given[i]);
                    joined.Add(given[i + 1]);
                }
                break;
            default:
                joined.AddRange(given);
                break;
        }
    }
}
