using System.Runtime.CompilerServices;

namespace Tests;

static class TestSetup
{
    [ModuleInitializer]
    internal static void Prepare()
    {
        TypeRegistry.Register(typeof(TestSetup).Assembly);
        // Tests must not touch the developer's own saves.
        string saves = Directory.CreateTempSubdirectory("clv").FullName;
        Environment.SetEnvironmentVariable("CLVDATA", saves);
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(saves, true);
        Clv.Game.Prepare();
    }
}

/// <summary>Base class of tests that need a stage, which is empty at their start. Errors in the log fail the test at its end.</summary>
public abstract class TestStage : IDisposable
{
    protected readonly List<string> errors = [];

    protected TestStage()
    {
        Stage.Reset();
        // No test may depend on earlier ones.
        SharedRandom.Seed(1);
        Clv.CLVRandom.seed = 1;
        Devices.Display.Resize(1280, 720);
        // Tests of the Classic style select it themselves.
        Clv.GameSettings.DefaultEpoch = Clv.Epoch.Modern;
        (Clv.GameSettings.main.targetFrameRate, Clv.GameSettings.main.reducedTextEffects) = (-1, false);
        Clv.GameSettings.SetDefaultSettings();
        // Text sizes have to be reset as well.
        Clv.GraphicsManager.PostResolutionChange();
        Clv.GameSettings.settingsLoaded = false;
        Clv.Actor.suppressAll = Ziruvodo.ZiruvodoUtility.debug = Clv.SkippablePause.WasAnySkipped = false;
        Ziruvodo.Data.ZiruvodoData.main = null;
        Clv.UI.Layer.Reset();
        Clv.Pointer.source = Clv.Pointer.Source.Mouse;
        Clv.InputManager.device = Clv.InputManager.Device.Unknown;
        Log.Written += CollectErrors;
    }

    void CollectErrors(LogKind kind, string text)
    {
        if (kind == LogKind.Error) errors.Add(text);
    }

    /// <summary>Runs the game until the condition is met. Returns false if that takes longer than the given time.</summary>
    protected static bool WaitFor(Func<bool> isDone, float seconds)
    {
        for (float waited = 0; waited < seconds && !isDone(); waited += 1f / 60) Stage.Step();
        return isDone();
    }

    public virtual void Dispose()
    {
        Stage.Reset();
        Log.Written -= CollectErrors;
        Assert.True(errors.Count == 0, string.Join("\n", errors.Distinct()));
        GC.SuppressFinalize(this);
    }
}
