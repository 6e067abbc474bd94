namespace Clv.UI.Classic;

/// <summary>Moves letters slightly off their positions, and much further when the machine is out of order.</summary>
public class TextTeletype : TextEffect
{
    /// <summary>Additional range of the displacement, roughly in glyph sizes. Set by the location of the machine.</summary>
    public static Vector2 glitch;

    public float ink = 1;
    public Vector2 displace = new(2, 4);
    public Vector2 glyph;
    public string text_;
    public Anchor anchor_;

    protected override void BeforeDraw(Camera camera)
    {
        if (glyph == default) OnTextResize();
        int size = TextSettings.scale.GetValueOrDefault(meta.group) + meta.scale;
        var d = (2 * (displace + glitch * glyph) - Vector2.One) * (size + 3) / 6;
        material.Set("_Displace", new Vector4((int)d.X, (int)d.Y, 0, 0));
        material.Set("_Ink", ink);
        material.Set("_Glyph", new Vector4(glyph, 0, 0));
        (text_, anchor_) = (meta.mesh.text, meta.mesh.anchor);
    }

    public void OnTextResize() => glyph = meta.GetCharSize("");
}
