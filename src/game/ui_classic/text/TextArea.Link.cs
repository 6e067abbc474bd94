namespace Clv;

public partial class TextArea
{
    /// <summary>A part of the text that can be chosen.</summary>
    public class Link
    {
        public readonly TextArea area;
        public readonly string attr;
        /// <summary>Where the link begins, and the position behind its end.</summary>
        public Caret start, stop;
        /// <summary>Areas that the link covers, in pixels from the first column and line, downwards.</summary>
        public Rect[] rects = [];
        public Vector2 center;
        /// <summary>Whether any letter of the link has been typed. Empty links cannot be chosen.</summary>
        public bool HasLetter;

        /// <summary>Whether the link can be chosen anywhere on its lines.</summary>
        public bool CoversWholeLines => attr.StartsWith('*');

        public Link(TextArea area, string attr, bool startsWithNewline)
        {
            (this.area, this.attr) = (area, attr);
            start = area.caret;
            if (startsWithNewline) start.Newline();
            else if (CoversWholeLines) start.x = 0;
            stop = start;
        }

        public override string ToString() => attr;

        /// <summary>Adds the columns of the letter that is being typed.</summary>
        public void CoverColumns(int columns)
        {
            for (int x = area.caret.x; x < Math.Min(area.caret.x + columns, area.line.attrs.Length); x++) area.line.attrs[x] = attr;
            stop = new Caret(area.caret.x + columns, area.caret.y);
            HasLetter = true;
        }

        public void Close()
        {
            if (CoversWholeLines)
            {
                for (int y = start.y; y <= stop.y; y++) Array.Fill(area.lines[y].attrs, attr);
                stop.x = area.width;
            }
            var cell = new Vector2((int)area.glyph.X, (int)area.glyph.Y);
            Rect GetCellArea(int left, int top, int right, int bottom) => Rect.Between(new Vector2(left, top) * cell, new Vector2(right, bottom) * cell);
            rects = stop.y == start.y + 1 && stop.x <= start.x
                ? [GetCellArea(start.x, start.y, area.width, start.y + 1), GetCellArea(0, stop.y, stop.x, stop.y + 1)]
                : [GetCellArea(Math.Min(start.x, stop.x), start.y, Math.Max(start.x, stop.x), stop.y + 1)];
            center = (rects[0].Centre + rects[^1].Centre) / 2;
        }

        public bool Overlaps(int top, int bottom) => stop.y >= top && start.y <= bottom;

        /// <summary>Returns the area that the gamepad's hint frames, as a fraction of the screen.</summary>
        public Rect GetViewportRect()
        {
            var language = LocManager.main.activeLanguage;
            var cell = area.frag * area.glyph;
            var corner = new Vector2(area.node.Position.X, area.node.Position.Y) - new Vector2(0, 2 * area.frag.Y + cell.Y * language.linkHintVerticalOffset);
            bool isReversed = stop.x < start.x;
            float left = isReversed ? 0 : start.x, right = isReversed ? area.width : stop.x;
            // The corners of the hint lie inside its area, and must not cover letters.
            float padding = language.linkHintPadding + 0.5f;
            float rows = area.scroll_f + area.height;
            return Rect.Between(
                corner + cell * new Vector2(left - padding, rows - stop.y - 1),
                corner + cell * new Vector2(right + padding, rows - start.y));
        }
    }
}
