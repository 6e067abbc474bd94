namespace Clv;

/// <summary>Decides whether cameras draw to the display or through a picture of large pixels, and follows the window's size.</summary>
[Order(-50)]
public class GraphicsManager : VexelBehavior
{
    public static GraphicsManager main;
    public static Camera renderCamera;
    public static bool colorFilter, pixelScaling;
    public static int pixelFactor = 1;
    public static float brightness = 1;
    public static bool changingResolution;

    public RenderTarget texture;
    public bool refreshTexture = true;

    public static void Downsample(bool playerWantsClassic) { }
    public static void UpdateView() { }
    public void UpdateTextureCheck() { }
    public static void UpdateCameras() { }
    public static void PostResolutionChange() { }
    public static void ToggleFullscreenSimple() { }
    public static void ToggleFullscreen() { }
    public static void TogglePixelScaling() { }
    public static void ToggleColorFilter() { }
}
