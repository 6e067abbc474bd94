namespace Clv;

/// <summary>Shows the name of the area that the shuttle is passing, while passengers are on board.</summary>
public class DistilleryLabel : VexelBehavior
{
    [Singleton] public static DistilleryLabel main;

    public string text = "", tid;
    bool suppressed;

    protected override void Start()
    {
        EventManager.AddEventListener("shuttle-passengers-mounted", Unsuppress);
        DistilleryShuttle.AddDismountListener(Suppress);
        Suppress();
    }

    public void ShowLabel(string english, string tid)
    {
        text = LocManager.main.Loc(english, tid);
        this.tid = tid;
        var subtitler = Subtitler.main;
        subtitler.Set(LocUtility.ToUpper(text), subtitler.layer_area_label, float.PositiveInfinity);
        subtitler.SetDebugLocData(english, tid);
    }

    public void HideLabel()
    {
        tid = null;
        Subtitler.main.ClearAreaLabel();
    }

    /// <summary>Counts only once until <see cref="Unsuppress"/>: if boarding is cancelled, the passengers get off without having unsuppressed the label.</summary>
    public void Suppress()
    {
        if (!suppressed) Subtitler.main.Suppress(Subtitler.main.layer_area_label);
        suppressed = true;
    }

    public void Unsuppress()
    {
        if (suppressed) Subtitler.main.UnSuppress(Subtitler.main.layer_area_label);
        suppressed = false;
    }
}
