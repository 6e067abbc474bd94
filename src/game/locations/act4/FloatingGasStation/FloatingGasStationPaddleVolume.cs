namespace Clv;

/// <summary>Sound of passing paddlers.</summary>
public class FloatingGasStationPaddleVolume : FloatingGasStationPassingSound
{
    public Node target;
    AnimationEventSounds strokes;

    protected override void Start() => strokes = Get<AnimationEventSounds>();

    protected override void Update()
    {
        float way = Math.Clamp((target.Position.X + 15) / Reach, 0, 1);
        myAudioSource.volume = VolumeAt(way);
        if (strokes.Exists()) strokes.baseVolume = VolumeAt(way);
        myAudioSource.pan = -PanAt(way);
    }
}
