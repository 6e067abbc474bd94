namespace Clv;

/// <summary>Three people whom nobody has expected: they walk in playing, stay for one song, and walk on.</summary>
public class HotmkHillsideRamblers : VexelBehavior
{
    const string Passes = "HotmkHillsideRamblers";
    const float Away = -1000;

    /// <summary>Of the clip that leads them through the hall.</summary>
    public float speed = 1;
    public Node band;
    /// <summary>Where their shadows fall: across from whoever looks.</summary>
    public Node wall;
    /// <summary>Brightest while they are in the middle.</summary>
    public Node ceilingBacklight;
    Renderer[] backlight;
    ClipPlayer[] musicians;
    ClipState way;

    protected override void Start()
    {
        backlight = [.. ceilingBacklight.GetAllInChildren<Renderer>()];
        musicians = [.. node.GetAllInChildren<ClipPlayer>().Where(player => player != myAnimation)];
        // Long legs swing slowly.
        foreach (var musician in musicians) musician["Walks"].speed = 1 / MathF.Sqrt(musician.node.WorldScale.Y);
        way = myAnimation[Passes];
        way.speed = speed;
        band.LocalPosition = new Vector3(0, Away, 0);
        EventManager.AddEventListener("band-start", EnterScene);
        EventManager.AddEventListener("band-end", ExitScene);
    }

    public void EnterScene()
    {
        myAnimation.Play(Passes);
        Everybody("Walks");
    }

    /// <summary>Called by their clip.</summary>
    public void OnReachedCenter()
    {
        way.speed = 0;
        Everybody("Plays");
    }

    public void ExitScene()
    {
        way.speed = speed;
        Everybody("Walks");
    }

    void Everybody(string clip)
    {
        foreach (var musician in musicians) musician.CrossFade(clip, 0.6f);
    }

    protected override void Update()
    {
        wall.LocalEuler = new Vector3(0, HotmkCamera.main.orbitTransform.Euler.Y + 180, 0);
        float light = 1 - (0.5f * MathF.Cos(2 * MathF.PI * way.normalizedTime) + 0.5f);
        foreach (var part in backlight)
        {
            // As large as the hall: nobody should have to draw it while it is dark.
            part.enabled = light > 0;
            part.material.Set("_Albedo", light);
        }
    }
}
