using System.Numerics;

namespace Engine.Desktop.Rendering;

/// <summary>One part of a mesh to draw. <paramref name="Lamps"/> is a set from <see cref="VisibleLights"/>. <paramref name="Clip"/> is in pixels, and only used on canvases.</summary>
readonly record struct DrawCall(Mesh Mesh, int Part, Material Material, Matrix4x4 Place, Colour Tint, ulong Lamps = 0, Rect? Clip = null);

/// <summary>Everything that a camera draws, sorted by queue. Within a queue, opaque objects are drawn from near to far, transparent ones from far to near.</summary>
sealed class DrawList
{
    const int FirstTransparent = 3000;
    DrawCall[] drawings = new DrawCall[256];
    ulong[] keys = new ulong[256];

    public int Count { get; private set; }
    public ReadOnlySpan<DrawCall> All => drawings.AsSpan(0, Count);

    public void Clear()
    {
        Array.Clear(drawings, 0, Count);
        Count = 0;
    }

    public void Add(in DrawCall drawing, float distance)
    {
        if (Count == keys.Length)
        {
            Array.Resize(ref drawings, Count * 2);
            Array.Resize(ref keys, Count * 2);
        }
        int queue = Math.Clamp(drawing.Material.queue, 0, 0xffff);
        // Bits that sort like the distance, which may be negative, for example on the Classic screen.
        uint near = BitConverter.SingleToUInt32Bits(distance);
        near = near >> 31 == 0 ? near | 1u << 31 : ~near;
        if (queue >= FirstTransparent) near = ~near;
        // Objects at the same distance keep their order.
        keys[Count] = (ulong)queue << 48 | (ulong)near << 16 | (ushort)Count;
        drawings[Count++] = drawing;
    }

    public void Sort() => Array.Sort(keys, drawings, 0, Count);
}
