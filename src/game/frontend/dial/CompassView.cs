namespace Clv;

/// <summary>The camera of the act selection. It shows the whole dial at all window sizes, and leaves room for the menu: to the right of the dial, or below it in portrait format.</summary>
public class CompassView : VexelBehavior
{
    /// <summary>How much of the chart has to be visible, in metres: along the shorter side of the window, and along the longer one.</summary>
    const float DialSize = 24.4f, DialAndMenuSize = 36;

    /// <summary>Offset of the menu from the centre, in half screen sizes.</summary>
    public static Vector2 MenuOffset => IsPortrait ? new Vector2(0, -0.68f) : new Vector2(0.72f, 0);
    static bool IsPortrait => View.aspect < 1;

    public Node chart;

    protected override void Update()
    {
        float viewHeight = 2 * MathF.Tan(myCamera.fieldOfView / 2 * Rotations.ToRadians), viewWidth = viewHeight * View.aspect;
        float height = MathF.Max(DialSize / MathF.Min(viewHeight, viewWidth), DialAndMenuSize / MathF.Max(viewHeight, viewWidth));
        float offset = (height * MathF.Max(viewHeight, viewWidth) - DialSize) * 0.35f;
        node.Position = IsPortrait ? new Vector3(0, height, -offset) : new Vector3(offset, height, 0);
        chart.LocalEuler = new Vector3(0, IsPortrait ? 90 : 0, 0);
    }
}
