namespace Clv.UI;

/// <summary>A table of texts: "{id}" or "{id/tid}" at the start of a line, and the English text up to the next one.</summary>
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

    /// <summary>Every text in the player's language.</summary>
    public void Load()
    {
        messages = [];
        // With a line end in front, the first header begins a line like all others.
        resourceString ??= "\n" + (Resources.Find<TextAsset>(resourceName)?.text ?? throw new MessageNotFoundException(resourceName));
        for (int header = resourceString.IndexOf("\n{"); header >= 0;)
        {
            int end = resourceString.IndexOf('}', header);
            if (end < 0) break;
            int next = resourceString.IndexOf("\n{", end);
            var names = resourceString[(header + 2)..end].Split('/');
            string id = names.Length > 1 ? names[0].Trim() : names[0], tid = names.Length > 1 ? names[1].Trim() : id;
            string us = resourceString[(end + 1)..(next < 0 ? resourceString.Length : next)].Trim();
            // A scene may ask something before it knows the language.
            string body = LocManager.main.Exists() ? LocUtility.PostprocessNonEnglishText(LocManager.main.Loc(us, tid)) : us;
            messages[id] = new Message(id, tid, us, body);
            header = next;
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

    /// <summary>At the start of every scene, so that a new language shows from there on.</summary>
    public static void ClearCache() => cached = [];
}

public class MessageNotFoundException(string message = null, Exception inner = null) : Exception(message, inner);
