namespace Clv;

/// <summary>A place on the belt where a row of bottles stands for a while.</summary>
public class DistilleryBottlingStop
{
    public int index;
    public string name = "";
    /// <summary>Told when a row arrives, with the number of its track; empty for nothing.</summary>
    public string eventNamePrefix = "";
    /// <summary>Metres along the belt.</summary>
    public float location;
}

/// <summary>Two tracks of bottles on one belt, rinsed, filled, capped and labelled. It only works while somebody looks.</summary>
public class DistilleryBottling : VexelBehavior
{
    const int Tracks = 2;
    /// <summary>Seconds by which the second track starts later.</summary>
    const float Stagger = 4;

    [Singleton] public static DistilleryBottling main;

    /// <summary>Starts by itself the first time that it is seen.</summary>
    public bool autoStart;
    /// <summary>One row.</summary>
    public string bottleTemplate = "";
    public List<DistilleryBottlingStop> stops = [];

    public bool paused;
    public DistilleryBottle[] bottles = [];
    /// <summary>How many moving rows and working stations hold each track.</summary>
    public readonly int[] trackLocks = new int[Tracks];
    public bool autoStarted;

    protected override void Create()
    {
        for (int i = 0; i < stops.Count; i++) stops[i].index = i;
    }

    protected override void Start()
    {
        bottles = [.. stops.SelectMany(stop => Enumerable.Range(0, Tracks).Select(track => MakeRow(stop, track)))];
        Pause();
    }

    DistilleryBottle MakeRow(DistilleryBottlingStop stop, int track)
    {
        var row = Templates.Make(bottleTemplate, node).Get<DistilleryBottle>();
        (row.stop, row.track, row.location) = (stop, track, stop.location);
        row.Reset();
        row.PlaceBottles();
        return row;
    }

    public void LockTrack(int track) => trackLocks[track]++;
    public void UnlockTrack(int track) => trackLocks[track] = Math.Max(trackLocks[track] - 1, 0);

    /// <summary>All rows of a track go on, unless something on it still moves or works.</summary>
    public void Shift(int track)
    {
        if (trackLocks[track] > 0) return;
        foreach (var row in bottles)
            if (row.track == track) row.Shift();
    }

    // ---- seen or not

    void OnVisible() => Unpause();
    void OnInvisible() => Pause();

    public void Pause() => SetPaused(true);

    public void Unpause()
    {
        SetPaused(false);
        if (!autoStart || autoStarted) return;
        autoStarted = true;
        Shift(0);
        StartCoroutine(TimeUtils.Delay(() => Shift(1), Stagger));
    }

    void SetPaused(bool value)
    {
        paused = value;
        foreach (var row in bottles) row.enabled = !value;
    }
}
