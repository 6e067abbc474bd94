/*
 * Runs the title sequence as one coroutine begun in Start: lock the input, wait briefly, show the
 * title in one of two ways, then clear the text and load nextScene. WaitForButton releases the
 * lock because it asks InputManager for a press, while ShowTitleUntilPress keeps it and polls the
 * devices. Both hide the title and pause before they return, so Show only has to clean up and
 * change the scene.
 */
namespace Clv;

/// <summary>Shows the title of the game until a press or, without <see cref="waitForButtonToStart"/>, until some time has passed.</summary>
public class OpeningTitles : VexelBehavior
{
    internal const string Title = "<old>CORVANE\nLANE</old>\n<spooky>VEXEL</spooky>", Prompt = "\n<old>PRESS ANY BUTTON TO START</old>";

    public float pauseLength = 3;
    public Titler titler;
    public string nextScene = "SaveSlotSelection";
    public bool waitForButtonToStart, useMeshTitle;

    /// <summary>Read directly from the devices, because the titles lock the input.</summary>
    internal static bool IsAnyInputHeld => Devices.IsAnyKeyHeld || Devices.Mouse.Left.IsHeld || Devices.Pen.Tip.IsHeld || Devices.Touches.Count > 0
        || Devices.Gamepad is { } gamepad && Array.Exists(gamepad.Buttons, button => button.IsHeld);

    protected override void Create() => titler = Get<Titler>();
    protected override void Start() => StartCoroutine(Show());

    IEnumerator<Wait> Show()
    {
        InputManager.Lock();
        yield return new PausableWaitForSeconds(pauseLength * 0.125f);
        yield return StartCoroutine(waitForButtonToStart ? WaitForButton() : ShowTitleUntilPress());
        titler.Clear();
        SceneChangeManager.PausableLoadScene(nextScene);
    }

    IEnumerator<Wait> WaitForButton()
    {
        // When the mesh draws the title, blank lines take the place of its text, and the prompt is
        // the only text to read.
        titler.Add(useMeshTitle ? "\n\n\n" : Title, "Archer", -1);
        titler.Add(useMeshTitle ? "\n\n\n\n" + Prompt : Prompt, "Naive", -4);
        ShowTitle();
        InputManager.Release();
        while (GameStateManager.paused || !InputManager.main.AnyButtonPressed()) yield return null;
        HideTitle();
        yield return new PausableWaitForSeconds(pauseLength);
    }

    IEnumerator<Wait> ShowTitleUntilPress()
    {
        if (!useMeshTitle) titler.Add(Title, "Archer");
        ShowTitle();
        yield return new PausableWaitForSeconds(0.25f);
        // With the default pauseLength of 3, this wait lasts at most 6 seconds. A button still
        // held from before the title ends it at once.
        for (float remainingTime = pauseLength * 2; remainingTime > 0 && !IsAnyInputHeld; remainingTime -= Clock.Delta) yield return null;
        HideTitle();
        yield return new PausableWaitForSeconds(pauseLength * 0.5f);
    }

    void ShowTitle()
    {
        if (useMeshTitle) ClvTitle.main.Show();
        titler.Show();
    }

    void HideTitle()
    {
        if (useMeshTitle) ClvTitle.main.Hide();
        titler.Hide();
    }
}
