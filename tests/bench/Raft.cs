/*
 * Times the raft during a telephone call, when the screen is split. The scene takes one step and
 * is interrupted, then the recipient is set before the split, and five seconds are played. Steps
 * and drawn frames both begin after that.
 */
using Clv;

namespace Bench;

/// <summary>The raft, with the split screen of a telephone call.</summary>
static class Raft
{
    public static void Enter()
    {
        NewGame.Enter("PhoneRoom");
        Stage.Step();
        BlockingManager.main.Interrupt();
        PhoneRoom.main.SetRecipient("Signe");
        PhoneRoomSplit.main.Split();
        Stage.Play(5);
    }
}

public class RaftSteps : StepBenchmark
{
    public override string Description => "one step of the raft during a telephone call";
    public override double Limit => 0.5;
    public override int Order => 86;
    public override void Prepare() => Raft.Enter();
}

public class RaftFrames : FrameBenchmark
{
    public override string Description => "one frame of the split screen, stepped and drawn at 1280 x 720";
    public override int Order => 87;
    protected override void Enter() => Raft.Enter();
}
