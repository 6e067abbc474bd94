namespace Clv;

/// <summary>Where a Classic text stands on the grid of pixels.</summary>
public static class TextMeshExt
{
    public static Vector2 GetCharSize(this BitmapText text, string refChar) => default;
    public static Rect GetScreenRect(this BitmapText text, Camera camera = null) => default;
    public static Rect GetViewportRect(this BitmapText text, Camera camera = null, bool logme = false) => default;
    public static Vector2 GetColsRows(this BitmapText text) => default;
    public static int GetQuadCount(this BitmapText text) => 0;
    public static Vector2 GetPixelOffset(this BitmapText text) => default;
    public static void SetPixelOffset(this BitmapText text, Vector2 offset) { }
    public static void InstantiateMaterials(this BitmapText text) { }
}
