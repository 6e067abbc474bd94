namespace Clv;

/// <summary>Conversations that locations start by themselves: <c>Run(Talks.Say(conversation))</c>.</summary>
public static class Conversations
{
    /// <summary>Waits until nobody else talks, begins, and ends with the conversation. One that cannot be read is over at once, so that nobody is held by it:
    /// who takes the player in hand does it when the talk has begun.</summary>
    public static IEnumerator<Wait> Play(TextAsset conversation, Action<DialogWindowConfig> configure = null, Action begun = null)
    {
        if (conversation == null || !DialogManager.main.Exists()) yield break;
        while (DialogManager.main.dialogRunning) yield return null;
        var talk = Begin(conversation, configure);
        if (talk.Exists()) begun?.Invoke();
        while (talk.Exists()) yield return null;
    }

    static BaseConversation Begin(TextAsset conversation, Action<DialogWindowConfig> configure)
    {
        try
        {
            var talk = DialogManager.main.Conversation(conversation);
            if (talk == null || configure == null) return talk;
            var config = DialogWindowConfig.GetFormatDefaults(talk.format);
            configure(config);
            talk.ConfigureWindow(config);
            return talk;
        }
        catch (Exception failure)
        {
            Log.Failure(failure, conversation.name);
            return null;
        }
    }
}
