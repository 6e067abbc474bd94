using System.Text;
using System.Text.RegularExpressions;
using Clv;
using Clv.UI.Modern;

namespace Walks;

/// <summary>Finds what a player sees on the screen. Positions are in pixels, unless stated otherwise.</summary>
public static partial class ScreenContent
{
    const float MinAlpha = 0.15f;

    /// <summary>Returns the position of the words, ignoring spaces and line breaks. Symbols are found by their names, such as "Talk".</summary>
    public static Vector2? FindText(string words) => Find(words, false);

    /// <summary>Returns the position of words that can be chosen now, and ignores earlier lines with the same words.</summary>
    public static Vector2? FindOption(string words) => Find(words, true);

    static Vector2? Find(string words, bool onlyOptions)
    {
        // Captions come last: another text or a symbol with the same words is meant.
        var texts = GetVisibleTexts().OrderBy(w => w.IsCaption).ToList();
        foreach (var text in texts)
            if (text.FindSymbol(words) is { } symbol) return text.GetPosition(symbol);
        string[] candidates = [.. WalkTranslator.GetCandidates(words).Where(text => text != "")];
        // A text that consists of the words comes before a longer one that contains them.
        foreach (bool isExact in (bool[])[true, false])
            foreach (string[] searchedWords in candidates.Select(text => text.Split(WalkTranslator.WordSeparator)))
                foreach (var text in texts.Where(w => !isExact || Math.Abs(w.Letters.Length - searchedWords.Sum(word => word.Length)) < searchedWords.Length))
                {
                    if (searchedWords.Length == 1 ? !text.Letters.Contains(searchedWords[0], StringComparison.Ordinal) : searchedWords.Count(IsShown) < searchedWords.Length - searchedWords.Length / 4) continue;
                    string longest = GetLigatureForms(searchedWords.Where(IsShown).MaxBy(word => word.Length)).First(form => text.Letters.Contains(form, StringComparison.Ordinal));
                    for (int index = -1; (index = text.Letters.IndexOf(longest, index + 1, StringComparison.Ordinal)) >= 0;)
                        if (!onlyOptions || text.CanChoose(index)) return text.GetPosition(SkipMarks(text.Letters, index + longest.Length / 2));

                    bool IsShown(string word) => GetLigatureForms(word).Any(form => text.Letters.Contains(form, StringComparison.Ordinal));
                }
        return null;
    }

    /// <summary>Skips marks above or below a letter, because they lie outside the line.</summary>
    static int SkipMarks(string read, int index)
    {
        while (index > 0 && char.GetUnicodeCategory(read[index]) == System.Globalization.UnicodeCategory.NonSpacingMark) index--;
        return index;
    }

    /// <summary>Returns the word, then the word without one of its letters: two Arabic letters may be drawn as one glyph, of which only the first letter is listed.</summary>
    static IEnumerable<string> GetLigatureForms(string word) => Enumerable.Range(0, word.Length).Where(_ => word.Length > 2).Select(letter => word.Remove(letter, 1)).Prepend(word);

    public static Vector2? FindNode(string name)
    {
        var node = GetDrawnNode(Find(name));
        if (node.Get<Rectangle>() is { } rectangle) return ToPixel(node, node.PointToWorld(new Vector3(rectangle.Rect.Centre, 0)));
        if (node.layer == ScreenManager.layer) return GetClassicPosition(node);
        return ToPixel(node, node.GetInChildren<Renderer>(false)?.Bounds.Centre ?? node.Position);
    }

    /// <summary>The Classic screen has a width and height of 1.</summary>
    static Vector2 GetClassicPosition(Node node)
    {
        var position = new Vector2(node.Position.X, node.Position.Y);
        if (node.Get<ScreenTrigger>() is { } trigger) position += (trigger.min + trigger.max) / 2 * new Vector2(node.LocalScale.X, node.LocalScale.Y);
        return position * new Vector2(Devices.Display.Width, Devices.Display.Height);
    }

    /// <summary>For an overlay element, returns the node that the current style has created for it.</summary>
    static Node GetDrawnNode(Node node) => node.Get<Clv.UI.OverlayElement>() == null ? node
        : Stage.FindAnywhere(node.name + "_Modern") ?? Stage.FindAnywhere(node.name + "_Classic") ?? node;

    public static Node Find(string name) =>
        Stage.Find(name.Trim()) ?? Stage.FindAnywhere(name.Trim()) ?? throw new InvalidOperationException($"There is no \"{name.Trim()}\"");

