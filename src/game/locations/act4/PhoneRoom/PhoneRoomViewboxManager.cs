/*
 * Repeats the main camera's zoom and dialog shift on the auxiliary cameras. Create adds two
 * viewbox transforms to each of them and subscribes to three events; from then on the handlers
 * copy values only when an event fires. Zoom and dialog have separate transforms, so neither
 * handler overwrites the other's values. OnDestroyed unsubscribes the same handlers.
 */
namespace Clv;

/// <summary>Applies the zoom and the conversation offset of the main camera to the other cameras. Also fits the pan of the split screen to the layout of the interface.</summary>
public class PhoneRoomViewboxManager : Behaviour
{
    const int ZoomOrder = -100, DialogOrder = -90;

    public Camera[] auxCameras = [];
    public PhoneRoomSplitPan mainSplitPan;
    public float regularSplitPanOffset = 3.5f, compactSplitPanOffset = 2;

    DialogView dialogView;
    Zoom zoom;
    ViewboxTransform[] auxZoomTransforms, auxDialogTransforms;

    protected override void Create()
    {
        Zoom.Install();
        (zoom, dialogView) = (Zoom.main, DialogView.GetInstance());
        auxZoomTransforms = AddTransforms("ZoomDelegate", ZoomOrder);
        auxDialogTransforms = AddTransforms("DialogDelegate", DialogOrder);
        // Zoom.main is checked even after the install; without it, ApplyZoom is never subscribed,
        // and so never reads a null zoom.
        if (zoom.Exists()) zoom.onPostUpdate += ApplyZoom;
        dialogView.onSetTransform += ApplyDialogPosition;
        ModernSettings.layoutUpdated += UpdatePanOffset;
        UpdatePanOffset();
    }

    ViewboxTransform[] AddTransforms(string name, int order) => [.. auxCameras.Select(camera => ViewboxUtility.GetViewbox(camera).AddTransform(name, order))];

    protected override void OnDestroyed()
    {
        if (zoom.Exists()) zoom.onPostUpdate -= ApplyZoom;
        if (dialogView.Exists()) dialogView.onSetTransform -= ApplyDialogPosition;
        // The event is static, so a handler left on it would outlive this object.
        ModernSettings.layoutUpdated -= UpdatePanOffset;
    }

    /// <summary>
    /// PhoneRoomSplitPan reads the offset in each LateUpdate, so a layout change also shows while
    /// the screen is split.
    /// </summary>
    void UpdatePanOffset() => mainSplitPan.offset =
        GameSettings.main.epoch == Epoch.Modern && ModernSettings.layout == Layout.Compact ? compactSplitPanOffset : regularSplitPanOffset;

    void ApplyZoom()
    {
        foreach (var auxTransform in auxZoomTransforms) (auxTransform.scale, auxTransform.center) = (zoom.trs.scale, zoom.trs.center);
    }

    void ApplyDialogPosition()
    {
        foreach (var auxTransform in auxDialogTransforms) auxTransform.position = dialogView.trs.position;
    }
}
