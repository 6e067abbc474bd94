namespace Clv;

/// <summary>The name of the game, for as long as anybody wants to look at it.</summary>
public class OpeningTitles : VexelBehavior
{
    const string Title = "<old>CORVANE\nLANE</old>\n<spooky>VEXEL</spooky>";

    public float pauseLength = 3;
    public Titler titler;
    public string nextScene = "SaveSlotSelection";
    public bool waitForButtonToStart, useMeshTitle;

    protected override void Create() => titler = Get<Titler>();
    protected override void Start() => Run(Show());

    IEnumerator<Wait> Show()
    {
        InputManager.Lock();
        yield return new PausableWaitForSeconds(pauseLength * 0.125f);
        if (waitForButtonToStart) yield return Run(WaitForButton());
        else yield return Run(Hold());
        titler.Clear();
        SceneChangeManager.PausableLoadScene(nextScene);
    }

    IEnumerator<Wait> WaitForButton()
    {
        Raise(-1);
        titler.Add((useMeshTitle ? "\n\n\n\n" : "") + "\n<old>PRESS ANY BUTTON TO START</old>", "Naive", -4);
        titler.Show();
        InputManager.Release();
        while (GameStateManager.paused || !InputManager.main.AnyButtonPressed()) yield return null;
        Lower();
        yield return new PausableWaitForSeconds(pauseLength);
    }

    IEnumerator<Wait> Hold()
    {
        Raise(0);
        yield return new PausableWaitForSeconds(0.25f);
        for (float left = pauseLength * 2; left > 0 && !Hurried; left -= Clock.Delta) yield return null;
        Lower();
        yield return new PausableWaitForSeconds(pauseLength * 0.5f);
    }

    /// <summary>Read from the devices: the input is locked, but nobody has to wait for that.</summary>
    static bool Hurried => Devices.AnyKeyHeld || Devices.Mouse.left.Held || Devices.Pen.tip.Held || Devices.Touches.Count > 0
        || Devices.Gamepad is { } pad && Array.Exists(pad.buttons, button => button.Held);

    void Raise(int scale)
    {
        if (useMeshTitle) ClvTitle.main.Show();
        if (!useMeshTitle || waitForButtonToStart) titler.Add(useMeshTitle ? "\n\n\n" : Title, "Archer", scale);
        titler.Show();
    }

    void Lower()
    {
        ClvTitle.main.Alive()?.Hide();
        titler.Hide();
    }
}
