namespace Clv;

/// <summary>The road, heard from the field.</summary>
public class HighwayAirplaneSounds : VexelBehavior
{
    public Sound highwayBackgroundSound;
    public float highwayVolume = 0.5f;

    protected override void Start() => AudioManager.PlayClip(highwayBackgroundSound, true, highwayVolume);
}
