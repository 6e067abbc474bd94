namespace Clv;

/// <summary>A paper boat that drifts away once the player character has come near.</summary>
public class MuseumParkingPaperBoat : VexelBehavior
{
    const float RippleAmplitude = 0.005f;
    /// <summary>In metres per second.</summary>
    const float DriftSpeed = 0.04f;
    /// <summary>Maximum drift until the boat is let go, in metres. After 8.5 m, it would be outside the view of the conversation about it.</summary>
    const float MaxDriftInView = 8;
    /// <summary>Maximum drift until the player character watches the boat with Flora, in metres. They still have to see it move.</summary>
    const float MaxUnwatchedDrift = 3.5f;

    public Node boat, poi;
    public MuseumParkingRipple ripple1, ripple2;
    public Vector3 initialPosition, initialEulers;
    public bool playerNearby;
    public float time;
    /// <summary>Distance from <see cref="initialPosition"/>, in metres.</summary>
    float drift;

    static float MaxDrift => GameStateManager.CheckCondition("museum-parking-completed-boat-watch", false) ? float.PositiveInfinity
        : GameStateManager.CheckCondition("museum-parking-watched-boat-with-flora", false) ? MaxDriftInView : MaxUnwatchedDrift;

    protected override void Start()
    {
        initialPosition = node.Position;
        initialEulers = node.LocalEuler;
        StartCoroutine(EmitRipples());
    }

    IEnumerator<Wait> EmitRipples()
    {
        while (true)
        {
            ripple1.Ripple(node, RippleAmplitude);
            yield return Wait.Seconds(2.25f);
            ripple2.Ripple(node, RippleAmplitude);
            yield return Wait.Seconds(2.5f);
        }
    }

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") playerNearby = true;
    }

    protected override void Update()
    {
        if (playerNearby) Drift();
        if (poi.Exists()) poi.Position = boat.Position;
    }

    void Drift()
    {
        time += Clock.Delta;
        node.LocalEuler = initialEulers + new Vector3(0, 10 * time, 0);
        drift = Math.Min(drift + DriftSpeed * Clock.Delta, MaxDrift);
        node.Position = initialPosition + new Vector3(0, 0, drift);
        ripple1.node.Rotation = ripple2.node.Rotation = Quaternion.Identity;
        boat.LocalEuler = new Vector3(0, 3 * MathF.Sin(MathF.Tau * time), 0);
    }
}
