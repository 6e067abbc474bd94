/*
 * Eases two values every frame, introTime for the move along local z and zoomTime for the zoom,
 * and derives the camera, the glow and the spotlights from them. Scripts change only zoomTarget;
 * Update does the movement. The end of the intro raises "dialog-can-start" once.
 */
namespace Clv;

/// <summary>Moves into the hall at the start. Scripts zoom it in on Clara step by step, and out again.</summary>
public class DockyardCamera : VexelBehavior
{
    const float ZoomStep = 0.2f;

    [Singleton] public static DockyardCamera main;

    public float basePitch, zoomedPitch, baseFov, zoomedFov;
    /// <summary>Local z at the start and at the end of the intro.</summary>
    public float startDepth, endDepth;
    public GlowSprite claraGlow;
    public List<Node> spotlights = [];
    public float introTime, zoomTime, introTarget = 1, zoomTarget;
    public bool introDone;
    float introVelocity, zoomVelocity;
    Renderer[] lights;

    protected override void Create()
    {
        lights = [.. spotlights.Select(spotlight => spotlight.Get<Renderer>())];
    }

    public void IncrementZoom() => zoomTarget += ZoomStep;
    public void ResetZoom() => zoomTarget = 0;

    protected override void Update()
    {
        introTime = Maths.AccelerateTowards(introTime, introTarget, ref introVelocity, 0.2f, 0.2f);
        // The exact comparison relies on introTime landing on its target of 1; introDone stops the
        // event from repeating on later frames.
        if (!introDone && introTime == 1)
        {
            introDone = true;
            EventManager.TriggerEvent("dialog-can-start");
        }
        node.LocalPosition = node.LocalPosition with { Z = startDepth + (endDepth - startDepth) * Math.Clamp(introTime, 0, 1) };

        zoomTime = Maths.AccelerateTowards(zoomTime, zoomTarget, ref zoomVelocity, 0.1f, zoomTarget == 0 ? 0.2f : 0.01f);
        // Five zoom steps of 0.2 reach the full zoom. Further ones leave pitch, field of view and
        // spotlights unchanged, but the glow uses the unclamped zoomTime.
        float zoomWeight = Math.Clamp(zoomTime, 0, 1);
        node.LocalEuler = node.LocalEuler with { X = basePitch + (zoomedPitch - basePitch) * zoomWeight };
        myCamera.fieldOfView = baseFov + (zoomedFov - baseFov) * zoomWeight;
        if (claraGlow.Exists()) claraGlow.intensity = zoomTime;
        foreach (var light in lights) light.material.Set("_Albedo", 0.5f + 0.5f * zoomWeight);
    }
}
