namespace Clv;

/// <summary>Adapts the tram's reverb to the part of the mine that the tram is in.</summary>
public class DavivurMineAcoustics : PresenceVolume
{
    /// <summary>Change of the level per second, in hundredths of a decibel.</summary>
    const float LevelChangeSpeed = 2500;

    public Reverb reverb;
    /// <summary>Level of the reverb in hundredths of a decibel, and its length in seconds.</summary>
    public float wetLevel = -1000, decay = 1.5f;

    protected override void Update()
    {
        if (!havePlayer) return;
        reverb.decay = decay;
        reverb.wetLevel = Motion.MoveTowards(reverb.wetLevel, wetLevel, LevelChangeSpeed * Clock.Delta);
    }
}
