namespace Clv.RadioModern;

/// <summary>Light behind the radio's glass, which warms up slowly, and a green tuning indicator (a magic eye), which closes over each station.</summary>
public class RadioLamp : Behaviour
{
    /// <summary>Smoothing times, in seconds.</summary>
    const float WarmUpSmoothTime = 0.35f, EyeSmoothTime = 0.08f;

    float lampBrightness, lampVelocity, eyeClosure, eyeVelocity;

    protected override void Update()
    {
        var radio = Radio.main;
        lampBrightness = Maths.DampedSpring(lampBrightness, radio.power ? 1 : 0, ref lampVelocity, WarmUpSmoothTime);
        eyeClosure = Maths.DampedSpring(eyeClosure, 1 - radio.targetDeadAirVolume, ref eyeVelocity, EyeSmoothTime);
        Material.Global.Set("_RadioLamp", lampBrightness);
        Material.Global.Set("_RadioEye", eyeClosure);
    }
}
