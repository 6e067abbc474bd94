namespace Clv;

/// <summary>Base class of title cards in the Classic style.</summary>
public abstract class ClassicCard : VexelBehavior
{
    public Titler titler;
    public float pauseLength = 3;

    protected static bool subtitles => LocManager.main.NotEnglish;
    protected static Subtitler captions => Subtitler.main;

    protected override void Create() => titler = Get<Titler>();

    protected void Caption(string text, string us, string tid)
    {
        if (!subtitles) return;
        captions.Set(TextUtils.DecodeHtmlEntities(text), captions.layer_loc, float.PositiveInfinity);
        captions.SetDebugLocData(us, tid);
    }

    protected void HideAll()
    {
        titler.Hide();
        if (subtitles) captions.ClearLoc();
    }
}
