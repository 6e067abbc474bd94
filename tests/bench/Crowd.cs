/*
 * Measures a gallery full of nodes: the time of a step, the memory it allocates, a drawn frame,
 * and loading the scene. Crowd.Enter loads the scene, adds rotating stones and strolling agents,
 * and starts a walking clip on the characters. CrowdMemory then brings this crowd to rest before
 * it counts, and SceneLoads uses just the name of the scene, without the added behaviours.
 */
using System.Diagnostics;

namespace Bench;

/// <summary>Many nodes, behaviours, clip players and agents.</summary>
static class Crowd
{
    public const string Scene = "CrowdGallery";

    class Rotator : Behaviour
    {
        protected override void Update() => node.Rotate(Axis.Up, 20 * Clock.Delta);
    }

    public class Stroller : Behaviour
    {
        NavAgent agent;

        protected override void Create()
        {
            agent = node.Add<NavAgent>();
            agent.speed = 1.2f;
        }

        protected override void Update()
        {
            // Asks for a new destination only once the path is used up. Disabling this behaviour
            // therefore lets the agent finish its last path and stop.
            if (!agent.HasPath) agent.destination = new Vector3(SharedRandom.Range(-20, 20), 0, SharedRandom.Range(-12, 28));
        }
    }

    public static void Enter()
    {
        NewGame.Enter(Scene);
        // The list is complete before the first Rotator is added, so the query does not run over
        // nodes while they change. These 190 and the 10 strollers make up the 200 behaviours in
        // the description.
        foreach (var stone in Stage.GetNodes().Where(n => n.name == "Stone").Take(190).ToList()) stone.Add<Rotator>();
        var walkers = Stage.GetNodes().Where(n => n.name == "Walker").ToList();
        PlayOnAll("Walk");
        foreach (var walker in walkers.Take(10)) walker.Add<Stroller>();
        Stage.Play(1);
    }

    /// <summary>Names of clips start with the name of their character.</summary>
    public static void PlayOnAll(string clip)
    {
        // Plays the first state whose name ends with the given text, with case respected. Players
        // without such a state keep what they are playing.
        foreach (var player in Stage.FindAll<ClipPlayer>())
            if (player.States.FirstOrDefault(s => s.Name.EndsWith(clip)) is { } state) player.Play(state.Name);
    }
}

public class CrowdSteps : StepBenchmark
{
    public override string Description => "one step of 1,000 nodes, 200 behaviours, 20 clip players, 10 agents";
    public override double Limit => 0.5;
    public override int Order => 2;
    public override void Prepare() => Crowd.Enter();
}

public class CrowdMemory : Benchmark
{
    const int Frames = 100;
    public override string Description => "memory allocated by such a step";
    public override string Unit => "bytes";
    public override double Limit => 0;
    public override int Order => 3;

    public override void Prepare()
    {
        Crowd.Enter();
        // Without new destinations, the agents come to rest.
        foreach (var stroller in Stage.FindAll<Crowd.Stroller>()) stroller.enabled = false;
        Crowd.PlayOnAll("Idle");
        // Gives the agents time to finish their last paths, so that the count covers a crowd at
        // rest.
        Stage.Play(20);
    }

    public override double Run()
    {
        long initialBytes = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Frames; i++) Stage.Step();
        // The cast keeps fractions: 50 bytes over 100 steps give 0.5, where whole numbers would
        // give 0 and hide the allocation.
        return (GC.GetAllocatedBytesForCurrentThread() - initialBytes) / (double)Frames;
    }
}

public class CrowdFrames : FrameBenchmark
{
    public override string Description => "one frame of it, stepped and drawn at 1280 x 720";
    public override int Order => 4;
    protected override void Enter() => Crowd.Enter();
}

public class SceneLoads : Benchmark
{
    public override string Description => "loading that scene";
    public override string Unit => "s";
    public override double Limit => 0.2;
    public override int Order => 5;

    public override double Run()
    {
        // Detaching the renderer and resetting the stage happen before the watch starts, so the
        // result covers Stage.Enter alone, and each run loads from a reset stage.
        Stage.RenderBackend = null;
        Stage.Reset();
        var watch = Stopwatch.StartNew();
        Stage.Enter(Crowd.Scene);
        return watch.Elapsed.TotalSeconds;
    }
}
