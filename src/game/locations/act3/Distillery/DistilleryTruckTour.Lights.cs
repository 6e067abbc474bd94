/*
 * Animates the switchable parts of the tour truck. The public methods just set a target or a
 * request, and LateUpdate moves the current values towards them and writes these to lights,
 * materials and nodes. This happens only while the tour is active, so a switch used at another
 * time takes effect when the tour runs. The same LateUpdate also drives the camera zoom and
 * Vidizazov's height in the cab.
 */
namespace Clv;

// Lights, door, engine and wipers.
public partial class DistilleryTruckTour
{
    /// <summary>Change of a light's brightness per second, where 1 is full brightness.</summary>
    const float LightSwitchSpeed = 6;
    /// <summary>
    /// The door moves 1.1 upwards along its local Y axis when doorTime goes from 0 to 1.
    /// </summary>
    const float Acceleration = 3, ShakeAmplitude = 0.008f, DoorHeight = 1.1f;
    /// <summary>Wiper strokes per second.</summary>
    const float WiperFrequency = 0.4f;
    /// <summary>Angles that the two wipers cover, in degrees.</summary>
    const float LeftSweepAngle = 90, RightSweepAngle = 120;

    public Node hazardsProjected, cab, door, glow, headlights, headlightGlowLeft, headlightGlowRight, wiperLeft, wiperRight;
    public Light lightSource;

    public float doorTime, doorTimeTarget, doorTimeVelocity;
    public float rumbleTime, rumbleTimeTarget, rumbleTimeVelocity;
    /// <summary>
    /// Current values and targets from 0 to 1. At a speed of 6 per second, a full switch takes a
    /// sixth of a second.
    /// </summary>
    public float lightTime, lightTimeTarget, hazardsTime, hazardsTimeTarget, cabTime, cabTimeTarget;
    /// <summary>Whether the wipers are on, and whether they will be switched as soon as they are in their rest position.</summary>
    public bool wipers, wipersWait;
    public float wipersPosition, lastWipersPosition;
    Renderer[] headlightRenderers, projectedHazardRenderers, cabRenderers;

    /// <summary>
    /// Writes the initial state once, because LateUpdate does nothing before the tour starts.
    /// </summary>
    void PrepareLights()
    {
        headlightRenderers = GetRenderers(glow, headlightGlowLeft, headlightGlowRight, headlights);
        projectedHazardRenderers = GetRenderers(hazardsProjected);
        cabRenderers = GetRenderers(cab, door);
        SwitchOffHazardLights();
        SetMaterialValue(projectedHazardRenderers, "_Albedo", 0);
        ApplyLightsAndDoor();
    }

    public void OpenDoor() => doorTimeTarget = 1;
    public void CloseDoor() => doorTimeTarget = 0;
    public void LightsOn() => lightTimeTarget = 1;
    public void LightsOff() => lightTimeTarget = 0;
    public void HazardsOn() => hazardsTimeTarget = 1;
    public void HazardsOff() => hazardsTimeTarget = 0;
    public void CabLightsOn() => cabTimeTarget = 1;
    public void CabLightsOff() => cabTimeTarget = 0;
    public void StartEngine() => rumbleTimeTarget = 1;
    public void StopEngine() => rumbleTimeTarget = 0;
    /// <summary>
    /// Requests a switch if the wipers are off. If they are on, it withdraws a request to switch
    /// them off that is still waiting.
    /// </summary>
    public void WipersOn() => wipersWait = !wipers;
    /// <summary>
    /// The reverse of WipersOn: a request if the wipers are on, otherwise the withdrawal of a
    /// waiting one.
    /// </summary>
    public void WipersOff() => wipersWait = wipers;

    protected override void LateUpdate()
    {
        // Replaces the truck's own LateUpdate without calling it, so outside the tour there is
        // neither shaking nor flashing.
        if (!tourActive) return;
        doorTime = Maths.AccelerateTowards(doorTime, doorTimeTarget, ref doorTimeVelocity, Acceleration);
        rumbleTime = Maths.AccelerateTowards(rumbleTime, rumbleTimeTarget, ref rumbleTimeVelocity, Acceleration);
        lightTime = FadeSwitch(lightTime, lightTimeTarget);
        hazardsTime = FadeSwitch(hazardsTime, hazardsTimeTarget);
        cabTime = FadeSwitch(cabTime, cabTimeTarget);

        // Scaled by rumbleTime, so the shaking swells and dies down with the engine.
        // UpdateSeatHeight reads this position later in the same frame.
        body.LocalPosition = noise1.GetIdlingShake(ShakeAmplitude) * rumbleTime * Axis.Up;
        UpdateHazardLights(hazardsTime);
        // Comes after UpdateHazardLights, which lowers hazardIntensity, so that the projected
        // light and the lamps show the same value.
        SetMaterialValue(projectedHazardRenderers, "_Albedo", hazardsTime * Math.Clamp(2 * hazardIntensity, 0, 1));
        ApplyLightsAndDoor();
        UpdateWipers();
        UpdateZoom();
        UpdateSeatHeight();
    }

    static float FadeSwitch(float current, float target) => Motion.MoveTowards(current, target, LightSwitchSpeed * Clock.Delta);

    void ApplyLightsAndDoor()
    {
        lightSource.intensity = 2 * lightTime;
        SetMaterialValue(headlightRenderers, "_Albedo", lightTime);
        door.LocalPosition = door.LocalPosition with { Y = DoorHeight * doorTime };
        SetMaterialValue(cabRenderers, "_Emit", cabTime);
    }

    void UpdateWipers()
    {
        float strokeProgress = Clock.Cycle(WiperFrequency, 1);
        // The triangle rises from 0 to 1 at mid-stroke and falls back: a progress of 0.25 gives 1
        // - 2 * 0.25 = 0.5, which is then eased.
        float sweep = Lerp.EaseInOut(0, 1, 1 - 2 * MathF.Abs(strokeProgress - 0.5f), 0.5f, 0.5f);
        // Switching waits for the rest position, since the wipers would otherwise jump into or out
        // of the middle of a stroke.
        if (wipersWait && sweep == 0)
        {
            wipers = !wipers;
            wipersWait = false;
        }
        lastWipersPosition = wipersPosition;
        wipersPosition = wipers ? sweep : 0;
        // True in the one frame in which the wipers leave their rest position, so sound and event
        // occur once per stroke.
        if (lastWipersPosition == 0 && wipersPosition > 0)
        {
            myAudioSource.Play();
            EventManager.TriggerEvent("truck-tour-wiper-stroke");
        }
        wiperLeft.LocalEuler = new Vector3(0, -LeftSweepAngle * wipersPosition, 0);
        wiperRight.LocalEuler = new Vector3(0, -RightSweepAngle * wipersPosition, 0);
    }
}
