namespace Clv;

/// <summary>Motor and door sounds of the cab. The motor gets louder with the cab's speed, and both get quieter with distance.</summary>
public class BureauElevatorSound : VexelBehavior
{
    const float FullSpeed = 2;

    public Sound doorSound;
    public float doorVolume = 0.4f, motorVolume = 0.35f;
    Spatialized2DSound spatialSound;
    float previousHeight;

    protected override void Create() => spatialSound = Get<Spatialized2DSound>();

    /// <summary>Called when the doors start to open or to close.</summary>
    public void OnDoors() => AudioManager.PlayClip(doorSound, false, doorVolume * spatialSound.calculatedVolume, spatialSound.calculatedPan);

    protected override void LateUpdate()
    {
        if (Clock.Delta == 0) return;
        float speedFraction = MathF.Min(MathF.Abs(node.Position.Y - previousHeight) / Clock.Delta / FullSpeed, 1);
        previousHeight = node.Position.Y;
        myAudioSource.volume = Motion.MoveTowards(myAudioSource.volume, speedFraction * motorVolume * spatialSound.calculatedVolume, Clock.Delta);
        myAudioSource.pan = spatialSound.calculatedPan;
    }
}
