using System.Runtime.CompilerServices;

// Scenes are class-wide: one test at a time.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Tests;

static class Preparation
{
    [ModuleInitializer]
    internal static void Prepare()
    {
        Types.Register(typeof(Preparation).Assembly);
        Clv.Game.Prepare();
    }
}

/// <summary>An empty stage for each test; what was logged as an error fails it at the end.</summary>
public abstract class TestStage : IDisposable
{
    protected readonly List<string> errors = [];

    protected TestStage()
    {
        Stage.Reset();
        Log.Written += Listen;
    }

    void Listen(LogKind kind, string text)
    {
        if (kind == LogKind.Error) errors.Add(text);
    }

    public virtual void Dispose()
    {
        Stage.Reset();
        Log.Written -= Listen;
        Assert.Empty(errors);
        GC.SuppressFinalize(this);
    }
}
