/*
 * Gives title cards their Titler and, when the language is not English, a subtitle that stays
 * until HideAll clears it.
 */
namespace Clv;

/// <summary>Base class of title cards in the Classic style.</summary>
public abstract class ClassicCard : VexelBehavior
{
    public Titler titler;
    public float pauseLength = 3;

    protected static bool NeedsSubtitles => LocManager.main.NotEnglish;
    protected static Subtitler Subtitler => Subtitler.main;

    protected override void Create() => titler = Get<Titler>();

    protected void ShowSubtitle(string text, string us, string tid)
    {
        if (!NeedsSubtitles) return;
        // The infinite duration means that only an explicit clear or another text ends it.
        Subtitler.Set(TextUtils.DecodeHtmlEntities(text), Subtitler.layer_loc, float.PositiveInfinity);
        Subtitler.SetDebugLocData(us, tid);
    }

    protected void HideAll()
    {
        titler.Hide();
        if (NeedsSubtitles) Subtitler.ClearLoc();
    }
}
