namespace Clv;

/// <summary>A position on the conveyor belt where a row of bottles stops, with or without a station.</summary>
public class DistilleryBottlingStop
{
    public int index;
    public string name = "";
    /// <summary>Start of the name of the event that is raised when a row arrives; the number of the track follows. Empty: no event.</summary>
    public string eventNamePrefix = "";
    /// <summary>Distance from the start of the belt, in metres.</summary>
    public float location;
}

/// <summary>The bottling line: two tracks of bottles on one belt, which are rinsed, filled, capped and labelled. The bottles stop while the line is not visible.</summary>
public class DistilleryBottling : VexelBehavior
{
    const int TrackCount = 2;
    /// <summary>Seconds by which the second track starts later than the first.</summary>
    const float SecondTrackDelay = 4;

    [Singleton] public static DistilleryBottling main;

    /// <summary>Whether the line starts when it becomes visible for the first time.</summary>
    public bool autoStart;
    /// <summary>Name of the template for a row of bottles.</summary>
    public string bottleTemplate = "";
    public List<DistilleryBottlingStop> stops = [];

    public bool paused;
    public DistilleryBottle[] bottles = [];
    /// <summary>Number of moving rows and active stations on each track. The track can only advance at 0.</summary>
    public readonly int[] trackLocks = new int[TrackCount];
    public bool autoStarted;

    protected override void Create()
    {
        for (int i = 0; i < stops.Count; i++) stops[i].index = i;
    }

    protected override void Start()
    {
        bottles = [.. stops.SelectMany(stop => Enumerable.Range(0, TrackCount).Select(track => CreateRow(stop, track)))];
        Pause();
    }

    DistilleryBottle CreateRow(DistilleryBottlingStop stop, int track)
    {
        var row = Templates.Create(bottleTemplate, node).Get<DistilleryBottle>();
        (row.stop, row.track, row.location) = (stop, track, stop.location);
        row.Reset();
        row.PlaceBottles();
        return row;
    }

    public void LockTrack(int track) => trackLocks[track]++;
    public void UnlockTrack(int track) => trackLocks[track] = Math.Max(trackLocks[track] - 1, 0);

    /// <summary>Sends all rows of a track to their next stops, unless a row is still moving or a station is active.</summary>
    public void Shift(int track)
    {
        if (trackLocks[track] > 0) return;
        foreach (var row in bottles)
            if (row.track == track) row.Shift();
    }

    // ---- visibility

    void OnVisible() => Unpause();
    void OnInvisible() => Pause();

    public void Pause() => SetPaused(true);

    public void Unpause()
    {
        SetPaused(false);
        if (!autoStart || autoStarted) return;
        autoStarted = true;
        Shift(0);
        StartCoroutine(TimeUtils.Delay(() => Shift(1), SecondTrackDelay));
    }

    void SetPaused(bool isPaused)
    {
        paused = isPaused;
        foreach (var row in bottles) row.enabled = !isPaused;
    }
}
