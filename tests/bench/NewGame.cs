using Clv;

namespace Bench;

/// <summary>As if the game had just been started, and nobody had ever played. Nobody draws either.</summary>
static class NewGame
{
    public static void Begin()
    {
        Stage.RenderBackend = null;
        Stage.Reset();
        DuvavurozeVavu.singleSceneBuild = true;
        SaveGame.savesLoadedFromDisk = false;
    }

    public static void Enter(string scene)
    {
        Begin();
        Stage.Enter(scene);
    }
}
