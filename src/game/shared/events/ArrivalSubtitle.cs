namespace Clv;

/// <summary>Something that is said in passing as one arrives: it stands below the picture, and wants no answer.</summary>
public class ArrivalSubtitle : VexelBehavior
{
    const float After = 2.5f, Stays = 6;

    public string text = "", tid = "", condition = "";
    /// <summary>A variable that remembers it, where once is enough.</summary>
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
