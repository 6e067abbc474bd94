/*
 * Fades titles in and out in three modes: between scenes, standalone with a given title and scene,
 * and ending, which loads nothing and finishes the act. Create computes ending, on which Start and
 * DisplayText depend. Start either loads the destination without titles or runs DisplayText, which
 * shows act and scene where they apply, then the title, and waits for the load before it allows
 * the scene to activate. The pauses share lastTitleWasSkipped: PauseOnTitle sets it, and the next
 * PauseOnBlank uses and resets it.
 */
namespace Clv;

/// <summary>The title card between two scenes: act and scene number, then the name of the next scene, which is loaded meanwhile. Also shows single titles, such as the end of an act or of the game.</summary>
public class TitleText_V2 : VexelBehavior
{
    /// <summary>The pause after a title that the player has skipped is multiplied by this factor.</summary>
    public static float skipSpeedFactor = 0.2f;
    const float FadeSpeed = 8;

    public SdfText infoText, titleText;
    /// <summary>Plays a chord. Activated when the titles begin.</summary>
    public Node chord;
    public float pauseLength = 4;
    public float extraLineSpacing = 0.1f;
    public bool standalone, endAct, endGame;
    public string title = "", tid = "", sceneName = "";
    public string destination;
    public bool ending, lastTitleWasSkipped;

    internal static string Destination => string.IsNullOrEmpty(GlobalPersistentState.sceneNameToLoad) ? "Revidod" : GlobalPersistentState.sceneNameToLoad;
    static bool NeedsSubtitles => LocManager.main.NotEnglish;
    static Subtitler Subtitler => Subtitler.main;

    protected override void Create()
    {
        ending = endAct || endGame;
        foreach (var text in (SdfText[])[infoText, titleText])
        {
            text.enabled = false;
            // Fade starts from the current alpha, so the first fade in needs 0 here.
            text.alpha = 0;
        }
    }

    protected override void Start()
    {
        if (!standalone && !ending)
        {
            destination = Destination;
            // ShowActAndScene finds the act through this scene, so a destination that the manifest
            // doesn't contain is loaded without titles.
            if (!GlobalPersistentState.showTitles || GameStateManager.manifest.GetScene(destination) == null)
            {
                SceneChangeManager.PausableLoadScene(destination);
                return;
            }
        }
        StartCoroutine(DisplayText());
    }

    public IEnumerator<Wait> DisplayText()
    {
        InputManager.Lock();
        if (chord != null) chord.IsActive = true;
        if (standalone) destination = sceneName;
        // Requested before the titles, so that they cover the load, and awaited after them. An
        // ending has no next scene: this stays null, and the method finishes the act before it
        // would be used.
        var packLoad = ending ? null : AndroidBundleManager.Get().LoadSceneBundle(destination);
        if (standalone || ending)
        {
            titleText.text = title;
            yield return StartCoroutine(PauseOnBlank(-1));
        }
        // The story continues, even if the titles fail.
        else yield return StartCoroutine(ShowActAndScene()).Settled;

        Show(titleText);
        yield return StartCoroutine(Fade(titleText, 1));
        if (NeedsSubtitles) ShowSubtitle();
        yield return StartCoroutine(PauseOnTitle());
        yield return StartCoroutine(Fade(titleText, 0));
        titleText.enabled = false;
        yield return StartCoroutine(PauseOnEnd());

        if (ending)
        {
            SceneChangeManager.FinishAct();
            yield break;
        }
        DebugManager.Log("Waiting for bundleLoad");
        yield return packLoad;
        // The player has declined or cancelled the download, or loading has failed. The act selection is loading already.
        if (AndroidBundleManager.Get().bundleLoadFailed) yield break;
        DebugManager.Log("Waiting for sceneLoading");
        AndroidBundleManager.Get().AllowSceneActivation();
    }

