namespace Clv;

/// <summary>Opens and closes a ship's door for scripts, which wait for it: first the handle turns, then the door. To close it, the other way round.</summary>
public class TugboatDoor : VexelBehavior
{
    /// <summary>In degrees. Each turn takes one second.</summary>
    const float HandleAngle = -300, DoorAngle = -110;

    float handleOffset;
    Node handle;

    protected override void Start()
    {
        handle = node.Find("Outline/Handle");
        handleOffset = handle.LocalEuler.X;
    }

    public void Open(MessageTask.Response done) => StartCoroutine(AnimateOpening(done));
    public void Close(MessageTask.Response done) => StartCoroutine(AnimateClosing(done));

    IEnumerator<Wait> AnimateOpening(MessageTask.Response done)
    {
        for (float t = 0; t < 1; TurnHandle(t = StepForward(t))) yield return null;
        for (float t = 0; t < 1;)
        {
            TurnDoor(t = StepForward(t));
            if (t < 1) yield return null;
        }
        done();
    }

    IEnumerator<Wait> AnimateClosing(MessageTask.Response done)
    {
        for (float t = 1; t > 0; TurnDoor(t = StepBack(t))) yield return null;
        for (float t = 1; t > 0;)
        {
            TurnHandle(t = StepBack(t));
            if (t > 0) yield return null;
        }
        done();
    }

    static float StepForward(float t) => Motion.MoveTowards(t, 1, Clock.Delta);
    static float StepBack(float t) => Motion.MoveTowards(t, 0, Clock.Delta);

    void TurnHandle(float t) => handle.LocalEuler = handle.LocalEuler with { X = handleOffset + Lerp.EaseInOut(0, HandleAngle, t) };

    void TurnDoor(float t)
    {
        foreach (var part in node.Children) part.LocalEuler = new Vector3(0, Lerp.EaseInOut(0, DoorAngle, t), 0);
    }
}
