namespace Clv;

/// <summary>Lets the player magnify the picture, with two fingers or with the right mouse button.</summary>
public class Zoom : VexelBehavior
{
    public static Zoom main;
    public static bool useSingleTouch, allowSceneInteraction, exitLockedModeOnTap;
    public static float epsilon = 0.001f, defaultMouseScale = 0.5f, panLimit = 0.25f;
    public static float zoomLimitMin = 0.25f, zoomLimitMax = 1.25f, zoomThreshold = 0.25f;
    public static float lockTimeoutThreshold = 0.5f, diameterChangeStep = 0.05f;
    public static int diameterBufferSize = 16;

    public Action onPostUpdate = () => { };
    public Viewbox viewbox;
    public ViewboxTransform trs;
    public bool idle, engaged, locked;

    public static bool isEnabled { get; set; }
    public static bool inLockedMode => main.Exists() && main.locked;
    public static void Install() { }
    public static void Reset() { }
    public static float GetTouchDelta() => 0;
    public static float ApplyTouchDeltaToScale(float touchDelta, float scale) => scale - touchDelta * scale * GetScaleFactor(scale);
    public static float GetScaleFactor(float currentScale) =>
        Math.Clamp((zoomLimitMax - currentScale) / zoomThreshold, 0, 1) * Math.Clamp((currentScale - zoomLimitMin) / zoomThreshold, 0, 1);
}
