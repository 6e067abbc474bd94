using Ziruvodo;

namespace Clv;

/// <summary>Input that cannot be locked, such as the scroll wheel, pinches, Escape and Space.</summary>
public class InputGlobal
{
    public static TapDeflect tapDeflect;
    public static TouchScale touchScale;
    public static ScrollWheel scrollWheel;
    /// <summary>Scroll distance in this frame. Continued scrolling increases it.</summary>
    public static float scrollDelta;
    public static bool escapeWasPressedThisFrame;
    public static bool spacebarWasPressedThisFrame;

    /// <summary>A pinch opens the documents if it stays this close to the maximum scale.</summary>
    const float PinchTolerance = 0.02f;
    /// <summary>Total time that pinches must stay there, in seconds. It adds up over several pinches.</summary>
    const float PinchDuration = 0.5f;
    float pinchScale = 1, pinchDuration, previousFingerDistance;

    public InputGlobal()
    {
        tapDeflect = new TapDeflect(0.05f, 0.25f, 0.01f);
        touchScale = new TouchScale(0.01f);
        scrollWheel = new ScrollWheel(0.5f, 30, 0.25f, 1);
        scrollDelta = 0;
        escapeWasPressedThisFrame = spacebarWasPressedThisFrame = false;
    }

    public void Update()
    {
        tapDeflect.Update();
        scrollDelta = scrollWheel.Update();
        touchScale.Update();
        escapeWasPressedThisFrame = InputHelp.GetKeyDown(VexelMenu.hotkey);
        spacebarWasPressedThisFrame = InputHelp.GetKeyDown(Key.Space);

        bool wantsMenu = escapeWasPressedThisFrame || Gamepad.actions.Pause.WasPressed;
        if (wantsMenu && IDismissable.FindHighest() is { } window)
        {
            // The key must not have any other effect, even if the window stays open.
            wantsMenu = escapeWasPressedThisFrame = false;
            window.Dismiss();
        }
        if (wantsMenu)
        {
            UIManager.main.OrNull()?.OpenMainMenu();
            Gamepad.StopRepeats();
        }
        if (ZiruvodoUtility.isViewable && (Touches.enabled && !ZiruvodoUtility.isOpened && DetectDocumentsPinch() || spacebarWasPressedThisFrame))
            ZiruvodoUtility.viewer?.Toggle();
    }

    bool DetectDocumentsPinch()
    {
        if (!touchScale.engaged)
        {
            pinchScale = 1;
            return false;
        }
        float distance = Zoom.GetTouchDelta();
        if (touchScale.beganThisFrame) previousFingerDistance = distance;
        pinchScale = Zoom.ApplyTouchDeltaToScale(distance - previousFingerDistance, pinchScale);
        if (MathF.Abs(pinchScale - Zoom.zoomLimitMax) < PinchTolerance)
        {
            pinchDuration += Clock.RealDelta;
            if (pinchDuration > PinchDuration)
            {
                pinchScale = 1;
                pinchDuration = 0;
                return true;
            }
        }
        previousFingerDistance = distance;
        return false;
    }
}
