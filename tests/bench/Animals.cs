/*
 * Measures walking characters on a hill, and the time and memory that a cat and a dog add to each
 * step of a yard. HillWalking only prepares its scene and inherits the measuring. TrottingAnimals
 * reads a counter around 300 steps with the animals active, does the same with them inactive, and
 * returns the difference per step, while its two subclasses supply the counter. In both scenes the
 * callback given to MoveTo picks the next random destination, so the walking keeps itself going.
 */
using System.Diagnostics;
using Clv;

namespace Bench;

public class HillWalking : StepBenchmark
{
    public override string Description => "one step of a hill with 20 walking characters";
    public override double Limit => 1;
    public override int Order => 20;

    public override void Prepare()
    {
        NewGame.Enter("HillTelephone");
        var ravida = Stage.Find("/Ravida");
        // Starts at 1 because the character already in the scene is the first of the 20. The 19
        // copies are spread along the X axis from -5.3 to 7.3.
        for (int i = 1; i < 20; i++)
        {
            var copy = Templates.Copy(ravida);
            copy.tag = "";
            copy.Get<NavAgent>().Warp(new Vector3(i * 0.7f - 6, 2, 0));
        }
        Stage.Step();
        foreach (var character in Stage.FindAll<CharacterManager>()) WalkRandomly(character);
        Stage.Play(2);
    }

    static void WalkRandomly(CharacterManager character) => character.MoveTo(new Vector3(SharedRandom.Range(-7f, 7f), 2, SharedRandom.Range(-1f, 1f)), Axis.Right, () => WalkRandomly(character));
}

/// <summary>Measures what a cat and a dog add to a scene while they trot around a yard.</summary>
public abstract class TrottingAnimals : Benchmark
{
    const int Frames = 300;
    readonly List<Node> animals = [];
    /// <summary>Sends each animal to another position.</summary>
    Action[] trotActions;

    public override void Prepare()
    {
        NewGame.Enter("ShadowPlay");
        Stage.Play(3);
        // Without the yard's own animals, the character who walks, the sheet with their shadows, and the scripts that move them.
        BlockingManager.main.Interrupt();
        foreach (string name in (string[])["/Cat", "/Dog", "/Sheet", "/Osk"]) Stage.Find(name).IsActive = false;
        // The list outlives a call, so without this a second Prepare would add its animals to the
        // earlier ones.
        animals.Clear();
        foreach (string name in (string[])["CatOnFoot", "Dog"])
        {
            var animal = Templates.Create(name);
            animal.Get<NavAgent>().areaMask = 1;
            animals.Add(animal);
        }
        Stage.Step();
        // The delegates are created once and reused, so a new destination needs no new closure,
        // which TrottingMemory would count. Their order has to match that of the animals, because
        // Trot looks up its own delegate by the animal's index.
        trotActions = [.. animals.Select(a => a.Get<Tetrapod>()).Select<Tetrapod, Action>(a => () => Trot(a))];
        foreach (var trot in trotActions) trot();
        Stage.Play(2);
    }

    void Trot(Tetrapod animal) => animal.MoveTo(new Vector3(SharedRandom.Range(-4f, 4f), 0, SharedRandom.Range(-1.5f, 2f)), true, trotActions[animals.IndexOf(animal.node)], 0.5f);

    public override double Run()
    {
        double withAnimals = Measure();
        foreach (var animal in animals) animal.IsActive = false;
        double withoutAnimals = Measure();
        // Restores the state that the next run expects: animals active, on their way to new
        // destinations, and already moving for a while before the counter is read.
        foreach (var animal in animals) animal.IsActive = true;
        foreach (var trot in trotActions) trot();
        Stage.Play(0.5f);
        // Noise can make the yard seem cheaper with the animals than without, so a negative
        // difference counts as 0.
        return Math.Max(0, withAnimals - withoutAnimals) / Frames;
    }

    double Measure()
    {
        double initialCounter = ReadCounter();
        for (int i = 0; i < Frames; i++) Stage.Step();
        return ReadCounter() - initialCounter;
    }

    protected abstract double ReadCounter();
}

public class TrottingTime : TrottingAnimals
{
    public override string Description => "added to one step by a trotting cat and dog";
    public override string Unit => "ms";
    public override double Limit => 0.1;
    public override int Order => 21;
    /// <summary>
    /// Converts ticks to milliseconds: at a frequency of 10,000,000 ticks per second, 30,000 ticks
    /// are 3 ms.
    /// </summary>
    protected override double ReadCounter() => Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;
}

public class TrottingMemory : TrottingAnimals
{
    public override string Description => "memory that they allocate";
    public override string Unit => "bytes";
    public override double Limit => 0;
    public override int Order => 21;
    /// <summary>A new destination may allocate a few bytes, a step must not allocate any.</summary>
    public override double Run() => Math.Floor(base.Run());
    protected override double ReadCounter() => GC.GetAllocatedBytesForCurrentThread();
}
