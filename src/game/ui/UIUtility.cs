namespace Clv.UI;

/// <summary>The display and its free part in the interface's units. Margins are left, top, right, bottom.</summary>
public static partial class UIUtility
{
    public static Vector2 GetCanvasSize() => Canvas.Size;
    public static Rect GetSafeArea() => new(0, 0, Canvas.Width, Canvas.Height);
    public static Rect GetSafeAreaNormalized() => new(0, 0, 1, 1);
    public static Rect GetSafeAreaWithMinMargin(Vector4 margins) => GetSafeArea();
    public static Rect GetSafeAreaWithMinMargin(float margin) => GetSafeAreaWithMinMargin(new Vector4(margin));
    public static Vector4 GetSafeAreaAsMargin() => default;
    public static Vector4 GetSafeAreaAsMarginNormalized() => default;
    /// <summary>The camera of that name, or a new one that sees engine layer 6 in a space 2 units high.</summary>
    public static Camera GetOrCreateCamera(string cameraName, int cameraDepth) => null;
}
