namespace Clv;

/// <summary>Base class of title cards in the Classic style.</summary>
public abstract class ClassicCard : VexelBehavior
{
    public Titler titler;
    public float pauseLength = 3;

    protected static bool needsSubtitles => LocManager.main.NotEnglish;
    protected static Subtitler subtitler => Subtitler.main;

    protected override void Create() => titler = Get<Titler>();

    protected void ShowSubtitle(string text, string us, string tid)
    {
        if (!needsSubtitles) return;
        subtitler.Set(TextUtils.DecodeHtmlEntities(text), subtitler.layer_loc, float.PositiveInfinity);
        subtitler.SetDebugLocData(us, tid);
    }

    protected void HideAll()
    {
        titler.Hide();
        if (needsSubtitles) subtitler.ClearLoc();
    }
}
