/*
 * Plays three clips in turn on one sound source. StartMusic plays the intro and sets the timer to
 * its length; Update counts it down and starts the loop at 0. StartEnd replaces whichever clip is
 * playing.
 */
namespace Clv;

/// <summary>Music of the claw machine: an intro, a loop, and an abrupt end.</summary>
public class RestaurantClawGameMusic : VexelBehavior
{
    public enum State { Idle, Start, Loop, End }

    public Sound startClip, loopClip, abruptEndClip;
    public State state;
    public SoundSource source;
    /// <summary>Seconds until the intro ends.</summary>
    public float timer;

    protected override void Start() => source = myAudioSource;

    public void StartMusic()
    {
        Play(startClip, false, State.Start);
        timer = startClip.length;
    }

    public void StartLoop() => Play(loopClip, true, State.Loop);
    public void StartEnd() => Play(abruptEndClip, false, State.End);

    void Play(Sound clip, bool loop, State next)
    {
        (source.clip, source.loop, state) = (clip, loop, next);
        source.Play();
    }

    protected override void Update()
    {
        timer = Motion.MoveTowards(timer, 0, Clock.Delta);
        // The timer stays at 0, so the state check keeps the loop from restarting in each frame.
        // It also prevents the loop from following an end that began during the intro.
        if (timer == 0 && state == State.Start) StartLoop();
    }
}
