namespace Clv;

/// <summary>Base class of the Classic cards at the end of an act or of the game.</summary>
public abstract class EndCard : ClassicCard
{
    protected override void Start()
    {
        InputManager.Lock();
        StartCoroutine(PlayCard());
    }

    /// <summary>Adds the lines, and a subtitle in all languages but English.</summary>
    protected abstract void AddLines();

    IEnumerator<Wait> PlayCard()
    {
        yield return new PausableWaitForSeconds(pauseLength * 0.5f);
        AddLines();
        titler.Show();
        yield return new PausableWaitForSeconds(pauseLength * 2);
        HideAll();
        yield return new PausableWaitForSeconds(pauseLength);
        titler.Clear();
        // This also awards the achievements of the act, so they are not awarded here.
        SceneChangeManager.FinishAct();
    }
}

public class EndSceneTitleText : EndCard
{
    protected override void AddLines()
    {
        int actNumber = GameStateManager.GetGameVar("act-number").ToInteger();
        titler.Add("<old>END OF\n</old>", "Weaver");
        titler.Add("<old>ACT</old>", "Naive");
        titler.Add($"<old>_{TextUtils.GetRomanNumeral(actNumber).ToLowerInvariant()}_</old>", "Archer");
        ShowSubtitle(LocManager.main.LocActEnd(actNumber), "current act", "MiscStringTids.json|63");
    }
}

public class EndGameTitleText : EndCard
{
    protected override void AddLines()
    {
        titler.Add("<old>THE END</old>", "Archer");
        ShowSubtitle(LocManager.main.Loc("THE END", "the_end"), "THE END", "the_end");
    }
}
