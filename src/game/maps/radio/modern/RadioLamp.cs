namespace Clv.RadioModern;

/// <summary>Light behind the radio's glass, which warms up slowly, and a green tuning indicator (a magic eye), which closes over each station.</summary>
public class RadioLamp : Behaviour
{
    /// <summary>Smoothing times, in seconds.</summary>
    const float WarmUpSmoothTime = 0.35f, EyeSmoothTime = 0.08f;

    float lamp, lampVelocity, eye, eyeVelocity;

    protected override void Update()
    {
        var radio = Radio.main;
        lamp = Maths.DampedSpring(lamp, radio.power ? 1 : 0, ref lampVelocity, WarmUpSmoothTime);
        eye = Maths.DampedSpring(eye, 1 - radio.targetDeadAirVolume, ref eyeVelocity, EyeSmoothTime);
        Material.Global.Set("_RadioLamp", lamp);
        Material.Global.Set("_RadioEye", eye);
    }
}
