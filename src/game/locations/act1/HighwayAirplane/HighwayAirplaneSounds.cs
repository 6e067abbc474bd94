/*
 * Starts the highway background sound once, in Start, at the volume that highwayVolume has then.
 */
namespace Clv;

/// <summary>Ambience of the highway.</summary>
public class HighwayAirplaneSounds : VexelBehavior
{
    public Sound highwayBackgroundSound;
    public float highwayVolume = 0.5f;

    protected override void Start() => AudioManager.PlayClip(highwayBackgroundSound, true, highwayVolume);
}
