namespace Clv;

/// <summary>A card set in the older letters.</summary>
public abstract class ClassicCard : VexelBehavior
{
    public Titler titler;
    public float pauseLength = 3;

    protected static bool subtitles => LocManager.main.NotEnglish;
    protected static Subtitler captions => Subtitler.main;

    protected override void Create() => titler = Get<Titler>();

    bool skipped;

    /// <summary>Any press ends it. After a title that nobody wanted to finish reading it is shorter.</summary>
    protected IEnumerator<Wait> Blank(float length)
    {
        if (skipped) length *= TitleText_V2.skipSpeedFactor;
        skipped = false;
        yield return new SkippablePause(length);
    }

    protected IEnumerator<Wait> Read(float length)
    {
        var pause = new SkippablePause(length);
        yield return pause;
        skipped = pause.wasSkipped;
    }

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
