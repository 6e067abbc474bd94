namespace Quindle;

/// <summary>The partner's platform as the game sees it: things that are made, asked and read by name.</summary>
public interface IPartnerBridge
{
    /// <summary>What stands for the running game.</summary>
    object Activity { get; }
    IPartnerObject Create(string name);
}

public interface IPartnerObject
{
    object Call(string operation, params object[] arguments);
    object Read(string field);
}

/// <summary>Handed over to be called back, on whatever thread the platform likes.</summary>
public interface IPartnerCallback
{
    void Invoke(string operation, params object[] arguments);
}

/// <summary>Completes a request with what the platform answers, once. An answer that cannot be read is an answer too, and nothing leaves the platform's thread.</summary>
public sealed class PartnerResponse<T>(Func<object[], T> read, T unreadable) : IPartnerCallback
{
    readonly TaskCompletionSource<T> pending = new(TaskCreationOptions.RunContinuationsAsynchronously);

    public Task<T> Result => pending.Task;

    public void Invoke(string operation, params object[] arguments)
    {
        try
        {
            pending.TrySetResult(read(arguments));
        }
        catch (Exception failure)
        {
            QdLog.Log($"{operation} could not be read: {failure.Message}");
            pending.TrySetResult(unreadable);
        }
    }
}

/// <summary>The wrapper's own lines in the log; from any thread.</summary>
public static class QdLog
{
    public static void Log(object message) => Engine.Log.Info(message?.ToString() ?? "");
}
