namespace Clv;

/// <summary>Vidizazov's tape recorder. It hangs from his shoulder and swings as he walks, and is fixed to the shuttle while he drives.</summary>
public class DistilleryTapeRecorder : VexelBehavior
{
    /// <summary>The bone whose rotation the strap follows, and the bone from which it hangs.</summary>
    public Node body, shoulder;
    public Node constraint;
    public Node geomBody, geomLines;
    public SkeletonGlitch glitch;
    Renderer[] parts = [];

    protected override void Start()
    {
        parts = [.. geomBody.GetAllInChildren<Renderer>(), .. geomLines.GetAllInChildren<Renderer>()];
        EventManager.AddEventListener("shuttle-driver-mounted", Seat);
        EventManager.AddEventListener("shuttle-driver-started-dismount", Lift);
        EventManager.AddEventListener("shuttle-driver-dismounted", Free);
        EventManager.AddEventListener("shuttle-hard-reset", () =>
        {
            Seat();
            Lift();
            Free();
        });
        StartCoroutine(TimeUtils.DelayOneFrame(Free));
    }

    void Rest() => myRigidbody.velocity = myRigidbody.angularVelocity = default;

    void Seat()
    {
        Rest();
        myRigidbody.kinematic = true;
        node.SetParent(DistilleryShuttle.main.node);
    }

    void Lift() => node.SetParent(shoulder.Parent);

    void Free()
    {
        node.SetParent(null);
        myRigidbody.kinematic = false;
        Rest();
    }

    protected override void LateUpdate()
    {
        constraint.SetPositionAndRotation(shoulder.Position, body.Rotation);
        float clear = 1 - glitch.magnetism;
        foreach (var part in parts)
            foreach (var material in part.Materials) material.Set("_Emit", clear * clear);
    }
}
