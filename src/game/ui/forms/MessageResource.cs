namespace Clv.UI;

/// <summary>A table of texts. A line that begins with "{id}" or "{id/tid}" starts an entry, whose English text extends to the next entry.</summary>
public class MessageResource
{
    static Dictionary<string, MessageResource> cached = [];

    public readonly string resourceName;
    public Dictionary<string, Message> messages = [];
    public bool messagesLoaded;
    string resourceString;

    public MessageResource(string resourceName, bool preload = false)
    {
        this.resourceName = resourceName;
        if (preload) Load();
    }

    /// <summary>Reads all texts and translates them into the player's language.</summary>
    public void Load()
    {
        messages = [];
        // The line break in front makes the first header look like all others.
        resourceString ??= "\n" + (Resources.Find<TextAsset>(resourceName)?.Text ?? throw new MessageNotFoundException(resourceName));
        for (int header = resourceString.IndexOf("\n{"); header >= 0;)
        {
            int headerEnd = resourceString.IndexOf('}', header);
            if (headerEnd < 0) break;
            int nextHeader = resourceString.IndexOf("\n{", headerEnd);
            var ids = resourceString[(header + 2)..headerEnd].Split('/');
            string id = ids.Length > 1 ? ids[0].Trim() : ids[0], tid = ids.Length > 1 ? ids[1].Trim() : id;
            string us = resourceString[(headerEnd + 1)..(nextHeader < 0 ? resourceString.Length : nextHeader)].Trim();
            // A scene may show a message before the language is known.
            string body = LocManager.main.Exists() ? LocUtility.PostprocessNonEnglishText(LocManager.main.Loc(us, tid)) : us;
            messages[id] = new Message(id, tid, us, body);
            header = nextHeader;
        }
        messagesLoaded = true;
    }

    public Message GetMessage(string messageId)
    {
        if (!messagesLoaded) Load();
        return messages.TryGetValue(messageId, out var message) ? message : throw new MessageNotFoundException($"{resourceName}/{messageId}");
    }

    public static MessageResource GetAndCacheResource(string resourceName) =>
        cached.TryGetValue(resourceName, out var resource) ? resource : cached[resourceName] = new MessageResource(resourceName);

    /// <summary>Called at the start of every scene, so that a new language takes effect.</summary>
    public static void ClearCache() => cached = [];
}

public class MessageNotFoundException(string message = null, Exception inner = null) : Exception(message, inner);
