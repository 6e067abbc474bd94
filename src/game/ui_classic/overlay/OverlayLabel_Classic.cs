/*
 * Shows an overlay label as text on an optional background fill. SetLabel changes the text and
 * measures it; GetNormalizedSize measures again before it reports the size for the layout. Measure
 * updates the stored size, the extent of the fill and the offset of the text together, so they
 * stay consistent.
 */
namespace Clv.UI;

public class OverlayLabel_Classic : Fragspace, IOverlayElement, IOverlayLabel
{
    const float Depth = 0.2f;
    /// <summary>Padding around the text, relative to the height of a glyph.</summary>
    static readonly Vector2 margin = new(0.25f, 0.125f);

    OverlayLabel overlayLabel;
    TextMeta textMeta;
    Renderer fill;
    Node text;
    /// <summary>Size including the margin, in pixels.</summary>
    Vector2 size;

    public static OverlayLabel_Classic Create(OverlayLabel parent)
    {
        var subElement = OverlayUtility_Classic.Create<OverlayLabel_Classic>("OverlayLabel_Classic", parent);
        subElement.overlayLabel = parent;
        return subElement;
    }

    protected override void Create()
    {
        quantized = true;
        // An empty renderer, so that this node receives BeforeDraw in every frame.
        node.Add(new Renderer { neverCulled = true });
        text = Find("Text");
        textMeta = text.Get<TextMeta>();
        fill = Find("Fill").Get<Renderer>();
        fill.neverCulled = true;
        // Starts hidden. The parent is assigned only after the template has been created, but with
        // alpha 0 the test in SetAlpha stops before it reads overlayLabel.
        SetAlpha(0);
    }

    public void Init() { }

    public void SetLabel(string label)
    {
        textMeta.SetText(label ?? "");
        Measure();
    }

    void Measure()
    {
        var textSize = textMeta.mesh.Measure();
        // Empty text gets no margin either, so its size is zero. Otherwise the margin is rounded
        // before doubling: a glyph height of 13 gives (3.25, 1.625), rounded (3, 2), which adds 6
        // and 4 pixels.
        size = string.IsNullOrEmpty(textMeta.mesh.text) ? default : textSize + 2 * Vector2.Round(margin * textMeta.GetCharSize("").Y);
        fill.material.Set("_Extent", new Vector4(Vector2.Round(size / 2), 0, 0));
        // Shifts the text by half its size in whole pixels to centre it: a width of 101 gives -50,
        // a height of 21 gives 11.
        text.LocalPosition = new Vector3(-MathF.Floor(textSize.X / 2), MathF.Ceiling(textSize.Y / 2), 0) * new Vector3(View.frag, 1) + new Vector3(0, 0, -0.01f);
    }

    public Vector2 GetNormalizedSize()
    {
        Measure();
        return 2 * size / View.height;
    }

    public void SetNormalizedPosition(Vector2 point) => node.LocalPosition = OverlayUtility_Classic.ToNodePosition(point, Depth);

    public void SetAlpha(float alpha)
    {
        textMeta.render.enabled = alpha > 0;
        // The parent's backgroundFill is read only here, so a change to it shows after the next
        // SetAlpha.
        fill.enabled = alpha > 0 && overlayLabel.Exists() && overlayLabel.backgroundFill;
        foreach (var material in textMeta.render.Materials.Append(fill.material)) material.colour = material.colour with { A = alpha };
    }

    /// <summary>Larger text needs more room in the layout.</summary>
    public void OnTextResize() => overlayLabel.OrNull()?.UpdateLayoutPartial();
    public void OnScreenResize() => OnTextResize();
}
