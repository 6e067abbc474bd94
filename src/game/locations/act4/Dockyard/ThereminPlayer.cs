namespace Clv;

/// <summary>Plays upon nothing: one hand looks for the pitch in the air, the other one lets it be heard. Both follow what is written down about the music.</summary>
public abstract class ThereminPlayer : VexelBehavior
{
    /// <summary>Milliseconds for which one line holds.</summary>
    const int LineTime = 50;

    /// <summary>The arm that makes it loud, and the one that finds the note.</summary>
    public Node leftShoulder, rightShoulder;
    public Node wrist;
    /// <summary>Seconds.</summary>
    public float pitchSmoothing = 0.25f, volumeSmoothing = 0.25f;
    /// <summary>Rounds a second, and degrees.</summary>
    public float vibratoRate = 8, vibratoAmplitude = 3;
    /// <summary>What the ends of both clips stand for.</summary>
    public Vector2 pitchRange = new(0, 1), volumeRange = new(0, 1);

    public List<float> pitches = [], volumes = [];
    public float pitch, volume, targetPitch, targetVolume;
    public ClipState pitchState, volumeState;
    float pitchVelocity, volumeVelocity;

    /// <summary>Lines like "12.05 0.41 0.8": the second number is the pitch, the third one the volume.</summary>
    protected void ParseMovementData(string text)
    {
        var lines = text.Split('\n').Select(line => line.TrimEnd('\r')).Where(line => line != "").Select(line => line.Replace(";", "").Replace(",", "").Split(' ')).ToList();
        pitches = lines.ConvertAll(fields => MathF.Max(Maths.ToFloat(fields[1]), 0));
        volumes = lines.ConvertAll(fields => MathF.Max(Maths.ToFloat(fields[2]), 0));
    }

    /// <summary>Both clips are moved by hand, each in its own arm.</summary>
    protected void SetupClips(string pitchClip, string volumeClip, int? layer = null)
    {
        pitchState = Setup(pitchClip, rightShoulder);
        volumeState = Setup(volumeClip, leftShoulder);

        ClipState Setup(string clip, Node arm)
        {
            var state = myAnimation.GetRequiredClip(clip);
            (state.enabled, state.speed, state.weight) = (true, 0, 1);
            state.layer = layer ?? state.layer;
            state.AddBone(arm);
            return state;
        }
    }

    protected void Listen(float time)
    {
        int line = (int)MathF.Floor(time * 1000 / LineTime);
        targetPitch = pitches.ElementAtOrDefault(line);
        targetVolume = volumes.ElementAtOrDefault(line);
    }

    protected void MoveArms()
    {
        pitch = Maths.DampedSpring(pitch, targetPitch, ref pitchVelocity, pitchSmoothing);
        volume = Maths.DampedSpring(volume, targetVolume, ref volumeVelocity, volumeSmoothing);
        // The nearer the hand, the higher the note.
        pitchState.normalizedTime = 1 - Share(pitch, pitchRange);
        volumeState.normalizedTime = Share(volume, volumeRange);

        static float Share(float value, Vector2 range) => Math.Clamp((value - range.X) / (range.Y - range.X), 0, 1);
    }

    /// <summary>On top of the pose, and only while there is something to be heard.</summary>
    protected void Tremble() =>
        wrist.LocalRotation *= Rotations.FromEuler(0, 0, volumeState.normalizedTime * vibratoAmplitude * MathF.Sin(Clock.Time * vibratoRate * MathF.Tau));
}
