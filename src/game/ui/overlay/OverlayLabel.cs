/*
 * Wraps a style-specific visual, which UIManager.main creates in Init, behind the OverlayElement
 * contract. Size, position, alpha and text are passed on to it, so each of those calls needs Init
 * to have run.
 */
namespace Clv.UI;

/// <summary>A text in front of the scene.</summary>
public class OverlayLabel : OverlayElement
{
    public string label;
    /// <summary>Whether there is a filled box behind the text.</summary>
    public bool backgroundFill = true;
    IOverlayElement subElement;
    Vector2 position;

    public Rect ViewportRect
    {
        get
        {
            // The position is the centre. With an aspect of 2, a label of size (1, 0.5) at (0, 0)
            // spans 0.375 to 0.625 on both viewport axes.
            var halfSize = GetNormalizedSize() / 2;
            return Rect.Between(OverlayUtility.ToViewportPoint(position - halfSize), OverlayUtility.ToViewportPoint(position + halfSize));
        }
    }

    public override void Init()
    {
        subElement = UIManager.main.CreateOverlayLabel(this);
        subElement.Init();
        SetLabel(label);
    }

    public override Vector2 GetNormalizedSize() => subElement.GetNormalizedSize();
    public override void SetNormalizedPosition(Vector2 point) => subElement.SetNormalizedPosition(position = point);
    public override void SetAlpha(float alpha) => subElement.SetAlpha(alpha);

    /// <summary><paramref name="updateLayout"/> makes room if the size has changed.</summary>
    public void SetLabel(string text, bool updateLayout = false)
    {
        // Measured before the text changes, since the visual can only report its current size.
        var previousSize = GetNormalizedSize();
        label = text;
        ((IOverlayLabel)subElement).SetLabel(text);
        var newSize = GetNormalizedSize();
        if (updateLayout && (!Maths.Approximately(previousSize.X, newSize.X) || !Maths.Approximately(previousSize.Y, newSize.Y))) UpdateLayoutPartial();
    }
}
