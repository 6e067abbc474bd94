using Ziruvodo;

namespace Clv;

/// <summary>Input that counts whatever device is in use and whoever holds it: the wheel, pinches, Escape and Space.</summary>
public class InputGlobal
{
    public static TapDeflect tapDeflect;
    public static TouchScale touchScale;
    public static ScrollWheel scrollWheel;
    /// <summary>The wheel in this frame, faster the longer it turns.</summary>
    public static float scrollDelta;
    public static bool escapeWasPressedThisFrame;
    public static bool spacebarWasPressedThisFrame;

    /// <summary>A pinch held this near to the widest zoom for this long asks for the documents.</summary>
    const float PinchNearness = 0.02f, PinchSeconds = 0.5f;
    float pinchScale = 1, pinchTime, pinchBefore;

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
            // The key is spent, also when the window refuses.
            wantsMenu = escapeWasPressedThisFrame = false;
            window.Dismiss();
        }
        if (wantsMenu)
        {
            UIManager.main.OrNull()?.OpenMainMenu();
            Gamepad.StopRepeats();
        }
        if (ZiruvodoUtility.isViewable && (Touches.enabled && !ZiruvodoUtility.isOpened && PinchedForDocuments() || spacebarWasPressedThisFrame))
            ZiruvodoUtility.viewer?.Toggle();
    }

    bool PinchedForDocuments()
    {
        if (!touchScale.engaged)
        {
            pinchScale = 1;
            return false;
        }
        float distance = Zoom.GetTouchDelta();
        if (touchScale.beganThisFrame) pinchBefore = distance;
        pinchScale = Zoom.ApplyTouchDeltaToScale(distance - pinchBefore, pinchScale);
        if (MathF.Abs(pinchScale - Zoom.zoomLimitMax) < PinchNearness)
        {
            pinchTime += Clock.RealDelta;
            if (pinchTime > PinchSeconds)
            {
                pinchScale = 1;
                pinchTime = 0;
                return true;
            }
        }
        pinchBefore = distance;
        return false;
    }
}
