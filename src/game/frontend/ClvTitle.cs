namespace Clv;

/// <summary>The game's title as an object in the scene, which can light up. It becomes smaller if the window is too narrow for its rectangle.</summary>
public class ClvTitle : VexelBehavior
{
    public static ClvTitle main;
    /// <summary>Change of <see cref="alpha"/> per second.</summary>
    public float fadeSpeed = 1;
    public bool show;
    public float alpha;
    List<Renderer> renderers;
    Rectangle rectangle;

    protected override void Create()
    {
        main = this;
        renderers = node.GetAllInChildren<Renderer>();
        rectangle = Get<Rectangle>();
        ApplyAlpha();
    }

    public void Show() => show = true;
    public void Hide() => show = false;

    protected override void Update()
    {
        node.LocalScale = new Vector3(MathF.Min(Canvas.Width / rectangle.Size.X, 1));
        float targetAlpha = show ? 1 : 0;
        if (alpha == targetAlpha) return;
        alpha = Motion.MoveTowards(alpha, targetAlpha, Clock.Delta * fadeSpeed);
        ApplyAlpha();
    }

    void ApplyAlpha()
    {
        foreach (var renderer in renderers)
            if (renderer is SdfText text) text.alpha = alpha;
            else renderer.material?.Set("_Albedo", alpha);
    }
}
