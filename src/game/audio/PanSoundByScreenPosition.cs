namespace Clv;

/// <summary>Pans a sound by where its node is on screen; distance, passing by and fades may play a part too.</summary>
public class PanSoundByScreenPosition : VexelBehavior
{
    /// <summary>A last factor on the volume.</summary>
    public float volumeKnob = 1;
    public Node externalTarget;
    public float panWidth = 1;
    public float dopplerAmount, dopplerSmoothSpeed, dopplerCenterPoint = 0.5f;
    public bool volumeTracksListenerDistance;
    public float minDistance, maxDistance;
    public float minSpatializedVolume = 0.05f, maxSpatializedVolume = 1;
    public bool playOnStart;
    /// <summary>Finds the values for others and leaves the source alone.</summary>
    public bool calculateOnly;
    public float calculatedPan, calculatedVolume = 1, calculatedDopplerPitch = 1;
    /// <summary>1 near, 0 far.</summary>
    public float normalizedDistance;
    public float fadeTarget = 1, fadeVolume = 1, fadeSpeed = 0.5f;
    public bool mute;

    public void Mute() => mute = true;
    public void Unmute() => mute = false;
    public void FadeOut() => fadeTarget = 0;
    public void FadeIn() => fadeTarget = 1;
    public void SnapFadeOut() => fadeTarget = fadeVolume = 0;
    public void SnapFadeIn() => fadeTarget = fadeVolume = 1;
    public void Play() => myAudioSource.Play();
}
