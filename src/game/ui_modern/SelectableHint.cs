/*
 * Marks the selected element with corners that close in as focusCurrent goes from 0 to 1. The Drop
 * methods clear the current hint, create a new one, place it and call Focus, which starts the
 * animation after a delay. Update advances the animation and redraws when a value has changed. A
 * cleared hint animates back to 0 and then destroys its own node, so it can still be fading out
 * while its successor appears.
 */
namespace Clv.UI.Modern;

/// <summary>Four corners that close in on the element selected by gamepad, and flash when the player activates it.</summary>
public class SelectableHint : Behaviour, IHint
{
    const float SmoothTime = 0.05f, SnapThreshold = 0.01f, FlashesPerSecond = 8, ActionSpeed = 2;

    /// <summary>The latest hint. A new hint replaces it.</summary>
    public static SelectableHint current;

    Rectangle rectTransform, cornersTransform;
    SdfText[] allCorners;
    /// <summary>
    /// focusCurrent chases focusTarget: 0 is wide open and transparent, 1 is closed in and opaque.
    /// actionTimeout runs from 1 to 0 and is the weight of the flash colour. The fields ending in
    /// Last hold the values of the previous frame.
    /// </summary>
    float focusDelay, focusCurrent, focusTarget, focusVelocity, focusCurrentLast, actionTimeout, actionPulse, actionTimeoutLast;
    double actionTime;
    bool markExpire;

    // ---- placement

    public static SelectableHint CreateInstance() => LayerUtility.InstantiateOnLayerCanvas("SelectableHint", Layer.Default, null, "Hint").Get<SelectableHint>();
    public static SelectableHint DropPlacement(Vector3 centre, Vector2 size, float delay) => Drop(hint => hint.SetCanvasPlacement(centre, size), delay);
    public static SelectableHint DropRectTransform(Rectangle reference, float delay) => Drop(hint => hint.MatchRectTransform(reference), delay);
    public static SelectableHint DropCanvasRect(Rect rect, float delay) => Drop(hint => hint.MatchCanvasRect(rect), delay);
    public static SelectableHint DropViewportRect(Rect rect, float delay) => Drop(hint => hint.MatchViewportRect(rect), delay);
    public static void ClearCurrentHint() => current.OrNull()?.Clear();

    static SelectableHint Drop(Action<SelectableHint> setPlacement, float delay)
    {
        ClearCurrentHint();
        current = CreateInstance();
        // Placement uses rectTransform, which Create assigns, so Create must have run by now.
        setPlacement(current);
        current.Focus(delay);
        return current;
    }

    public void SetCanvasPlacement(Vector3 centre, Vector2 size)
    {
        rectTransform.SetSize(size);
        node.LocalPosition = centre;
    }

    public void MatchRectTransform(Rectangle reference) => MatchCanvasRect(reference.WorldBox);
    public void MatchCanvasRect(Rect rect) => SetCanvasPlacement(new Vector3(rect.Centre, 0), rect.Size);

    public void MatchViewportRect(Rect rect)
    {
        // Scales fractions of the screen to canvas units: a minimum of (0.25, 0.5) on a canvas of
        // 1600 by 900 becomes (400, 450).
        var canvas = UIUtility.GetCanvasSize();
        MatchCanvasRect(Rect.Between(rect.Min * canvas, rect.Max * canvas));
    }

    // ---- animation

    public void Focus(float delay)
    {
        focusVelocity = focusCurrent = 0;
        focusDelay = delay;
        focusTarget = 1;
    }

    public void Action()
    {
        focusVelocity = 0;
        // Reopens the corners halfway so that they visibly close in again. The flash lasts 1 /
        // ActionSpeed = 0.5 seconds, enough for four flashes.
        focusCurrent = 0.5f;
        focusTarget = actionTimeout = 1;
        actionTime = 0;
    }

    public void Clear()
    {
        focusTarget = 0;
        if (current == this) current = null;
        // At 0 there is nothing to fade out, for example during the delay of Focus. Otherwise
        // Update destroys the node when the value is back at 0.
        if (focusCurrent == 0) node.Destroy();
        else markExpire = true;
    }

    protected override void Create()
    {
        rectTransform = Get<Rectangle>();
        cornersTransform = Find("Corners").Get<Rectangle>();
        allCorners = cornersTransform.node.GetAllInChildren<SdfText>().ToArray();
        foreach (var corner in allCorners)
        {
            corner.size = ModernSettings.uiFontSize;
            corner.weight = FontStrokeUtility.GetClosestFontStroke(corner, ModernSettings.viewportStrokeWidth).fontWeight;
        }
        // Update draws after a change, and both values start at 0, so the transparent initial
        // state has to be drawn here.
        Draw();
    }

    protected override void Update()
    {
        focusDelay = Motion.MoveTowards(focusDelay, 0, Clock.Delta);
        if (focusDelay == 0) Animate();
        if (markExpire && focusCurrent == 0) node.Destroy();
        if (focusCurrent != focusCurrentLast || actionTimeout != actionTimeoutLast) Draw();
        (focusCurrentLast, actionTimeoutLast) = (focusCurrent, actionTimeout);
    }

    void Animate()
    {
        // Clear and Update test for exactly 0, which plain damping would merely approach; the snap
        // near the target makes the test succeed.
        focusCurrent = Maths.SmoothDampSnap(focusCurrent, focusTarget, ref focusVelocity, SmoothTime, epsilon: SnapThreshold);
        actionTimeout = Motion.MoveTowards(actionTimeout, 0, ActionSpeed * Clock.Delta);
        if (actionTimeout == 0) return;
        actionTime += Clock.Delta;
        // Falls from 1 to -1 in each cycle of 0.125 seconds. Draw clamps the negative half to 0,
        // so a flash fades out and then pauses: a quarter into the cycle the pulse is 0.5, from
        // the middle on it is invisible.
        actionPulse = 1 - 2 * Maths.Fraction(FlashesPerSecond * actionTime);
    }

    void Draw()
    {
        float focus = Math.Clamp(focusCurrent, 0, 1);
        cornersTransform.sizeDelta = new Vector2((1 - focus) * allCorners[0].size);
        var steadyColour = Colour.Mix(ColorTheme.primary, ColorTheme.focus, focus) with { A = focusCurrent };
        var flashColour = ColorTheme.primary with { A = Math.Clamp(actionPulse, 0, 1) };
        foreach (var corner in allCorners) corner.colour = Colour.Mix(steadyColour, flashColour, Math.Clamp(actionTimeout, 0, 1));
    }
}
