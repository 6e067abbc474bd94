/*
 * Opens, closes, fades and scales the radio. Open and Close only set isOpened and take or release
 * the gamepad; Update then moves alpha towards that state, and switches the model and its layer on
 * or off at the ends of the fade. ApplyScale runs once in Create and again whenever the interface
 * scale changes.
 */
namespace Clv.RadioModern;

/// <summary>The radio in the Modern style. Its model stands at the world's origin, in front of the camera of its layer.</summary>
public class RadioWindow : RadioGamepad, IRadioWindow, IDismissable
{
    const float FadeSpeed = 8;
    public static readonly string alphaProperty = "_RadioAlpha";

    public Camera uiCamera;
    public Node rootTransform;
    public float alpha, lastAlpha;
    float height;
    public List<SdfText> allTextMeshes;

    public bool isOpened { get; private set; }

    protected override void Create()
    {
        uiCamera = LayerUtility.GetLayerCamera(Layer.Widgets);
        rootTransform = Find("Root");
        // Must be read before ApplyScale, which overwrites this Y with a value derived from the
        // stored height.
        height = rootTransform.LocalPosition.Y;
        allTextMeshes = node.GetAllInChildren<SdfText>();
        Material.Global.Set(alphaProperty, 0);
        ApplyScale();
        rootTransform.IsActive = false;
        ModernSettings.scaleUpdated += ApplyScale;
    }

    protected override void OnDestroyed()
    {
        // The static event would otherwise keep a reference to the destroyed window and go on
        // calling ApplyScale on it.
        ModernSettings.scaleUpdated -= ApplyScale;
        base.OnDestroyed();
    }

    public void Open()
    {
        if (!isOpened) AcquireGamepad();
        isOpened = true;
    }

    public override void Close()
    {
        if (isOpened) ReleaseGamepad();
        isOpened = false;
    }

    public void Toggle()
    {
        if (isOpened) Close();
        else Open();
    }

    int IDismissable.dismissOrder => Layer.Widgets * 1000;
    bool IDismissable.dismissPass => !isOpened;

    bool IDismissable.Dismiss()
    {
        Close();
        return true;
    }

    // ---- gamepad

    protected override IHint CreateHint()
    {
        Component control = selectedControl switch { 0 => rootTransform.GetInChildren<RadioPower>(), 1 => rootTransform.GetInChildren<RadioBand>(), _ => rootTransform.GetInChildren<RadioTune>() };
        var box = control.Get<Collider>().Bounds;
        var (lowerLeft, upperRight) = (uiCamera.WorldToViewport(box.Min), uiCamera.WorldToViewport(box.Max));
        return SelectableHint.DropViewportRect(Rect.Between(new Vector2(lowerLeft.X, lowerLeft.Y), new Vector2(upperRight.X, upperRight.Y)), 0);
    }

    /// <summary>Reacts only to the D-pad, because the left stick still steers the truck.</summary>
    protected override void OnGamepadSelect(Vector2 direction)
    {
        if (Gamepad.actions.Dpad.IsPressed) base.OnGamepadSelect(direction);
    }

    // ---- update

    /// <summary>Scales the radio with the interface, unless the screen is too narrow for that.</summary>
    void ApplyScale()
    {
        float scale = ModernSettings.uiScale, edge = uiCamera.WorldToViewport(new Vector3(scale, 0, 0)).X;
        DebugManager.Set("adjustedScaleFactor", scale);
        DebugManager.Set("viewportExtents", edge);
        // Viewport x above 1 lies beyond the right edge of the screen, so the camera's aspect
        // ratio replaces the scale.
        if (edge > 1) scale = uiCamera.aspect;
        // At scale 2, the root's local Y is halved, which keeps its scaled offset at height; below
        // 1, the offset shrinks with the scale.
        node.LocalScale = new Vector3(scale);
        // An enlarged radio must not cover the subtitles.
        rootTransform.LocalPosition = rootTransform.LocalPosition with { Y = height / MathF.Max(scale, 1) };
        // Measures the first text only and gives its weight to all, so the list must not be empty.
        int weight = FontStrokeUtility.GetClosestFontStroke(allTextMeshes[0], uiCamera, ModernSettings.viewportStrokeWidth / 1.5f).fontWeight;
        foreach (var text in allTextMeshes) text.weight = weight;
    }

    protected override void Update()
    {
        lastAlpha = alpha;
        alpha = Motion.MoveTowards(alpha, isOpened ? 1 : 0, FadeSpeed * Clock.Delta);
        // Comparing with the previous alpha makes each branch run once per fade, so increments and
        // decrements of the layer stay paired. Reopening halfway doesn't count again, because
        // alpha hasn't reached 0.
        if (alpha > 0 && lastAlpha == 0)
        {
            Layer.Increment(Layer.Widgets);
            rootTransform.IsActive = true;
        }
        if (alpha == 0 && lastAlpha > 0)
        {
            Layer.Decrement(Layer.Widgets);
            rootTransform.IsActive = false;
        }
        if (alpha != lastAlpha)
            foreach (var text in allTextMeshes) text.colour = Colour.White.Faded(alpha);
        Material.Global.Set(alphaProperty, alpha);
        UpdateGamepad(alpha == 1);
    }
}
