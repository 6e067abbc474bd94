namespace Quindle;

/// <summary>Access to the partner's platform. Its objects are created, called and read by name.</summary>
public interface IPartnerBridge
{
    /// <summary>The platform's object for the running game.</summary>
    object Activity { get; }
    IPartnerObject Create(string name);
}

public interface IPartnerObject
{
    object Call(string method, params object[] arguments);
    object Read(string field);
}

/// <summary>Passed to the platform, which calls it on any thread.</summary>
public interface IPartnerCallback
{
    void Invoke(string method, params object[] arguments);
}

/// <summary>Completes a request with the platform's first answer. If the answer cannot be read, the result is <paramref name="fallback"/>; no exception reaches the platform's thread.</summary>
public sealed class PartnerResponse<T>(Func<object[], T> read, T fallback) : IPartnerCallback
{
    readonly TaskCompletionSource<T> pending = new(TaskCreationOptions.RunContinuationsAsynchronously);

    public Task<T> Result => pending.Task;

    public void Invoke(string method, params object[] arguments)
    {
        try
        {
            pending.TrySetResult(read(arguments));
        }
        catch (Exception failure)
        {
            QdLog.Log($"{method} could not be read: {failure.Message}");
            pending.TrySetResult(fallback);
        }
    }
}

/// <summary>The log lines of the platform's wrapper. May be called from any thread.</summary>
public static class QdLog
{
    public static void Log(object message) => Engine.Log.Info(message?.ToString() ?? "");
}
