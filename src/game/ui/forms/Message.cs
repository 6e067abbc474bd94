namespace Clv.UI;

/// <summary>A text of the interface: ID, translation key, English original and displayed text.</summary>
public struct Message(string id, string tid, string us, string body)
{
    public string id = id, tid = tid, us = us, body = body;

    public static implicit operator Message(string text) => new(null, null, null, text);
    public static implicit operator string(Message message) => message.body;
    public override readonly string ToString() => body ?? "";

    public static Message Get(string resourceName, string messageId) => MessageResource.GetAndCacheResource(resourceName).GetMessage(messageId);

    /// <summary>Finds a message by "table/id".</summary>
    public static Message Get(string messageLocation)
    {
        var parts = messageLocation.Split('/');
        return Get(parts[0].Trim(), parts[^1].Trim());
    }
}
