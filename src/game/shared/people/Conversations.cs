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
        var running = Start(conversation, configure);
        if (running.Exists()) onStarted?.Invoke();
        while (running.Exists()) yield return null;
    }

    static BaseConversation Start(TextAsset conversation, Action<DialogWindowConfig> configure)
    {
        try
        {
            var started = DialogManager.main.Conversation(conversation);
            if (started == null || configure == null) return started;
            var config = DialogWindowConfig.GetFormatDefaults(started.format);
            configure(config);
            started.ConfigureWindow(config);
            return started;
        }
        catch (Exception failure)
        {
            Log.Failure(failure, conversation.name);
            return null;
        }
    }
}
