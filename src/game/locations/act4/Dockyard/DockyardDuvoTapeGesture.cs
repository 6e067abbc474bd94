namespace Clv;

/// <summary>A way of playing a tape.</summary>
public class DockyardDuvoTapeGesture
{
    /// <summary>None when there is no such tape: then nothing happens.</summary>
    public PlayingAudioEventClip playingClip;

    public virtual void Start() { }
    public virtual void Update() { }
    public virtual void End() { }
}

public static class TapeGestures
{
    /// <summary>As it is.</summary>
    public class JustPlay : DockyardDuvoTapeGesture;

    /// <summary>Very slowly at first, and at the end twice as fast as it was.</summary>
    public class SlowSpeedUp : DockyardDuvoTapeGesture
    {
        public float startingPitch = 0.125f, endingPitch = 2;

        public override void Update()
        {
            float m = DockyardClara.main.normalizedMovementTime;
            Turn(startingPitch + (endingPitch - startingPitch) * MathF.Min(m * m, 1));
        }

        void Turn(float pitch)
        {
            if (playingClip != null) playingClip.playingSound.Pitch = pitch;
        }
    }

    /// <summary>Somebody has his hand on the knob, and can't decide.</summary>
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

    /// <summary>At half its speed, from the end to the beginning.</summary>
    public class SlowBackwards : DockyardDuvoTapeGesture
    {
        public override void Start()
        {
            if (playingClip != null) playingClip.playingSound.Pitch = -0.5f;
        }
    }

    /// <summary>Somebody opens and closes his hand before the loudspeaker, in time, and now and then in another time.</summary>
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
