namespace Clv;

/// <summary>A sound of a place: quieter with distance, panned by the picture, perhaps only heard inside a box.</summary>
public class Spatialized2DSound : VexelBehavior
{
    public enum FalloffCurve { Linear, Exponential }
    public enum PanBehavior { None, AlwaysPan, NarrowPanningWhenClose }

    public FalloffCurve falloffCurve;
    public float minDistance, maxDistance = 10;
    public float minVolume, maxVolume = 1;
    public PanBehavior panBehavior = PanBehavior.AlwaysPan;
    public float panWidth = 1;
    public bool playOnStart, calculateOnly;
    public float containerFadeSpeed = 0.25f;
    public float calculatedVolume = 1, calculatedPan, volumeFactor = 1, normalizedDistance;
    public bool mute;

    public void FadeIn(float duration) { }
    public void FadeOut(float duration) { }
    public void FadeIn(string duration) { }
    public void FadeOut(string duration) { }
    public void Mute() => mute = true;
    public void UnMute() => mute = false;
}
