/*
 * Plays one fixed sequence from Start: lock the input, pause, show title and prompt, wait for a
 * press, hide them, pause again and load nextScene. The texts are the constants of OpeningTitles.
 */
namespace Clv;

/// <summary>Opening titles that stay until the player presses a button.</summary>
public class OpeningTitlesWaitForButton : VexelBehavior
{
    public float pauseLength = 3;
    public Titler titler;
    public string nextScene = "SaveSlotSelection";

    protected override void Create() => titler = Get<Titler>();
    protected override void Start() => StartCoroutine(Show());

    IEnumerator<Wait> Show()
    {
        InputManager.Lock();
        yield return new PausableWaitForSeconds(pauseLength);
        titler.Add(OpeningTitles.Title, "Archer", -1);
        titler.Add(OpeningTitles.Prompt, "Naive", -4);
        titler.Show();
        // Has to come before the loop, which would otherwise wait for a press while the input is
        // locked.
        InputManager.Release();
        while (GameStateManager.paused || !InputManager.main.AnyButtonPressed()) yield return null;
        titler.Hide();
        yield return new PausableWaitForSeconds(pauseLength);
        titler.Clear();
        SceneChangeManager.PausableLoadScene(nextScene);
    }
}
