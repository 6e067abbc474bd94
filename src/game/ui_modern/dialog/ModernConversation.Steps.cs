namespace Clv;

// Steps of a conversation: lines, buttons and options.
public partial class ModernConversation
{
    public override IEnumerator<Wait> ShowLine(DialogLine line, string speakerLabel, string text, ConversationElement nextThing)
    {
        ReadyForUserInput(false);
        AddTrailingLineBreakIfNeeded();
        needTrailingLineBreak = nextThing == ConversationElement.Nothing;
        var element = AddText(RewriteRichTextTagsForModernText(speakerLabel + text), !needTrailingLineBreak);
        if (line.center) Centre(element);
        // Hold the line back until the player is asked to act, so that lines without a prompt between them appear together.
        textStack.pauseElements = true;
        if (collectScrollElement)
        {
            scrollElement = element;
            collectScrollElement = false;
        }
        AddDebugLocData(element, line.us, line.tid);
        yield return null;
    }

    public override IEnumerator<Wait> WaitForHyperlink(DialogLine line)
    {
        ResumeElements();
        yield return StartCoroutine(RevealNewText());
        while (pendingHyperlink == null) yield return null;
        ReadyForUserInput(false);
        sceneName = pendingHyperlink;
        pendingHyperlink = null;
        GetLastElement().ClearInteractive();
        collectScrollElement = true;
        MarkBacklog(0);
    }

    public override IEnumerator<Wait> ShowMoreButton()
    {
        ResumeElements();
        bool isSelected = false;
        var element = AddSymbolButton(Dingbats.More, () => isSelected = true);
        collectScrollElement = true;
        yield return StartCoroutine(RevealNewText());
        // Evaluate MoreRequested in every frame, also if the button was pressed: it has to see each press from its start.
        while (!(MoreRequested() | isSelected)) yield return null;
        ReadyForUserInput(false);
        element.ClearInteractive();
        textStack.RemoveElement(element, true, true);
        if (Pointer.enabled) AudioManager.PlayClickSound();
        yield return StartCoroutine(WaitForAnimation());
        MarkBacklog(0);
    }

    public override IEnumerator<Wait> ShowEndConversationButton()
    {
        ResumeElements();
        bool isSelected = false;
        AddSymbolButton(Dingbats.Dismiss, () => isSelected = true);
        yield return StartCoroutine(RevealNewText(scrollToEnd: true));
        while (!(MoreRequested() | isSelected)) yield return null;
        ReadyForUserInput(false);
        if (Pointer.enabled) AudioManager.PlayDismissSound();
    }

    /// <summary>Adds a symbol that acts as a button. It is hidden while there is more text below the view.</summary>
    TextStackElement AddSymbolButton(string symbol, Action response)
    {
        var element = AddTextWithoutLocFixes(Dingbats.WithFontTag(symbol), false);
        Centre(element);
        element.textMesh.alignVertical = AlignVertical.Midline;
        element.SetInteractive(response);
        element.onSelected += AudioManager.PlayHoverSound;
        element.hideOnOverflow = true;
        return element;
    }

    public override IEnumerator<Wait> ShowDivider()
    {
        yield return null;
    }

    public override IEnumerator<Wait> ShowOptions(DialogOption[] options)
    {
        ResumeElements();
        AddTrailingLineBreakIfNeeded();
        DialogOption chosen = null;
        TextStackElement chosenElement = null, lastElement = null;
        var buttons = new List<Button>();
        foreach (var option in options)
        {
            var element = lastElement = AddText(RewriteRichTextTagsForModernText(FormatOption(option)), spaceBetweenOptions && option != options[^1]);
            element.SetInteractive(() => (chosen, chosenElement) = (option, element));
            buttons.Add(element.button);
            if (option.center) Centre(element);
            element.onSelected += AudioManager.PlayHoverSound;
            AddDebugLocData(element, option.us, option.tid);
        }
        var ignoring = StartCoroutine(IgnoreRestingPointer(buttons));
        yield return StartCoroutine(RevealNewText(lastElement));
        Gamepad.StopRepeats();
        EventManager.TriggerEventSafely("dialog-waiting-for-player");
        while (chosen == null) yield return null;
        ignoring.Stop();
        if (Pointer.enabled) AudioManager.PlayClickSound();
        EventManager.TriggerEventSafely("dialog-done-waiting-for-player");
        ReadyForUserInput(false);
        yield return StartCoroutine(ShowChosenOption(chosen, chosenElement));
    }

    /// <summary>Disables the options until the pointer moves or they have been shown for <see cref="readingTime"/>.
    /// They may appear under the pointer that has just pressed "more": a second click would choose one before the player has read it.</summary>
    IEnumerator<Wait> IgnoreRestingPointer(List<Button> options)
    {
        foreach (var option in options) option.interactable = false;
        var startPosition = Pointer.current.Position;
        float shownTime = 0;
        while (shownTime < readingTime && !HasMoved())
        {
            yield return null;
            if (readyForUserInput) shownTime += Clock.RealDelta;
        }
        foreach (var option in options) option.interactable = true;

        bool HasMoved()
        {
            // Two taps of a finger or pen hardly ever hit the same pixel.
            float threshold = Pointer.current == PointerDevice.Mouse ? stationaryPixelThreshold : textStack.lineHeight * Canvas.Scale;
            return Vector2.Distance(Pointer.current.Position, startPosition) > threshold;
        }
    }

    /// <summary>Keeps the chosen option, or replaces it by its inserted text, which can be empty. Removes the other options.</summary>
    IEnumerator<Wait> ShowChosenOption(DialogOption option, TextStackElement element)
    {
        string text = ChooseDialogOption(option);
        // Only options with an inserted text or style are replaced. Others keep their text, even if choosing them has changed variables that it contains.
        bool isReplaced = option.ChangesWhenChosen && text != element.inputText;
        bool isKept = text != "" && !isReplaced;
        if (isKept) element.ClearInteractive();
        foreach (var other in textStack.elementsInteractive.ToArray()) textStack.RemoveElement(other, true, false);
        yield return StartCoroutine(WaitForAnimation());
        MarkBacklog(0);
        if (isReplaced)
        {
            scrollElement = AddTextWithoutLocFixes(text, true);
            if (option.center) Centre(scrollElement);
        }
        else
        {
            if (isKept && element.textStack != null) element.spaceAfter = 1;
            collectScrollElement = true;
        }
        yield return null;
    }

    public override string ChooseDialogOption(DialogOption option)
    {
        Choose(option);
        return LocManager.main.FinalLocStringFixes(RewriteRichTextTagsForModernText(GetInsertedText(option)));
    }

    static void Centre(TextStackElement element) => element.textMesh.align = Align.Center;

    static void AddDebugLocData(TextStackElement element, string us, string tid) => element.node.Add(new DebugLocData { locString = new StringToLocalize(us, tid) });
}
