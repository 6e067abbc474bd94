namespace Clv;

/// <summary>Pans a sound by its node's position on screen. Distance, a Doppler effect and fades can also affect it.</summary>
public class PanSoundByScreenPosition : VexelBehavior
{
    /// <summary>Additional factor for the volume.</summary>
    public float volumeKnob = 1;
    /// <summary>If set, its position is used instead of this node's.</summary>
    public Node externalTarget;
    /// <summary>Pan at the edges of the screen.</summary>
    public float panWidth = 1;
    /// <summary>How much higher the sound is on the left and lower on the right of the centre point, how fast it changes, and the centre point's position from 0 (left) to 1.</summary>
    public float dopplerAmount, dopplerSmoothSpeed, dopplerCenterPoint = 0.5f;
    public bool volumeTracksListenerDistance;
    public float minDistance, maxDistance;
    public float minSpatializedVolume = 0.05f, maxSpatializedVolume = 1;
    public bool playOnStart;
    /// <summary>Only calculates the values for other components, and leaves the sound source alone.</summary>
    public bool calculateOnly;
    public float calculatedPan, calculatedVolume = 1, calculatedDopplerPitch = 1;
    /// <summary>1 is near, 0 is far.</summary>
    public float normalizedDistance;
    public Lerp.LerpType volumeCurveType;
    public float fadeTarget = 1, fadeVolume = 1, fadeSpeed = 0.5f;
    public bool mute;
    bool started;

    Node Target => externalTarget.OrNull() ?? node;

    public void Mute() => mute = true;
    public void Unmute() => mute = false;
    public void FadeOut() => fadeTarget = 0;
    public void FadeIn() => fadeTarget = 1;
    public void SnapFadeOut() => fadeTarget = fadeVolume = 0;
    public void SnapFadeIn() => fadeTarget = fadeVolume = 1;
    public void Play() => myAudioSource.OrNull()?.Play();

    protected override void Start()
    {
        if (EventManager.main.Exists())
        {
            EventManager.AddEventListener("fade-out-all", FadeOut);
            EventManager.AddEventListener("fade-in-all", FadeIn);
        }
        if (playOnStart) StartPlaying();
        started = true;
    }

    protected override void OnEnabled()
    {
        if (started && playOnStart) StartPlaying();
    }

    void StartPlaying()
    {
        Update();
        Play();
    }

    protected override void Update()
    {
        float x = Math.Clamp(Camera.Main?.WorldToViewport(Target.Position).X ?? 0.5f, 0, 1);
        calculatedPan = panWidth * (2 * x - 1);
        if (dopplerAmount != 0) UpdatePitch(x);

        float level = volumeTracksListenerDistance ? GetVolumeByDistance() : 1;
        fadeVolume = Motion.MoveTowards(fadeVolume, fadeTarget, Clock.Delta * fadeSpeed);
        calculatedVolume = mute ? 0 : fadeVolume * level * volumeKnob;

        if (calculateOnly || !myAudioSource.Exists()) return;
        myAudioSource.pan = calculatedPan;
        myAudioSource.pitch = calculatedDopplerPitch;
        if (volumeTracksListenerDistance) myAudioSource.volume = calculatedVolume;
    }

    void UpdatePitch(float x)
    {
        float target = 1 + dopplerAmount * x.CompareTo(dopplerCenterPoint) * -1;
        float pitch = myAudioSource.OrNull()?.pitch ?? calculatedDopplerPitch;
        calculatedDopplerPitch = pitch + (target - pitch) * Math.Clamp(dopplerSmoothSpeed * Clock.Delta, 0, 1);
    }

    float GetVolumeByDistance()
    {
        normalizedDistance = 1 - SoundDistance.Normalize(SoundDistance.ToListener(Target.Position), minDistance, maxDistance);
        return Lerp.ByType(volumeCurveType, minSpatializedVolume, maxSpatializedVolume, normalizedDistance);
    }
}
