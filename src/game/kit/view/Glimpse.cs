namespace Clv;

/// <summary>At an event one looks where somebody points, until he has finished talking.</summary>
public class Glimpse : VexelBehavior
{
    public CameraControl control;
    public string onEvent = "", condition = "";
    /// <summary>There and back, and for how long after the talk.</summary>
    public float blendTime = 2.5f, seconds;

    protected override void Start() => EventManager.AddEventListener(onEvent, () => Run(Look()));

    IEnumerator<Wait> Look()
    {
        if (!GameStateManager.CheckCondition(condition, true)) yield break;
        control.Blend(1, blendTime);
        yield return Wait.Seconds(blendTime);
        while (DialogManager.main.dialogRunning) yield return null;
        yield return Wait.Seconds(seconds);
        control.Blend(0, blendTime);
    }
}
