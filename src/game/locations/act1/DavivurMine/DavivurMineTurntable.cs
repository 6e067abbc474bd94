namespace Clv;

/// <summary>The turntable where the three rails cross. It fetches the tram, turns it to the rail that the variables of the story select, and lets the player drive again.</summary>
public class DavivurMineTurntable : VexelBehavior
{
    /// <summary>Distance to the target, in metres, at which the tram has arrived.</summary>
    const float ArrivalDistance = 0.01f;
    /// <summary>Seconds between the arrival of the tram and the turn.</summary>
    const float DelayBeforeTurn = 2;
    /// <summary>Seconds between the turn and the moment at which the player can drive again.</summary>
    const float DelayAfterTurn = 1;

    public DavivurMineTram tram;
    public DavivurMineTramTrigger trigger;
    public Node turntable, turntableWobble, tramWobble;
    /// <summary>In rails per second. Neighbouring rails are <see cref="DavivurMineTram.PivotDegrees"/> apart.</summary>
    public float rotateSpeed = 0.01f;
    /// <summary>Degrees for a <see cref="wobble"/> of 1.</summary>
    public float wobbleFactor = 1;
    public bool fetchingTram, rotating;
    /// <summary>Animated by a clip.</summary>
    public float wobble;
    /// <summary>Progress of the turn, 0 to 1, and the rails at its start and end, as in <see cref="DavivurMineTram.pivot"/>.</summary>
    public float pivotTime, pivotFrom, pivotTo;
    /// <summary>Set from <see cref="FetchTramAndRotate"/> until the player can drive again.</summary>
    public bool isBusy;

    ClipState wobbleClip;

    /// <summary>Whether the tram stands still at its target, instead of only passing it. After <see cref="FetchTram"/>, the target is the turntable.</summary>
    public bool HasTram => tram.distanceToTarget < ArrivalDistance && tram.velocity == 0;

    protected override void Start()
    {
        wobbleClip = myAnimation.GetRequiredClip("DavivurMineTurntableWobble");
        wobbleClip.Enabled = true;
        wobbleClip.Speed = 0;
        EventManager.AddEventListener("davivur-mine-commit-turntable", Commit);
        EventManager.AddEventListener("davivur-mine-tram-warp", UpdatePivot);
    }

    void Commit()
    {
        if (GameStateManager.CheckCondition("davivur-mine-rail-ab")) SwitchAB();
        if (GameStateManager.CheckCondition("davivur-mine-rail-cd")) SwitchCD();
        if (GameStateManager.CheckCondition("davivur-mine-rail-ef")) SwitchEF();
    }

    public void SwitchAB() => SwitchToRail(0);
    public void SwitchCD() => SwitchToRail(-1);
    public void SwitchEF() => SwitchToRail(1);

    void SwitchToRail(float newPivot)
    {
        pivotTime = 0;
        pivotFrom = tram.pivot;
        pivotTo = newPivot;
        FetchTramAndRotate();
    }

    public void FetchTramAndRotate()
    {
        FetchTram(true);
        isBusy = fetchingTram = Actor.suppressAll = true;
        EventManager.TriggerEvent("disable-input");
    }

    public void FetchTram(bool disableInput)
    {
        if (Vector3.Distance(tram.position, node.Position) > ArrivalDistance) tram.target = node.Position;
        trigger.disableInput |= disableInput;
    }

    protected override void LateUpdate()
    {
        if (fetchingTram && HasTram)
        {
            fetchingTram = false;
            StartCoroutine(BeginTurn());
        }
        if (!rotating) return;
        float pivotDistance = MathF.Abs(pivotTo - pivotFrom);
        pivotTime = pivotDistance == 0 ? 1 : Motion.MoveTowards(pivotTime, 1, Clock.Delta * rotateSpeed / pivotDistance);
        tram.pivot = Lerp.EaseInOut(pivotFrom, pivotTo, pivotTime);
        UpdatePivot();
        if (pivotTime < 1) return;
        rotating = false;
        pivotFrom = pivotTo = 0;
        StartCoroutine(EndTurn());
    }

    IEnumerator<Wait> BeginTurn()
    {
        yield return new PausableWaitForSeconds(DelayBeforeTurn);
        EventManager.TriggerEvent("turntable-start");
        tram.powerDrain = 1;
        rotating = true;
    }

    IEnumerator<Wait> EndTurn()
    {
        EventManager.TriggerEvent("turntable-stop");
        tram.powerDrain = 0;
        yield return new PausableWaitForSeconds(DelayAfterTurn);
        isBusy = trigger.disableInput = false;
        // While the light is off, actors stay suppressed.
        Actor.suppressAll = !DavivurMineTramLight.main.lightEnabled;
        EventManager.TriggerEvent("enable-input");
    }

    /// <summary>Aligns the turntable with the tram.</summary>
    public void UpdatePivot()
    {
        wobbleClip.NormalizedTime = tram.pivot / 2 + 0.5f;
        myAnimation.Sample();
        turntable.LocalEuler = new Vector3(0, tram.pivot * DavivurMineTram.PivotDegrees, 0);
        turntableWobble.LocalEuler = turntableWobble.LocalEuler with { Y = wobble * wobbleFactor };
        tramWobble.LocalEuler = tramWobble.LocalEuler with { Z = -wobble * wobbleFactor };
    }
}
