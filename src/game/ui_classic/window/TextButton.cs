/*
 * Pointer events colour the text, play sounds and invoke the callbacks. With a continuous pointer,
 * a colour stays until the next event or until the button is disabled. With any other, Update
 * derives it each frame from the press and the remaining focus time, so a colour set elsewhere is
 * soon overwritten.
 */
namespace Clv;

/// <summary>A Classic text that can be clicked or tapped, and is highlighted under the pointer.</summary>
public class TextButton : VexelBehavior
{
    /// <summary>Seconds for which a text stays highlighted after a touch.</summary>
    const float TapHighlightDuration = 0.25f;

    public Action response, onEnter, onExit;
    public BitmapText text;
    public TextTrigger trigger;
    public bool pressed;
    public float focusTime;

    protected override void Create()
    {
        text = Get<BitmapText>();
        trigger = node.GetOrAdd<TextTrigger>();
        text.colour = ColorTheme.option;
    }

    protected override void OnEnabled() => trigger.enabled = true;

    protected override void OnDisabled()
    {
        if (trigger.Exists()) trigger.enabled = false;
        // Without this reset, a button disabled during a press would be highlighted when enabled
        // again.
        pressed = false;
        focusTime = 0;
        text.colour = ColorTheme.option;
    }

    protected override void Update()
    {
        if (Pointer.continuous) return;
        focusTime = Motion.MoveTowards(focusTime, 0, Clock.RealDelta);
        text.colour = focusTime > 0 || pressed ? ColorTheme.focus : ColorTheme.option;
    }

    // ---- pointer events

    public void OnPointerEnter()
    {
        text.colour = ColorTheme.focus;
        if (Pointer.continuous) AudioManager.PlayHoverSound();
        onEnter?.Invoke();
    }

    public void OnPointerExit()
    {
        text.colour = ColorTheme.option;
        onExit?.Invoke();
        // The next Update brings the highlight back until this time has run down to 0.
        if (Pointer.discrete) focusTime = TapHighlightDuration;
    }

    public void OnPointerPress()
    {
        pressed = true;
        AudioManager.PlayClickSound();
        if (Pointer.discrete) text.colour = ColorTheme.focus;
    }

    /// <summary>
    /// Ends the press without invoking the response, unlike OnPointerReleaseAsButton.
    /// </summary>
    public void OnPointerRelease() => pressed = false;

    public void OnPointerReleaseAsButton()
    {
        pressed = false;
        response?.Invoke();
    }

    public void OnTap()
    {
        OnPointerReleaseAsButton();
        focusTime = TapHighlightDuration;
    }
}
