/*
 * Reserves vertical room between rows and shows nothing itself. RefreshLayout sets a height in
 * lines; for flexible spaces, the page can then replace it with a share of the height left over.
 */
namespace Clv.UI.Modern;

/// <summary>Empty space, as high as a number of lines, or a share of the remaining height.</summary>
public class MenuElementSpace : MenuElement
{
    /// <summary>
    /// Share of the extra height, written by MenuPage.DistributeHeight.
    /// </summary>
    public float weightedFlexibleHeight;

    SpaceField Field => (SpaceField)formField;
    public bool isFlexible => Field.isFlexible;
    public float flexibleHeight => Field.flexibleHeight;
    public override bool isGraphic => false;

    public override void LoadFormField(FormField field) { }
    public override float GetPreferredWidth() => 0;

    public override void RefreshLayout()
    {
        preferredSize = new Vector2(0, TextMeshUtility.CalculateLineHeight(fontAsset, fontSize) * Field.heightFactor);
        SetHeight(preferredSize.Y);
    }

    public override void SetFontAsset(FontAsset font) { }
    public override void SetFontWeight(int weight) { }
    public override void SetFontSize(float size) { }
}
