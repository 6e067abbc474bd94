namespace Clv;

/// <summary>Something that is said in passing as one arrives: it stands below the picture, and wants no answer.</summary>
public class Remark : VexelBehavior
{
    public string text = "", tid = "", condition = "";
    /// <summary>A variable that remembers it, where once is enough.</summary>
    public string said = "";
    public float after = 2.5f, stays = 6;

    protected override void Start()
    {
        if (GameStateManager.CheckCondition(condition, true)) Run(TimeUtils.Delay(Say, after));
    }

    void Say()
    {
        Subtitler.main.LocAndSet(text, tid, Subtitler.main.layer_loc, stays);
        if (said != "") GameStateManager.SetGameVar(said, true);
    }
}
