namespace Clv;

/// <summary>Turns the reels of the tape player, and moves the needles with the loudness of the tape.</summary>
public class LabTapePlayer : VexelBehavior
{
    [Singleton] public static LabTapePlayer main;

    /// <summary>The loudness over time: X in seconds, Y from 0 to 1.</summary>
    public Vector2[] audioAmplitude = [];
    public Node leftNeedle, rightNeedle, leftReel, rightReel;
    /// <summary>In degrees per second.</summary>
    public float leftReelSpeed = 60, rightReelSpeed = 75;
    public float amplitude = 1;
    public SoundSource source;

    protected override void LateUpdate()
    {
        if (!source.Exists()) source = FindTape();
        float loudness = source.Exists() ? GetLoudness(source.time) : 0;
        leftReel.LocalEuler = new Vector3(0, 0, Clock.Cycle(leftReelSpeed));
        rightReel.LocalEuler = new Vector3(0, 0, Clock.Cycle(rightReelSpeed));
        leftNeedle.LocalEuler = rightNeedle.LocalEuler = new Vector3(0, 0, (2 * loudness * amplitude - 1) * -60);
    }

    static SoundSource FindTape()
    {
        var clip = AudioEventManager.main.OrNull()?.clips.Find(entry => entry.name == "tape-loop")?.clip;
        return clip == null ? null : Stage.FindAll<SoundSource>().FirstOrDefault(candidate => candidate.clip == clip);
    }

    float GetLoudness(float time)
    {
        if (audioAmplitude.Length == 0) return 0;
        int next = Array.FindIndex(audioAmplitude, key => key.X > time);
        if (next <= 0) return (next < 0 ? audioAmplitude[^1] : audioAmplitude[0]).Y;
        var (a, b) = (audioAmplitude[next - 1], audioAmplitude[next]);
        return a.Y + (b.Y - a.Y) * (time - a.X) / (b.X - a.X);
    }
}
