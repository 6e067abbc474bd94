namespace Clv;

/// <summary>A conversation in the Classic style, typed into a <see cref="TextArea"/>.</summary>
public partial class ClassicConversation : BaseConversation
{
    const float Depth = 0.1f;
    const int RowsKeptFree = 4;

    public TextWindow window;
    public TextArea area;
    /// <summary>Whether a chosen option has been written since the last line.</summary>
    public bool lastPrintWasOption;

    public override bool CanFocus { get; set; }
    public override bool IsFocused { get; set; }
    /// <summary>Size of a glyph's cell, in pixels.</summary>
    public Vector2 GlyphSize => area.glyph;

    protected static int RenderQueue => DialogManager.main.renderQueue >= 0 ? DialogManager.main.renderQueue : DialogManager.DEFAULT_RENDER_QUEUE;

    // ---- window

    public override void SetUpComponents()
    {
        window = node.GetOrAdd<TextWindow>();
        window.queue = RenderQueue;
        window.depth = Depth;
        area = window.area;
        area.goToEndAfterReflow = true;
    }

    public override void ApplyWindowConfig(DialogWindowConfig config)
    {
        var classicConfig = config.classic;
        (window.width, window.height) = (classicConfig.width, classicConfig.height);
        (window.arrow, window.continuous) = (classicConfig.arrow, classicConfig.continuous);
        (window.placement, window.locking) = (classicConfig.placement, classicConfig.locking);
        (window.position, window.arrowPosition) = (classicConfig.position, classicConfig.arrowPosition);
        // Without a position or target of its own, the window's target is the focal point of the Modern style. If there is none either, its arrow only points at speakers.
        bool isAutoPlaced = classicConfig.position.X < 0;
        window.track = classicConfig.track.OrNull() ?? (isAutoPlaced ? config.modern.focalPoint.target.OrNull() : null);
        window.pointsAtSpeakers = classicConfig.arrow || classicConfig.pointsAtSpeakers;
        if (isAutoPlaced && window.track == null) window.arrow = false;
        window.avoided = [Stage.FindTagged("Player"), config.modern.focalPoint.target, .. classicConfig.avoided, .. KeepVisible.All.Select(component => component.node), .. Speakers.Select(speaker => speaker.character.node)];
        window.speakers = () => Speakers;
        if (classicConfig.queue != -1) window.queue = classicConfig.queue;
    }

    /// <summary>The scene's characters that have lines in this conversation, and how many.</summary>
    IEnumerable<(SkinnedMesh character, int lines)> Speakers => scenes.Values.SelectMany(scene => scene.lines).GroupBy(line => line.speakerName)
        .Select(speaker => (character: Faces.FindCharacter(speaker.Key), lines: speaker.Count())).Where(speaker => speaker.character != null);

    public override IEnumerator<Wait> AnimateOpening()
    {
        yield return null;
        window.Open();
        while (window.opacity < 1) yield return null;
    }

    public override IEnumerator<Wait> CleanUp()
    {
        window.Close();
        while (window.opacity > 0) yield return null;
        yield return null;
    }

    public override void ClearHistory() => area.Empty();
    public override void SetupZaveriPrinter(ITypewriterBuffer typewriterBuffer) => StartCoroutine(TimeUtils.DelayOneFrame(() => window.SetupZaveriPrinter(typewriterBuffer)));
    public override void Focus() { }
    public override void Unfocus() { }
    public override void SetContentPosition(Vector3 newPos) { }

    // ---- lines

    public int GetLineCount(string text)
    {
        var buffer = new TextBuffer(text);
        buffer.Wrap(area.width);
        return buffer.ToLines().Length;
    }

    public int GetAbsoluteMaxRows() => (int)(View.height / area.glyph.Y) - RowsKeptFree;

    /// <summary>Grows the window for a text of this many lines.</summary>
    public virtual void UpdateWindowLines(int lineCount)
    {
        if (lineCount <= TextWindow.min.y) return;
        window.height = Math.Min(Math.Max(lineCount - 1, Math.Max(window.height, area.height)), GetAbsoluteMaxRows());
        area.animateSize = true;
    }
}
