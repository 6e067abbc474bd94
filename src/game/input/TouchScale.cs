namespace Clv;

/// <summary>Measures the position of two fingers and how their distance changes.</summary>
public class TouchScale(float minChangeToReport)
{
    /// <summary>Centre between the fingers, in pixels.</summary>
    public Vector2 center;
    /// <summary>Distance between the fingers, relative to the start of the gesture.</summary>
    public float scale;
    public bool engaged, beganThisFrame, endedThisFrame, hasChanged;
    public float magnitude, magnitudeInitial;
    bool lastEngaged;
    float lastScale;

    public bool Update()
    {
        engaged = Touches.touchCount == 2 && !Touches.pressed && Devices.Touches.Count >= 2;
        beganThisFrame = engaged && !lastEngaged;
        endedThisFrame = !engaged && lastEngaged;
        hasChanged = engaged && MeasureScale();
        lastEngaged = engaged;
        return hasChanged;
    }

    bool MeasureScale()
    {
        Vector2 a = Devices.Touches[0].Position, b = Devices.Touches[1].Position;
        center = (a + b) / 2;
        magnitude = Vector2.Distance(a, b);
        if (beganThisFrame)
        {
            magnitudeInitial = magnitude;
            scale = lastScale = 1;
            return true;
        }
        scale = magnitudeInitial > 0 ? magnitude / magnitudeInitial : 1;
        if (MathF.Abs(scale - lastScale) <= minChangeToReport) return false;
        lastScale = scale;
        return true;
    }
}
