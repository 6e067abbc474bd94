namespace Clv;

/// <summary>Changes a sound by the direction in which its node lies from the camera: loud ahead, quiet behind, and panned to its side.</summary>
public class ZadoScreenSound : VexelBehavior, IVolumeControl
{
    /// <summary>Volume factor directly behind the camera.</summary>
    public float minVolume = 0.1f;
    public float volumeKnob { get; set; } = 1;
    public float calculatedVolume = 1, calculatedPan;
    float volume;

    protected override void Create()
    {
        volume = myAudioSource.OrNull()?.volume ?? 1;
        if (Get<CharacterFootsteps>() is { } footsteps) footsteps.getVolumeAndPan = () => new Vector2(calculatedVolume, calculatedPan);
    }

    protected override void Update()
    {
        if (Camera.Main?.node is not { } listener) return;
        var direction = listener.DirectionToLocal(node.Position - listener.Position);
        float angle = MathF.Atan2(direction.X, direction.Z);
        calculatedPan = MathF.Sin(angle);
        calculatedVolume = minVolume + (1 - minVolume) * (1 + MathF.Cos(angle)) / 2;
        if (myAudioSource.Exists()) (myAudioSource.pan, myAudioSource.volume) = (calculatedPan, volume * calculatedVolume * volumeKnob);
    }
}
