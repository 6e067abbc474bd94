using System.Numerics;

namespace Engine.Desktop.Rendering;

/// <summary>A draw call: one part of a mesh at a place, lit by a set of <see cref="Lamps"/>. On a canvas it may be cut off at the edges of a rectangle of display pixels.</summary>
readonly record struct DrawCall(Mesh Mesh, int Part, Material Material, Matrix4x4 Place, Colour Tint, ulong Lamps = 0, Rect? Clip = null);

/// <summary>Everything that a camera draws, in drawing order: by queue, opaque things from near to far, transparent ones from far to near.</summary>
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
        // Bits that sort as the number does; on the Classic screen things also lie before the eye.
        uint near = BitConverter.SingleToUInt32Bits(distance);
        near = near >> 31 == 0 ? near | 1u << 31 : ~near;
        if (queue >= FirstTransparent) near = ~near;
        // What is equally far keeps the order in which it came.
        keys[Count] = (ulong)queue << 48 | (ulong)near << 16 | (ushort)Count;
        drawings[Count++] = drawing;
    }

    public void Sort() => Array.Sort(keys, drawings, 0, Count);
}
