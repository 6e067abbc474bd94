namespace Clv;

/// <summary>Vidizazov's tape recorder. It hangs from his shoulder and swings as he walks, and is fixed to the shuttle while he drives.</summary>
public class DistilleryTapeRecorder : VexelBehavior
{
    /// <summary>The bone whose rotation the strap follows, and the bone from which it hangs.</summary>
    public Node body, shoulder;
    public Node constraint;
    public Node geomBody, geomLines;
    public SkeletonGlitch glitch;
    Renderer[] renderers = [];

    protected override void Start()
    {
        renderers = [.. geomBody.GetAllInChildren<Renderer>(), .. geomLines.GetAllInChildren<Renderer>()];
        EventManager.AddEventListener("shuttle-driver-mounted", AttachToShuttle);
        EventManager.AddEventListener("shuttle-driver-started-dismount", AttachToShoulder);
        EventManager.AddEventListener("shuttle-driver-dismounted", Detach);
        EventManager.AddEventListener("shuttle-hard-reset", () =>
        {
            AttachToShuttle();
            AttachToShoulder();
            Detach();
        });
        StartCoroutine(TimeUtils.DelayOneFrame(Detach));
    }

    void StopMotion() => myRigidbody.velocity = myRigidbody.angularVelocity = default;

    void AttachToShuttle()
    {
        StopMotion();
        myRigidbody.kinematic = true;
        node.SetParent(DistilleryShuttle.main.node);
    }

    void AttachToShoulder() => node.SetParent(shoulder.Parent);

    void Detach()
    {
        node.SetParent(null);
        myRigidbody.kinematic = false;
        StopMotion();
    }

    protected override void LateUpdate()
    {
        constraint.SetPositionAndRotation(shoulder.Position, body.Rotation);
        float visibility = 1 - glitch.magnetism;
        foreach (var renderer in renderers)
            foreach (var material in renderer.Materials) material.Set("_Emit", visibility * visibility);
    }
}
