namespace Clv;

/// <summary>Rows of lights that go out one after the other, from the back to the front.</summary>
public class StorageLighting : VexelBehavior
{
    const string Ramp = "_StorageRampOffset";
    const float AllOn = -2, Step = 0.3f;

    /// <summary>Values of the shader's ramp after each click: see content/Shaders/Storage/Rows.glsl.</summary>
    public float[] offsets = [];
    public int offsetCursor;

    /// <summary>Whether the lights at this depth are still on.</summary>
    public static bool Burns(float z) => 1 - z / 60 > Material.Global.GetFloat(Ramp);

    protected override void Start() => Material.Global.Set(Ramp, AllOn);

    public void LightsOn()
    {
        StopCoroutines();
        Material.Global.Set(Ramp, AllOn);
        EventManager.TriggerEvent("lights-on");
    }

    public void LightsOff() => StartCoroutine(GoOut());

    IEnumerator<Wait> GoOut()
    {
        for (offsetCursor = 0; offsetCursor < offsets.Length;)
        {
            Material.Global.Set(Ramp, offsets[offsetCursor]);
            EventManager.TriggerEvent("switch-off-single-light");
            if (++offsetCursor < offsets.Length) yield return Wait.Seconds(Step);
        }
        EventManager.TriggerEvent("lights-off");
    }
}
