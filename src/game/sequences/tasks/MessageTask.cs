namespace Clv;

/// <summary><c>Message node method [text or Wait]</c>: calls a method by name. With "Wait", the method receives a <see cref="Response"/>, and has to call it when its work is done.</summary>
public class MessageTask : BlockingTask
{
    public delegate void Response();

    public Node targetObject;

    public override void Dispatch()
    {
        if (args.Count < 2)
        {
            ReportError("game object and message name required: ");
            return;
        }
        targetObject = Find(0, "target game object not found: ");
        if (targetObject == null) return;
        if (args.Count == 3 && args[2] == "Wait")
        {
            if (!targetObject.Send(args[1], (Response)Complete)) Log.Error($"{targetObject} has no method {args[1]} that takes a response: {raw}");
            return;
        }
        targetObject.Send(args[1], args.Count == 3 ? args[2] : null);
        Complete();
    }
}
