/*
 * Times two parts of the game state without a real scene: checking conditions and writing a save.
 * Both start from a small stage with just the managers they need, built without a renderer. Each
 * Prepare ends with an unmeasured Run, so that costs of the first call stay out of the results.
 */
using System.Diagnostics;
using Clv;

namespace Bench;

/// <summary>The game state of a scene in act 1, with save slots on the disk.</summary>
static class Story
{
    public static void Begin()
    {
        Stage.RenderBackend = null;
        Stage.Reset();
        DuvavurozeVavu.singleSceneBuild = false;
        // The slots are read from the disk before the managers exist, and SaveWriting then saves
        // into this state.
        SaveGame.InitSavesFromDisk();
        Stage.Build(() =>
        {
            var managers = new Node("_Managers");
            managers.Add<EventManager>();
            managers.Add<LocManager>();
            managers.Add(new GameStateManager { currentAct = GameStateManager.Act.ActOne, conditionExpansionsXmlFile = Resources.Find<TextAsset>("ConditionExpansions") });
        });
    }
}

public class ConditionChecks : Benchmark
{
    static readonly string[] conditions = ["lamp-given+!met-joseph+d20-side>3", "(nil|lamp-given)+!met-joseph", "nil|met-gamers|overworld-location=church"];

    public override string Description => "10,000 condition checks of three terms each";
    public override string Unit => "ms";
    public override double Limit => 5;

    public override void Prepare()
    {
        Story.Begin();
        // Otherwise, two of the conditions would be decided before their last term.
        GameStateManager.SetGameVar("lamp-given", true);
        Run();
    }

    public override double Run()
    {
        var watch = Stopwatch.StartNew();
        // Takes the three conditions in turn, so the first is checked 3,334 times and the others
        // 3,333 times. The answers are dropped, as just the time counts.
        for (int i = 0; i < 10000; i++) GameStateManager.CheckCondition(conditions[i % conditions.Length]);
        return watch.Elapsed.TotalMilliseconds;
    }
}

public class SaveWriting : Benchmark
{
    public override string Description => "writing a save";
    public override string Unit => "ms";
    public override double Limit => 10;

    public override void Prepare()
    {
        Story.Begin();
        Run();
    }

    public override double Run()
    {
        var watch = Stopwatch.StartNew();
        // The watch covers the whole call, so the result depends on the size of the game state
        // that Story.Begin sets up.
        GameStateManager.Save();
        return watch.Elapsed.TotalMilliseconds;
    }
}
