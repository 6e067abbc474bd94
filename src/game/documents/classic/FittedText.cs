using Clv;

namespace Ziruvodo.Classic;

/// <summary>Text on a Classic document, in the largest size that fits its area in the current language.</summary>
public class FittedText : Behaviour
{
    /// <summary>The text is laid out again when the area has changed by more than this fraction.</summary>
    const float Tolerance = 0.03f;

    public string us = "", tid;
    /// <summary>The available area, in units of the node.</summary>
    public Vector2 size;
    /// <summary>Largest and smallest text size, in steps from the default size.</summary>
    public int maxSizeStep, minSizeStep = -3;
    TextMeta meta;
    Vector2 fittedArea;

    protected override void Create() => meta = Get<TextMeta>();

    protected override void Update()
    {
        var area = Vector2.Abs(ToVector2(node.PointToWorld(new Vector3(size, 0))) - ToVector2(node.Position)) * new Vector2(View.width, View.height);
        if (Vector2.Abs(area - fittedArea) is var change && change.X <= area.X * Tolerance && change.Y <= area.Y * Tolerance) return;
        fittedArea = area;
        string text = LocManager.main.FinalLocStringFixes(TextUtils.TrimLines(LocManager.main.Loc(us, tid).Replace("_", TextUtils.NBSP_UNICODE)));
        for (meta.scale = maxSizeStep; meta.scale > minSizeStep && !Fits(text, area); meta.scale--) { }
        Fits(text, area);
        meta.SetText(meta.render.text);
    }

    static Vector2 ToVector2(Vector3 position) => new(position.X, position.Y);

    bool Fits(string text, Vector2 area)
    {
        meta.ReInstall();
        meta.render.cell = default;
        meta.render.cell = meta.GetCharSize(null);
        int columns = Math.Max((int)(area.X / meta.render.cell.X), 1);
        meta.render.text = meta.render.align == Align.Center ? TextBuffer.WrapBalanced(text, columns) : TextBuffer.Wrap(text, columns);
        var textSize = meta.render.Measure();
        return textSize.X <= area.X && textSize.Y <= area.Y;
    }
}
