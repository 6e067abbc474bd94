namespace Clv;

/// <summary>A machine at one stop of one track. It starts when a row arrives, and lets the track advance when it has finished.</summary>
public abstract class DistilleryBottlingStation : VexelBehavior
{
    /// <summary>Index of the station's stop in <see cref="DistilleryBottling.stops"/>.</summary>
    public int stop;
    public int track;
    public string eventName = "";

    public bool isActive;
    public DistilleryBottle[] bottlesAtStation = [];
    /// <summary>Progress of the current cycle, from 0 to 1.</summary>
    public float time;

    static DistilleryBottling Line => DistilleryBottling.main;

    /// <summary>Duration of a cycle in seconds.</summary>
    protected abstract float CycleDuration { get; }

    protected override void Start() => EventManager.AddEventListener(eventName, OnTriggerStation);

    public virtual void OnTriggerStation()
    {
        isActive = true;
        bottlesAtStation = GetBottlesAtStation();
        Line.LockTrack(track);
        StartStation();
    }

    public virtual void StartStation() => time = 0;

    public virtual void StopStation()
    {
        isActive = false;
        Line.UnlockTrack(track);
        Line.Shift(track);
        bottlesAtStation = [];
    }

    protected override void Update()
    {
        if (isActive) UpdateStation();
    }

    public virtual void UpdateStation()
    {
        time = MathF.Min(time + Clock.Delta / CycleDuration, 1);
        UpdatePose(time);
        if (time == 1) StopStation();
    }

    protected abstract void UpdatePose(float t);

    public virtual DistilleryBottle[] GetBottlesAtStation() => Array.FindAll(Line.bottles, row => row.stop.index == stop && row.track == track);

    /// <summary>Returns 1 at both ends of the cycle and 0 in between. Each transition takes the fraction <paramref name="moveFraction"/> of the cycle.</summary>
    protected static float Lift(float t, float moveFraction) => Lerp.EaseInOut(1, 0, t, 0, moveFraction) + Lerp.EaseInOut(0, 1, t, 1 - moveFraction, moveFraction);
}
