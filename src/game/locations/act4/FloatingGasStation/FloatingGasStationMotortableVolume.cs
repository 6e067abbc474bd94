namespace Clv;

/// <summary>Sound of a passing kitchen table with an outboard motor.</summary>
public class FloatingGasStationMotortableVolume : FloatingGasStationPassingSound
{
    protected override void Update()
    {
        float way = Math.Clamp((15 - node.Position.X) / Reach, 0, 1);
        myAudioSource.volume = VolumeAt(way);
        myAudioSource.pan = PanAt(way);
    }
}
