using System.Numerics;

namespace Engine;

public enum Anchor { UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight }

/// <summary>Text in a pixel font; one pixel is 0.1 unit. Understands &lt;b&gt; &lt;i&gt; &lt;color=..&gt; &lt;material=N&gt;. Bounds are right as soon as the text is set.</summary>
public class BitmapText : Renderer
{
    public string text { get; set; } = "";
    public PixelFont font { get; set; }
    public Anchor anchor { get; set; } = Anchor.UpperLeft;
    public Align align { get; set; }
    public float lineSpacing { get; set; } = 1;
    /// <summary>Size of one letter, relative to the font's own.</summary>
    public float characterSize { get; set; } = 1;
    public Colour colour { get; set; } = Colour.White;
    public bool markup { get; set; } = true;
    /// <summary>Width and height of the text in font pixels, measured now.</summary>
    public Vector2 Measure() => default;
    public Vector2 Measure(string text) => default;
}
