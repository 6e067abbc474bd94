/*
 * Turns the tram's speed into the pitch and volume of the motor, plays a sound when it starts or
 * stops, and fades a looping turntable sound that two events switch on and off. Update sets
 * targetPitch first, because the blending and the driving state read it, and sets the vibration
 * last, so that it follows the levels just blended.
 */
namespace Clv;

/// <summary>Sounds of the motor, the brakes and the turntable, and the gamepad's vibration.</summary>
public class DavivurMineTramSounds : VexelBehavior
{
    public enum TramDrivingState { stopped, driving }

    public float maxVolume = 0.65f, startStopSoundVolume = 0.35f;
    public Sound tramStartSound, tramStopSound, turntableSound;
    public float targetPitch;
    public TramDrivingState drivingState;
    /// <summary>
    /// Seconds since the last start or stop sound. It must pass 1 before the next one, so a speed
    /// that wavers around the threshold cannot make the sounds stutter.
    /// </summary>
    public float stateChangeTimer;
    public float targetTurntableVolume;
    DavivurMineTram tramComponent;
    PlayingSound turntable;

    protected override void Start()
    {
        tramComponent = Get<DavivurMineTram>();
        myAudioSource.pitch = myAudioSource.volume = 0;
        turntable = AudioManager.PlayClip(turntableSound, true, 0);
        EventManager.AddEventListener("turntable-start", () => targetTurntableVolume = maxVolume);
        EventManager.AddEventListener("turntable-stop", () => targetTurntableVolume = 0);
    }

    /// <summary>Returns the pitch of the motor: silent up to a speed of 0.2, then at least 0.4, equal to the speed up to 1, and hardly higher above that.</summary>
    static float GetPitch(float speed) => speed switch
    {
        <= 0.2f => 0,
        < 0.4f => 0.4f,
        <= 1 => speed,
        <= 2 => 1,
        _ => 1 + (speed - 2) * 0.1f,
    };

    protected override void Update()
    {
        targetPitch = GetPitch(MathF.Abs(tramComponent.velocity));
        // GetPitch jumps from 0 to 0.4, so a target below 0.4 is 0: the motor dies away at 24 per
        // second but follows the speed at 8. In a frame of 0.02 s, that closes 48% or 16% of the
        // gap. The clamp keeps a long frame from overshooting.
        float blendFactor = Math.Clamp((targetPitch < 0.4f ? 24 : 8) * Clock.Delta, 0, 1);
        myAudioSource.pitch += (targetPitch - myAudioSource.pitch) * blendFactor;
        myAudioSource.volume += (MathF.Min(targetPitch, maxVolume) - myAudioSource.volume) * blendFactor;
        UpdateDrivingState();
        turntable.Volume += (targetTurntableVolume - turntable.Volume) * Math.Clamp(4 * Clock.Delta, 0, 1);
        Gamepad.Vibrate(VibrationStrength, false);
    }

    void UpdateDrivingState()
    {
        if (stateChangeTimer > 1)
        {
            if (drivingState == TramDrivingState.driving && targetPitch < 0.1f) ChangeDrivingState(TramDrivingState.stopped, tramStopSound);
            else if (drivingState == TramDrivingState.stopped && targetPitch > 0.1f) ChangeDrivingState(TramDrivingState.driving, tramStartSound);
        }
        stateChangeTimer += Clock.Delta;
    }

    void ChangeDrivingState(TramDrivingState newState, Sound sound)
    {
        AudioManager.PlayClip(sound, false, startStopSoundVolume);
        drivingState = newState;
        stateChangeTimer = 0;
    }

    /// <summary>
    /// Dialogue comes first, then the turntable, then the motor. A turntable at its full volume of
    /// 0.65 gives 0.26.
    /// </summary>
    float VibrationStrength => DialogManager.main.dialogRunning ? 0 : targetTurntableVolume > 0 ? turntable.Volume * 0.4f : myAudioSource.pitch * 0.3f;
}
