namespace Clv;

/// <summary>Conversations that locations start by themselves.</summary>
public static class Talks
{
    /// <summary>Starts a conversation; null when another one is running or the text cannot be read, so that nobody waits for its end.</summary>
    public static BaseConversation Start(TextAsset conversation, Action<DialogWindowConfig> configure = null)
    {
        if (conversation == null || !DialogManager.main.Exists()) return null;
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
