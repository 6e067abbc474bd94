/*
 * Plays a made-up conversation into the TextStack on its own node. Start prepares the stack and
 * runs Fill as a coroutine, which adds the lines with a pause after each and then the options
 * together. A click on an option goes to Choose, which clears away the others.
 */
namespace Clv.UI.Modern;

/// <summary>Fills a text stack like a conversation: line by line, then with options.</summary>
public class TextStackDemo : Behaviour
{
    /// <summary>
    /// One entry per line of text. Split trims them and drops blank ones.
    /// </summary>
    public string lines = "", options = "";
    public float pause = 0.6f;

    protected override void Start()
    {
        var stack = Get<TextStack>();
        stack.SetFontAsset(LocManager.main.activeLanguage.modernFontAsset);
        stack.SetPadding(new Vector4(48, 48, 48, 48));
        stack.onClickEmpty += () => stack.ScrollByOffset(3, true, true, false);
        StartCoroutine(Fill(stack));
    }

    IEnumerator<Wait> Fill(TextStack stack)
    {
        foreach (string line in Split(lines))
        {
            stack.AddElement(LocManager.main.FinalLocStringFixes(line), true, 0.5f, 0);
            stack.ScrollToEnd(false, false);
            yield return Wait.Seconds(pause);
        }
        foreach (string option in Split(options))
        {
            var element = stack.AddElement(LocManager.main.FinalLocStringFixes(option), true, 0, 0);
            // The element is declared inside the loop, so each handler keeps its own option.
            element.SetInteractive(() => Choose(stack, element));
        }
        stack.ScrollToEnd(false, false);
    }

    static string[] Split(string text) => text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    static void Choose(TextStack stack, TextStackElement chosen)
    {
        // Iterates over a copy, because removing an element may change the collection. Elements
        // with links stay.
        foreach (var element in stack.elementsInteractive.ToArray())
            if (element != chosen && !element.hasLinks) stack.RemoveElement(element);
        // The chosen text remains in the stack but can't be chosen again.
        chosen.ClearInteractive();
    }
}
