namespace Clv;

/// <summary>Conversations that are started by the code of a scene: <c>StartCoroutine(Conversations.Play(conversation))</c>.</summary>
public static class Conversations
{
    /// <summary>
    /// Waits until no other conversation is running, starts this one, and ends with it. A conversation that cannot be read ends at once.
    /// Lock the player in <paramref name="begun"/> and not before, or an unreadable conversation would leave the player locked.
    /// </summary>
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
