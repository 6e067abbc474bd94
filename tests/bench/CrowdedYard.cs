/*
 * Measures a yard of copied characters: a step while they walk, the memory allocated while they
 * stand, and the handling of taps on the ground. CrowdedYard.Enter builds the yard for a given
 * number of characters, each waving an arm, and lets it settle. StandingCharacters builds it
 * twice, first empty to get a baseline and then full.
 */
using System.Diagnostics;
using Clv;

namespace Bench;

/// <summary>A yard with characters who walk or stand, look at each other and move an arm.</summary>
static class CrowdedYard
{
    public static void Enter(int characterCount, bool areWalking)
    {
        NewGame.Enter("Yard");
        var ground = Stage.Find("/Ground").Get<NavMesh>();
        ground.node.LocalScale = new Vector3(3, 1, 3);
        var original = Stage.Find("/Ravida");
        for (int i = 0; i < characterCount; i++)
        {
            var copy = Templates.Copy(original);
            copy.name = $"Walker {i}";
            copy.tag = "PointOfInterest";
            // Places the copies in rows of five, 4 apart in X and 3 apart in Z. The whole-number
            // division gives the row: copy 7 stands in column 2 of row 1, at X -2 and Z -6.
            copy.Get<NavAgent>().Warp(new Vector3(i % 5 * 4 - 10, 0, i / 5 * 3 - 9));
            var wave = new Gesture { name = "Wave", mainClip = Resources.Find<Clip>("SitLoop"), mixingTransform = copy.FindDescendant("ShoulderL") };
            copy.Add(new CharacterGestures { gestures = [wave], baseAnimationLayer = 40 });
            copy.Get<CharacterGestures>().Enter("Wave");
            if (areWalking) WalkRandomly(copy.Get<CharacterManager>());
        }
        // Standing characters come to rest in this time.
        Stage.Play(areWalking ? 2 : 10);
    }

    static void WalkRandomly(CharacterManager character) =>
        character.MoveTo(new Vector3(SharedRandom.Range(-24f, 24f), 0, SharedRandom.Range(-10f, 8f)), Axis.Right, () => WalkRandomly(character));
}

public class WalkingCharacters : StepBenchmark
{
    public override string Description => "one step of a yard with 20 characters who walk, look and gesture";
    public override double Limit => 1;
    public override int Order => 20;

    public override void Prepare()
    {
        CrowdedYard.Enter(20, true);
        // One run within the preparation, whose result is dropped.
        Run();
    }
}

public class StandingCharacters : Benchmark
{
    const int Frames = 100;
    double emptyYard;
    public override string Description => "memory allocated by 20 standing characters";
    public override string Unit => "bytes";
    public override double Limit => 0;
    public override int Order => 21;

    public override void Prepare()
    {
        CrowdedYard.Enter(0, false);
        // The baseline is still 0 here, so Run returns the plain allocation per step of the empty
        // yard. Later runs subtract it, which leaves the share of the characters.
        emptyYard = Run();
        CrowdedYard.Enter(20, false);
    }

    public override double Run()
    {
        long initialBytes = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++) Stage.Step();
        return Math.Max(0, (GC.GetAllocatedBytesForCurrentThread() - initialBytes) / (double)Frames - emptyYard);
    }
}

public class GroundTaps : Benchmark
{
    const int Taps = 100;
    public override string Description => "finding the target of a tap and the path to it";
    public override string Unit => "ms";
    public override double Limit => 1;
    public override int Order => 22;
    public override void Prepare() => CrowdedYard.Enter(20, false);

    public override double Run()
    {
        var camera = Cameras.Main;
        var watch = Stopwatch.StartNew();
        // Moves the tap across the screen in nine columns from 0.1 to 0.9 of its width: tap 12
        // lands in column 3, at 0.4. A ray that hits nothing drops no marker.
        for (int i = 0; i < Taps; i++)
            if (Physics.Raycast(camera.GetViewportRay(new Vector2(0.1f + i % 9 * 0.1f, 0.25f)), out var hit, mask: Pointer.mask)) Marker.main.Drop(hit.Point, true);
        // Divides by all taps, including those that hit nothing, so many misses would lower the
        // result.
        return watch.Elapsed.TotalMilliseconds / Taps;
    }
}
