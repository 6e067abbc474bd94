namespace Clv.RadioModern;

/// <summary>Light behind the radio's glass, which warms up slowly, and a green tuning indicator, which closes over each station.</summary>
public class RadioLamp : Behaviour
{
    /// <summary>In seconds.</summary>
    const float warmUp = 0.35f, blink = 0.08f;

    float lamp, lampVelocity, eye, eyeVelocity;

    protected override void Update()
    {
        var radio = Radio.main;
        lamp = Maths.DampedSpring(lamp, radio.power ? 1 : 0, ref lampVelocity, warmUp);
        eye = Maths.DampedSpring(eye, 1 - radio.targetDeadAirVolume, ref eyeVelocity, blink);
        Material.Global.Set("_RadioLamp", lamp);
        Material.Global.Set("_RadioEye", eye);
    }
}
