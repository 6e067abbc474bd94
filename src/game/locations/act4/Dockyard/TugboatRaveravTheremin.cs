namespace Clv;

/// <summary>Raverav tries how one plays upon nothing.</summary>
public class TugboatRaveravTheremin : ThereminPlayer
{
    const int Layer = 20;

    public TextAsset movementData;
    /// <summary>Seconds between what is written and what is heard.</summary>
    public float phaseOffset;
    public SoundSource thereminSource;
    /// <summary>False until a script asks for her arms.</summary>
    public bool ready;

    protected override void Create() => ParseMovementData(movementData.text);

    public void SetupAnimations()
    {
        SetupClips("RaveravThereminPitch", "RaveravThereminVolume", Layer);
        ready = true;
    }

    public void MarkForRender() => node.GetInChildren<CharacterTintCameraTrigger>().OrNull()?.MarkForRender();

    protected override void Update()
    {
        if (!ready) return;
        if (thereminSource.isPlaying) Listen(thereminSource.time + phaseOffset);
        else targetPitch = targetVolume = 0;
        MoveArms();
    }

    protected override void LateUpdate()
    {
        if (ready) Tremble();
    }
}
