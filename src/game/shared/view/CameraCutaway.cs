namespace Clv;

/// <summary>At an event one looks where somebody points, until he has finished talking.</summary>
public class CameraCutaway : VexelBehavior
{
    /// <summary>Who looks away now. Until one is back, signs would only stick to the edges of the picture.</summary>
    public static CameraCutaway current;

    public CameraControl control;
    public string onEvent = "", condition = "";
    /// <summary>There and back, and for how long after the talk.</summary>
    public float blendTime = 2.5f, seconds;

    protected override void Start() => EventManager.AddEventListener(onEvent, () => StartCoroutine(Look()));

    IEnumerator<Wait> Look()
    {
        if (!GameStateManager.CheckCondition(condition, true)) yield break;
        current = this;
        control.Blend(1, blendTime);
        yield return Wait.Seconds(blendTime);
        while (DialogManager.main.dialogRunning) yield return null;
        yield return Wait.Seconds(seconds);
        control.Blend(0, blendTime);
        yield return Wait.Seconds(blendTime);
        Return();
    }

    protected override void OnDisabled() => Return();

    void Return()
    {
        if (current == this) current = null;
    }
}
