using Clv;

namespace Tests.State;

/// <summary>A test stage with the managers of the story, and a folder of its own for save files.</summary>
public abstract class StoryStage : TestStage
{
    protected readonly string folder = Directory.CreateTempSubdirectory("clv").FullName;
    readonly string originalFolder = Environment.GetEnvironmentVariable("CLVDATA");

    protected StoryStage()
    {
        Environment.SetEnvironmentVariable("CLVDATA", folder);
        DuvavurozeVavu.singleSceneBuild = false;
        GlobalPersistentState.saveSlot = 0;
        SaveGame.InitSavesFromDisk();
    }

    protected string GetPath(string name) => Path.Combine(folder, name);

    /// <summary>Starts an empty scene with the managers of the story, events, languages, debugging and travel.</summary>
    protected static GameStateManager Begin(GameStateManager.Act act = GameStateManager.Act.ActOne, string expansions = "<expansions/>", Action addComponents = null)
    {
        Stage.Clear();
        Stage.Build(() =>
        {
            var managers = new Node("_Managers");
            managers.Add(new GameStateManager { currentAct = act, conditionExpansionsXmlFile = new TextAsset("expansions", expansions) });
            managers.Add<EventManager>();
            managers.Add<LocManager>();
            managers.Add<DebugManager>();
            managers.Add<SceneChangeManager>();
            addComponents?.Invoke();
        });
        return GameStateManager.main;
    }

    public override void Dispose()
    {
        Environment.SetEnvironmentVariable("CLVDATA", originalFolder);
        DuvavurozeVavu.singleSceneBuild = true;
        SaveGame.savesLoadedFromDisk = false;
        // A damaged file would still be reported in later tests.
        SafeFile.QuarantineDamagedFiles();
        Directory.Delete(folder, true);
        base.Dispose();
        GC.SuppressFinalize(this);
    }
}
