using System.Runtime.InteropServices;

namespace Engine.Desktop.Rendering;

/// <summary>Keeps freed memory in the process. Software rendering allocates and frees megabytes in each frame, and returning them to the system every time would be slow.</summary>
static unsafe class AllocatorSettings
{
    const int TrimThreshold = -1, MapThreshold = -3;
    const int TrimBytes = 64 << 20, MapBytes = 32 << 20;

    public static void Apply()
    {
        if (!NativeLibrary.TryLoad("libc.so.6", out nint library) || !NativeLibrary.TryGetExport(library, "mallopt", out nint mallopt)) return;
        var set = (delegate* unmanaged[Cdecl]<int, int, int>)mallopt;
        set(TrimThreshold, TrimBytes);
        set(MapThreshold, MapBytes);
    }
}
