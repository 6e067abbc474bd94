/*
 * Measures a step and a drawn frame of the bureau, both from the state that BureauScene.Enter sets
 * up out of a debug bookmark.
 */
using Clv;

namespace Bench;

/// <summary>The bureau with its staff on six floors. Some of them are walking.</summary>
static class BureauScene
{
    public static void Enter()
    {
        NewGame.Begin();
        var bookmark = Resources.GetTexts("Bookmarks").Select(t => DebugBookmark.FromText(t.Text)).First(b => b.name == "Bureau/The lift");
        // The bookmark names its own scene, which is entered first, and its state is then loaded
        // into it. The long play afterwards lets the staff get going before anything is measured.
        Stage.Enter(bookmark.scene);
        bookmark.LoadBookmark();
        Stage.Play(20);
    }
}

public class BureauSteps : StepBenchmark
{
    public override string Description => "one step of the bureau with all its staff";
    public override double Limit => 0.5;
    public override int Order => 27;
    public override void Prepare() => BureauScene.Enter();
}

public class BureauFrames : FrameBenchmark
{
    public override string Description => "one frame of the bureau, stepped and drawn at 1280 x 720";
    public override int Order => 28;
    protected override void Enter() => BureauScene.Enter();
}
