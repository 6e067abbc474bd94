namespace Clv;

/// <summary>One of two conversations that stand side by side and take turns.</summary>
public class ModernGroveConversation : ModernConversation
{
    /// <summary>Set by the place that holds both, as long as it is there: lets the other one speak.</summary>
    public static Action toggleFocus;

    public override void Focus() => IsFocused = clickAnywhere = true;
    public override void Unfocus()
    {
        IsFocused = clickAnywhere = false;
        // The press that has chosen the other one ends there.
        ForgetPress();
    }

    /// <summary>The window stays until both are done.</summary>
    public override IEnumerator<Wait> CleanUp()
    {
        yield return null;
    }

    public override IEnumerator<Wait> End(bool debug)
    {
        toggleFocus?.Invoke();
        if (GetLastElement() is { } endButton) textStack.RemoveElement(endButton, false, false);
        FinishConversation(debug);
        yield return null;
    }
}
