namespace Clv;

/// <summary>Motor and door sounds of the cab. The motor gets louder with the cab's speed, and both get quieter with distance.</summary>
public class BureauElevatorSound : VexelBehavior
{
    const float FullSpeed = 2;

    public Sound doors;
    public float doorVolume = 0.4f, motorVolume = 0.35f;
    Spatialized2DSound place;
    float height;

    protected override void Create() => place = Get<Spatialized2DSound>();

    /// <summary>Called when the doors start to open or to close.</summary>
    public void OnDoors() => AudioManager.PlayClip(doors, false, doorVolume * place.calculatedVolume, place.calculatedPan);

    protected override void LateUpdate()
    {
        if (Clock.Delta == 0) return;
        float pace = MathF.Min(MathF.Abs(node.Position.Y - height) / Clock.Delta / FullSpeed, 1);
        height = node.Position.Y;
        myAudioSource.volume = Motion.MoveTowards(myAudioSource.volume, pace * motorVolume * place.calculatedVolume, Clock.Delta);
        myAudioSource.pan = place.calculatedPan;
    }
}
