namespace Clv.UI.Modern;

/// <summary>A scrolling column of texts: new ones appear at its lower end, one after another.</summary>
public class TextStack : Behaviour
{
    public delegate void LinkHandler(TextStackElement element, string linkId);

    public static float minFontSize = 10, maxFontSize = 100;
    public static float speedMultiplier = 1;
    public static float alphaSpeed = 4;
    public static float smoothingFactor = 0.1f;
    public static float maxScrollSpeed = 30;
    public static float appearDelay = 0.4f;
    public static float colorChangeDuration = 0.1f;

    public Action onClickEmpty = delegate { };
    public Action contentHeightChanged = delegate { };
    public Action<TextStackElement> onElementClick = delegate { };
    public Action<TextStackElement> onElementSelected = delegate { };
    public Action<TextStackElement> onElementActivated = delegate { };
    public LinkHandler onLinkSelected = delegate { };
    public LinkHandler onLinkActivated = delegate { };

    public List<TextStackElement> elements = [];
    public List<TextStackElement> elementsVisible = [];
    public List<TextStackElement> elementsInteractive = [];
    public List<TextStackElement> elementsUpdate = [];
    public List<TextStackElement> elementsUpdatePassive = [];
    public TextStackElement lastScrollElement, overflowScrollElement;
    public CanvasGroup canvasGroup;
    public ScrollView scrollRect;
    public ScrollRectWheel scrollRectWheel;
    public Rectangle rectTransform, viewRect, contentRect;
    public OverflowIndicator overflowIndicator;
    public FontAsset fontAsset;
    public int fontWeight = 400;
    public Vector4 padding;
    public float emptyHeight, contentHeight;
    public float fontSize, lineHeight;
    public bool isInteractive = true;
    public bool isScrollingAuto, isScrollingUser;
    public bool anchorToBottom = true, reflowOnResize = true;
    public bool initialized;
    public float scrollPosition, scrollTarget, scrollVelocity;
    public bool pauseElements { get; set; }
    public bool pauseForLayouting { get; set; }

    public float scaledSmoothingFactor => smoothingFactor / speedMultiplier;
    public float scaledMaxSpeed => lineHeight * maxScrollSpeed * speedMultiplier;
    public float scaledAlphaSpeed => alphaSpeed * speedMultiplier;
    public float scaledAppearDelay => appearDelay / speedMultiplier;
    public float scaledColorChangeDuration => colorChangeDuration / speedMultiplier;
    public Vector2 viewSize => default;
    public bool isScrollable => emptyHeight == 0;
    public bool isAnimating => false;
    public bool isPaused => pauseElements || pauseForLayouting;
    public bool isScrollAtEnd => false;

    public void Init() { }
    public void SelectFontWeight() { }
    public void CollectFontMetrics() { }
    public void SetPadding(Vector4 padding) { }
    public void SetFontAsset(FontAsset fontAsset) { }
    public void SetFontSize(float fontSize) { }
    public void SetFontSizeAnchored(float fontSize, Vector2 point) { }
    public void Rebuild() { }
    public void SetInteractiveState(bool state) { }
    public void UpdateScrollRectState() { }
    public void UpdatePauseState() { }

    public TextStackElement AddElement(string text, bool animate = true, float spaceAfter = -1, float spaceBefore = -1) => new Node("TextStackElement", node).Add<TextStackElement>();
    public void RemoveElement(TextStackElement element, bool animate = true, bool quick = false) { }
    public void Clear() { }
    public TextStackElement GetLastElement() => elements.Count == 0 ? null : elements[^1];
    public void RefreshContentHeight(bool expandOnly) { }
    public void QueueReflow(int index, bool expandOnly, bool trackScroll) { }
    public void ForceReflow(int index, bool expandOnly, bool trackScroll) { }
    public void Reflow() { }

    public void ScrollToEnd(bool user, bool immediate) { }
    public void ScrollToPosition(float position, bool user, bool immediate) { }
    public void ScrollByOffset(float offset, bool byLineHeight, bool user, bool immediate) { }
    public void ScrollToElement(TextStackElement element, float offset, bool user, bool immediate) { }
    public TextStackElement ScrollToNextElementInDirection(int direction, bool user, bool immediate) => null;
    public TextStackElement ScrollToNextElementInDirection(TextStackElement initialElement, int direction, bool user, bool immediate) => null;
    public TextStackElement ScrollToPreviousElement(bool user, bool immediate) => null;
    public TextStackElement ScrollToNextElement(bool user, bool immediate) => null;
    public TextStackElement ScrollToElementBefore(TextStackElement element, bool user, bool immediate) => null;
    public TextStackElement ScrollToElementAfter(TextStackElement element, bool user, bool immediate) => null;
    public float GetScrollPosition() => 0;
    public void SetScrollPosition(float position) { }
    public float GetLimitedScrollTarget() => 0;
    public void MaybeDoScroll(bool user, bool immediate) { }

    public void ConfigureOverflowIndicator() { }
    public void OverflowScroll(int direction) { }
    public void OverflowActionAbove() => OverflowScroll(-1);
    public void OverflowActionBelow() => OverflowScroll(1);
    public void OverflowHideDingbat() { }
    public void OverflowShowDingbat() { }
}
