/*
 * Fades the symbol in and out and runs its heat, then passes both to the materials. The trigger
 * handlers only set targetVisibility. Each Update moves visibility towards it, lets the heat
 * follow unless the symbol is a destination, and switches the renderers last. When the heat passes
 * the threshold, heatMaxed latches until the symbol has faded out: a crossing then flashes and
 * offers the turn, and another symbol cools down.
 */
namespace Clv;

// How a symbol lights up, and heats up while the truck stays near it.
public partial class UnderworldSymbol
{
    /// <summary>From this heat on, a crossing offers to turn round. Other symbols cool down again.</summary>
    const float HeatThreshold = 0.95f;
    /// <summary>Degrees that the truck can drive away before the symbol cools down.</summary>
    const float CoolingAngle = 5;

    public bool visible;
    public float visibility, targetVisibility;
    public bool renderersEnabled;
    public float heat, heatTarget, heatVelocity, heatTime;
    public bool heatMaxed;
    /// <summary>
    /// Despite its name, backtrackTime holds degrees driven away without a break.
    /// </summary>
    public float lastDistance, backtrackTime;

    void UpdateVisibility()
    {
        if (suppress)
        {
            targetVisibility = 0;
            SetOffered(true);
        }
        visibility = Motion.MoveTowards(visibility, targetVisibility, Clock.Delta);
        if (visible && visibility == 0) visible = false;
        else if (!visible && visibility > 0)
        {
            visible = true;
            heatTarget = 1;
        }
    }

    void UpdateHeat()
    {
        if (!visible)
        {
            // Clearing the latch too lets the symbol heat up afresh on the next visit.
            heat = heatTarget = heatVelocity = 0;
            heatMaxed = false;
            return;
        }
        // Once maxed, the target stays as OnHeatMaxed left it, even if the truck moves.
        if (!heatMaxed) UpdateHeatTarget();
        heat = Maths.DampedSpring(heat, heatTarget, ref heatVelocity, 1);
        if (heat > HeatThreshold && !heatMaxed) OnHeatMaxed();
        UpdateHum();
        // Scaled by heat, so the animation's phase advances faster on a hot symbol and stands
        // still at zero heat.
        heatTime += Clock.Delta * heat;
        foreach (var renderer in renderers)
            foreach (var material in renderer.Materials)
            {
                material.Set("_Heat", heat);
                material.Set("_HeatTime", heatTime % MathF.Tau);
                material.Set("_HeatProfile", Lerp.EaseInOut(0, 1, heat, HeatThreshold, 0.05f) + Lerp.EaseInOut(1, 0, heat, 0, 0.1f));
                material.Set("_JumpDirection", entryVelocity < 0 ? 1 : -1);
                material.Set("_JumpHint", isCrossing ? Lerp.Linear(0, 1, heat, HeatThreshold, 0.05f) : 0);
            }
    }

    void UpdateHeatTarget()
    {
        var offset = UnderworldTruck.main.truck.Position - sphereCollider.WorldCentre;
        // Height is ignored, so the road's ups and downs don't count as leaving.
        float distance = (offset with { Y = 0 }).Length();
        bool isLeaving = distance > lastDistance;
        // Speed times time gives degrees: at 20 degrees a second, cooling starts after about 0.25
        // seconds. One frame without growing distance, such as standing still, resets the sum.
        backtrackTime = isLeaving ? backtrackTime + MathF.Abs(UnderworldTruck.main.timeVelocity) * Clock.Delta : 0;
        if (!isLeaving) heatTarget = 1;
        else if (backtrackTime > CoolingAngle) heatTarget = 0;
        lastDistance = distance;
    }

    void OnHeatMaxed()
    {
        heatMaxed = true;
        if (!isCrossing)
        {
            heatTarget = 0;
            return;
        }
        StartCoroutine(FlashTunnel());
        // Reads targetVisibility only after the delay, so a truck that has left meanwhile gets no
        // offer.
        StartCoroutine(TimeUtils.Delay(() => SetOffered(targetVisibility > 0), 1));
        UnderworldSounds.main.PlayFlash();
    }

    /// <summary>Controls the hum, a single sound that the symbols share.</summary>
    void UpdateHum()
    {
        if (UnderworldSounds.main.OrNull() is not { symbolSound: { } hum } sounds) return;
        if (heatMaxed && isCrossing) hum.Volume = Motion.MoveTowards(hum.Volume, 0, 5 * Clock.Delta) * sounds.symbolVolume;
        else if (heatMaxed) hum.Pitch = Motion.MoveTowards(hum.Pitch, 0, 0.5f * Clock.Delta);
        else
        {
            hum.Volume = Math.Clamp(visibility, 0, 1) * 0.5f * sounds.symbolVolume;
            hum.Pitch = 0.75f + 0.25f * Math.Clamp(heat, 0, 1);
        }
    }

    void UpdateRenderers()
    {
        // Acts only on a change, so the icon is rotated once per appearance and keeps that
        // direction while visible.
        if (renderersEnabled != visibility > 0)
        {
            renderersEnabled = visibility > 0;
            renderers.ForEach(r => r.enabled = renderersEnabled);
            if (renderersEnabled) RotateIcon();
        }
        if (!renderersEnabled) return;
        foreach (var renderer in renderers)
            foreach (var material in renderer.Materials) material.Set("_Albedo", visibility);
    }

    void RotateIcon()
    {
        if (rotation == UnderworldSymbolRotation.FaceCamera) icon.Forward = -Axis.Forward;
        if (rotation != UnderworldSymbolRotation.FaceTruck) return;
        // Negative velocity is clockwise. With both directions allowed, a standing truck counts as
        // counterclockwise and gives -90.
        bool isClockwise = trigger == UnderworldSymbolTrigger.Clockwise
            || trigger == UnderworldSymbolTrigger.ClockwiseAndCounterClockwise && UnderworldTruck.main.timeVelocity < 0;
        icon.LocalEuler = new Vector3(0, isClockwise ? 90 : -90, 0);
    }
}
