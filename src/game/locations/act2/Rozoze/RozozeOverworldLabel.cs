/*
 * Keeps the given text in ShowLabel, while HideLabel clears Subtitler's area label and leaves that
 * text in place.
 */
namespace Clv;

/// <summary>The name of the area below.</summary>
public class RozozeOverworldLabel : VexelBehavior
{
    [Singleton] public static RozozeOverworldLabel main;
    public string text = "";

    public void ShowLabel(string newText)
    {
        if (newText != text) text = newText;
    }

    public void HideLabel() => Subtitler.main.ClearAreaLabel();
}
