namespace Clv;

/// <summary>A band of three, which walks into the hall, plays one song, and leaves again.</summary>
public class HotmkHillsideRamblers : VexelBehavior
{
    const string PassingClip = "HotmkHillsideRamblers";
    const float HiddenHeight = -1000;

    /// <summary>Speed of the clip that moves the band through the hall.</summary>
    public float speed = 1;
    public Node band;
    /// <summary>The band's shadows and the light behind them, always on the side opposite the camera.</summary>
    public Node wall;
    /// <summary>Brightest while the band is in the middle.</summary>
    public Node ceilingBacklight;
    Renderer[] backlight;
    ClipPlayer[] musicians;
    ClipState passingState;

    protected override void Start()
    {
        backlight = [.. ceilingBacklight.GetAllInChildren<Renderer>()];
        musicians = [.. node.GetAllInChildren<ClipPlayer>().Where(player => player != myAnimation)];
        // Larger musicians have longer legs, and take slower steps.
        foreach (var musician in musicians) musician["Walks"].Speed = 1 / MathF.Sqrt(musician.node.WorldScale.Y);
        passingState = myAnimation[PassingClip];
        passingState.Speed = speed;
        band.LocalPosition = new Vector3(0, HiddenHeight, 0);
        EventManager.AddEventListener("band-start", EnterScene);
        EventManager.AddEventListener("band-end", ExitScene);
    }

    public void EnterScene()
    {
        myAnimation.Play(PassingClip);
        CrossFadeAll("Walks");
    }

    /// <summary>Called by the animation clip.</summary>
    public void OnReachedCenter()
    {
        passingState.Speed = 0;
        CrossFadeAll("Plays");
    }

    public void ExitScene()
    {
        passingState.Speed = speed;
        CrossFadeAll("Walks");
    }

    void CrossFadeAll(string clip)
    {
        foreach (var musician in musicians) musician.CrossFade(clip, 0.6f);
    }

    protected override void Update()
    {
        wall.LocalEuler = new Vector3(0, HotmkCamera.main.orbitTransform.Euler.Y + 180, 0);
        float brightness = 1 - (0.5f * MathF.Cos(2 * MathF.PI * passingState.NormalizedTime) + 0.5f);
        foreach (var renderer in backlight)
        {
            // The backlight is as large as the hall: drawing it while it is dark would be a waste of time.
            renderer.enabled = brightness > 0;
            renderer.material.Set("_Albedo", brightness);
        }
    }
}
