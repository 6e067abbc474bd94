using System.Text.RegularExpressions;

namespace Clv;

/// <summary>Shows a conversation as a growing column of text. Text that has been read is dimmed.</summary>
public partial class ModernConversation : BaseConversation
{
    /// <summary>Distance that a pointer may move and still count as unmoved, in pixels. A finger may move further.</summary>
    public float stationaryPixelThreshold = 5;
    /// <summary>Maximum duration of a click, in seconds.</summary>
    public float stationaryTimeThreshold = 0.5f;
    /// <summary>A pointer that has not moved since options appeared can choose an option after this many seconds.</summary>
    public float readingTime = 1;
    public float backlogAlpha = 0.5f, backlogAlphaSpeed = 0.5f;
    public bool spaceBetweenOptions = true;

    public DialogView view;
    public DialogWindow window;
    public DialogWindowOptions options;
    public TextStack textStack;
    /// <summary>The first element since the player's last input. The view scrolls to it.</summary>
    public TextStackElement scrollElement;
    public bool collectScrollElement = true;
    public string pendingHyperlink;
    public int firstUnreadElementIndex, backlogLastIndex;
    /// <summary>Whether the next scroll is the first one, which is not animated.</summary>
    public bool initialScroll = true;
    public bool readyForUserInput;
    /// <summary>Whether the last element needs space below it as soon as another element follows.</summary>
    public bool needTrailingLineBreak;

    bool isPressTracked, windowClickedAnywhere;
    double pressTime;
    Vector2 pressPosition;

    public override bool CanFocus { get; set; }
    public override bool IsFocused { get; set; }
    public bool isAnimating => textStack.isAnimating || window.isAnimating;
    public bool blockInteraction => InputManager.main.OrNull()?.escaped == true;

    // ---- window

    public override void SetUpComponents()
    {
        window = DialogWindow.Create("DialogWindow");
        window.SetVisibleState(false, false, false);
        window.onClickAnywhere += OnWindowClickAnywhere;
        textStack = window.textStack;
        textStack.Init();
        textStack.SetFontAsset(LocManager.main.activeLanguage.modernFontAsset);
        textStack.onLinkSelected += OnLinkSelected;
        textStack.onLinkActivated += OnLinkActivated;
        ReadyForUserInput(false);
    }

    public override void ApplyWindowConfig(DialogWindowConfig config)
    {
        options = config.modern;
        window.ApplyOptions(options);
        window.ForceLayoutUpdate(false);
        if (!options.shiftView) return;
        view = DialogView.GetInstance();
        view.SetReference(window);
    }

    public override IEnumerator<Wait> AnimateOpening()
    {
        if (!options.shiftView) yield break;
        view.EnterView(-1, false);
        if (window.layout.IsAnchored())
        {
            window.SetVisibleState(true, false, true);
            textStack.pauseElements = true;
        }
        if (window.layout.IsAnchoredLengthwise()) yield break;
        while (view.isAnimating) yield return null;
    }

    public override IEnumerator<Wait> CleanUp()
    {
        if (options.shiftView && window.layout.IsAnchored())
        {
            view.ExitView(-1, false, true);
            yield return StartCoroutine(CloseWindow());
            while (view.isAnimating) yield return null;
            window.node.Destroy();
            yield break;
        }
        yield return StartCoroutine(CloseWindow());
        window.node.Destroy();
        // Keep the view shifted while the player is still engaged with an actor.
        if (!options.shiftView || Actor.current.Exists()) yield break;
        view.ExitView(-1, false, true);
        while (view.isAnimating) yield return null;
    }

    IEnumerator<Wait> CloseWindow()
    {
        window.Close(true);
        while (window.isVisible) yield return null;
    }

    public override void ClearHistory() => textStack.Clear();
    public override void SetupZaveriPrinter(ITypewriterBuffer typewriterBuffer) { }
    public override void Focus() { }
    public override void Unfocus() { }
    public override void SetContentPosition(Vector3 newPos) { }

    // ---- text

    /// <summary>Converts tags for colour and alignment to those of Modern text.</summary>
    public static string RewriteRichTextTagsForModernText(string text) =>
        AlignmentTagEnd().Replace(AlignmentTag().Replace(ColourTag().Replace(text, "<color=#$1>"), "<align=$1>"), "</align>");

