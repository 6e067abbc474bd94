namespace Clv;

/// <summary>Covers the screen with black, for example during scene changes.</summary>
public class CameraFader : VexelBehavior
{
    static readonly Texture whiteTexture = new() { Name = "Plain", Width = 1, Height = 1, Pixels = [255, 255, 255, 255] };

    public Texture blackTexture = whiteTexture;
    /// <summary>Opacity of the black overlay, from 0 to 1.</summary>
    public float alpha;
    public bool suppressed;

    protected override void Start()
    {
        if (!EventManager.main.Exists()) return;
        EventManager.AddEventListener("cut-to-black", () => alpha = 1);
        EventManager.AddEventListener("suppress-camera-fader", () => suppressed = true);
        EventManager.AddEventListener("unsuppress-camera-fader", () => suppressed = false);
    }

    /// <summary>Keeps the screen black for the given duration in seconds, then shows the scene at once.</summary>
    public IEnumerator<Wait> FadeIn(float duration)
    {
        // Keep the scene hidden while a pause delays the fade.
        alpha = 1;
        while (GameStateManager.paused) yield return null;
        for (float elapsed = 0; elapsed < duration; elapsed += Clock.Delta) yield return null;
        alpha = 0;
        yield return new WaitForUnpause();
    }

    /// <summary>Turns the screen black at once. The caller continues in the next frame.</summary>
    public IEnumerator<Wait> FadeOut(float duration)
    {
        alpha = 1;
        yield return null;
    }

    protected override void DrawOnTop()
    {
        if (!suppressed && alpha > 0)
            Immediate.Draw(blackTexture, new Rect(0, 0, Devices.Display.Width, Devices.Display.Height), Colour.Black.Faded(alpha));
    }
}
