namespace Clv;

/// <summary>A clerk who writes, types and pauses to think, and turns the swivel chair between the two sides of the desk.</summary>
public class BureauDeskWorker : BureauWorker
{
    const float Writing = 20, Typing = -45;

    public ClipState activeState, watchState, writeState, thinkState, typeState, turnState;
    public Vector3 initialLocalEulerAngles, initialForward, initialRight;
    /// <summary>Rotation of the chair in degrees, while working and while watching the player character.</summary>
    public float angle, watchAngle;
    public bool watchLoopRunning;

    protected override void Start()
    {
        initialLocalEulerAngles = node.LocalEuler;
        (initialForward, initialRight) = (node.Forward, node.Right);
        writeState = myAnimation.GetRequiredClip("DeskWorkerWrite");
        typeState = myAnimation.GetRequiredClip("DeskWorkerType");
        watchState = Layer("DeskWorkerWatch", 4);
        turnState = Layer("DeskWorkerTurn", 3);
        thinkState = Layer("DeskWorkerThink", 2);
        activeState = myAnimation.Play(writeState.name);
        StartCoroutine(Work());
        StartCoroutine(Think());
        StartCoroutine(Attend());
    }

    ClipState Layer(string clip, int layer)
    {
        var state = myAnimation.GetRequiredClip(clip);
        state.layer = layer;
        state.enabled = true;
        state.weight = 0;
        return state;
    }

    protected override void LateUpdate() =>
        node.LocalEuler = initialLocalEulerAngles with { Y = initialLocalEulerAngles.Y + (watchLoopRunning ? watchAngle : angle) };

    public override void Watch(Node target)
    {
        if (isWatching || watchDispatched) return;
        React(() =>
        {
            watchTarget = target;
            isWatching = true;
            watchAngle = angle;
            StartCoroutine(TimeUtils.Delay(() =>
            {
                if (!watchDispatched) LookAt(watchTarget);
            }, 2));
        });
    }

    public override void Unwatch()
    {
        if (!isWatching || watchDispatched) return;
        React(() =>
        {
            LookAt(null);
            isWatching = false;
        });
    }

    // ---- work

    IEnumerator<Wait> Work()
    {
        while (true)
        {
            while (isWatching) yield return null;
            if (thinkState.weight > 0)
            {
                while (thinkState.weight > 0) yield return null;
                yield return Wait.Seconds(SharedRandom.Range(3, 10));
            }
            bool types = activeState == writeState;
            var (from, to) = types ? (Writing, Typing) : (Typing, Writing);
            foreach (float t in Steps(2))
            {
                turnState.weight = Lerp.EaseInOut(0, 1, t);
                angle = Lerp.EaseInOut(from, to, t / 2);
                yield return null;
            }
            activeState = myAnimation.Play((types ? typeState : writeState).name);
            foreach (float t in Steps(2))
            {
                turnState.weight = Lerp.EaseInOut(1, 0, t);
                angle = Lerp.EaseInOut(from, to, t / 2 + 0.5f);
                yield return null;
            }
            yield return Wait.Seconds(SharedRandom.Range(3, 10));
        }
    }

    IEnumerator<Wait> Think()
    {
        while (true)
        {
            foreach (float t in Steps(2))
            {
                thinkState.weight = Lerp.EaseInOut(0, 1, t);
                yield return null;
            }
            yield return Wait.Seconds(SharedRandom.Range(2, 5));
            foreach (float t in Steps(2))
            {
                thinkState.weight = Lerp.EaseInOut(1, 0, t);
                yield return null;
            }
            yield return Wait.Seconds(SharedRandom.Range(10, 15));
        }
    }

    // ---- watching

    IEnumerator<Wait> Attend()
    {
        while (true)
        {
            while (!isWatching) yield return null;
            foreach (float t in Steps(1))
            {
                watchState.weight = Lerp.EaseInOut(0, 1, t);
                yield return null;
            }
            watchAngle = angle;
            while (isWatching)
            {
                watchLoopRunning = true;
                var way = watchTarget.Exists() ? Level(watchTarget.Position - node.Position) : default;
                if (Vector3.Dot(way, initialForward) >= 0) watchAngle = Motion.MoveTowards(watchAngle, TurnTowards(way, initialForward, initialRight), 30 * Clock.Delta);
                else
                {
                    // The target is behind the clerk: turn as far as the chair allows, on the nearer side.
                    float from = watchAngle, to = Vector3.Dot(way, initialRight) < 0 ? -watchTurnAngle : watchTurnAngle;
                    if (from != to)
                        foreach (float t in Steps(1))
                        {
                            watchAngle = Lerp.EaseInOut(from, to, t);
                            yield return null;
                        }
                }
                yield return null;
            }
            float left = watchAngle;
            foreach (float t in Steps(1))
            {
                watchState.weight = Lerp.EaseInOut(1, 0, t);
                watchAngle = Lerp.EaseInOut(left, angle, t);
                yield return null;
            }
            watchLoopRunning = false;
            yield return Wait.Seconds(1);
        }
    }

    /// <summary>Yields one value per frame, up to 1. <paramref name="speed"/> is the increase per second.</summary>
    static IEnumerable<float> Steps(float speed)
    {
        for (float t = 0; t < 1;)
        {
            t = MathF.Min(t + speed * Clock.Delta, 1);
            yield return t;
        }
    }
}
