/*
 * Plays title cards as coroutines before a scene change. TitleText prepares the next scene first,
 * shows two cards while it loads, and then releases it. TitleTextStandalone shows one optional
 * card and starts to load its scene only afterwards. Both lock the input before their first pause
 * and clear the titler before they leave a card behind.
 */
namespace Clv;

/// <summary>An older title card between two scenes, which <see cref="TitleText_V2"/> has replaced: act and scene number, then the name of the next scene, which is loaded meanwhile.</summary>
public class TitleText : ClassicCard
{
    public string destination;

    protected override void Start()
    {
        destination = TitleText_V2.Destination;
        if (GlobalPersistentState.showTitles) StartCoroutine(PlayCard());
        else SceneChangeManager.PausableLoadScene(destination);
    }

    IEnumerator<Wait> PlayCard()
    {
        InputManager.Lock();
        var loading = Stage.PrepareScene(destination);
        // The story continues, even if the titles fail.
        yield return StartCoroutine(ShowTitles()).Settled;
        // Also needed when ShowTitles has failed halfway, which can leave the lines of a card in
        // the titler.
        titler.Clear();
        // This is the result of the load, not of the titles. A failed load has no scene to
        // release, so the game leaves through QuitToCompass.
        if (loading.Failure == null) loading.Release();
        else SceneChangeManager.QuitToCompass();
    }

    IEnumerator<Wait> ShowTitles()
    {
        // Without an entry in the manifest there is no act or name to show, and PlayCard goes
        // straight on to the prepared scene.
        if (GameStateManager.manifest.GetScene(destination) is not { } scene) yield break;
        var act = GameStateManager.manifest.GetAct(scene.actName);
        int actNumber = act.GetGameVar("act-number").ToInteger(), sceneNumber = act.GetGameVar("scene-number").ToInteger();
        // The waits add up to four times pauseLength: 0.5 + 1 + 0.5 for the first card and 1 + 1
        // for the second.
        yield return new PausableWaitForSeconds(pauseLength * 0.5f);

        titler.Add($"<old>ACT _{FormatNumeral(actNumber)}_\n\n-----\n</old>", "Naive", -3);
        titler.Add("<old>SCENE</old>", "Naive", -1);
        titler.Add($"<old>_{FormatNumeral(sceneNumber)}_</old>", "Archer");
        titler.Show();
        ShowSubtitle(LocManager.main.LocActAndScene(actNumber, sceneNumber), "act and scene", "MiscStringTids.json|39");
        yield return new PausableWaitForSeconds(pauseLength);
        HideAll();
        yield return new PausableWaitForSeconds(pauseLength * 0.5f);
        titler.Clear();

        titler.Add($"<old>{GameStateManager.GetSceneTitleForLevelName(destination, true)}</old>", "Archer");
        titler.Show();
        ShowSubtitle(scene.InterpolatedVerboseSceneName(), scene.verboseSceneName, scene.tid);
        yield return new PausableWaitForSeconds(pauseLength);
        HideAll();
        yield return new PausableWaitForSeconds(pauseLength);

        // For example, 4 becomes iv.
        static string FormatNumeral(int number) => TextUtils.GetRomanNumeral(number).ToLowerInvariant();
    }
}

/// <summary>A title card with a single line.</summary>
public class TitleTextStandalone : ClassicCard
{
    public string title = "", tid = "", sceneName = "";

    protected override void Start() => StartCoroutine(PlayCard());

    IEnumerator<Wait> PlayCard()
    {
        InputManager.Lock();
        yield return new PausableWaitForSeconds(pauseLength * 0.5f);
        // An empty title skips the card, so only the half pause above precedes the load. With a
        // title the waits add up to twice pauseLength.
        if (title != "")
        {
            titler.Add(title, "Naive", 2);
            titler.Show();
            ShowSubtitle(LocManager.main.Loc(title, tid), title, tid);
            yield return new PausableWaitForSeconds(pauseLength);
            HideAll();
            yield return new PausableWaitForSeconds(pauseLength * 0.5f);
            titler.Clear();
        }
        SceneChangeManager.PausableLoadScene(sceneName);
    }
}
