namespace Clv;

/// <summary>The hum of the tram's light, and the noise of the old loudspeakers.</summary>
public class DavivurMineTramLightSounds : VexelBehavior
{
    /// <summary>Rate at which the volumes approach their targets, per second.</summary>
    const float VolumeAdjustRate = 12;

    public Sound tramLightSoundClip, paDeadAirSound;
    public float baseVolume = 0.15f, basePAVolume = 0.15f, targetPAVolume;
    PlayingSound hum, deadAir;
    DavivurMineTramLight tramLight;

    protected override void Start()
    {
        tramLight = Get<DavivurMineTramLight>();
        hum = AudioManager.PlayClip(tramLightSoundClip, true, baseVolume);
        deadAir = AudioManager.PlayClip(paDeadAirSound, true, basePAVolume);
        EventManager.AddEventListener("tram-light-on", () => targetPAVolume = 0);
        EventManager.AddEventListener("tram-light-off", () => targetPAVolume = basePAVolume);
    }

    protected override void Update()
    {
        float blendFactor = Math.Clamp(VolumeAdjustRate * Clock.Delta, 0, 1);
        hum.Volume += (tramLight.intensity * tramLight.toggleMultiplier * baseVolume - hum.Volume) * blendFactor;
        deadAir.Volume += (targetPAVolume - deadAir.Volume) * blendFactor;
    }
}