    IEnumerator<Wait> ShowActAndScene()
    {
        var act = GameStateManager.manifest.GetAct(GameStateManager.manifest.GetScene(destination).actName);
        int actNumber = act.GetGameVar("act-number").ToInteger(), sceneNumber = act.GetGameVar("scene-number").ToInteger();
        titleText.text = GameStateManager.GetSceneTitleForLevelName(destination, false);
        // A title with a zero width space can break into lines there, so its lines get more room.
        if (titleText.text.Contains('\u200B')) titleText.lineSpacing += extraLineSpacing;
        infoText.text = $"{AddLetterSpacing("ACT")}  {TextUtils.GetRomanNumeral(actNumber)}\u200A,  {AddLetterSpacing("SCENE")}  {TextUtils.GetRomanNumeral(sceneNumber)}";
        yield return StartCoroutine(PauseOnBlank(-1));
        Show(infoText);
        yield return StartCoroutine(Fade(infoText, 1));
        if (NeedsSubtitles)
        {
            Subtitler.Set(LocManager.main.LocActAndScene(actNumber, sceneNumber), Subtitler.layer_loc, float.PositiveInfinity);
            Subtitler.SetDebugLocData("act and scene", "MiscStringTids.json|39");
        }
        yield return StartCoroutine(PauseOnTitle());
        yield return StartCoroutine(Fade(infoText, 0));
        infoText.enabled = false;
        yield return StartCoroutine(PauseOnBlank(-1));

        // Puts a hair space between the letters: ACT gets two, one on each side of the C.
        static string AddLetterSpacing(string word) => string.Join('\u200A', word.ToCharArray());
    }

    /// <summary>Shows a text, and widens the view if the window is too narrow for it.</summary>
    static void Show(SdfText text)
    {
        text.enabled = true;
        // The bounds read below must belong to the current text.
        text.Rebuild();
        var camera = Camera.Main;
        // The size needed is half the text's width plus a margin of 0.1, divided by the aspect. At
        // an aspect of 1.6, a width of 4 gives 2.1 / 1.6 = 1.3125, while a width of 2 gives
        // 0.6875, which is raised to 1.
        camera.size = MathF.Max((text.Bounds.Size.X * 0.5f + 0.1f) / camera.aspect, 1);
    }

    void ShowSubtitle()
    {
        // The standalone case replaces only the text and keeps the other two values. If several
        // flags are set, endAct comes before endGame, and both before standalone.
        var (text, us, id) = (title, title, tid);
        if (endAct)
        {
            int actNumber = GameStateManager.GetGameVar("act-number").ToInteger();
            (text, us, id) = (LocManager.main.LocActEnd(actNumber), $"ACT {actNumber}", "MiscStringTids.json|63");
        }
        else if (endGame) (text, us, id) = (LocManager.main.Loc("THE END", "the_end"), "THE END", "the_end");
        else if (standalone) text = LocManager.main.Loc(title, tid);
        else
        {
            var scene = GameStateManager.manifest.GetScene(destination);
            text = scene.InterpolatedVerboseSceneName();
            (us, id) = (text, scene.tid);
        }
        Subtitler.Set(TextUtils.DecodeHtmlEntities(text), Subtitler.layer_loc, float.PositiveInfinity);
        Subtitler.SetDebugLocData(us, id);
    }

    static IEnumerator<Wait> Fade(SdfText text, float targetAlpha)
    {
        while (text.alpha != targetAlpha)
        {
            // MoveTowards stops at the target, so the test for equality ends the loop. At 8 per
            // second, a full fade takes an eighth of a second.
            text.alpha = Motion.MoveTowards(text.alpha, targetAlpha, Clock.Delta * FadeSpeed);
            yield return null;
        }
    }

    public IEnumerator<Wait> PauseOnBlank(float length)
    {
        // -1 selects half of pauseLength. With the default of 4 that is 2 seconds, or 0.4 after a
        // skipped title.
        if (length == -1) length = pauseLength * 0.5f;
        if (lastTitleWasSkipped) length *= skipSpeedFactor;
        lastTitleWasSkipped = false;
        yield return new SkippablePause(length);
    }

    public IEnumerator<Wait> PauseOnTitle()
    {
        var pause = new SkippablePause(pauseLength);
        yield return pause;
        if (pause.wasSkipped) lastTitleWasSkipped = true;
    }

    /// <summary>
    /// Passes the full pauseLength instead of half: 4 seconds by default, or 0.8 if the last title
    /// was skipped.
    /// </summary>
    public IEnumerator<Wait> PauseOnEnd() => PauseOnBlank(pauseLength);
}
