namespace Clv;

/// <summary>A light that fades in and out within a tenth of a second. Off at the start.</summary>
public class LabLight : VexelBehavior
{
    public float intensity;
    public float intensityTarget { get; private set; }
    float baseIntensity;

    protected override void Create() => baseIntensity = myLight.intensity;

    public void On() => intensityTarget = 1;
    public void Off() => intensityTarget = 0;

    protected override void LateUpdate()
    {
        intensity = Motion.MoveTowards(intensity, intensityTarget, 10 * Clock.Delta);
        myLight.intensity = intensity * baseIntensity;
    }
}

/// <summary>Switches the lights of the two waiting rooms by event.</summary>
public class LabWaitingRoom : VexelBehavior
{
    public LabLight room1, room2;

    protected override void Start()
    {
        EventManager.AddEventListener("room-1-on", room1.On);
        EventManager.AddEventListener("room-1-off", room1.Off);
        EventManager.AddEventListener("room-2-on", room2.On);
        EventManager.AddEventListener("room-2-off", room2.Off);
    }
}
