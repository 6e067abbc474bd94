namespace Clv.UI.Modern;

/// <summary>The box near the lower edge in which captions and subtitles appear.</summary>
public class SubtitlerCaption : Behaviour, ICaption
{
    public static SubtitlerCaption CreateInstance() => new Node("_Caption").Add<SubtitlerCaption>();
    public Node hoverObj => node;
    public bool isVisible => false;
    public bool isBusyFading => false;
    public void SetText(string text) { }
    public void SetVisible(bool state, bool immediate) { }
    public void SetViewportPosition(Vector2 position) { }
    public void SetViewportMaxWidth(float factor) { }
    public void SetFadeSpeed(float speed) { }
    public void SetPointerPressHandler(Action action) { }
    public bool PressActionEnabled { get; set; }
    public void SetPointerPressPadding(Vector2 padding) { }
    public WaitForCaption WaitUntilReady(float extraTime) => new(this, extraTime);
    public void DisableRayTarget() { }
}
