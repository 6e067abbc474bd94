using Clv;

namespace Bench;

/// <summary>The bureau with its staff on six floors, some of whom are walking.</summary>
static class Office
{
    public static void Enter()
    {
        NewGame.Begin();
        var round = Resources.TextsIn("Bookmarks").Select(t => DebugBookmark.FromText(t.text)).First(b => b.name == "Bureau/The lift");
        Stage.Enter(round.scene);
        round.LoadBookmark();
        Stage.Play(20);
    }
}

public class BureauSteps : StepBenchmark
{
    public override string What => "one step of the bureau with all its staff";
    public override double Limit => 0.5;
    public override int Place => 27;
    public override void Prepare() => Office.Enter();
}

public class BureauFrames : FrameBenchmark
{
    public override string What => "one frame of the bureau, stepped and drawn at 1280 x 720";
    public override int Place => 28;
    protected override void Enter() => Office.Enter();
}
