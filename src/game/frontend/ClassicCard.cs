namespace Clv;

/// <summary>A card set in the older letters, which closes something. Not to be hurried.</summary>
public abstract class ClassicCard : VexelBehavior
{
    public Titler titler;
    public float pauseLength = 3;

    protected static bool subtitles => LocManager.main.NotEnglish;

    protected override void Create() => titler = Get<Titler>();

    protected override void Start()
    {
        InputManager.Lock();
        Run(Card());
    }

    /// <summary>Adds the lines, and the caption for those who read another language.</summary>
    protected abstract void Write();

    IEnumerator<Wait> Card()
    {
        yield return Wait.Seconds(pauseLength * 0.5f);
        Write();
        titler.Show();
        yield return Wait.Seconds(pauseLength * 2);
        if (subtitles) Subtitler.main.ClearLoc();
        titler.Hide();
        yield return Wait.Seconds(pauseLength);
        titler.Clear();
        // Awards the act's trophies too, so that finishing counts once.
        SceneChangeManager.FinishAct();
    }
}
