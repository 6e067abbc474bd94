/*
 * Holds the boat 40 units behind its local origin, with the glow dark, until "enter-tugboat".
 * Enter starts Wooly's clip and sets hasEntered; from then on Update eases the boat to the origin,
 * rocks it and brightens the glow.
 */
namespace Clv;

/// <summary>The tugboat that arrives slowly at the end of act 3.</summary>
public class BureauTugboat : VexelBehavior
{
    const float StartDistance = 40, ArrivalDuration = 30, WoolyTurnDelay = 13;

    public Node tugboat, wooly, glow;
    /// <summary>Progress of the arrival, 0 to 1.</summary>
    public float time;
    public Noise1 noiseX, noiseY;
    public bool hasEntered;
    Renderer glowRenderer;

    protected override void Start()
    {
        glowRenderer = glow.Get<Renderer>();
        (noiseX, noiseY) = (new Noise1(64), new Noise1(64));
        tugboat.LocalPosition = new Vector3(0, 0, -StartDistance);
        glowRenderer.material.Set("_Albedo", 0);
        EventManager.AddEventListener("enter-tugboat", Enter);
    }

    void Enter()
    {
        var turning = wooly.Get<ClipPlayer>().PlayFrom("BureauTugboatWoolyRear", 0);
        StartCoroutine(TimeUtils.Delay(() => turning.Speed = 1, WoolyTurnDelay));
        hasEntered = true;
    }

    protected override void Update()
    {
        if (!hasEntered) return;
        // Stops at 1, after 30 seconds; a frame of 0.03 seconds adds 0.001. The rocking uses the
        // clock instead, so it goes on after the arrival.
        time = Motion.MoveTowards(time, 1, Clock.Delta / ArrivalDuration);
        tugboat.LocalPosition = new Vector3(0, 0, -StartDistance * Lerp.EaseIn(1, 0, time));
        // A noise value of 0.5 means no tilt; 1 means 1 degree around x and 3 around z.
        tugboat.LocalEuler = new Vector3(2 * noiseY.Cubic(Clock.Time * 0.01f) - 1, 0, 3 * (2 * noiseX.Cubic(Clock.Time * 0.01f) - 1));
        glowRenderer.material.Set("_Albedo", Lerp.EaseInOut(0, 1, time, 0, 0.1f));
    }
}
