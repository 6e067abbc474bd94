namespace Clv;

/// <summary>The mechanical mammoth Wooly. She turns her head towards the camera's side, and moves her trunk now and then.</summary>
public class TugboatMammoth : VexelBehavior
{
    /// <summary>Acceleration and top speed of the head, whose position goes from 0 (port) to 1 (starboard).</summary>
    const float Acceleration = 0.01f, TopSpeed = 0.02f;
    /// <summary>Distance from the target at which a turn ends, and at which the next one begins.</summary>
    const float ArrivalThreshold = 0.05f, TurnThreshold = 0.1f;
    /// <summary>Seconds from the start of each trunk gesture to its sound.</summary>
    static readonly float[] trunkDelays = [0.6f, 0.2f, 0.3f, 0.95f, 0.85f];

    public static TugboatMammoth main;

    public float trunkGestureDelayMin = 20, trunkGestureDelayMax = 40;

    /// <summary>Whether the head turns to <see cref="manualTime"/> instead of the camera's side. 0 is port, 1 starboard.</summary>
    public bool manual;
    public float manualTime = 0.5f;
    public ClipState pivot;
    public float timeVelocity;
    public bool turning, trunkGestureActive;
    public float trunkGestureTimer;
    readonly Noise1 neckNoise = Waves.FromSamples(0, 1, 0, 1, 0, 1, 0, 1);
    CharacterGestures gestures;
    List<TugboatMammothServo> servos = [];

    static bool IsRecording => TugboatMammothSounds.main is { isRecording: true };

    protected override void Create()
    {
        main = this;
        gestures = Get<CharacterGestures>();
        trunkGestureTimer = trunkGestureDelayMin;
    }

    protected override void Start()
    {
        servos = node.GetAllInChildren<TugboatMammothServo>();
        pivot = myAnimation["TugboatMammothPivot"];
        (pivot.Enabled, pivot.Weight, pivot.Speed, pivot.NormalizedTime) = (true, 1, 0, 0.5f);
    }

    // ---- script methods

    public void GoManual() => manual = true;

    public void GoAutomatic()
    {
        manual = false;
        manualTime = 0.5f;
    }

    public void SetAngle(string value) => SetAngle(Maths.ToFloat(value));

    public void SetAngle(float value)
    {
        manual = true;
        manualTime = Math.Clamp(value, 0, 1);
    }

    public void DoRandomTrunkGesture() => DoTrunkGesture(SharedRandom.Range(0, trunkDelays.Length));
    public void DoTrunkGesture(string number) => DoTrunkGesture((int)Maths.ToFloat(number) - 1);

    public void DoTrunkGesture(int index)
    {
        if (turning || trunkGestureActive) return;
        trunkGestureActive = true;
        trunkGestureTimer = SharedRandom.Range(trunkGestureDelayMin, trunkGestureDelayMax);
        SetAngle(pivot.NormalizedTime);
        gestures.Enter("Trunk" + (index + 1));
        EventManager.TriggerEvent("mammoth-trunk-start");
        StartCoroutine(PlayTrunkSound(index));
    }

    static IEnumerator<Wait> PlayTrunkSound(int index)
    {
        yield return new PausableWaitForSeconds(trunkDelays[index]);
        TugboatMammothSounds.main.OrNull()?.PlayTrunkSound(index);
    }

    /// <summary>Turns the head to the side that is further away. While she is recorded, she turns back at the end of each completed turn, so the first one must not be too short to count.</summary>
    public void TurnToFarSide() => SetAngle(pivot.NormalizedTime > 0.5f ? 0 : 1);

    // ---- update

    protected override void Update()
    {
        if (trunkGestureActive) UpdateTrunkGesture();
        else if (!turning)
        {
            trunkGestureTimer = Motion.MoveTowards(trunkGestureTimer, 0, Clock.Delta);
            if (trunkGestureTimer == 0) DoRandomTrunkGesture();
        }
    }

    void UpdateTrunkGesture()
    {
        if (gestures.Busy) return;
        if (IsRecording) TurnToFarSide();
        else GoAutomatic();
        trunkGestureActive = false;
        EventManager.TriggerEvent("mammoth-trunk-stop");
    }

    protected override void LateUpdate()
    {
        float target = manual ? manualTime : GetAttentionTarget();
        pivot.NormalizedTime = Maths.AccelerateTowards(pivot.NormalizedTime, target, ref timeVelocity, Acceleration, TopSpeed);
        foreach (var servo in servos) servo.ApplyJitterAndSwing();
        float difference = MathF.Abs(pivot.NormalizedTime - target);
        if (turning && difference <= ArrivalThreshold)
        {
            turning = false;
            EventManager.TriggerEvent("mammoth-turn-stop");
            if (IsRecording) manualTime = manualTime != 0 ? 0 : 1;
        }
        else if (!turning && difference >= TurnThreshold)
        {
            turning = true;
            EventManager.TriggerEvent("mammoth-turn-start");
        }
    }

    /// <summary>Returns the head position for the camera's side.</summary>
    float GetAttentionTarget()
    {
        float d = Vector3.Dot(Axis.Right, TugboatCameraRig.main.playerPseudo.Forward);
        if (d is > -0.1f and < 0.1f and not 0) d = MathF.CopySign(0.1f, d);
        float drift = (2 * neckNoise.Linear(Clock.Time * 0.01f) - 1) * 0.05f;
        return Math.Clamp((d + drift) * 0.8f * 0.5f + 0.5f, 0, 1);
    }
}
