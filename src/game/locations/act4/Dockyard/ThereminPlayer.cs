namespace Clv;

/// <summary>Plays the theremin: the right hand controls the pitch, the left hand the volume. Both follow movement data, in time with the music.</summary>
public abstract class ThereminPlayer : VexelBehavior
{
    /// <summary>Milliseconds covered by one line of the movement data.</summary>
    const int LineMilliseconds = 50;

    /// <summary>Root bones of the volume arm (left) and the pitch arm (right).</summary>
    public Node leftShoulder, rightShoulder;
    public Node wrist;
    /// <summary>Smoothing times in seconds.</summary>
    public float pitchSmoothing = 0.25f, volumeSmoothing = 0.25f;
    /// <summary>In cycles per second, and in degrees.</summary>
    public float vibratoRate = 8, vibratoAmplitude = 3;
    /// <summary>Values at which each arm reaches the ends of its clip.</summary>
    public Vector2 pitchRange = new(0, 1), volumeRange = new(0, 1);

    public List<float> pitches = [], volumes = [];
    public float pitch, volume, targetPitch, targetVolume;
    public ClipState pitchState, volumeState;
    float pitchVelocity, volumeVelocity;

    /// <summary>Reads lines like "12.05 0.41 0.8": time, pitch and volume. The time is ignored, because each line covers <see cref="LineMilliseconds"/>.</summary>
    protected void ParseMovementData(string text)
    {
        var lines = text.Split('\n').Select(line => line.TrimEnd('\r')).Where(line => line != "").Select(line => line.Replace(";", "").Replace(",", "").Split(' ')).ToList();
        pitches = lines.ConvertAll(fields => MathF.Max(Maths.ToFloat(fields[1]), 0));
        volumes = lines.ConvertAll(fields => MathF.Max(Maths.ToFloat(fields[2]), 0));
    }

    /// <summary>Sets up one clip for each arm. <see cref="MoveArms"/> sets their times.</summary>
    protected void SetUpClips(string pitchClip, string volumeClip, int? layer = null)
    {
        pitchState = SetUpClip(pitchClip, rightShoulder);
        volumeState = SetUpClip(volumeClip, leftShoulder);

        ClipState SetUpClip(string clip, Node arm)
        {
            var state = myAnimation.GetRequiredClip(clip);
            (state.Enabled, state.Speed, state.Weight) = (true, 0, 1);
            state.Layer = layer ?? state.Layer;
            state.AddBone(arm);
            return state;
        }
    }

    protected void UpdateTargets(float time)
    {
        int line = (int)MathF.Floor(time * 1000 / LineMilliseconds);
        targetPitch = pitches.ElementAtOrDefault(line);
        targetVolume = volumes.ElementAtOrDefault(line);
    }

    protected void MoveArms()
    {
        pitch = Maths.DampedSpring(pitch, targetPitch, ref pitchVelocity, pitchSmoothing);
        volume = Maths.DampedSpring(volume, targetVolume, ref volumeVelocity, volumeSmoothing);
        // The clip starts with the hand at the aerial, where the pitch is highest.
        pitchState.NormalizedTime = 1 - Normalise(pitch, pitchRange);
        volumeState.NormalizedTime = Normalise(volume, volumeRange);

        static float Normalise(float value, Vector2 range) => Math.Clamp((value - range.X) / (range.Y - range.X), 0, 1);
    }

    /// <summary>Adds vibrato to the pose of the wrist, in proportion to the volume.</summary>
    protected void ApplyVibrato() =>
        wrist.LocalRotation *= Rotations.FromEuler(0, 0, volumeState.NormalizedTime * vibratoAmplitude * MathF.Sin(Clock.Time * vibratoRate * MathF.Tau));
}
