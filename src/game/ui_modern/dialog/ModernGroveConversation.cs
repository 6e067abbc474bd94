namespace Clv;

/// <summary>One of two conversations that are shown side by side. One of them has the focus.</summary>
public class ModernGroveConversation : ModernConversation
{
    /// <summary>Switches to the other conversation. Set by the location with the two conversations, as long as it is loaded.</summary>
    public static Action ToggleFocus;

    public override void Focus() => IsFocused = clickAnywhere = true;
    public override void Unfocus()
    {
        IsFocused = clickAnywhere = false;
        // The press that selected the other conversation must not count in this conversation.
        ResetPress();
    }

    /// <summary>The window stays open until both conversations have ended.</summary>
    public override IEnumerator<Wait> CleanUp()
    {
        yield return null;
    }

    public override IEnumerator<Wait> End(bool debug)
    {
        ToggleFocus?.Invoke();
        if (GetLastElement() is { } endButton) textStack.RemoveElement(endButton, false, false);
        FinishConversation(debug);
        yield return null;
    }
}
