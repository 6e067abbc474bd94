namespace Clv.UI.Modern;

/// <summary>Turns the wheel into smooth scrolling, line by line, while the pointer is over the scroll view.</summary>
public class ScrollRectWheel : Behaviour
{
    public bool scrollByLineHeight = true;
    public float lineHeight = -1;
    public float defaultScrollIncrement = 30;
    public float overscrollFactor = 1;
    public ScrollView scrollRect;
    public bool haveFocus, isScrolling;
    public float scrollPosition, scrollTarget, scrollVelocity, overscroll;
    public float smoothingFactor = 0.1f;
    public float maxScrollSpeed = 1000;
}
