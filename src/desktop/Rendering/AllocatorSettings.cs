using System.Runtime.InteropServices;

namespace Engine.Desktop.Rendering;

/// <summary>Software rendering allocates and frees megabytes in each frame. Returning them to the system every time would take a third of the frame.</summary>
static unsafe class AllocatorSettings
{
    const int TrimThreshold = -1, MapThreshold = -3;
    const int Most = 64 << 20, Largest = 32 << 20;

    public static void Begin()
    {
        if (!NativeLibrary.TryLoad("libc.so.6", out nint library) || !NativeLibrary.TryGetExport(library, "mallopt", out nint mallopt)) return;
        var set = (delegate* unmanaged[Cdecl]<int, int, int>)mallopt;
        set(TrimThreshold, Most);
        set(MapThreshold, Largest);
    }
}
