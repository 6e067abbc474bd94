/*
 * Draws a quad whose opacity follows a timed fade, which the "dialog-darken" and "dialog-lighten"
 * events start. Their handlers set the start, the target and the timing, LateUpdate derives the
 * opacity from these, and the next Update hands it to the material. Because LateUpdate computes
 * the opacity anew, a lasting change has to go through startOpacity and targetOpacity.
 */
namespace Clv;

/// <summary>Darkens the scene behind a conversation.</summary>
public class DialogFader : VexelBehavior
{
    public float opacity;
    /// <summary>In seconds.</summary>
    public float fadeDuration = 5;
    /// <summary>
    /// Starts as false, so the first Update at opacity 0 sees a difference and also disables the
    /// screen element. Later the components are touched only when the opacity reaches or leaves 0.
    /// </summary>
    public bool suppressed;
    public float startOpacity, targetOpacity;
    public double fadeStartTime;
    public ScreenElement element;
    Renderer render;

    protected override void Create()
    {
        node.layer = ScreenManager.layer;
        element = Get<ScreenElement>();
        var mesh = new Mesh { Name = "DialogFader" };
        mesh.Positions.AddRange([new(0, 0, 0), new(0, 1, 0), new(1, 1, 0), new(1, 0, 0)]);
        mesh.AddPart(Primitive.Quads, 0, 1, 2, 3);
        render = (Renderer)node.Add(new Renderer { mesh = mesh, material = Resources.Find<Material>("DialogFader").Copy(), neverCulled = true, enabled = false });
        render.material.Set("_Alpha", opacity);
    }

    protected override void Start()
    {
        EventManager.AddEventListener("dialog-darken-slow", () => Fade(0, 1, 30));
        EventManager.AddEventListener("dialog-darken-fast", () => Fade(0, 1, 10));
        // With start and target equal, LateUpdate gets 1 for any elapsed time, so the old timing
        // can stay.
        EventManager.AddEventListener("dialog-darken-instant", () => startOpacity = targetOpacity = opacity = 1);
        EventManager.AddEventListener("dialog-lighten-slow", () => Fade(1, 0, 5));
        EventManager.AddEventListener("dialog-lighten-fast", () => Fade(1, 0, 2));
        EventManager.AddEventListener("dialog-lighten-instant", () => startOpacity = targetOpacity = opacity = 0);
    }

    /// <summary>The value is global: if the player leaves while it is dark, the windows of the next scene must look as usual.</summary>
    protected override void OnDestroyed() => Material.Global.Set("_NoGlow", 0);

    void Fade(float from, float to, float seconds) => (startOpacity, targetOpacity, fadeDuration, fadeStartTime) = (from, to, seconds, Clock.Time);

    protected override void Update()
    {
        opacity = Math.Clamp(opacity, 0, 1);
        if (suppressed != (opacity == 0))
        {
            suppressed = opacity == 0;
            render.enabled = !suppressed;
            if (element != null) element.enabled = !suppressed;
        }
        if (render.enabled) render.material.Set("_Alpha", opacity);
    }

    protected override void LateUpdate()
    {
        // Two seconds into "dialog-lighten-slow" the fraction is 2 / 5 = 0.4 and the opacity 1 -
        // 0.4 = 0.6. The duration must be above 0, since 0 / 0 would give NaN.
        float fraction = Math.Clamp(Clock.Since(fadeStartTime), 0, fadeDuration) / fadeDuration;
        opacity = startOpacity + (targetOpacity - startOpacity) * fraction;
        Material.Global.Set("_NoGlow", opacity);
    }
}