    /// <summary>Returns the visible texts without their tags, and each symbol by its name.</summary>
    public static IEnumerable<string> GetTexts() => GetVisibleTexts().SelectMany(t => t.GetTexts()).Where(t => !string.IsNullOrWhiteSpace(t));

    /// <summary>Returns the visible letters of each text, without spaces.</summary>
    public static IEnumerable<string> GetLetters() => GetVisibleTexts().Select(writing => writing.Letters);

    /// <summary>Finds a symbol on the tab of one actor.</summary>
    public static Vector2? FindSymbol(Actor actor, string name)
    {
        foreach (var text in GetVisibleTexts())
            if (text.Node.GetInParents<IActorTab>() == actor.tab && text.FindSymbol(name) is { } symbol) return text.GetPosition(symbol);
        return null;
    }

    /// <summary>Returns the area that the text of all open conversations covers, as fractions of the screen.</summary>
    public static Rect? FindConversation()
    {
        var display = new Vector2(Devices.Display.Width, Devices.Display.Height);
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var text in GetVisibleTexts())
        {
            if (!text.IsConversation) continue;
            for (int index = 0; index < text.Letters.Length; index++)
                if (text.GetPosition(index) is { } letter) (low, high) = (Vector2.Min(low, letter / display), Vector2.Max(high, letter / display));
        }
        return low.X > high.X ? null : Rect.Between(low, high);
    }

    static IEnumerable<VisibleText> GetVisibleTexts()
    {
        foreach (var renderer in Cameras.Renderers)
        {
            if (!renderer.IsVisible) continue;
            if (renderer is SdfText text && text.FinalTint.A * text.alpha > MinAlpha) yield return new ModernVisibleText(text);
            if (renderer is BitmapText pixels && pixels.node.layer == ScreenManager.layer) yield return new ClassicVisibleText(pixels);
        }
    }

    /// <summary>The letters of a text that are visible. Others may not be typed yet, or be on another page.</summary>
    abstract class VisibleText
    {
        readonly StringBuilder read = new();
        readonly List<int> sourceIndices = [];

        /// <summary>Without spaces.</summary>
        public string Letters { get; private set; }

        protected void Add(int codePoint, int sourceIndex)
        {
            string text = WalkTranslator.RemoveSpaces(char.ConvertFromUtf32(codePoint));
            read.Append(text);
            for (int half = 0; half < text.Length; half++) sourceIndices.Add(sourceIndex);
        }

        protected void Finish() => Letters = read.ToString();

        public Vector2? GetPosition(int index) => GetPixel(sourceIndices[index]);
        public bool CanChoose(int index) => IsOption(sourceIndices[index]);

        public abstract Node Node { get; }
        public abstract bool IsConversation { get; }
        public abstract bool IsCaption { get; }

        /// <summary>Returns the index of the symbol with this name among the letters.</summary>
        public abstract int? FindSymbol(string name);
        public abstract IEnumerable<string> GetTexts();
        protected abstract Vector2? GetPixel(int sourceIndex);
        protected abstract bool IsOption(int sourceIndex);
        protected int? FindIndex(int sourceIndex) => sourceIndices.IndexOf(sourceIndex) is >= 0 and var index ? index : null;
    }

    sealed class ModernVisibleText : VisibleText
    {
        readonly SdfText text;

        public ModernVisibleText(SdfText text)
        {
            this.text = text;
            var all = text.Layout.Characters;
            for (int i = 0; i < all.Count; i++)
                if (all[i].visible && all[i].Vertex < text.mesh.Colours.Count && text.mesh.Colours[all[i].Vertex].A >= MinAlpha) Add(all[i].Code, i);
            Finish();
        }

        public override Node Node => text.node;
        public override bool IsConversation => text.node.GetInParents<DialogWindow>() != null;
        public override bool IsCaption => text.node.GetInParents<SubtitlerCaption>() != null;

        public override int? FindSymbol(string name) => text.Layout.Links.Find(l => l.id == name) is { id: not null } symbol ? FindIndex(symbol.first) : null;

        public override IEnumerable<string> GetTexts()
        {
            string source = text.text ?? "";
            return SymbolLinks().Matches(source) is { Count: > 0 } symbols ? symbols.Select(s => s.Groups[1].Value) : [Tags().Replace(source, "")];
        }

        protected override Vector2? GetPixel(int sourceIndex)
        {
            var letter = text.Layout.Characters[sourceIndex];
            return ScreenContent.ToPixel(text.node, text.node.PointToWorld(new Vector3((letter.left + letter.right) / 2, (letter.top + letter.bottom) / 2, 0)));
        }

        protected override bool IsOption(int sourceIndex) => text.node.Get<TextStackElement>() is not { isInteractive: false };
    }

    /// <summary>Text whose shader aligns it with the pixels of the screen: content/Shaders/Classic/Text.glsl.</summary>
    sealed class ClassicVisibleText : VisibleText
    {
        const string SymbolFontPrefix = "Symbols@";
        const int UnderlineMark = 0x0332, StrikethroughMark = 0x0336;

        readonly BitmapText text;

        public ClassicVisibleText(BitmapText text)
        {
            this.text = text;
            for (int i = 0; i < text.Glyphs.Count; i++)
                if (text.Glyphs[i].Code is not (UnderlineMark or StrikethroughMark) && IsVisible(text.Glyphs[i])) Add(text.Glyphs[i].Code, i);
            Finish();
        }

        bool IsVisible(BitmapGlyph letter)
        {
            var material = text.SharedMaterials[Math.Min(letter.Material, text.SharedMaterials.Count - 1)];
            if (text.mesh.Colours[letter.Vertex].A * material.colour.A * (1 - material.GetFloat("_Fade")) < MinAlpha) return false;
            var (position, clip) = (GetViewportPosition(letter, material), material.GetVector("_Clip"));
            return position.Y >= clip.X && 1 - position.Y >= clip.Y && position.X >= clip.Z && 1 - position.X >= clip.W;
        }

        /// <summary>Returns the centre of a letter, as a fraction of the screen.</summary>
        Vector2 GetViewportPosition(BitmapGlyph letter, Material material)
        {
            var middle = (text.mesh.Positions[letter.Vertex] + text.mesh.Positions[letter.Vertex + 2]) / 2;
            var (position, offset) = (text.node.Position, material.GetVector("_Offset"));
            return new Vector2(position.X, position.Y) + (new Vector2(middle.X, middle.Y) * 10 + new Vector2(offset.X, offset.Y)) * View.frag;
        }

        public override Node Node => text.node;
        public override bool IsConversation => text.node.GetInParents<TextWindow>() != null;
        public override bool IsCaption => text.node.GetInParents<Caption>() != null;

        bool HasSymbolFont => text.font.Name.StartsWith(SymbolFontPrefix);
        static string GetSymbolName(string letter) => Symbol.lookup.FirstOrDefault(s => s.Value == letter).Key ?? letter;

        public override int? FindSymbol(string name)
        {
            if (!HasSymbolFont) return null;
            int index = Letters.ToList().FindIndex(c => GetSymbolName(c.ToString()) == name);
            return index < 0 ? null : index;
        }

        public override IEnumerable<string> GetTexts() => Letters == "" ? [] : HasSymbolFont ? Letters.Select(c => GetSymbolName(c.ToString())) : [Tags().Replace(text.text, "").Trim()];

        protected override Vector2? GetPixel(int sourceIndex)
        {
            var position = GetViewportPosition(text.Glyphs[sourceIndex], text.SharedMaterials[0]);
            return position.X is < 0 or > 1 || position.Y is < 0 or > 1 ? null : position * new Vector2(Devices.Display.Width, Devices.Display.Height);
        }

        /// <summary>Options have colours of their own, and can only be chosen once the whole text has been typed.</summary>
        protected override bool IsOption(int sourceIndex)
        {
            if (text.node.Get<TextArea>() is { busy: true }) return false;
            var colour = text.mesh.Colours[text.Glyphs[sourceIndex].Vertex] with { A = 1 };
            return IsSimilar(colour, ColorTheme.option) || IsSimilar(colour, ColorTheme.focus);
        }

        static bool IsSimilar(Colour one, Colour other) => Vector4.Distance(one.Vector, other.Vector with { W = 1 }) < 0.02f;
    }

    static Vector2? ToPixel(Node node, Vector3 worldPosition)
    {
        if (Canvas.Find(node) != null) return Canvas.ToPixel(new Vector2(worldPosition.X, worldPosition.Y));
        var camera = Camera.All.Where(c => c.target == null && (c.mask & 1 << node.layer) != 0).MaxBy(c => c.order) ?? Camera.Main;
        if (camera == null) return null;
        var viewportPosition = camera.WorldToViewport(worldPosition);
        if (viewportPosition.Z <= 0 || viewportPosition.X is < 0 or > 1 || viewportPosition.Y is < 0 or > 1) return null;
        return camera.PixelRect.Min + new Vector2(viewportPosition.X, viewportPosition.Y) * camera.PixelRect.Size;
    }

    [GeneratedRegex("<link=([^>]+)>.</link>")]
    private static partial Regex SymbolLinks();

    [GeneratedRegex("<.*?>")]
    private static partial Regex Tags();
}
