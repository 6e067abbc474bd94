namespace Clv.UI;

/// <summary>Fixed dimensions of the interface. Lengths are in canvas units, normalized lengths are fractions of the canvas height.</summary>
public static class UISettings
{
    public const float canvasHeight = 1080;
    public const float minAspectRatio = 4f / 3;
    public const float maxAspectRatio = 16f / 9;
    public const float screenMargin = 32, screenMarginNormalized = screenMargin / canvasHeight;
    public const float windowMargin = 32, windowMarginNormalized = windowMargin / canvasHeight;
    public const float overlayMargin = 48, overlayMarginNormalized = overlayMargin / canvasHeight;
    public const float overlaySpacing = 16, overlaySpacingNormalized = overlaySpacing / canvasHeight;

    /// <summary>0 for a 4:3 display, 1 for 16:9, above 1 for wider displays.</summary>
    public static float aspectRatioNormalized =>
        (Devices.Display.Width / (float)Devices.Display.Height - minAspectRatio) / (maxAspectRatio - minAspectRatio);
}
