namespace Clv;

/// <summary>Raverav tries out the theremin.</summary>
public class TugboatRaveravTheremin : ThereminPlayer
{
    const int Layer = 20;

    public TextAsset movementData;
    /// <summary>Seconds that are added to the time of the sound to find the hand positions.</summary>
    public float phaseOffset;
    public SoundSource thereminSource;
    /// <summary>False until a script calls <see cref="SetupAnimations"/>.</summary>
    public bool ready;

    protected override void Create() => ParseMovementData(movementData.Text);

    public void SetupAnimations()
    {
        SetUpClips("RaveravThereminPitch", "RaveravThereminVolume", Layer);
        ready = true;
    }

    public void MarkForRender() => node.GetInChildren<CharacterTintCameraTrigger>().OrNull()?.MarkForRender();

    protected override void Update()
    {
        if (!ready) return;
        if (thereminSource.IsPlaying) UpdateTargets(thereminSource.time + phaseOffset);
        else targetPitch = targetVolume = 0;
        MoveArms();
    }

    protected override void LateUpdate()
    {
        if (ready) ApplyVibrato();
    }
}
