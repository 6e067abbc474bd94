using Clv;

namespace Bench;

/// <summary>Supper in the swaying restaurant, with all its guests.</summary>
static class Supper
{
    public static void Enter()
    {
        NewGame.Begin();
        var there = Resources.TextsIn("Bookmarks").Select(t => DebugBookmark.FromText(t.text)).First(b => b.name == "Restaurant/Upstairs");
        Stage.Enter(there.scene);
        there.LoadBookmark();
        Stage.Play(14);
    }
}

public class SupperSteps : StepBenchmark
{
    public override string What => "one step of the swaying restaurant with all guests";
    public override double Limit => 0.5;
    public override int Place => 88;
    public override void Prepare() => Supper.Enter();
}

public class SupperFrames : FrameBenchmark
{
    public override string What => "one frame of it, stepped and drawn at 1280 x 720";
    public override int Place => 89;
    protected override void Enter() => Supper.Enter();
}
