/*
 * Controls the blendWeight caps of the gestures in a layer. SetGesture chooses the dominant
 * gesture; in each frame, UpdateBlend sets its cap before Gesture.Update reads it, and
 * UpdateNormalize follows, as it needs the resulting weight. Its changes to the other gestures
 * take effect in their next Update.
 */
namespace Clv;

public enum GestureBlendMode { Off, Auto, Blend, BlendManual }

/// <summary>Balances the gestures of one layer: as the weight of a looping gesture increases, that of the others decreases.</summary>
public class GestureBlend
{
    public int layer;
    public GestureBlendMode mode;
    public Gesture dominantGesture;
    public Gesture[] gesturesInLayer = [];
    public float weight;
    public float blend, blendTarget, blendVelocity, blendAcceleration, blendSpeed = float.PositiveInfinity;

    public void SetGesture(Gesture g, GestureBlendMode m)
    {
        dominantGesture = g;
        mode = g.Loops ? m : GestureBlendMode.Off;
        weight = blend = blendTarget = g.weight;
        blendVelocity = 0;
        // Must come before blendWeight is set below, because entering a gesture clears it.
        if (m is GestureBlendMode.Blend or GestureBlendMode.BlendManual && g.state == GestureState.Inactive) g.EnterMainLoop();
        if (mode == GestureBlendMode.Auto) g.blendWeight = 1;
        else if (mode != GestureBlendMode.Off) g.blendWeight = g.weight;
        else
            foreach (var gesture in gesturesInLayer) gesture.blendWeight = 1;
    }

    public void Release()
    {
        dominantGesture = null;
        mode = GestureBlendMode.Off;
    }

    public void UpdateBlend()
    {
        if (dominantGesture == null || mode is GestureBlendMode.Auto or GestureBlendMode.Off) return;
        // In BlendManual, blend is used as it was set from outside.
        if (mode == GestureBlendMode.Blend) blend = Maths.AccelerateTowards(blend, blendTarget, ref blendVelocity, blendAcceleration, blendSpeed);
        dominantGesture.blendWeight = blend;
    }

    public void UpdateNormalize()
    {
        if (dominantGesture == null || mode == GestureBlendMode.Off) return;
        int others = 0;
        foreach (var gesture in gesturesInLayer)
            if (IsOtherActiveGesture(gesture)) others++;
        // Splits the dominant gesture's change since the last call among the others: if it rises
        // from 0.2 to 0.6 beside two others, each cap falls by 0.2.
        foreach (var gesture in gesturesInLayer)
            if (IsOtherActiveGesture(gesture)) gesture.blendWeight = Math.Clamp(gesture.blendWeight + (weight - dominantGesture.weight) / others, 0, 1);
        weight = dominantGesture.weight;
    }

    bool IsOtherActiveGesture(Gesture gesture) => gesture != dominantGesture && gesture.state != GestureState.Inactive && gesture.weight > 0;
}
