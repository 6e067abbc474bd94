namespace Clv;

/// <summary>Shows a line as a subtitle shortly after the scene has started, without a conversation.</summary>
public class ArrivalSubtitle : VexelBehavior
{
    const float After = 2.5f, Stays = 6;

    public string text = "", tid = "", condition = "";
    /// <summary>Optional variable that is set once the line has been shown, for a condition that prevents repetition.</summary>
    public string shownVariable = "";

    protected override void Start()
    {
        if (GameStateManager.CheckCondition(condition, true)) StartCoroutine(TimeUtils.Delay(Say, After));
    }

    void Say()
    {
        Subtitler.main.LocAndSet(text, tid, Subtitler.main.layer_loc, Stays);
        if (shownVariable != "") GameStateManager.SetGameVar(shownVariable, true);
    }
}
