/*
 * Stands in for a conversation window without drawing anything. The coroutines that would show
 * something add an entry to Log instead, and those that need the player take the next item from
 * Answers. A test fills Answers beforehand, runs the conversation and compares the result of
 * TakeLog. Log, Answers and ReadingTime are static, so what one test leaves in them is seen by the
 * next.
 */
using Clv;

namespace Tests.Dialog;

/// <summary>Records a conversation as a list of texts, and gives the answers that were prepared.</summary>
class FakeConversation : BaseConversation
{
    public static readonly List<string> Log = [];
    /// <summary>What to choose: a part of an option's text, or the scene of a link.</summary>
    public static readonly Queue<string> Answers = new();
    /// <summary>Seconds until the player presses a "More" button.</summary>
    public static float ReadingTime;

    /// <summary>
    /// Empties the log as it reads it, so a second call returns just what was added in between.
    /// </summary>
    public static string TakeLog()
    {
        string all = string.Join("; ", Log);
        Log.Clear();
        return all;
    }

    public override bool CanFocus { get; set; }
    public override bool IsFocused { get; set; }
    public override void SetUpComponents() => Log.Add("begins");
    public override void ApplyWindowConfig(DialogWindowConfig config) { }
    public override void ClearHistory() => Log.Add("cleared");
    public override void SetupZaveriPrinter(ITypewriterBuffer typewriterBuffer) { }
    public override void Focus() { }
    public override void Unfocus() { }
    public override void SetContentPosition(Vector3 newPos) { }
    public override string FormatHyperlinks(string text) => text.Replace("hyperlink", "link");

    /// <summary>
    /// As an iterator, this logs when the coroutine is first advanced, not when it is called. The
    /// text passed in is already built at the call.
    /// </summary>
    static IEnumerator<Wait> Show(string entry)
    {
        Log.Add(entry);
        yield return null;
    }

    public override IEnumerator<Wait> AnimateOpening() => Show("opens");
    public override IEnumerator<Wait> CleanUp() => Show("closes");
    public override IEnumerator<Wait> ShowDivider() => Show("divider");
    public override IEnumerator<Wait> ShowMoreButton()
    {
        Log.Add("more");
        yield return Wait.Seconds(ReadingTime);
    }

    public override IEnumerator<Wait> ShowEndConversationButton() => Show("end: " + endButtonText);
    public override IEnumerator<Wait> ShowLine(DialogLine line, string speakerLabel, string text, ConversationElement nextThing) =>
        Show($"{speakerLabel}{text} > {nextThing}");

    public override IEnumerator<Wait> WaitForHyperlink(DialogLine line)
    {
        yield return null;
        // Setting sceneName is what following a link amounts to here. Dequeue throws if the test
        // prepared too few answers.
        sceneName = Answers.Dequeue();
    }

    public override IEnumerator<Wait> ShowOptions(DialogOption[] options)
    {
        Log.Add("asks " + string.Join(" / ", options.Select(FormatOption)));
        yield return null;
        string answer = Answers.Dequeue();
        // The first option containing the answer wins, with case respected, and First throws if
        // none does. The choice is made before the entry is added, so anything Choose logs comes
        // earlier.
        Log.Add("chose " + ChooseDialogOption(options.First(option => option.text.Contains(answer))));
    }

    public override string ChooseDialogOption(DialogOption option)
    {
        Choose(option);
        return GetInsertedText(option);
    }
}
