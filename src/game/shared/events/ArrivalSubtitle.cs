namespace Clv;

/// <summary>Shows a line as a subtitle shortly after the scene has started, without a conversation.</summary>
public class ArrivalSubtitle : VexelBehavior
{
    const float Delay = 2.5f, Duration = 6;

    public string text = "", tid = "", condition = "";
    /// <summary>Optional variable that is set when the line is shown, for a condition that prevents repetition.</summary>
    public string shownVariable = "";

    protected override void Start()
    {
        if (GameStateManager.CheckCondition(condition, true)) StartCoroutine(TimeUtils.Delay(ShowSubtitle, Delay));
    }

    void ShowSubtitle()
    {
        Subtitler.main.LocAndSet(text, tid, Subtitler.main.layer_loc, Duration);
        if (shownVariable != "") GameStateManager.SetGameVar(shownVariable, true);
    }
}
