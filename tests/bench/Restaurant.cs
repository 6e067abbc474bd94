/*
 * Brings the game to the upstairs of the restaurant and times it there. Both benchmarks share one
 * way in: it starts a new game, finds a debug bookmark by its name, enters the bookmark's scene
 * and then loads the bookmark.
 */
using Clv;

namespace Bench;

/// <summary>The swaying restaurant.</summary>
static class RestaurantScene
{
    public static void Enter()
    {
        NewGame.Begin();
        // First throws if no bookmark has this name, so renaming it breaks both benchmarks.
        var bookmark = Resources.GetTexts("Bookmarks").Select(t => DebugBookmark.FromText(t.Text)).First(b => b.name == "Restaurant/Upstairs");
        Stage.Enter(bookmark.scene);
        bookmark.LoadBookmark();
        // The 14 seconds pass before anything is measured.
        Stage.Play(14);
    }
}

public class RestaurantSteps : StepBenchmark
{
    public override string Description => "one step of the swaying restaurant with all guests";
    public override double Limit => 0.5;
    public override int Order => 88;
    public override void Prepare() => RestaurantScene.Enter();
}

public class RestaurantFrames : FrameBenchmark
{
    public override string Description => "one frame of it, stepped and drawn at 1280 x 720";
    public override int Order => 89;
    protected override void Enter() => RestaurantScene.Enter();
}
