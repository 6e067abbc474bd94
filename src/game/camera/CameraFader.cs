namespace Clv;

/// <summary>On the main camera: covers the picture with black.</summary>
public class CameraFader : VexelBehavior
{
    public Texture blackTexture;
    public float alpha;
    public bool suppressed;

    public IEnumerator<Wait> FadeIn(float duration) { yield break; }
    public IEnumerator<Wait> FadeOut(float duration) { yield break; }
}
