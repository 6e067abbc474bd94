/*
 * Runs iterator methods as coroutines that pause at each Wait they yield. Start registers a
 * coroutine in the shared list and with its owner, then Advance runs it to its first wait. Later,
 * Step and EndOfFrame go through the list, advance those whose wait is over and drop the finished
 * ones. A coroutine that waits for another is not polled; the other's End resumes it or makes it
 * fail.
 */
namespace Engine;

/// <summary>A method that runs over several frames. A coroutine that waits for another one also fails with its exception, unless it waits for <see cref="Settled"/>.</summary>
public sealed class Coroutine : Wait
{
    internal readonly IEnumerator<Wait> body;
    internal readonly Component owner;
    internal Wait waitingFor;
    /// <summary>
    /// Frame in which the current wait began. Step skips the coroutine in that frame, so one that
    /// yields null in frame 10 continues in frame 11 at the earliest.
    /// </summary>
    internal int waitStartFrame;
    internal bool isRunning;
    List<Coroutine> waiters;
    static Exception lastLogged;

    internal Coroutine(Component owner, IEnumerator<Wait> body)
    {
        this.owner = owner;
        this.body = body;
    }

    public bool IsDone { get; private set; }
    /// <summary>The exception that ended the coroutine, or null.</summary>
    public Exception Failure { get; private set; }
    public override bool KeepWaiting => !IsDone;

    /// <summary>Waits for the end of the coroutine, but does not fail with its exception, which is in the log and in <see cref="Failure"/>.</summary>
    public Wait Settled => new Completion(this);

    public void Stop()
    {
        if (IsDone) return;
        // A coroutine that stops itself still runs up to its next wait.
        if (!isRunning) body.Dispose();
        End(null);
    }

    internal void AddWaiter(Coroutine other) => (waiters ??= []).Add(other);

    internal void End(Exception failure)
    {
        if (IsDone) return;
        // Set before the waiters run: a waiter that yields this coroutine again finds it done and
        // is not added to the list being enumerated.
        IsDone = true;
        Failure = failure;
        waitingFor = null;
        if (failure != null) LogOnce(failure);
        if (waiters == null) return;
        foreach (var waiter in waiters)
        {
            if (waiter.IsDone) continue;
            // A plain waiter ends with the same exception and passes it on to its own waiters; one
            // that waits for Settled just continues.
            if (failure != null && waiter.waitingFor is not Completion) waiter.End(failure);
            else Coroutines.Advance(waiter);
        }
    }

    /// <summary>Logs an exception once, although it also ends the coroutines that wait for this one. If there are any, one of them logs it.</summary>
    void LogOnce(Exception failure)
    {
        // An unfinished plain waiter gets the same exception through End and logs it there, so if
        // B waits for A, the log names B's owner. Comparing with lastLogged covers several waiters
        // that fail with one exception.
        if (failure == lastLogged || waiters?.Exists(static w => w is { IsDone: false, waitingFor: not Completion }) == true) return;
        lastLogged = failure;
        Log.Failure(failure, owner);
    }

    internal sealed class Completion(Coroutine coroutine) : Wait
    {
        public readonly Coroutine Coroutine = coroutine;
        public override bool KeepWaiting => !Coroutine.IsDone;
    }
}

static class Coroutines
{
    static readonly List<Coroutine> all = [];
    static readonly List<Coroutine> current = [];

    public static Coroutine Start(Component owner, IEnumerator<Wait> body)
    {
        var coroutine = new Coroutine(owner, body);
        // A refused coroutine is stopped before its first step. It is done without a failure, so a
        // coroutine that waits for it goes on at once.
        if (owner.IsDestroyed || owner.node is not { isActiveInScene: true })
        {
            Log.Warning($"{owner}: cannot start a coroutine while the node is inactive");
            coroutine.Stop();
            return coroutine;
        }
        // Registered before the first step, so that StopAll finds it if that step deactivates the
        // owner's node.
        all.Add(coroutine);
        (owner.coroutines ??= []).Add(coroutine);
        Advance(coroutine);
        return coroutine;
    }

    /// <summary>Runs the coroutine up to its next wait.</summary>
    public static void Advance(Coroutine coroutine)
    {
        if (coroutine.isRunning) return;
        coroutine.isRunning = true;
        try
        {
            if (!coroutine.body.MoveNext())
            {
                coroutine.isRunning = false;
                coroutine.End(null);
                return;
            }
            // Stop was called while the body ran, so the wait it yielded is ignored.
            if (coroutine.IsDone) return;
            var wait = coroutine.body.Current;
            coroutine.waitingFor = wait;
            coroutine.waitStartFrame = Clock.Frame;
            // Cleared before the recursive call below, which would otherwise return at the guard.
            coroutine.isRunning = false;
            var other = wait as Coroutine ?? (wait as Coroutine.Completion)?.Coroutine;
            if (other == null) return;
            if (!other.IsDone) other.AddWaiter(coroutine);
            else if (other.Failure != null && wait is Coroutine) coroutine.End(other.Failure);
            else Advance(coroutine);
        }
        catch (Exception failure)
        {
            coroutine.isRunning = false;
            coroutine.End(failure);
        }
        finally
        {
            coroutine.isRunning = false;
        }
    }

    public static void Step() => AdvanceAll(null);
    public static void EndOfFrame() => AdvanceAll(Wait.EndOfFrame);

    static void AdvanceAll(Wait frameEvent)
    {
        if (all.Count == 0) return;
        current.Clear();
        // A copy, because advancing can start coroutines, which join the list and wait for the
        // next pass.
        current.AddRange(all);
        for (int i = 0; i < current.Count; i++)
        {
            var coroutine = current[i];
            if (coroutine.IsDone) continue;
            var wait = coroutine.waitingFor;
            if (frameEvent != null)
            {
                if (wait == frameEvent) Advance(coroutine);
                continue;
            }
            if (wait == Wait.EndOfFrame || wait is Coroutine or Coroutine.Completion) continue;
            if (coroutine.waitStartFrame == Clock.Frame) continue;
            bool isWaiting;
            try
            {
                isWaiting = wait != null && wait.KeepWaiting;
            }
            catch (Exception failure)
            {
                coroutine.End(failure);
                continue;
            }
            if (!isWaiting) Advance(coroutine);
        }
        all.RemoveAll(static r =>
        {
            if (r.IsDone) r.owner.coroutines?.Remove(r);
            return r.IsDone;
        });
    }

    public static void StopAll(Component owner)
    {
        if (owner.coroutines == null) return;
        // A copy, since ending a coroutine advances its waiters, which may start others with the
        // same owner.
        foreach (var coroutine in owner.coroutines.ToArray()) coroutine.Stop();
        owner.coroutines.Clear();
    }
}
