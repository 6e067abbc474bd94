using System.Numerics;

namespace Engine.Desktop.Rendering;

/// <summary>One part of a mesh to draw. <paramref name="Lights"/> is a mask from <see cref="VisibleLights"/>. <paramref name="Clip"/> is in pixels, and only used on canvases.</summary>
readonly record struct DrawCall(Mesh Mesh, int Part, Material Material, Matrix4x4 Transform, Colour Tint, ulong Lights = 0, Rect? Clip = null);

/// <summary>Everything that a camera draws, sorted by queue. Within a queue, objects are drawn from near to far, or, from <see cref="FirstTransparentQueue"/> on, from far to near.</summary>
sealed class DrawList
{
    /// <summary>Materials with this queue or a higher one are treated as transparent.</summary>
    const int FirstTransparentQueue = 3000;
    DrawCall[] drawCalls = new DrawCall[256];
    ulong[] keys = new ulong[256];

    public int Count { get; private set; }
    public ReadOnlySpan<DrawCall> All => drawCalls.AsSpan(0, Count);

    public void Clear()
    {
        Array.Clear(drawCalls, 0, Count);
        Count = 0;
    }

    public void Add(in DrawCall drawCall, float distance)
    {
        if (Count == keys.Length)
        {
            Array.Resize(ref drawCalls, Count * 2);
            Array.Resize(ref keys, Count * 2);
        }
        int queue = Math.Clamp(drawCall.Material.queue, 0, 0xffff);
        // Bits that sort like the distance, which is negative if the centre of a large object lies behind the camera.
        uint distanceBits = BitConverter.SingleToUInt32Bits(distance);
        distanceBits = distanceBits >> 31 == 0 ? distanceBits | 1u << 31 : ~distanceBits;
        if (queue >= FirstTransparentQueue) distanceBits = ~distanceBits;
        // Objects at the same distance keep their order.
        keys[Count] = (ulong)queue << 48 | (ulong)distanceBits << 16 | (ushort)Count;
        drawCalls[Count++] = drawCall;
    }

    public void Sort() => Array.Sort(keys, drawCalls, 0, Count);
}
