namespace Clv;

// How a symbol lights up, and heats up while the truck stays near it.
public partial class UnderworldSymbol
{
    /// <summary>From this heat on, a crossing offers to turn round. Other symbols cool down again.</summary>
    const float Hot = 0.95f;
    /// <summary>Degrees that the truck can drive away before the symbol cools down.</summary>
    const float Backtrack = 5;

    public bool visible;
    public float visibility, targetVisibility;
    public bool renderersEnabled;
    public float heat, heatTarget, heatVelocity, heatTime;
    public bool heatMaxed;
    public float lastDistance, backtrackTime;

    void UpdateVisibility()
    {
        if (suppress)
        {
            targetVisibility = 0;
            Offer(true);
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
            heat = heatTarget = heatVelocity = 0;
            heatMaxed = false;
            return;
        }
        if (!heatMaxed) WatchTruck();
        heat = Maths.DampedSpring(heat, heatTarget, ref heatVelocity, 1);
        if (heat > Hot && !heatMaxed) HeatMaxed();
        Hum();
        heatTime += Clock.Delta * heat;
        foreach (var renderer in renderers)
            foreach (var material in renderer.Materials)
            {
                material.Set("_Heat", heat);
                material.Set("_HeatTime", heatTime % MathF.Tau);
                material.Set("_HeatProfile", Lerp.EaseInOut(0, 1, heat, Hot, 0.05f) + Lerp.EaseInOut(1, 0, heat, 0, 0.1f));
                material.Set("_JumpDirection", entryVelocity < 0 ? 1 : -1);
                material.Set("_JumpHint", isCrossing ? Lerp.Linear(0, 1, heat, Hot, 0.05f) : 0);
            }
    }

    void WatchTruck()
    {
        var way = UnderworldTruck.main.truck.Position - sphereCollider.WorldCenter;
        float distance = (way with { Y = 0 }).Length();
        bool leaves = distance > lastDistance;
        backtrackTime = leaves ? backtrackTime + MathF.Abs(UnderworldTruck.main.timeVelocity) * Clock.Delta : 0;
        if (!leaves) heatTarget = 1;
        else if (backtrackTime > Backtrack) heatTarget = 0;
        lastDistance = distance;
    }

    void HeatMaxed()
    {
        heatMaxed = true;
        if (!isCrossing)
        {
            heatTarget = 0;
            return;
        }
        StartCoroutine(Dip());
        StartCoroutine(TimeUtils.Delay(() => Offer(targetVisibility > 0), 1));
        UnderworldSounds.main.PlayFlash();
    }

    /// <summary>Controls the hum, a single sound that all symbols share.</summary>
    void Hum()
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

    void ShowRenderers()
    {
        if (renderersEnabled != visibility > 0)
        {
            renderersEnabled = visibility > 0;
            renderers.ForEach(r => r.enabled = renderersEnabled);
            if (renderersEnabled) TurnIcon();
        }
        if (!renderersEnabled) return;
        foreach (var renderer in renderers)
            foreach (var material in renderer.Materials) material.Set("_Albedo", visibility);
    }

    void TurnIcon()
    {
        if (rotation == UnderworldSymbolRotation.FaceCamera) icon.Forward = -Axis.Forward;
        if (rotation != UnderworldSymbolRotation.FaceTruck) return;
        bool comesClockwise = trigger == UnderworldSymbolTrigger.Clockwise
            || trigger == UnderworldSymbolTrigger.ClockwiseAndCounterClockwise && UnderworldTruck.main.timeVelocity < 0;
        icon.LocalEuler = new Vector3(0, comesClockwise ? 90 : -90, 0);
    }
}
