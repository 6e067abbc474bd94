namespace Clv.UI;

/// <summary>A table of texts: "{id}" or "{id/tid}" at the start of a line, and the English text up to the next one.</summary>
public class MessageResource
{
    public readonly string resourceName;
    public Dictionary<string, Message> messages = [];
    public bool messagesLoaded;

    public MessageResource(string resourceName, bool preload = false)
    {
        this.resourceName = resourceName;
        if (preload) Load();
    }

    public void Load() { }
    public Message GetMessage(string messageId) => default;
    public static MessageResource GetAndCacheResource(string resourceName) => new(resourceName);
    public static void ClearCache() { }
}

public class MessageNotFoundException(string message = null, Exception inner = null) : Exception(message, inner);