    [GeneratedRegex("<color value=\"#([0-9a-fA-F]+)\">")]
    private static partial Regex ColourTag();
    [GeneratedRegex("<(center|right)>")]
    private static partial Regex AlignmentTag();
    [GeneratedRegex("</(center|right)>")]
    private static partial Regex AlignmentTagEnd();

    public TextStackElement AddText(string text, bool spaceAfter) => AddTextWithoutLocFixes(LocManager.main.FinalLocStringFixes(text), spaceAfter);
    public TextStackElement AddTextWithoutLocFixes(string text, bool spaceAfter) => textStack.AddElement(text, true, spaceAfter ? 1 : 0, 0);
    public TextStackElement GetLastElement() => textStack.GetLastElement();

    public void AddTrailingLineBreakIfNeeded()
    {
        if (!needTrailingLineBreak) return;
        needTrailingLineBreak = false;
        GetLastElement().spaceAfter = 1;
    }

    /// <summary>Dims the elements up to the last one, which <paramref name="indexOffset"/> can shift.</summary>
    public void MarkBacklog(int indexOffset)
    {
        backlogLastIndex = textStack.elements.Count - 1 + indexOffset;
        for (int i = backlogLastIndex; i >= 0; i--)
        {
            var element = textStack.elements[i];
            if (element.isInteractive) continue;
            if (element.alpha != 1) break;
            element.SetAlpha(backlogAlpha, true, backlogAlphaSpeed * TextStack.speedMultiplier);
        }
        firstUnreadElementIndex = backlogLastIndex + 1;
    }

    public void MarkUnreadElements() => window.MarkUnreadElements(firstUnreadElementIndex);

    public void ScrollToElement(TextStackElement fallbackElement)
    {
        if ((scrollElement.OrNull() ?? fallbackElement) is { } target) textStack.ScrollToElement(target, 0, false, initialScroll);
        scrollElement = null;
        initialScroll = false;
    }

    // ---- player input

    /// <summary>Indicates more text below only while the player is expected to act.</summary>
    public void ReadyForUserInput(bool ready)
    {
        readyForUserInput = ready;
        textStack.overflowIndicator?.below?.SetVisibleState(ready, false);
    }

    public IEnumerator<Wait> WaitForAnimation()
    {
        while (isAnimating) yield return null;
    }

    /// <summary>Scrolls to the new text and waits until it has appeared. Only then can the player act.</summary>
    IEnumerator<Wait> RevealNewText(TextStackElement fallbackElement = null, bool scrollToEnd = false)
    {
        MarkUnreadElements();
        ScrollToElement(fallbackElement);
        if (scrollToEnd) textStack.ScrollToEnd(false, false);
        yield return StartCoroutine(WaitForAnimation());
        ReadyForUserInput(true);
    }

    void ResumeElements()
    {
        ReadyForUserInput(false);
        textStack.pauseElements = false;
    }

    /// <summary>Whether the player continued by a short, still click, on the window or beside it. Has to be called every frame while that is possible.</summary>
    public bool MoreRequested()
    {
        if (!clickAnywhere || blockInteraction) return false;
        if (Touches.tapped && textStack.isScrollAtEnd && windowClickedAnywhere) return FinishPress(true);
        if (!Pointer.enabled) return false;
        var press = Pointer.current;
        if (!isPressTracked && press.WasPressedThisFrame)
        {
            isPressTracked = true;
            pressTime = Clock.RealTime;
            pressPosition = press.Position;
            windowClickedAnywhere = false;
        }
        if (!isPressTracked || !press.WasReleasedThisFrame) return false;
        float maxDistance = press == PointerDevice.Touch ? MathF.Max(stationaryPixelThreshold, CanvasEvents.DragDistance) : stationaryPixelThreshold;
        bool isClick = Vector2.Distance(press.Position, pressPosition) <= maxDistance && Clock.RealTime - pressTime <= stationaryTimeThreshold;
        return FinishPress(isClick && textStack.isScrollAtEnd && windowClickedAnywhere);

        bool FinishPress(bool requested)
        {
            ResetPress();
            return requested;
        }
    }

    protected void ResetPress() => isPressTracked = windowClickedAnywhere = false;

    void OnWindowClickAnywhere() => windowClickedAnywhere = true;
    void OnLinkSelected(TextStackElement element, string linkId) => AudioManager.PlayHoverSound();

    void OnLinkActivated(TextStackElement element, string linkId)
    {
        pendingHyperlink = linkId;
        AudioManager.PlayClickSound();
    }
}
