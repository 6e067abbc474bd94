namespace Clv;

/// <summary>On the main camera: covers the picture with black while scenes change.</summary>
public class CameraFader : VexelBehavior
{
    static readonly Texture plain = new() { name = "Plain", width = 1, height = 1, pixels = [255, 255, 255, 255] };

    public Texture blackTexture = plain;
    /// <summary>1 is black.</summary>
    public float alpha;
    public bool suppressed;

    protected override void Start()
    {
        if (!EventManager.main.Exists()) return;
        EventManager.AddEventListener("cut-to-black", () => alpha = 1);
        EventManager.AddEventListener("suppress-camera-fader", () => suppressed = true);
        EventManager.AddEventListener("unsuppress-camera-fader", () => suppressed = false);
    }

    /// <summary>Stays black for so long, then shows the picture at once.</summary>
    public IEnumerator<Wait> FadeIn(float duration)
    {
        // Also while a pause keeps it waiting, nothing of the scene is seen.
        alpha = 1;
        while (GameStateManager.paused) yield return null;
        for (float elapsed = 0; elapsed < duration; elapsed += Clock.Delta) yield return null;
        alpha = 0;
        yield return new WaitForUnpause();
    }

    /// <summary>Black at once; whoever asked goes on in the next frame.</summary>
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
