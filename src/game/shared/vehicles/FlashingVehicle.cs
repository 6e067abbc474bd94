namespace Clv;

/// <summary>A standing vehicle with flashing hazard lights.</summary>
public abstract class FlashingVehicle : IdlingVehicle
{
    /// <summary>Flashes per second.</summary>
    public float hazardsTimeScale = 1;
    /// <summary>1 at each flash, then fading to 0.</summary>
    public float hazardIntensity;

    protected abstract void SetHazardLights(float strength);

    protected override void Start() => StartCoroutine(Flash());

    IEnumerator<Wait> Flash()
    {
        while (true)
        {
            hazardIntensity = 1;
            yield return Wait.Seconds(1 / hazardsTimeScale);
        }
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        hazardIntensity = Motion.MoveTowards(hazardIntensity, 0, hazardsTimeScale * Clock.Delta);
        SetHazardLights(2 * hazardIntensity);
    }
}
