namespace Clv;

/// <summary>A sound that is played when the lighthouse's light passes the shaft.</summary>
public class HotmkShaftSound : VexelBehavior
{
    public void OnLight() => myAudioSource.Play();
}
