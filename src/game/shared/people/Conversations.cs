namespace Clv;

/// <summary>Conversations that are started by the code of a scene: <c>StartCoroutine(Conversations.Play(conversation))</c>.</summary>
public static class Conversations
{
    /// <summary>
    /// Waits until no other conversation is running, starts this one, and ends with it. A conversation that cannot be read ends at once.
    /// Lock the player in <paramref name="onStarted"/> and not before, or an unreadable conversation would leave the player locked.
    /// </summary>
    public static IEnumerator<Wait> Play(TextAsset conversation, Action<DialogWindowConfig> configure = null, Action onStarted = null)
    {
        if (conversation == null || !DialogManager.main.Exists()) yield break;
        while (DialogManager.main.dialogRunning) yield return null;
        var runningConversation = Start(conversation, configure);
        if (runningConversation.Exists()) onStarted?.Invoke();
        while (runningConversation.Exists()) yield return null;
    }

    static BaseConversation Start(TextAsset conversation, Action<DialogWindowConfig> configure)
    {
        try
        {
            var newConversation = DialogManager.main.Conversation(conversation);
            if (newConversation == null || configure == null) return newConversation;
            var config = DialogWindowConfig.GetFormatDefaults(newConversation.format);
            configure(config);
            newConversation.ConfigureWindow(config);
            return newConversation;
        }
        catch (Exception failure)
        {
            Log.Failure(failure, conversation.Name);
            return null;
        }
    }
}
