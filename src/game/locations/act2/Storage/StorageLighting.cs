namespace Clv;

/// <summary>Rows of lights that go out one after the other, from the back to the front.</summary>
public class StorageLighting : VexelBehavior
{
    const string RampProperty = "_StorageRampOffset";
    const float AllOnOffset = -2, StepDuration = 0.3f;

    /// <summary>Values of the shader's ramp after each click: see content/Shaders/Storage/Rows.glsl.</summary>
    public float[] offsets = [];
    public int offsetCursor;

    /// <summary>Whether the lights at this depth are still on.</summary>
    public static bool IsOn(float z) => 1 - z / 60 > Material.Global.GetFloat(RampProperty);

    protected override void Start() => Material.Global.Set(RampProperty, AllOnOffset);

    public void LightsOn()
    {
        StopCoroutines();
        Material.Global.Set(RampProperty, AllOnOffset);
        EventManager.TriggerEvent("lights-on");
    }

    public void LightsOff() => StartCoroutine(SwitchOffRows());

    IEnumerator<Wait> SwitchOffRows()
    {
        for (offsetCursor = 0; offsetCursor < offsets.Length;)
        {
            Material.Global.Set(RampProperty, offsets[offsetCursor]);
            EventManager.TriggerEvent("switch-off-single-light");
            if (++offsetCursor < offsets.Length) yield return Wait.Seconds(StepDuration);
        }
        EventManager.TriggerEvent("lights-off");
    }
}
