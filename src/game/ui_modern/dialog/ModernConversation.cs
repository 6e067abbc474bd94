using System.Text.RegularExpressions;

namespace Clv;

/// <summary>Shows a conversation as a growing column of text. What has been read grows dim.</summary>
public partial class ModernConversation : BaseConversation
{
    /// <summary>A press that moves further, in pixels, or lasts longer, in seconds, is no click.</summary>
    public float stationaryPixelThreshold = 5, stationaryTimeThreshold = 0.5f;
    public float backlogAlpha = 0.5f, backlogAlphaSpeed = 0.5f;
    public bool spaceBetweenOptions = true;

    public DialogView view;
    public DialogWindow window;
    public DialogWindowOptions options;
    public TextStack textStack;
    /// <summary>The first text since the player last answered: the view goes there.</summary>
    public TextStackElement scrollElement;
    public bool collectScrollElement = true;
    public string pendingHyperlink;
    public int firstUnreadElementIndex, backlogLastIndex;
    /// <summary>The first scroll jumps.</summary>
    public bool initialScroll = true;
    public bool readyForUserInput;
    /// <summary>The last text gets its space when something follows it.</summary>
    public bool needTrailingLineBreak;

    bool pressTracked, windowClickedAnywhere;
    double pressTime;
    Vector2 pressPosition;

    public override bool CanFocus { get; set; }
    public override bool IsFocused { get; set; }
    public bool isAnimating => textStack.isAnimating || window.isAnimating;
    public bool blockInteraction => InputManager.main.OrNull()?.escaped == true;

    // ---- the window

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
        // While the player still stands with somebody, the view stays there too.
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

    // ---- texts

    /// <summary>Colours and places in the line as the Modern text knows them.</summary>
    public static string RewriteRichTextTagsForModernText(string text) =>
        SideTagEnd().Replace(SideTag().Replace(ColourTag().Replace(text, "<color=#$1>"), "<align=$1>"), "</align>");

    [GeneratedRegex("<color value=\"#([0-9a-fA-F]+)\">")]
    private static partial Regex ColourTag();
    [GeneratedRegex("<(center|right)>")]
    private static partial Regex SideTag();
    [GeneratedRegex("</(center|right)>")]
    private static partial Regex SideTagEnd();

    public TextStackElement AddText(string text, bool spaceAfter) => AddTextWithoutLocFixes(LocManager.main.FinalLocStringFixes(text), spaceAfter);
    public TextStackElement AddTextWithoutLocFixes(string text, bool spaceAfter) => textStack.AddElement(text, true, spaceAfter ? 1 : 0, 0);
    public TextStackElement GetLastElement() => textStack.GetLastElement();

    public void AddTrailingLineBreakIfNeeded()
    {
        if (!needTrailingLineBreak) return;
        needTrailingLineBreak = false;
        GetLastElement().spaceAfter = 1;
    }

    /// <summary>Dims everything up to the last text.</summary>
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

    // ---- the player's turn

    /// <summary>While the player is waited for, a mark shows whether there is more below.</summary>
    public void ReadyForUserInput(bool ready)
    {
        readyForUserInput = ready;
        textStack.overflowIndicator?.below?.SetVisibleState(ready, false);
    }

    public IEnumerator<Wait> WaitForAnimation()
    {
        while (isAnimating) yield return null;
    }

    /// <summary>Shows what has been added and lets it settle before the player is waited for.</summary>
    IEnumerator<Wait> Present(TextStackElement fallbackElement = null, bool toEnd = false)
    {
        MarkUnreadElements();
        ScrollToElement(fallbackElement);
        if (toEnd) textStack.ScrollToEnd(false, false);
        yield return StartCoroutine(WaitForAnimation());
        ReadyForUserInput(true);
    }

    void Resume()
    {
        ReadyForUserInput(false);
        textStack.pauseElements = false;
    }

    /// <summary>Whether the player asked to go on by a short, still click on the window. Asked once a frame while that is possible.</summary>
    public bool MoreRequested()
    {
        if (!clickAnywhere || blockInteraction) return false;
        if (Touches.tapped && textStack.isScrollAtEnd && windowClickedAnywhere) return Answer(true);
        if (!Pointer.enabled) return false;
        var press = Pointer.current;
        if (!pressTracked && press.wasPressedThisFrame)
        {
            pressTracked = true;
            pressTime = Clock.RealTime;
            pressPosition = press.position;
            windowClickedAnywhere = false;
        }
        if (!pressTracked || !press.wasReleasedThisFrame) return false;
        float reach = press == PointerDevice.Touch ? MathF.Max(stationaryPixelThreshold, CanvasEvents.DragDistance) : stationaryPixelThreshold;
        bool click = Vector2.Distance(press.position, pressPosition) <= reach && Clock.RealTime - pressTime <= stationaryTimeThreshold;
        return Answer(click && textStack.isScrollAtEnd && windowClickedAnywhere);

        bool Answer(bool requested)
        {
            ForgetPress();
            return requested;
        }
    }

    protected void ForgetPress() => pressTracked = windowClickedAnywhere = false;

    void OnWindowClickAnywhere() => windowClickedAnywhere = true;
    void OnLinkSelected(TextStackElement el, string linkId) => AudioManager.PlayHoverSound();

    void OnLinkActivated(TextStackElement el, string linkId)
    {
        pendingHyperlink = linkId;
        AudioManager.PlayClickSound();
    }
}
