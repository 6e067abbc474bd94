/*
 * Pans and fades the sound of a separate target node as it passes, with the strokes following the
 * same volume.
 */
namespace Clv;

/// <summary>Sound of passing paddlers.</summary>
public class FloatingGasStationPaddleVolume : FloatingGasStationPassingSound
{
    public Node target;
    AnimationEventSounds strokes;

    protected override void Start() => strokes = Get<AnimationEventSounds>();

    protected override void Update()
    {
        // Reaches 0.5, the loudest point, at x = 2.5.
        float progress = Math.Clamp((target.Position.X + 15) / AudibleLength, 0, 1);
        myAudioSource.volume = GetVolume(progress);
        if (strokes.Exists()) strokes.baseVolume = GetVolume(progress);
        myAudioSource.pan = -GetPan(progress);
    }
}
