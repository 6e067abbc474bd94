namespace Clv;

/// <summary>The name of what the cart passes, as long as somebody rides.</summary>
public class DistilleryLabel : VexelBehavior
{
    [Singleton] public static DistilleryLabel main;

    public string text = "", tid;
    bool suppressed;

    protected override void Start()
    {
        EventManager.AddEventListener("shuttle-passengers-mounted", Unsuppress);
        DistilleryShuttle.WhenLeft(Suppress);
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

    /// <summary>Once, however often somebody asks: who changes his mind on the way to his seat gets off twice.</summary>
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
