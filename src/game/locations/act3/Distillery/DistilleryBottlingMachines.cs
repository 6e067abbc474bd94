/*
 * Poses the bottling machines from the progress t, which the base class raises from 0 to 1 and
 * passes to UpdatePose in each frame of a cycle. A row's arrival event locks the track and fills
 * bottlesAtStation, and the machine then changes the fill, visibility or pose of those rows at
 * fixed fractions of the cycle. At t = 1 the base class unlocks the track and shifts it. The
 * placeholder station keeps the same order of lock, unlock and shift, but with a plain countdown.
 */
namespace Clv;

/// <summary>A station with an arm that comes down on the bottles, to cap or to label them.</summary>
public abstract class DistilleryBottlingPress : DistilleryBottlingStation
{
    public Node arm;

    protected override float CycleDuration => 3;
    protected abstract float RaisedHeight { get; }
    /// <summary>The bottles' <see cref="DistilleryBottle.visibility"/> after this station.</summary>
    protected abstract float ResultingVisibility { get; }

    protected override void Start()
    {
        base.Start();
        arm.LocalPosition = RaisedHeight * Axis.Up;
    }

    /// <summary>
    /// In the cycle of 3 seconds the arm is down from 0.75 to 2.25 seconds, so the change after t =
    /// 0.5 begins in the middle of that time.
    /// </summary>
    protected override void UpdatePose(float t)
    {
        arm.LocalPosition = RaisedHeight * Lift(t, 0.25f) * Axis.Up;
        if (t > 0.5f)
            foreach (var row in bottlesAtStation) row.visibility = ResultingVisibility;
    }
}

public class DistilleryBottlingCapper : DistilleryBottlingPress
{
    protected override float RaisedHeight => 0.3f;
    protected override float ResultingVisibility => 1;
}

public class DistilleryBottlingLabeler : DistilleryBottlingPress
{
    protected override float RaisedHeight => 0.6f;
    protected override float ResultingVisibility => 2;
}

/// <summary>Lowers its nozzles onto a row of bottles and fills it.</summary>
public class DistilleryBottlingFiller : DistilleryBottlingStation
{
    public Node nozzles, streams;

    protected override float CycleDuration => 5;

    protected override void Start()
    {
        base.Start();
        UpdatePose(0);
    }

    protected override void UpdatePose(float t)
    {
        nozzles.LocalPosition = 0.5f * Lift(t, 0.25f) * Axis.Up;
        // The product of the two ramps lets the streams run only between 0.25 and 0.75, the span
        // in which the nozzles are down and the fill rises.
        streams.LocalScale = new Vector3(1, Lerp.Linear(0, 1, t, 0.25f, 0.05f) * Lerp.Linear(1, 0, t, 0.7f, 0.05f), 1);
        foreach (var row in bottlesAtStation) row.fill = Lerp.Linear(0, 1, t, 0.25f, 0.5f);
    }
}

/// <summary>Grips a row of bottles, turns it upside down, rinses it, and turns it back.</summary>
public class DistilleryBottlingRinser : DistilleryBottlingStation
{
    const float PivotHeight = 0.45f;

    public Node arm, clamp, water, nozzles;
    public Vector3[] initialPositions = [];
    public Renderer waterRenderer;

    protected override float CycleDuration => 8;

    protected override void Start()
    {
        base.Start();
        waterRenderer = water.Get<Renderer>();
        // Needs waterRenderer. No row is here yet, so the empty initialPositions is not indexed.
        UpdatePose(0);
    }

    public override void StartStation()
    {
        base.StartStation();
        // Taken before the first pose and in the order of Bottles, because RotateBottles pairs the
        // two by index.
        initialPositions = [.. Bottles.Select(bottle => bottle.Position)];
    }

    IEnumerable<Node> Bottles => bottlesAtStation.SelectMany(row => row.bottleSet);

    /// <summary>
    /// Each movement takes a tenth of the cycle, 0.8 seconds: arm down, grip, turn, nozzles up,
    /// then water from 0.4 to 0.6, and the same movements backwards until 1.
    /// </summary>
    protected override void UpdatePose(float t)
    {
        arm.LocalPosition = 0.5f * Lift(t, 0.1f) * Axis.Up;
        clamp.LocalScale = new Vector3(0.3f + 0.7f * Math.Clamp(Lerp.Linear(1, 0, t, 0.1f, 0.1f) + Lerp.Linear(0, 1, t, 0.8f, 0.1f), 0, 1), 1, 1);
        float angle = Lerp.EaseInOut(0, 1, t, 0.2f, 0.1f) * Lerp.EaseInOut(1, 0, t, 0.7f, 0.1f) * (track == 1 ? -180 : 180);
        clamp.LocalEuler = new Vector3(0, 0, angle);
        waterRenderer.material.Set("_Offset", 0.5f * Lerp.Linear(0, 1, t, 0.4f, 0.1f) + Lerp.Linear(0, 0.5f, t, 0.5f, 0.1f));
        // The nozzles rise into the necks of the upturned bottles.
        nozzles.LocalPosition = (0.5f * Math.Clamp(Lerp.Linear(0, 1, t, 0.3f, 0.1f) * Lerp.Linear(1, 0, t, 0.6f, 0.1f), 0, 1) - 0.5f) * Axis.Up;
        RotateBottles(angle);
    }

    void RotateBottles(float angle)
    {
        var rotation = Rotations.FromAxisAngle(Axis.Forward, angle);
        int index = 0;
        foreach (var bottle in Bottles)
        {
            // Starting from the initial position in each frame keeps errors from adding up. At 180
            // degrees the node is 0.9 above its start, and at 0 degrees it is back on it.
            var initialPosition = initialPositions[index++];
            var pivot = initialPosition + PivotHeight * Axis.Up;
            bottle.SetPositionAndRotation(pivot + rotation.Rotate(initialPosition - pivot), rotation);
        }
        // The row is drawn as one mesh, so the moved nodes only show once its vertices are
        // rewritten.
        foreach (var row in bottlesAtStation) row.bottleArt.UpdateMesh(row.bottleSet);
    }
}

/// <summary>Keeps the bottles for a moment at a stop that has no machine.</summary>
public class DistilleryBottlingPlaceholderStation : VexelBehavior
{
    public int track;
    public string eventName = "";
    public float processDuration = 2;
    public bool busy;
    public float timeout;

    protected override void Start() => EventManager.AddEventListener(eventName, () =>
    {
        busy = true;
        timeout = processDuration + 0.5f * SharedRandom.Value;
        DistilleryBottling.main.LockTrack(track);
    });

    protected override void Update()
    {
        if (!busy) return;
        timeout = MathF.Max(timeout - Clock.Delta, 0);
        if (timeout > 0) return;
        busy = false;
        // Unlocking comes first because Shift does nothing while the track is locked. If another
        // station still holds a lock, the rows wait for that station's own Shift.
        DistilleryBottling.main.UnlockTrack(track);
        DistilleryBottling.main.Shift(track);
    }
}
