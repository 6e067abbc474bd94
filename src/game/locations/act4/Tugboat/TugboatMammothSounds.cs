/*
 * Fades the mammoth's looping turn sound and hum towards targets, and starts paired dry and wet
 * clips for hydraulics, trunk and sparks. Event handlers set the targets, and Update moves the
 * current values there at a limited rate per second, then scales them by the outside volume
 * factor. Spark and PlayTrunkSound are called directly, and isRecording gates them and the turn
 * handlers, but not the hum. Start has to read the base volumes before Update first overwrites
 * them.
 */
namespace Clv;

/// <summary>The mammoth's sounds: hum, neck, trunk and sparks. All but the hum are silent while she is recorded.</summary>
public class TugboatMammothSounds : VexelBehavior
{
    const float TurnFadeSpeed = 1, HumFadeSpeed = 0.25f;
    const float TurnVolume = 0.6f, DuckedHumVolume = 0.15f, NormalHumVolume = 0.4f;
    /// <summary>Sparks are silent from this <see cref="TugboatStaging.blend"/> on.</summary>
    const float MaxSparkBlend = 0.4f;

    public static TugboatMammothSounds main;

    public SoundSource turnSource;
    public PanSoundByScreenPosition turnPanner, sparkPanner;
    public CrossfadeSourcesByDistance hydraulicsSource, trunkSource, sparkSource, humSource;
    public Sound turnStartHydraulicsDry, turnStartHydraulicsWet, turnStopHydraulicsDry, turnStopHydraulicsWet;
    public List<Sound> trunkClipsDry = [], trunkClipsWet = [], sparkClipsDry = [], sparkClipsWet = [];
    public float minTimeBetweenSparks = 0.25f;
    public float maxSparkAngle = 90;

    public float sparkTimeout = 2;
    public float targetTurnVolume, targetTurnPitch, targetHumVolume = 0.2f;
    public bool isRecording;
    /// <summary>
    /// Kept without the outside factor. Update writes the product to the sources each frame, so
    /// scaling the sources' own values would compound the factor.
    /// </summary>
    float hydraulicsBaseVolume, trunkBaseVolume, turnVolume, humVolume;

    static float OutsideVolume => TugboatEnvironmentSounds.main.OrNull()?.outsideVolumeFactor ?? 1;

    protected override void Create() => main = this;

    protected override void Start()
    {
        (hydraulicsBaseVolume, trunkBaseVolume, humVolume) = (hydraulicsSource.baseVolume, trunkSource.baseVolume, humSource.baseVolume);
        EventManager.AddEventListener("mammoth-turn-start", OnMammothTurnStart);
        // The hum has its own listener because OnMammothTurnStart returns early during a
        // recording, while the hum is still ducked.
        EventManager.AddEventListener("mammoth-turn-start", DuckHum);
        EventManager.AddEventListener("mammoth-turn-stop", OnMammothTurnStop);
        EventManager.AddEventListener("mammoth-turn-stop", RestoreHum);
        EventManager.AddEventListener("mammoth-trunk-start", DuckHum);
        EventManager.AddEventListener("mammoth-trunk-stop", RestoreHum);
        EventManager.AddEventListener("start-mammoth-recording", OnStartRecording);
        EventManager.AddEventListener("end-mammoth-recording", OnEndRecording);
    }

    protected override void Update()
    {
        sparkTimeout = Motion.MoveTowards(sparkTimeout, 0, Clock.Delta);
        // At full panner volume, the fade from 0 to 0.6 takes 0.6 seconds. The panner's volume is
        // part of the target, so its changes are smoothed too.
        turnVolume = Motion.MoveTowards(turnVolume, targetTurnVolume * turnPanner.calculatedVolume, TurnFadeSpeed * Clock.Delta);
        turnSource.volume = turnVolume * OutsideVolume;
        turnSource.pitch = Motion.MoveTowards(turnSource.pitch, targetTurnPitch, TurnFadeSpeed * Clock.Delta);
        turnSource.pan = turnPanner.calculatedPan;
        // Ducking from 0.4 to 0.15 takes one second.
        humVolume = Motion.MoveTowards(humVolume, targetHumVolume, HumFadeSpeed * Clock.Delta);
        humSource.baseVolume = humVolume * OutsideVolume;
        hydraulicsSource.baseVolume = hydraulicsBaseVolume * OutsideVolume;
        trunkSource.baseVolume = trunkBaseVolume * OutsideVolume;
    }

    public void OnMammothTurnStart()
    {
        if (isRecording) return;
        hydraulicsSource.PlayClips(turnStartHydraulicsDry, turnStartHydraulicsWet, false);
        (targetTurnVolume, targetTurnPitch) = (TurnVolume, 1);
    }

    public void OnMammothTurnStop()
    {
        if (isRecording) return;
        hydraulicsSource.PlayClips(turnStopHydraulicsDry, turnStopHydraulicsWet, false);
        targetTurnVolume = targetTurnPitch = 0;
    }

    public void DuckHum() => targetHumVolume = DuckedHumVolume;
    public void RestoreHum() => targetHumVolume = NormalHumVolume;

    public void PlayTrunkSound(int index)
    {
        if (!isRecording) trunkSource.PlayClips(trunkClipsDry[index], trunkClipsWet[index], false);
    }

    public void Spark()
    {
        // The timeout is shared by all joints, so sparks in quick succession make one sound.
        if (isRecording || sparkTimeout > 0) return;
        sparkTimeout = minTimeBetweenSparks;
        float volume = 0.07f * Math.Clamp(1 - TugboatStaging.main.blend / MaxSparkBlend, 0, 1);
        // Random variation applies only above zero; otherwise it could make a spark audible at a
        // blend of 0.4 or more. At a blend of 0.2, the volume before variation is 0.035.
        if (volume > 0) volume += SharedRandom.Range(-0.03f, 0.03f);
        sparkSource.baseVolume = volume * sparkPanner.calculatedVolume * OutsideVolume;
        // One index serves both lists, so dry and wet clips must be in the same order.
        int index = SharedRandom.Range(0, sparkClipsDry.Count);
        sparkSource.PlayClips(sparkClipsDry[index], sparkClipsWet[index], false);
    }

    public void OnStartRecording()
    {
        isRecording = true;
        // Silences a turn in progress here, since OnMammothTurnStop does nothing once the flag is
        // set.
        targetTurnVolume = targetTurnPitch = 0;
        TugboatMammoth.main.TurnToFarSide();
    }

    public void OnEndRecording()
    {
        isRecording = false;
        TugboatMammoth.main.GoAutomatic();
    }
}
