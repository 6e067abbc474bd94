/*
 * Renders one localized sample twice, as UI text and as 3D text seen by its own camera, with a
 * debug rectangle around each. Start sets font and text once; LateUpdate applies size and zoom in
 * each frame, measures both texts and then selects a weight for the 3D text alone.
 */
namespace Clv;

/// <summary>Selects the font weight whose strokes come closest to a given width. Dragging zooms in and out.</summary>
public class FontWeightTest : VexelBehavior
{
    public string us, tid;
    public SdfText textMeshUI, textMesh3D;
    public Camera textMeshCamera;
    public float fontSize = 30;
    /// <summary>In pixels of a screen with a height of 1080.</summary>
    public float strokeWidth = 1;
    DebugRect debugRectUI, debugRect3D;

    protected override void Start()
    {
        string sample = LocManager.main.FinalLocStringFixes(LocManager.main.Loc(us, tid));
        foreach (var text in (SdfText[])[textMeshUI, textMesh3D])
        {
            text.font = LocManager.main.activeLanguage.modernFontAsset;
            text.text = sample;
        }
        debugRectUI = DebugUtility.InstantiateDebugRect("UI");
        debugRect3D = DebugUtility.InstantiateDebugRect("3D");
    }

    protected override void LateUpdate()
    {
        textMeshUI.size = fontSize;
        textMesh3D.size = fontSize / 100;
        // Moving by 100 pixels in one frame multiplies the camera size by 1.1 or 0.9. This comes
        // before the projection below, so that the rectangle matches the new zoom.
        if (Pointer.pressed) textMeshCamera.size *= 1 + Pointer.delta.Y / 1000;

        textMeshUI.Get<Rectangle>().SetSize(textMeshUI.GetPreferredSize());
        debugRectUI.UpdateFromReference(textMeshUI.Get<Rectangle>());
        var box = textMesh3D.Bounds;
        Vector3 min = textMeshCamera.WorldToViewport(box.Min), max = textMeshCamera.WorldToViewport(box.Max);
        debugRect3D.UpdateFromReference(Rect.Between(new Vector2(min.X, min.Y) * Canvas.Size, new Vector2(max.X, max.Y) * Canvas.Size));

        DebugUtils.Set("UI-viewport-size", FontStrokeUtility.GetViewportFontSize(textMeshUI));
        DebugUtils.Set("3D-viewport-size", FontStrokeUtility.GetViewportFontSize(textMesh3D, textMeshCamera));
        // The width is passed as a fraction of the canvas height: 1 at a height of 1080 is about
        // 0.00093. The box above was measured with the previous weight.
        var stroke = FontStrokeUtility.GetClosestFontStroke(textMesh3D, textMeshCamera, strokeWidth / Canvas.Height);
        textMesh3D.weight = stroke.fontWeight;
        DebugUtils.Set("3D-selected-width", stroke.strokeWidth);
        DebugUtils.Set("3D-selected-weight", stroke.fontWeight);
    }
}
