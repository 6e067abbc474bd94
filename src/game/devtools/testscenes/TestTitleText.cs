/*
 * Plays two cards in one coroutine, first act and scene, then the location. For each card it fills
 * the titler, shows it together with a subtitle, waits and hides both. With the pauses before,
 * between and after them, the run takes four times pauseLength.
 */
namespace Clv;

/// <summary>Shows the Classic title card: act and scene, then the name of a location.</summary>
public class TestTitleText : ClassicCard
{
    const int Act = 1, Scene = 7;

    public string destination = "GasStation";

    protected override void Start() => StartCoroutine(ShowCards());

    IEnumerator<Wait> ShowCards()
    {
        InputManager.Lock();
        yield return new PausableWaitForSeconds(pauseLength / 2);
        titler.Add($"<old>ACT _{GetNumeral(Act)}_\n\n-----\n</old>", "Naive", -3);
        titler.Add("<old>SCENE</old>", "Naive", -1);
        titler.Add($"<old>_{GetNumeral(Scene)}_</old>", "Archer");
        titler.Show();
        ShowSubtitle(LocManager.main.LocActAndScene(Act, Scene), "act and scene", "MiscStringTids.json|39");
        yield return new PausableWaitForSeconds(pauseLength);
        HideAll();
        yield return new PausableWaitForSeconds(pauseLength / 2);

        // Removes the act and scene lines, which would otherwise be shown again above the
        // location.
        titler.Clear();
        titler.Add($"<old>{GameStateManager.GetSceneTitleForLevelName(destination, true)}</old>", "Archer");
        titler.Show();
        var scene = GameStateManager.manifest.GetScene(destination);
        ShowSubtitle(scene.InterpolatedVerboseSceneName(), scene.verboseSceneName, scene.tid);
        yield return new PausableWaitForSeconds(pauseLength);
        HideAll();
        yield return new PausableWaitForSeconds(pauseLength);
        titler.Clear();
    }

    /// <summary>
    /// Gives "i" for act 1 and "vii" for scene 7.
    /// </summary>
    static string GetNumeral(int number) => TextUtils.GetRomanNumeral(number).ToLowerInvariant();
}
