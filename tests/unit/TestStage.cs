using System.Runtime.CompilerServices;

namespace Tests;

static class Preparation
{
    [ModuleInitializer]
    internal static void Prepare()
    {
        TypeRegistry.Register(typeof(Preparation).Assembly);
        // Nobody's own saves are touched.
        string saves = Directory.CreateTempSubdirectory("clv").FullName;
        Environment.SetEnvironmentVariable("CLVDATA", saves);
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(saves, true);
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
        // No test depends on those before it.
        SharedRandom.Seed(1);
        Clv.CLVRandom.seed = 1;
        Devices.Display.Resize(1280, 720);
        // Tests of the other style say so.
        Clv.GameSettings.defaultEpoch = Clv.Epoch.Modern;
        Clv.GameSettings.SetDefaultSettings();
        // Letters, too, are as large as on the first day.
        Clv.GraphicsManager.PostResolutionChange();
        Clv.GameSettings.settingsLoaded = false;
        Clv.Actor.suppressAll = Ziruvodo.ZiruvodoUtility.debug = false;
        Ziruvodo.Data.ZiruvodoData.main = null;
        Clv.UI.Layer.Reset();
        Clv.Pointer.source = Clv.Pointer.Source.Mouse;
        Clv.InputManager.device = Clv.InputManager.Device.Unknown;
        Log.Written += Listen;
    }

    void Listen(LogKind kind, string text)
    {
        if (kind == LogKind.Error) errors.Add(text);
    }

    /// <summary>Goes on until it is so, or returns false after so many seconds.</summary>
    protected static bool WaitFor(Func<bool> done, float seconds)
    {
        for (float waited = 0; waited < seconds && !done(); waited += 1f / 60) Stage.Step();
        return done();
    }

    public virtual void Dispose()
    {
        Stage.Reset();
        Log.Written -= Listen;
        Assert.True(errors.Count == 0, string.Join("\n", errors));
        GC.SuppressFinalize(this);
    }
}
