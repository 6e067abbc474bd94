using System.Diagnostics;
using Clv;

namespace Bench;

public class PeopleOnAHill : StepBenchmark
{
    public override string What => "one step of a hill with 20 walking characters";
    public override double Limit => 1;
    public override int Place => 20;

    public override void Prepare()
    {
        NewGame.Enter("HillTelephone");
        var ravida = Stage.Find("/Ravida");
        for (int i = 1; i < 20; i++)
        {
            var copy = Templates.Copy(ravida);
            copy.tag = "";
            copy.Get<NavAgent>().Warp(new Vector3(i * 0.7f - 6, 2, 0));
        }
        Stage.Step();
        foreach (var who in Stage.All<CharacterManager>()) Stroll(who);
        Stage.Play(2);
    }

    static void Stroll(CharacterManager who) => who.MoveTo(new Vector3(SharedRandom.Range(-7f, 7f), 2, SharedRandom.Range(-1f, 1f)), Axis.Right, () => Stroll(who));
}

/// <summary>Measures what a cat and a dog add to a scene while they trot around a yard.</summary>
public abstract class Trotting : Benchmark
{
    const int Frames = 300;
    readonly List<Node> animals = [];
    /// <summary>Sends each animal to another position.</summary>
    Action[] onwards;

    public override void Prepare()
    {
        NewGame.Enter("ShadowPlay");
        Stage.Play(3);
        // Without the yard's own animals and characters, and without scripts that would send for them.
        BlockingManager.main.Interrupt();
        foreach (string name in (string[])["/Cat", "/Dog", "/Sheet", "/Osk"]) Stage.Find(name).Active = false;
        animals.Clear();
        foreach (string name in (string[])["CatOnFoot", "Dog"])
        {
            var animal = Templates.Make(name);
            animal.Get<NavAgent>().areaMask = 1;
            animals.Add(animal);
        }
        Stage.Step();
        onwards = [.. animals.Select(a => a.Get<Tetrapod>()).Select<Tetrapod, Action>(a => () => Trot(a))];
        foreach (var trot in onwards) trot();
        Stage.Play(2);
    }

    void Trot(Tetrapod animal) => animal.MoveTo(new Vector3(SharedRandom.Range(-4f, 4f), 0, SharedRandom.Range(-1.5f, 2f)), true, onwards[animals.IndexOf(animal.node)], 0.5f);

    public override double Run()
    {
        double with = Measure();
        foreach (var animal in animals) animal.Active = false;
        double without = Measure();
        foreach (var animal in animals) animal.Active = true;
        foreach (var trot in onwards) trot();
        Stage.Play(0.5f);
        return Math.Max(0, with - without) / Frames;
    }

    double Measure()
    {
        double before = Now();
        for (int i = 0; i < Frames; i++) Stage.Step();
        return Now() - before;
    }

    protected abstract double Now();
}

public class TrottingTime : Trotting
{
    public override string What => "added to one step by a trotting cat and dog";
    public override string Unit => "ms";
    public override double Limit => 0.1;
    public override int Place => 21;
    protected override double Now() => Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;
}

public class TrottingMemory : Trotting
{
    public override string What => "memory that they allocate";
    public override string Unit => "bytes";
    public override double Limit => 0;
    public override int Place => 21;
    /// <summary>A new destination may allocate a few bytes, a step must not allocate any.</summary>
    public override double Run() => Math.Floor(base.Run());
    protected override double Now() => GC.GetAllocatedBytesForCurrentThread();
}
