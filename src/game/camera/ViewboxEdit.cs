/*
 * Blends one predefined pan, zoom and rotation into a camera's viewbox. Init must run first, since
 * it obtains the ViewboxTransform that UpdateViewboxTransform writes to. From then on
 * ManagedUpdate does the work of a frame: it checks the mask, advances the weight animation, calls
 * onManagedUpdate and rebuilds the transform from the current values. Nothing accumulates in the
 * transform; the weight, its velocity and the smoothing of the drivers carry over between frames.
 */
namespace Clv;

/// <summary>Conditions under which a <see cref="ViewboxEdit"/> applies. All of its bits must be met.</summary>
[Flags]
public enum ViewboxEditMask { Always = 0, Modern = 1, Compact = 2 }

/// <summary>A predefined change of the visible part of the image, applied by weight. Events, moving nodes, the interface scale and the aspect ratio can control it.</summary>
public class ViewboxEdit : VexelBehavior
{
    /// <summary>Moving nodes that can control the values, and the ranges of all values but the weight.</summary>
    public class Drivers
    {
        public ViewboxDriver positionX, positionY, angle, scale, weight;
        public Vector2 positionXRange, positionYRange, angleRange, scaleRange = Vector2.One;
    }

    /// <summary>Names of events that animate the weight.</summary>
    public class AnimationEvents
    {
        public string toggleWeight = "", fullWeight = "", zeroWeight = "";
    }

    /// <summary>A scale of 0 could not be inverted.</summary>
    const float MinScale = 1e-4f;

    public int mask;
    public bool isEnabled = true;
    public int order;
    public Colour color = ColorTheme.viewboxEdit;
    public Camera targetCamera;
    /// <summary>In image coordinates, from -1 to 1 vertically.</summary>
    public Vector2 pivot, position;
    public float angle, scale = 1, weight = 1;
    public bool applyModernScale, applyAspectRatio;
    public Vector2 modernScaleRemap = new(0, 1), aspectRatioRemap = new(0, 1);
    public Drivers drivers = new();
    public bool useAnimation = true;
    public float acceleration = 1, speed = 1;
    public AnimationEvents animationEvents = new();
    public Action onManagedUpdate = () => { };

    public Viewbox viewbox;
    public ViewboxTransform trs;
    public float weightTarget;
    public bool isEnabledMask;
    float weightVelocity;
    bool isAnimating;

    public void Init(Viewbox viewbox)
    {
        if (trs != null) return;
        this.viewbox = targetCamera.Exists() ? ViewboxUtility.GetViewbox(targetCamera) : viewbox;
        weightTarget = weight;
        // AddTransform returns an existing transform of the same name, so edits that share a name
        // and a viewbox write to one transform, and the last to update wins.
        trs = this.viewbox.AddTransform(name, order);
        trs.color = color;
        AddListener(animationEvents.toggleWeight, AnimateToggleWeightEvent);
        AddListener(animationEvents.fullWeight, AnimateFullWeightEvent);
        AddListener(animationEvents.zeroWeight, AnimateZeroWeightEvent);

        static void AddListener(string name, Action handler)
        {
            if (!string.IsNullOrEmpty(name)) EventManager.AddEventListener(name, handler);
        }
    }

    /// <summary>
    /// Decides by the current weight, not by the target: toggled at 0.3 on the way up, it still
    /// goes to 1.
    /// </summary>
    public void AnimateToggleWeightEvent() => AnimateWeight(weight >= 0.5f ? 0 : 1);
    public void AnimateFullWeightEvent() => AnimateWeight(1);
    public void AnimateZeroWeightEvent() => AnimateWeight(0);

    public void AnimateWeight(float target)
    {
        weightTarget = target;
        isAnimating = true;
    }

    /// <summary>
    /// Each bit required here must be set in the argument: a required 3 with a current 1 leaves 2,
    /// so the edit is off. A required 0 always passes.
    /// </summary>
    public void ApplyMask(int mask) => isEnabledMask = (this.mask & ~mask) == 0;

    public void ManagedUpdate(int mask)
    {
        ApplyMask(mask);
        if (useAnimation) UpdateAnimation();
        // Runs before the transform is rebuilt, so values that a handler changes show in the same
        // frame.
        onManagedUpdate();
        UpdateViewboxTransform();
    }

    public void UpdateAnimation()
    {
        if (!isAnimating) return;
        weight = Maths.AccelerateTowards(weight, weightTarget, ref weightVelocity, acceleration, speed);
        if (weight != weightTarget) return;
        weightVelocity = 0;
        isAnimating = false;
    }

    public void UpdateViewboxTransform()
    {
        // An edit that is off or has no weight leaves the image unchanged, as a reset transform
        // has no effect.
        trs.Reset();
        if (!isEnabled || !isEnabledMask) return;
        float appliedWeight = GetAppliedWeight();
        if (!(appliedWeight > 0)) return;
        appliedWeight = MathF.Min(appliedWeight, 1);
        var drivenPosition = new Vector2(GetDrivenValue(drivers.positionX, drivers.positionXRange, position.X), GetDrivenValue(drivers.positionY, drivers.positionYRange, position.Y));
        // The centre is set while the scale is still 1. Scale and angle follow after the pivot, so
        // that they act around it. With centre 0, pivot 0.5 and scale 0.5, the centre ends at 0.5
        // - 0.5 * 0.5 = 0.25.
        trs.center = appliedWeight * drivenPosition;
        trs.SetPivotLocal(pivot);
        // Weight 0.5 turns a scale of 0.5 into 0.75, halfway from 1.
        trs.scale = MathF.Max(appliedWeight * (GetDrivenValue(drivers.scale, drivers.scaleRange, scale) - 1) + 1, MinScale);
        trs.angle = appliedWeight * GetDrivenValue(drivers.angle, drivers.angleRange, angle);

        static float GetDrivenValue(ViewboxDriver driver, Vector2 range, float defaultValue) =>
            driver.Exists() ? Lerp.Linear(range.X, range.Y, driver.GetNormalizedValue(false)) : defaultValue;
    }

    /// <summary>Returns the weight, multiplied by factors for interface scale and aspect ratio.</summary>
    float GetAppliedWeight()
    {
        float factor = 1;
        if (applyModernScale)
        {
            float size = ModernUtility.GetFinalScale(ModernSettings.physicalScaleNormalized + 1, ModernSettings.mainScale) - 1;
            factor = Lerp.Linear(modernScaleRemap.X, modernScaleRemap.Y, size);
        }
        if (applyAspectRatio)
            factor = Math.Clamp(factor * Maths.Remap(UISettings.aspectRatioNormalized, 0, 1, aspectRatioRemap.Y, aspectRatioRemap.X), 0, 1);
        // A weight driver replaces the weight field, so an animated weight then does not reach the
        // image.
        return factor * (drivers.weight.Exists() ? drivers.weight.GetNormalizedValue(false) : weight);
    }
}
