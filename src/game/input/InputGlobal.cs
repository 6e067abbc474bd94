namespace Clv;

/// <summary>Input that counts whatever device is in use and whoever holds it.</summary>
public class InputGlobal
{
    public static TapDeflect tapDeflect = new(0.05f, 0.25f, 0.01f);
    public static TouchScale touchScale = new(0.01f);
    public static ScrollWheel scrollWheel = new(0.5f, 30, 0.25f, 1);
    /// <summary>The wheel in this frame, faster the longer it turns.</summary>
    public static float scrollDelta;
    public static bool escapeWasPressedThisFrame;
    public static bool spacebarWasPressedThisFrame;

    public void Update() { }
}
