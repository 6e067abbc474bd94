namespace Clv;

/// <summary>Down here one also hears the light, a little.</summary>
public class HotmkShaftSound : VexelBehavior
{
    public void OnLight() => myAudioSource.Play();
}
