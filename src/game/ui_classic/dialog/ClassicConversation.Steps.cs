namespace Clv;

// Steps of a conversation: lines, links, buttons and options.
public partial class ClassicConversation
{
    static string ApplyLocFixes(string text) => LocManager.main.FinalLocStringFixes(text);

    IEnumerator<Wait> WaitUntilTyped()
    {
        do yield return null;
        while (area.busy);
    }

    public override IEnumerator<Wait> ShowLine(DialogLine line, string speakerLabel, string text, ConversationElement nextThing)
    {
        if (window.Exists())
        {
            window.speaker = Faces.FindCharacter(line.speakerName);
            window.ReconsiderPlacement();
        }
        // Commit the text so far: once a link is chosen, only this line must be cleared.
        if (line.hasHyperLinks) area.Commit();
        area.Queue(ApplyLocFixes(speakerLabel + text));
        area.Queue("\n");
        lastPrintWasOption = false;
        lastParagraphLineCount = GetLineCount(ApplyLocFixes(text));
        UpdateWindowLines(lastParagraphLineCount);
        if (line.hasHyperLinks)
        {
            linkedText = text;
            yield return StartCoroutine(WaitUntilTyped());
            yield break;
        }
        area.Queue("\n");
        yield return StartCoroutine(WaitUntilTyped());
        area.Commit();
        yield return null;
    }

    /// <summary>Text of the line whose links wait for the player's choice.</summary>
    string linkedText;

    /// <summary>Waits until the player chooses a link, which names the next scene of the conversation. Then writes the line again without links and without the speaker's name.</summary>
    public override IEnumerator<Wait> WaitForHyperlink(DialogLine line)
    {
        string answer;
        while ((answer = area.Response()) == null) yield return null;
        DebugManager.Log($"clicked hyperlink: '{answer}'", DebugMask.Dialog);
        sceneName = answer;
        lastSpeakerName = "";
        area.Clear();
        area.Write(ApplyLocFixes(TextUtils.StripSpecificTag(linkedText, "link")) + "\n\n");
        yield return null;
        area.Commit();
        yield return null;
    }

    public override IEnumerator<Wait> ShowMoreButton()
    {
        WriteButton("*more", DialogManager.DEFAULT_MORE_BUTTON_TEXT);
        yield return null;
        // The press that sped up the line must not continue the conversation as well.
        while (IsPressedAnywhere) yield return null;
        while (area.Response() == null && !IsPressedAnywhere && !(Touches.tapped && MayClickAnywhere)) yield return null;
        if (Pointer.enabled) AudioManager.PlayClickSound();
        area.Clear();
        area.press = false;
    }

    void WriteButton(string answer, string text)
    {
        UpdateWindowLines(lastParagraphLineCount + 2);
        area.Write($"<centerSymbol><link={answer}>{text}</link></centerSymbol>");
    }

    bool MayClickAnywhere => clickAnywhere && InputManager.main.OrNull()?.escaped != true;
    bool IsPressedAnywhere => MayClickAnywhere && Pointer.enabled && Pointer.pressed;

    public override IEnumerator<Wait> ShowEndConversationButton()
    {
        WriteButton("*end", ApplyLocFixes(endButtonText));
        do yield return null;
        while (area.Response() == null);
    }

    // ---- options

    public override IEnumerator<Wait> ShowOptions(DialogOption[] options)
    {
        var texts = options.Select((option, i) => ApplyAlignment(option, $"<link=*{i}>{ApplyLocFixes(FormatOption(option))}</link>") + (i == options.Length - 1 && !option.dividerAfter ? "" : "\n")).ToList();
        totalOptionLineCount += texts.Sum(GetLineCount) + options.Count(option => option.dividerAfter);
        UpdateWindowLines(totalOptionLineCount);
        // A window that grows wraps its text again in the next frame.
        yield return null;
        // Scroll before the first option is typed. Otherwise, each option would move the previous ones away from under the pointer.
        area.ScrollAhead(texts.Sum(text => GetLineCount(text) - 1) + options.Count(option => option.dividerAfter));
        for (int i = 0; i < options.Length; i++)
        {
            area.Queue(texts[i]);
            if (options[i].dividerAfter) yield return StartCoroutine(ShowDivider());
            yield return null;
        }
        while (area.busy) yield return null;
        Gamepad.StopRepeats();
        EventManager.TriggerEventSafely("dialog-waiting-for-player");
        area.Reflow();
        int chosen;
        while (!TryGetChosenOption(out chosen)) yield return null;
        EventManager.TriggerEventSafely("dialog-done-waiting-for-player");
        if (InputManager.device == InputManager.Device.Mouse) AudioManager.PlayClickSound();
        area.Clear();
        ChooseDialogOption(options[chosen]);
        yield return StartCoroutine(WaitUntilTyped());
        area.Commit();
        if (options[chosen].insertedText != "") area.Write("\n\n");
        yield return StartCoroutine(WaitUntilTyped());
    }

    bool TryGetChosenOption(out int chosen)
    {
        chosen = -1;
        if (area.Response() is not { } answer) return false;
        DebugManager.Log($"selected option '{answer}'.", DebugMask.Dialog);
        // Only options have a number; other links in the text are no answer.
        return int.TryParse(answer[1..], out chosen);
    }

    static string ApplyAlignment(DialogOption option, string text) => option.center ? $"<center>{text}</center>" : text;

    public override IEnumerator<Wait> ShowDivider()
    {
        yield return null;
        area.Queue($"<centerSymbol><color={ColorUtils.ToHex(ColorTheme.option)}>{DialogManager.DEFAULT_DIVIDER_TEXT}</color></centerSymbol>\n");
    }

    public override string ChooseDialogOption(DialogOption option)
    {
        Choose(option);
        string text = ApplyLocFixes(GetInsertedText(option));
        // The next line then shows its speaker's name, even if it is the same speaker.
        if (option.insertedText != null && !option.insertedTextIsMissingSpeakerName) lastSpeakerName = "";
        if (text == "") return text;
        string separator = option.append ? " " : option.appendSingleSpace ? "\n" : !area.history.empty && lastPrintWasOption ? "\n\n" : "";
        area.Clear();
        area.Write(separator + ApplyAlignment(option, text));
        lastPrintWasOption = true;
        return text;
    }
}
