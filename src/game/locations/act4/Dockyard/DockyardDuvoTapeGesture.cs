namespace Clv;

/// <summary>Changes how a tape plays during a movement.</summary>
public class DockyardDuvoTapeGesture
{
    /// <summary>Null if no sound exists for the tape. Gestures then have no effect.</summary>
    public PlayingAudioEventClip playingClip;

    public virtual void Start() { }
    public virtual void Update() { }
    public virtual void End() { }
}

public static class TapeGestures
{
    /// <summary>Plays the tape unchanged.</summary>
    public class JustPlay : DockyardDuvoTapeGesture;

    /// <summary>Raises the speed from an eighth to twice the normal one during the movement.</summary>
    public class SlowSpeedUp : DockyardDuvoTapeGesture
    {
        public float startingPitch = 0.125f, endingPitch = 2;

        public override void Update()
        {
            float progress = DockyardClara.main.normalizedMovementTime;
            SetPitch(startingPitch + (endingPitch - startingPitch) * MathF.Min(progress * progress, 1));
        }

        void SetPitch(float pitch)
        {
            if (playingClip != null) playingClip.playingSound.Pitch = pitch;
        }
    }

    /// <summary>Moves the volume to random levels at random speeds.</summary>
    public class RestlessVolume : DockyardDuvoTapeGesture
    {
        public float speed, targetVolume, volume;

        public override void Start() => Fiddle();

        public void Fiddle()
        {
            targetVolume = SharedRandom.Range(0.1f, 2f);
            speed = SharedRandom.Range(0.1f, 2f);
        }

        public override void Update()
        {
            volume = Motion.MoveTowards(volume, targetVolume, speed * Clock.Delta);
            if (Maths.Approximately(volume, targetVolume)) Fiddle();
            playingClip?.SetVolume(volume);
        }
    }

    /// <summary>Plays the tape backwards at half speed.</summary>
    public class SlowBackwards : DockyardDuvoTapeGesture
    {
        public override void Start()
        {
            if (playingClip != null) playingClip.playingSound.Pitch = -0.5f;
        }
    }

    /// <summary>Lets the volume pulse, in a rhythm that changes at random.</summary>
    public class RhythmicVolume : DockyardDuvoTapeGesture
    {
        public float elapsed, sinSpeed = 4;

        public override void Update()
        {
            elapsed += Clock.Delta * sinSpeed;
            playingClip?.SetVolume(MathF.Abs(MathF.Sin(elapsed)));
            if (SharedRandom.Value > 0.96f) sinSpeed = SharedRandom.Range(1, 10);
        }
    }
}
