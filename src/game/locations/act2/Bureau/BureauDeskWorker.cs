/*
 * Three coroutines run side by side from Start on: one alternates between writing and typing, one
 * fades a thinking pose in and out, and one handles watching. They meet in shared state: the work
 * loop waits while isWatching is set or the thinking clip has weight. The work loop owns angle and
 * the watching loop steers watchAngle; LateUpdate applies one of them to the chair. Watch and
 * Unwatch only change the state that the loops read.
 */
namespace Clv;

/// <summary>A clerk who writes, types and pauses to think, and turns the swivel chair between paper and typewriter.</summary>
public class BureauDeskWorker : BureauWorker
{
    const float WritingAngle = 20, TypingAngle = -45;

    public ClipState activeState, watchState, writeState, thinkState, typeState, turnState;
    public Vector3 initialLocalEulerAngles, initialForward, initialRight;
    /// <summary>Rotation of the chair in degrees, while working and while watching the player character.</summary>
    public float angle, watchAngle;
    /// <summary>
    /// Chooses which angle LateUpdate applies. It is switched when both angles are equal, or the
    /// chair would jump.
    /// </summary>
    public bool watchLoopRunning;

    protected override void Start()
    {
        initialLocalEulerAngles = node.LocalEuler;
        (initialForward, initialRight) = (node.Forward, node.Right);
        writeState = myAnimation.GetRequiredClip("DeskWorkerWrite");
        typeState = myAnimation.GetRequiredClip("DeskWorkerType");
        watchState = PrepareClip("DeskWorkerWatch", 4);
        turnState = PrepareClip("DeskWorkerTurn", 3);
        thinkState = PrepareClip("DeskWorkerThink", 2);
        activeState = myAnimation.Play(writeState.Name);
        StartCoroutine(WriteAndType());
        StartCoroutine(Think());
        StartCoroutine(UpdateWatching());
    }

    ClipState PrepareClip(string clip, int layer)
    {
        var state = myAnimation.GetRequiredClip(clip);
        state.Layer = layer;
        // Enabled at weight 0, the clip has no visible share until a coroutine raises its weight.
        state.Enabled = true;
        state.Weight = 0;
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
            // The look follows two seconds after the watching begins, and is left out if
            // watchDispatched is set by then.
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

    IEnumerator<Wait> WriteAndType()
    {
        while (true)
        {
            while (isWatching) yield return null;
            // Turning the chair during a thinking pause is avoided; after one, work goes on for
            // another 3 to 10 seconds before the change.
            if (thinkState.Weight > 0)
            {
                while (thinkState.Weight > 0) yield return null;
                yield return Wait.Seconds(SharedRandom.Range(3, 10));
            }
            bool startsTyping = activeState == writeState;
            var (fromAngle, toAngle) = startsTyping ? (WritingAngle, TypingAngle) : (TypingAngle, WritingAngle);
            // The turn has two halves of half a second each. The first ends midway between 20 and
            // -45 degrees, at -12.5, with the turning clip at full weight. A watch that begins now
            // does not interrupt it.
            foreach (float t in YieldProgress(2))
            {
                turnState.Weight = Lerp.EaseInOut(0, 1, t);
                angle = Lerp.EaseInOut(fromAngle, toAngle, t / 2);
                yield return null;
            }
            // The working clip is exchanged here because the turning clip, on its higher layer, is
            // at full weight and covers the change.
            activeState = myAnimation.Play((startsTyping ? typeState : writeState).Name);
            foreach (float t in YieldProgress(2))
            {
                turnState.Weight = Lerp.EaseInOut(1, 0, t);
                // Continues at the half where the first loop stopped, so the angle has no break.
                angle = Lerp.EaseInOut(fromAngle, toAngle, t / 2 + 0.5f);
                yield return null;
            }
            yield return Wait.Seconds(SharedRandom.Range(3, 10));
        }
    }

    /// <summary>
    /// Takes no notice of the other loops: the pose lasts 2 to 5 seconds and returns after 10 to
    /// 15, even while the clerk watches.
    /// </summary>
    IEnumerator<Wait> Think()
    {
        while (true)
        {
            foreach (float t in YieldProgress(2))
            {
                thinkState.Weight = Lerp.EaseInOut(0, 1, t);
                yield return null;
            }
            yield return Wait.Seconds(SharedRandom.Range(2, 5));
            foreach (float t in YieldProgress(2))
            {
                thinkState.Weight = Lerp.EaseInOut(1, 0, t);
                yield return null;
            }
            yield return Wait.Seconds(SharedRandom.Range(10, 15));
        }
    }

    // ---- watching

    IEnumerator<Wait> UpdateWatching()
    {
        while (true)
        {
            while (!isWatching) yield return null;
            foreach (float t in YieldProgress(1))
            {
                watchState.Weight = Lerp.EaseInOut(0, 1, t);
                yield return null;
            }
            // Taken again after the fade, since the work loop may have finished a turn in the
            // meantime.
            watchAngle = angle;
            while (isWatching)
            {
                watchLoopRunning = true;
                // If the target is gone the direction is zero; its dot product is then 0, which
                // leads into the first branch.
                var direction = watchTarget.Exists() ? ToHorizontal(watchTarget.Position - node.Position) : default;
                if (Vector3.Dot(direction, initialForward) >= 0) watchAngle = Motion.MoveTowards(watchAngle, GetTurnAngle(direction, initialForward, initialRight), 30 * Clock.Delta);
                else
                {
                    // The target is behind the clerk: turn as far as the chair allows, on the nearer side.
                    float fromAngle = watchAngle, toAngle = Vector3.Dot(direction, initialRight) < 0 ? -watchTurnAngle : watchTurnAngle;
                    // Once the chair is at its limit there is nothing to play. The exact
                    // comparison works because the last progress value is exactly 1. This turn
                    // runs to its end even if the watching stops meanwhile.
                    if (fromAngle != toAngle)
                        foreach (float t in YieldProgress(1))
                        {
                            watchAngle = Lerp.EaseInOut(fromAngle, toAngle, t);
                            yield return null;
                        }
                }
                yield return null;
            }
            float startAngle = watchAngle;
            foreach (float t in YieldProgress(1))
            {
                watchState.Weight = Lerp.EaseInOut(1, 0, t);
                // The goal is read anew each frame, so the chair ends at the working angle even if
                // that changes during the return.
                watchAngle = Lerp.EaseInOut(startAngle, angle, t);
                yield return null;
            }
            watchLoopRunning = false;
            yield return Wait.Seconds(1);
        }
    }

    /// <summary>Returns values that rise to 1. The caller waits a frame after each. <paramref name="speed"/> is the increase per second.</summary>
    static IEnumerable<float> YieldProgress(float speed)
    {
        for (float t = 0; t < 1;)
        {
            // Capped so that the last value is exactly 1 whatever the frame time, and callers end
            // on their final weight or angle. At a speed of 2 the loop takes half a second.
            t = MathF.Min(t + speed * Clock.Delta, 1);
            yield return t;
        }
    }
}
