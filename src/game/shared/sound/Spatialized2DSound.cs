namespace Clv;

/// <summary>A sound of a scene that gets quieter with distance and pans with its position on screen. With a box collider, it can only be heard inside the box.</summary>
public class Spatialized2DSound : VexelBehavior, IVolumeControl
{
    public enum FalloffCurve { Linear, Exponential }
    public enum PanBehavior { None, AlwaysPan, NarrowPanningWhenClose }

    public FalloffCurve falloffCurve;
    public float minDistance, maxDistance = 10;
    public float minVolume, maxVolume = 1;
    public PanBehavior panBehavior = PanBehavior.AlwaysPan;
    public float panWidth = 1;
    public bool playOnStart, calculateOnly;
    /// <summary>Per second, when the listener enters or leaves the box collider of this node.</summary>
    public float containerFadeSpeed = 0.25f;
    public float calculatedVolume = 1, calculatedPan, volumeFactor = 1;
    /// <summary>1 is near, 0 is far.</summary>
    public float normalizedDistance;
    /// <summary>Changed by fades by tag, and after the component's first own fade only by that.</summary>
    float IVolumeControl.volumeKnob { get => volumeFactor; set => volumeFactor = value; }
    public SoundSourceShape[] soundSourceShapes = [];
    public bool mute;
    int fadeDirection;
    float fadeDuration, fadeElapsed, containerFadeFactor;
    BoxCollider container;

    public void Mute() => mute = true;
    public void UnMute() => mute = false;
    public void FadeIn(float duration) => Fade(1, duration);
    public void FadeOut(float duration) => Fade(-1, duration);
    // Scripts can only pass texts.
    public void FadeIn(string duration) => FadeIn(Maths.ToFloat(duration));
    public void FadeOut(string duration) => FadeOut(Maths.ToFloat(duration));

    void Fade(int direction, float duration)
    {
        fadeDirection = direction;
        fadeDuration = duration;
        fadeElapsed = 0;
    }

    protected override void Create()
    {
        soundSourceShapes = [.. node.GetAllInChildren<SoundSourceShape>()];
        container = Get<BoxCollider>();
    }

    protected override void Start()
    {
        if (playOnStart) myAudioSource.OrNull()?.Play();
    }

    protected override void Update() => UpdateSound();

    public void UpdateSound()
    {
        var listener = SoundDistance.ListenerPosition;
        var (distance, position) = FindNearest(listener);
        float closeness = 1 - SoundDistance.Normalize(distance, minDistance, maxDistance);
        normalizedDistance = falloffCurve == FalloffCurve.Exponential ? closeness * closeness : closeness;

        if (fadeDirection != 0) StepFade();
        bool isInside = container == null || GeometryUtils.PointInOABB(listener, container);
        containerFadeFactor = container == null ? 1 : Motion.MoveTowards(containerFadeFactor, isInside ? 1 : 0, Clock.Delta * containerFadeSpeed);
        calculatedVolume = mute ? 0 : containerFadeFactor * volumeFactor * (minVolume + (maxVolume - minVolume) * normalizedDistance);

        if (panBehavior != PanBehavior.None && Camera.Main is { } camera)
        {
            calculatedPan = (camera.WorldToViewport(position).X - camera.WorldToViewport(listener).X) * panWidth;
            if (panBehavior == PanBehavior.NarrowPanningWhenClose) calculatedPan *= normalizedDistance;
        }
        if (calculateOnly || !myAudioSource.Exists()) return;
        myAudioSource.volume = calculatedVolume;
        myAudioSource.pan = calculatedPan;
    }

    /// <summary>A long wall or a large room is heard from its nearest part.</summary>
    (float distance, Vector3 position) FindNearest(Vector3 listener)
    {
        var nearest = (distance: float.MaxValue, position: node.Position);
        foreach (var shape in soundSourceShapes)
            if (shape.GetDistance(listener) is var distance && distance < nearest.distance) nearest = (distance, shape.node.Position);
        return soundSourceShapes.Length == 0 ? (Vector3.Distance(listener, node.Position), node.Position) : nearest;
    }

    void StepFade()
    {
        fadeElapsed += Clock.Delta;
        float progress = fadeDuration <= 0 ? 1 : Math.Clamp(fadeElapsed / fadeDuration, 0, 1);
        volumeFactor = fadeDirection > 0 ? progress : 1 - progress;
    }
}
