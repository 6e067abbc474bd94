namespace Clv;

/// <summary>Plays the shots of the film in a loop, until <see cref="EndFilm"/> keeps the closing one.</summary>
public class DriveinTheaterFilm : VexelBehavior
{
    const int ClosingShot = 3;

    [Singleton] public static DriveinTheaterFilm main;
    /// <summary>The fourth shot is also the closing one.</summary>
    public List<DriveinTheaterCutscene> cutscenes = [];
    public int cursor;
    public DriveinTheaterCutscene currentScene;
    public float timeout;
    /// <summary>Renderers of the current shot, whose brightness flickers with the film.</summary>
    public List<Renderer> shotRenderers = [];

    protected override void Start()
    {
        foreach (var shot in cutscenes) shot.gameObject.IsActive = false;
        Show(0);
    }

    protected override void Update()
    {
        timeout = TimeUtils.CountDown(timeout);
        if (timeout == 0) Show((cursor + 1) % cutscenes.Count);
    }

    void Show(int shot)
    {
        if (currentScene != null) currentScene.gameObject.IsActive = false;
        currentScene = cutscenes[cursor = shot];
        currentScene.gameObject.IsActive = true;
        shotRenderers = currentScene.gameObject.GetAllInChildren<Renderer>();
        timeout = currentScene.timeout;
        DriveinTheaterLighting.main.sceneLuminance = currentScene.luminance;
    }

    public void EndFilm()
    {
        Show(ClosingShot);
        enabled = false;
    }
}
