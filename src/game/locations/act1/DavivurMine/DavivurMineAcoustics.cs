namespace Clv;

/// <summary>A hall, a passage, a stage behind a curtain: one hears by the tram in which of them it is.</summary>
public class DavivurMineAcoustics : PresenceVolume
{
    const float Pace = 2500;

    public Reverb reverb;
    /// <summary>How loud it answers, in hundredths of a decibel, and for how many seconds.</summary>
    public float room = -1000, decay = 1.5f;

    protected override void Update()
    {
        if (!havePlayer) return;
        reverb.decay = decay;
        reverb.room = Motion.MoveTowards(reverb.room, room, Pace * Clock.Delta);
    }
}
