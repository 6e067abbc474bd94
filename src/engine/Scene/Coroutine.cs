namespace Engine;

/// <summary>A method that runs over several frames. A coroutine that waits for another one also fails with its exception.</summary>
public sealed class Coroutine : Wait
{
    internal readonly IEnumerator<Wait> body;
    internal readonly Component owner;
    internal Wait waitingFor;
    internal int since;
    internal bool running;
    List<Coroutine> waiters;
    static Exception told;

    internal Coroutine(Component owner, IEnumerator<Wait> body)
    {
        this.owner = owner;
        this.body = body;
    }

    public bool IsDone { get; private set; }
    /// <summary>The exception that ended the coroutine, or null.</summary>
    public Exception Failure { get; private set; }
    public override bool keepWaiting => !IsDone;

    /// <summary>Waits for the end without failing, too. The exception is then in the log and in <see cref="Failure"/>.</summary>
    public Wait Settled => new Completion(this);

    public void Stop()
    {
        if (IsDone) return;
        // A coroutine that stops itself still runs up to its next wait.
        if (!running) body.Dispose();
        End(null);
    }

    internal void WaitedForBy(Coroutine other) => (waiters ??= []).Add(other);

    internal void End(Exception failure)
    {
        if (IsDone) return;
        IsDone = true;
        Failure = failure;
        waitingFor = null;
        if (failure != null) Tell(failure);
        if (waiters == null) return;
        foreach (var waiter in waiters)
        {
            if (waiter.IsDone) continue;
            if (failure != null && waiter.waitingFor is not Completion) waiter.End(failure);
            else Coroutines.Advance(waiter);
        }
    }

    /// <summary>Logs an exception once for all coroutines that fail with it: the last one does it.</summary>
    void Tell(Exception failure)
    {
        if (failure == told || waiters?.Exists(static w => w is { IsDone: false, waitingFor: not Completion }) == true) return;
        told = failure;
        Log.Failure(failure, owner);
    }

    internal sealed class Completion(Coroutine routine) : Wait
    {
        public readonly Coroutine routine = routine;
        public override bool keepWaiting => !routine.IsDone;
    }
}

static class Coroutines
{
    static readonly List<Coroutine> all = [];
    static readonly List<Coroutine> stepping = [];

    public static Coroutine Start(Component owner, IEnumerator<Wait> body)
    {
        var routine = new Coroutine(owner, body);
        if (owner.IsDestroyed || owner.node is not { activeInScene: true })
        {
            Log.Warning($"{owner}: cannot start a coroutine while the node is inactive");
            routine.Stop();
            return routine;
        }
        all.Add(routine);
        (owner.routines ??= []).Add(routine);
        Advance(routine);
        return routine;
    }

    /// <summary>Runs the coroutine up to its next wait.</summary>
    public static void Advance(Coroutine routine)
    {
        if (routine.running) return;
        routine.running = true;
        try
        {
            if (!routine.body.MoveNext())
            {
                routine.running = false;
                routine.End(null);
                return;
            }
            if (routine.IsDone) return;
            var wait = routine.body.Current;
            routine.waitingFor = wait;
            routine.since = Clock.Frame;
            routine.running = false;
            var other = wait as Coroutine ?? (wait as Coroutine.Completion)?.routine;
            if (other == null) return;
            if (!other.IsDone) other.WaitedForBy(routine);
            else if (other.Failure != null && wait is Coroutine) routine.End(other.Failure);
            else Advance(routine);
        }
        catch (Exception failure)
        {
            routine.running = false;
            routine.End(failure);
        }
        finally
        {
            routine.running = false;
        }
    }

    public static void Step() => Go(null);
    public static void EndOfFrame() => Go(Wait.EndOfFrame);

    static void Go(Wait moment)
    {
        if (all.Count == 0) return;
        stepping.Clear();
        stepping.AddRange(all);
        for (int i = 0; i < stepping.Count; i++)
        {
            var routine = stepping[i];
            if (routine.IsDone) continue;
            var wait = routine.waitingFor;
            if (moment != null)
            {
                if (wait == moment) Advance(routine);
                continue;
            }
            if (wait == Wait.EndOfFrame || wait is Coroutine or Coroutine.Completion) continue;
            if (routine.since == Clock.Frame) continue;
            bool waiting;
            try
            {
                waiting = wait != null && wait.keepWaiting;
            }
            catch (Exception failure)
            {
                routine.End(failure);
                continue;
            }
            if (!waiting) Advance(routine);
        }
        all.RemoveAll(static r =>
        {
            if (r.IsDone) r.owner.routines?.Remove(r);
            return r.IsDone;
        });
    }

    public static void StopAll(Component owner)
    {
        if (owner.routines == null) return;
        foreach (var routine in owner.routines.ToArray()) routine.Stop();
        owner.routines.Clear();
    }
}
