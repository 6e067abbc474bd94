using Clv;

namespace Ziruvodo.Classic;

/// <summary>Typed on a sheet of paper: in the largest letters that find room there, whatever the language.</summary>
public class FittedText : Behaviour
{
    /// <summary>So much may it grow or shrink before it is set anew.</summary>
    const float tolerance = 0.03f;

    public string us = "", tid;
    /// <summary>The room that there is, in the units of the sheet.</summary>
    public Vector2 size;
    /// <summary>Steps beside the usual size of letters.</summary>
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
