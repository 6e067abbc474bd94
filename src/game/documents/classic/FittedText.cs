using Clv;

namespace Ziruvodo.Classic;

/// <summary>Typed text on a document, in the largest size that fits its area in the current language.</summary>
public class FittedText : Behaviour
{
    /// <summary>The text is laid out again when the area has changed by more than this fraction.</summary>
    const float tolerance = 0.03f;

    public string us = "", tid;
    /// <summary>The available area, in units of the node.</summary>
    public Vector2 size;
    /// <summary>Largest and smallest text size, in steps from the default size.</summary>
    public int maxSizeStep, smallest = -3;
    TextMeta meta;
    Vector2 fitted;

    protected override void Create() => meta = Get<TextMeta>();

    protected override void Update()
    {
        var room = Vector2.Abs(Flat(node.PointToWorld(new Vector3(size, 0))) - Flat(node.Position)) * new Vector2(View.width, View.height);
        if (Vector2.Abs(room - fitted) is var change && change.X <= room.X * tolerance && change.Y <= room.Y * tolerance) return;
        fitted = room;
        string text = LocManager.main.FinalLocStringFixes(TextUtils.TrimLines(LocManager.main.Loc(us, tid).Replace("_", TextUtils.NBSP_UNICODE)));
        for (meta.scale = maxSizeStep; meta.scale > smallest && !Fits(text, room); meta.scale--) { }
        Fits(text, room);
        meta.SetText(meta.render.text);
    }

    static Vector2 Flat(Vector3 place) => new(place.X, place.Y);

    bool Fits(string text, Vector2 room)
    {
        meta.ReInstall();
        meta.render.cell = default;
        meta.render.cell = meta.GetCharSize(null);
        int columns = Math.Max((int)(room.X / meta.render.cell.X), 1);
        meta.render.text = meta.render.align == Align.Center ? TextBuffer.WrapBalanced(text, columns) : TextBuffer.Wrap(text, columns);
        var taken = meta.render.Measure();
        return taken.X <= room.X && taken.Y <= room.Y;
    }
}
