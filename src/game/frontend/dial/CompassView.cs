namespace Clv;

/// <summary>The camera of the act selection. It shows the whole dial at all window sizes, and leaves room for the menu: to the right of the dial, or below it in portrait format.</summary>
public class CompassView : VexelBehavior
{
    /// <summary>How much of the chart has to be visible: along the shorter side of the window, and along the longer one.</summary>
    const float Dial = 24.4f, DialAndMenu = 36;

    /// <summary>Offset of the menu from the centre, in half screen sizes.</summary>
    public static Vector2 menuOffset => IsUpright ? new Vector2(0, -0.68f) : new Vector2(0.72f, 0);
    static bool IsUpright => View.aspect < 1;

    public Node chart;

    protected override void Update()
    {
        float tall = 2 * MathF.Tan(myCamera.fieldOfView / 2 * Rotations.ToRadians), wide = tall * View.aspect;
        float height = MathF.Max(Dial / MathF.Min(tall, wide), DialAndMenu / MathF.Max(tall, wide));
        float aside = (height * MathF.Max(tall, wide) - Dial) * 0.35f;
        node.Position = IsUpright ? new Vector3(0, height, -aside) : new Vector3(aside, height, 0);
        chart.LocalEuler = new Vector3(0, IsUpright ? 90 : 0, 0);
    }
}
