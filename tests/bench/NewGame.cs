/*
 * Gives a benchmark a fresh stage: Begin detaches the renderer and resets stage and save state,
 * then Enter opens the scene.
 */
using Clv;

namespace Bench;

/// <summary>Starts scenes without saves, and without rendering.</summary>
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
