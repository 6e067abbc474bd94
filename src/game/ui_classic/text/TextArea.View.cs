namespace Clv;

// What happens to the text in each frame: typing, scrolling, size and fading.
public partial class TextArea
{
    /// <summary>Letters that are typed at once while <see cref="press"/> is set.</summary>
    const int PressedLettersPerFrame = 4;
    /// <summary>Typing speed while <see cref="press"/> is set; see <see cref="TextSettings.speed"/>.</summary>
    const float PressedSpeed = 16;
    /// <summary>Change of the opacity per second.</summary>
    const float FadeSpeed = 4;
    /// <summary>Below this speed scrolling ends, in lines per second.</summary>
    const float SettledSpeed = 0.2f;

    /// <summary>The first visible line. Below 0 there are empty rows above the text.</summary>
    public int scroll;
    /// <summary>The current position while the text scrolls to <see cref="scroll"/>.</summary>
    public float scroll_f;
    float scroll_v;
    int scroll_i;
    public float opacity = 1;
    /// <summary>Factor on the opacity, for callers that dim the text.</summary>
    public float secondaryOpacityFactor = 1;
    public bool visible = true;
    /// <summary>Whether the text is scrolled to its end.</summary>
    public bool bottom = true;
    /// <summary>Whether the size changes gradually.</summary>
    public bool animateSize;
    /// <summary>Whether a new line has just begun.</summary>
    bool newline;

    public void Top() => scroll = Math.Min(0, lines.Count - height);

    public bool Up()
    {
        if (scroll < 1) return false;
        scroll--;
        return true;
    }

    public bool Down()
    {
        if (scroll >= lines.Count - height) return false;
        scroll++;
        return true;
    }

    /// <summary>Makes room for this many further lines, but keeps the current last line in view.</summary>
    public void ScrollAhead(int newLines)
    {
        extent = lines.Count + Math.Min(newLines, height - 1);
        scroll = extent - height;
    }

    public void Show() => visible = true;

    public void Hide()
    {
        visible = false;
        ClearHint();
    }

    protected override void Update()
    {
        if (reflow) Reflow();
        reflow = false;
        TypeText();
        Scroll();
        UpdateSize();
        UpdateHoveredLink();
        if (reprint) UpdateMesh();
        meta.queue = queue;
        if (Gamepad.Live(this)) UpdateHint();
        opacity = Motion.MoveTowards(opacity, visible ? 1 : 0, FadeSpeed * Clock.Delta);
        meta.mesh.enabled = opacity > 0;
        trigger.enabled = opacity > 0 && linksAreSelectable;
        (trigger.min, trigger.max) = (default, size);
    }

    void TypeText()
    {
        if (newline && scroll_v == 0) newline = false;
        else printer.wait = Motion.MoveTowards(printer.wait, 0, Clock.Delta * (press ? PressedSpeed : TextSettings.speed));
        if (!busy || printer.wait > 0 || opacity < 1 || GameStateManager.paused) return;
        for (int letters = press ? PressedLettersPerFrame : 1; letters > 0 && busy;)
        {
            PrintLetter();
            if (printer.wait > 0) letters--;
        }
        UpdateLineText();
        if (!busy && Gamepad.Live(this)) SelectFirstVisible();
    }

    void Scroll()
    {
        int maxScroll = extent - height;
        if (busy)
        {
            scroll = Math.Max(scroll, maxScroll);
            cursor = Caret.nil;
        }
        else if (trigger.enabled || alwaysScrollable)
        {
            maxScroll = lines.Count - height;
            float wheel = InputHelp.mouseScrollDelta.Y;
            int notches = (int)MathF.Ceiling(MathF.Abs(wheel)) * MathF.Sign(wheel);
            if (notches != 0) scroll = Math.Max(Math.Min(scroll - notches, maxScroll), Math.Min(maxScroll, 0));
        }
        scroll_f = Maths.DampedSpring(scroll_f, scroll, ref scroll_v, press ? 1 / 60f : 0.1f / TextSettings.speed);
        if (MathF.Abs(scroll_v) <= SettledSpeed) (scroll_v, scroll_f) = (0, scroll);
        int previousLine = scroll_i;
        scroll_i = (int)SnappedScroll;
        if (scroll_i != previousLine) reprint = true;
        bottom = scroll == maxScroll;
    }

    /// <summary>The scroll position in lines, rounded to whole pixels.</summary>
    float SnappedScroll => Maths.Quantize(scroll_f, 1 / glyph.Y);

    void UpdateSize()
    {
        var target = new Vector2(width, Math.Clamp(SnappedScroll + height, 0, height)) * glyph * frag;
        size = animateSize ? new Vector2(Motion.MoveTowards(size.X, target.X, Clock.Delta), Motion.MoveTowards(size.Y, target.Y, Clock.Delta)) : target;
    }

    /// <summary>Writes the visible lines to the mesh, with one more line above and below, which may be half in view.</summary>
    void UpdateMesh()
    {
        reprint = false;
        int mask = 0;
        var rows = new string[height + 2];
        for (int i = 0; i < rows.Length; i++)
        {
            if (GetLine(scroll_i - 1 + i) is not { } visibleLine) continue;
            rows[i] = visibleLine.text;
            mask |= visibleLine.mask;
        }
        SetEffects(mask);
        meta.mesh.text = meta.Interpolate(Interpolate(string.Join('\n', rows)));
    }

    Line GetLine(int y) => y >= 0 && y < lines.Count ? lines[y] : null;

    protected override void BeforeDraw(Camera camera)
    {
        base.BeforeDraw(camera);
        meta.RefreshIfOutdated();
        float snapped = SnappedScroll;
        var (x, y, sideMargin) = (node.Position.X, node.Position.Y, glyph.X * frag.X * 1.5f);
        // Thai tone marks lie in the space above their line, even above the first line.
        float topMargin = glyph.Y * (1 - 1 / meta.mesh.lineSpacing) * frag.Y;
        foreach (var material in meta.mesh.Materials)
        {
            if (queue >= 0) material.queue = queue;
            // Slanted glyphs extend beyond their cells, and wide Thai ones make a full line longer.
            material.Set("_Clip", new Vector4(y, 1 - (y + size.Y + topMargin), x - sideMargin, 1 - (x + size.X + sideMargin)));
            material.Set("_Offset", new Vector4(0, (snapped - scroll_i - 1) * glyph.Y, 0, 0));
            material.Set("_Fade", 1 - opacity * secondaryOpacityFactor);
            material.Set("_Line", scroll_i);
            material.Set("_Scroll", snapped * glyph.Y);
            material.Set("_Prelength", GetLine(scroll_i - 1)?.shift ?? scroll_i - 1);
        }
    }
}
