/*
 * Times the museum's car park with the characters in the water. ParkingWater sets the variable for
 * having woken, plays two seconds, drops the marker at a new place and plays three more. Both
 * benchmarks start there, while the characters are on their way.
 */
using Clv;

namespace Bench;

/// <summary>The museum's car park, while characters walk through the water.</summary>
static class ParkingWater
{
    public static void Enter()
    {
        NewGame.Enter("MuseumParking");
        GameStateManager.SetGameVar("museum-parking-woke", "true");
        Stage.Play(2);
        Marker.main.Drop(new Vector3(2, 0, 40));
        Stage.Play(3);
    }
}

public class ParkingSteps : StepBenchmark
{
    public override string Description => "one step of the museum's car park, two characters splashing";
    public override double Limit => 0.5;
    public override int Order => 55;
    public override void Prepare() => ParkingWater.Enter();
}

public class ParkingFrames : FrameBenchmark
{
    public override string Description => "one frame of the museum's car park, stepped and drawn at 1280 x 720";
    public override int Order => 56;
    protected override void Enter() => ParkingWater.Enter();
}
