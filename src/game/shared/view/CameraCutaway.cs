namespace Clv;

/// <summary>Blends to another view on an event, and back when the conversation is over.</summary>
public class CameraCutaway : VexelBehavior
{
    /// <summary>The cutaway in progress, if any. Tabs stay closed meanwhile, because they would only stick to the edges of the screen.</summary>
    public static CameraCutaway Current;

    public CameraControl control;
    public string onEvent = "", condition = "";
    /// <summary>Duration of the blend in each direction, and the delay after the conversation. In seconds.</summary>
    public float blendTime = 2.5f, endDelay;

    protected override void Start() => EventManager.AddEventListener(onEvent, () => StartCoroutine(PlayCutaway()));

    IEnumerator<Wait> PlayCutaway()
    {
        if (!GameStateManager.CheckCondition(condition, true)) yield break;
        Current = this;
        control.Blend(1, blendTime);
        yield return Wait.Seconds(blendTime);
        while (DialogManager.main.dialogRunning) yield return null;
        yield return Wait.Seconds(endDelay);
        control.Blend(0, blendTime);
        yield return Wait.Seconds(blendTime);
        ClearCurrent();
    }

    protected override void OnDisabled() => ClearCurrent();

    void ClearCurrent()
    {
        if (Current == this) Current = null;
    }
}
