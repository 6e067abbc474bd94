/*
 * Shows one chart screen at a time and moves the grid, pie and bars with slow noise, independent
 * of any real data. Start runs at each load of the scene and begins again with screen 0. From then
 * on Update counts down screenTimeout, and AdvanceScreen shows the next screen for a pause drawn
 * from the shuffled list.
 */
namespace Clv;

/// <summary>Animated charts of the machine's resources, which change by themselves.</summary>
public class ZaveriResources : ZaveriView
{
    const float FirstScreenDuration = 5, GridWidth = 10;
    static readonly float[] gridSpeeds = [0.03f, 0.0175f, 0.01f];

    public Node gridLine1, gridLine2, gridLine3;
    public Node[] pieLines = [], barLines = [], screens = [];
    public bool switchAutomatically = true;
    public int screenCursor, pauseCounter;
    public float screenTimeout;
    /// <summary>
    /// These 17 values add up to 31 seconds, so a full round averages about 1.8 seconds per screen.
    /// The list must not be empty, because GetNextPause reads index 0 after a shuffle.
    /// </summary>
    public List<float> pauses = [1, 1, 1, 1, 1, 1, 1, 1, 2, 2, 2, 2, 2, 3, 3, 3, 4];
    Noise1 noise;
    bool started;

    protected override void Create() => ListUtils.Shuffle(pauses);

    protected override void Start()
    {
        noise = new Noise1(128);
        ZaveriDisplay.main.ghosting = 0.9f;
        SimulationCamera.node.Position = new Vector3(0, 0, 5);
        SimulationCamera.node.Euler = new Vector3(0, CameraYaw, 0);
        SimulationCamera.fieldOfView = 50;
        SetFog(0, 10);
        // Holds for this view only, since ZaveriSimulation.Reset clears it before the next scene
        // starts.
        Simulation.suppressSlowdown = true;
        Show(0, FirstScreenDuration);
        if (started) return;
        started = true;
        DebugManager.AddKey(Key.C, AdvanceScreen);
    }

    void Show(int screen, float seconds)
    {
        (screenCursor, screenTimeout) = (screen, seconds);
        for (int i = 0; i < screens.Length; i++) screens[i].IsActive = i == screen;
    }

    protected override void Update()
    {
        if (switchAutomatically)
        {
            screenTimeout = TimeUtils.CountDown(screenTimeout);
            if (screenTimeout == 0) AdvanceScreen();
        }
        MoveGrid();
        MovePie();
        MoveBars();
    }

    /// <summary>
    /// The check for an empty array avoids a modulo by zero.
    /// </summary>
    public void AdvanceScreen() => Show(screens.Length == 0 ? 0 : (screenCursor + 1) % screens.Length, GetNextPause());

    public float GetNextPause()
    {
        // Deals the pauses like a deck of cards: when the counter reaches the end, the list is
        // shuffled and dealt from index 0.
        if (++pauseCounter < pauses.Count) return pauses[pauseCounter];
        ListUtils.Shuffle(pauses);
        pauseCounter = 0;
        return pauses[0];
    }

    void MoveGrid()
    {
        Node[] lines = [gridLine1, gridLine2, gridLine3];
        for (int i = 0; i < lines.Length; i++) lines[i].LocalPosition = new Vector3(GridWidth * Clock.Cycle(gridSpeeds[i], 1), 0, 0);
    }

    void MovePie()
    {
        for (int i = 0; i < pieLines.Length; i++)
        {
            // Squaring crowds the lines toward the start: four lines get 0, 0.0625, 0.25 and
            // 0.5625.
            float fraction = i / (float)pieLines.Length, spacing = fraction * fraction;
            pieLines[i].LocalEuler = new Vector3(0, (spacing + Math.Clamp(spacing * noise.Cosine(Clock.Time * 0.001f + spacing), 0, 1) * 0.5f - 0.25f) * 360, 0);
        }
    }

    void MoveBars()
    {
        for (int i = 0; i < barLines.Length; i++) barLines[i].LocalScale = new Vector3(1, 1, noise.Cubic(Clock.Time * 0.002f + i / (float)barLines.Length));
    }
}
