namespace Clv;

/// <summary>Sound of a passing table with an outboard motor.</summary>
public class FloatingGasStationMotortableVolume : FloatingGasStationPassingSound
{
    protected override void Update()
    {
        float progress = Math.Clamp((15 - node.Position.X) / AudibleLength, 0, 1);
        myAudioSource.volume = GetVolume(progress);
        myAudioSource.pan = GetPan(progress);
    }
}
