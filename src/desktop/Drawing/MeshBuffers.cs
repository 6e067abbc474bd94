/*
 * Turns the parts of a mesh into joints that the card can draw, and keeps the mesh in buffers of
 * its own. Read must come first: it rebuilds the joints and runs when the mesh's version changes.
 * Other code can then take the joints of a part through OrderOf, or call Draw, which uploads the
 * corners and joints of all parts once per version and draws one run.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Drawing;

/// <summary>What the card draws: quads have become triangles, strips have become lines. Faces are triangles that know which way they look.</summary>
enum Shape { Faces, Triangles, Lines, Points }

/// <summary>A mesh as the graphics card wants it. It goes there when it is first drawn by itself.</summary>
sealed class MeshBuffers(GL gl, Retired retired)
{
    /// <summary>
    /// First and Count are entries in the common order list, not bytes or corners.
    /// </summary>
    readonly record struct Run(Shape Shape, int First, int Count);

    readonly List<Run> runs = [];
    readonly List<int> order = [];
    uint array, cornerBuffer, orderBuffer;
    /// <summary>
    /// The version that was last read, and the one that the buffers hold.
    /// </summary>
    int version, uploaded;

    ~MeshBuffers()
    {
        // Finalizers run on a thread of their own, where no GL context is current, so the names
        // are handed over instead of deleted here. An array of 0 means that nothing was ever
        // uploaded.
        if (array != 0) retired.Add(array, cornerBuffer, orderBuffer);
    }

    public int Parts => runs.Count;
    public Shape ShapeOf(int part) => runs[part].Shape;
    /// <summary>The corners of a part, joined two and two or three and three.</summary>
    public ReadOnlySpan<int> OrderOf(int part) => CollectionsMarshal.AsSpan(order).Slice(runs[part].First, runs[part].Count);

    /// <summary>Reads how the corners are joined, if that may have changed.</summary>
    public void Read(Mesh mesh)
    {
        if (version == mesh.Version) return;
        version = mesh.Version;
        order.Clear();
        runs.Clear();
        foreach (var part in mesh.parts)
        {
            int first = order.Count;
            Join(part);
            // A corner that does not exist would be read from foreign memory.
            foreach (int corner in CollectionsMarshal.AsSpan(order)[first..])
            {
                // The cast turns negative numbers into huge ones, so one comparison covers both
                // ends. A single bad corner empties the whole part.
                if ((uint)corner < mesh.positions.Count) continue;
                order.RemoveRange(first, order.Count - first);
                break;
            }
            var shape = part.primitive switch
            {
                Primitive.Lines or Primitive.LineStrip => Shape.Lines,
                Primitive.Points => Shape.Points,
                _ => mesh.normals.Count >= mesh.positions.Count ? Shape.Faces : Shape.Triangles,
            };
            // Empty parts get a run, too, so that run numbers match the mesh's part numbers.
            runs.Add(new Run(shape, first, order.Count - first));
        }
    }

    void Join(Mesh.Part part)
    {
        var given = part.indices;
        switch (part.primitive)
        {
            case Primitive.Quads:
                // Corners a, b, c, d become the triangles a, b, c and a, c, d. One to three left
                // over at the end are dropped.
                for (int i = 0; i + 3 < given.Count; i += 4) order.AddRange([given[i], given[i + 1], given[i + 2], given[i], given[i + 2], given[i + 3]]);
                break;
            case Primitive.LineStrip:
                // Four corners give three lines, thus eight numbers less two, six in all; a single
                // corner gives none.
                for (int i = 0; i + 1 < given.Count; i++) order.AddRange([given[i], given[i + 1]]);
                break;
            default:
                order.AddRange(given);
                break;
        }
    }

    public unsafe void Draw(Mesh mesh, int part)
    {
        var run = runs[part];
        if (run.Count == 0) return;
        Upload(mesh);
        gl.BindVertexArray(array);
        // With an element buffer bound, the last argument is an offset in bytes: a run that starts
        // at entry 6 starts at byte 24.
        gl.DrawElements(KindOf(run.Shape), (uint)run.Count, DrawElementsType.UnsignedInt, (void*)(run.First * sizeof(uint)));
    }

    public static PrimitiveType KindOf(Shape shape) => shape switch
    {
        Shape.Lines => PrimitiveType.Lines,
        Shape.Points => PrimitiveType.Points,
        _ => PrimitiveType.Triangles,
    };

    void Upload(Mesh mesh)
    {
        if (uploaded == version) return;
        uploaded = version;
        // Made only here, so a mesh that is never drawn by itself takes up no buffers.
        if (array == 0) (array, cornerBuffer, orderBuffer) = (gl.GenVertexArray(), gl.GenBuffer(), gl.GenBuffer());
        gl.BindVertexArray(array);
        var usage = mesh.changesOften ? BufferUsageARB.StreamDraw : BufferUsageARB.StaticDraw;
        UploadCorners(mesh, usage);
        // The array bound above remembers this binding, which is why Draw binds only the array.
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, orderBuffer);
        gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, CollectionsMarshal.AsSpan(order), usage);
    }

    /// <summary>One list after the other. A list that is missing or too short leaves its attribute at the value for all.</summary>
    unsafe void UploadCorners(Mesh mesh, BufferUsageARB usage)
    {
        int count = mesh.positions.Count;
        int size = 0;
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, cornerBuffer);
        // Reserve adds up the size while it hands out offsets, so all calls must precede
        // BufferData. With 100 corners and no normals, positions start at 0, normals get -1, and
        // colours start at byte 1200.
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
            // A mesh without corners gets valid offsets from Reserve, hence the second test.
            if (at < 0 || count == 0)
            {
                gl.DisableVertexAttribArray(attribute);
                return;
            }
            fixed (T* data = CollectionsMarshal.AsSpan(list)) gl.BufferSubData(BufferTargetARB.ArrayBuffer, at, (nuint)(count * sizeof(T)), data);
            gl.EnableVertexAttribArray(attribute);
            // A stride of 0 means tightly packed, as each list lies in one piece.
            gl.VertexAttribPointer(attribute, numbers, VertexAttribPointerType.Float, false, 0, (void*)at);
        }
    }
}
