namespace Clv;

/// <summary>Displays the line that <see cref="Subtitler"/> has chosen. Each style of the interface has its own.</summary>
public interface ICaption
{
    /// <summary>Holds the <see cref="DebugLocData"/> of the line.</summary>
    Node HoverObj { get; }
    bool IsVisible { get; }
    bool IsBusyFading { get; }
    void SetText(string text);
    void SetVisible(bool state, bool immediate);
    void SetViewportPosition(Vector2 position);
    /// <summary>As a fraction of the display's width.</summary>
    void SetViewportMaxWidth(float factor);
    void SetFadeSpeed(float speed);
    void SetPointerPressHandler(Action action);
    bool PressActionEnabled { get; set; }
    void SetPointerPressPadding(Vector2 padding);
    WaitForCaption WaitUntilReady(float extraTime);
}

public class WaitForCaption(ICaption caption, float extraTime = 0) : Wait
{
    float remaining = extraTime;

    public override bool KeepWaiting
    {
        get
        {
            remaining = MathF.Max(remaining - Clock.Delta, 0);
            return caption.IsBusyFading || remaining > 0;
        }
    }
}
