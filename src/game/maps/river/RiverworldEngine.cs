namespace Clv;

/// <summary>Engine sound of a boat, which follows its speed. Scripts can switch it off.</summary>
public class RiverworldEngine : VexelBehavior
{
    /// <summary>Time in which the engine starts or stops, in seconds, and its relative pitch when it is off.</summary>
    const float FadeDuration = 0.5f, StallingPitch = 0.5f;

    public RiverworldBoat boat;
    public float idleVolume = 0.4f, idlePitch = 0.7f;
    public bool isOn = true;
    float power = 1;

    public void SwitchOff() => isOn = false;
    public void SwitchOn() => isOn = true;

    protected override void Update()
    {
        power = Motion.MoveTowards(power, isOn ? 1 : 0, Clock.Delta / FadeDuration);
        float speed = Math.Clamp(boat.normalizedSpeed, 0, 1);
        myAudioSource.volume = power * (idleVolume + (1 - idleVolume) * speed);
        myAudioSource.pitch = (StallingPitch + (1 - StallingPitch) * power) * (idlePitch + (1 - idlePitch) * speed);
    }
}
