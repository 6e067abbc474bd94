using System.Text;
using System.Text.RegularExpressions;
using Clv;
using Clv.UI.Modern;

namespace Walks;

/// <summary>Finds what a player sees on the screen, and its position in pixels.</summary>
public static partial class ScreenContent
{
    const float Faintest = 0.15f;

    /// <summary>Returns the centre of the first text that contains the words, ignoring spaces and line breaks. Symbols are found by the name of their action.</summary>
    public static Vector2? FindText(string words) => Find(words, false);

    /// <summary>The same for text that can be chosen now, not for an earlier line with the same words.</summary>
    public static Vector2? FindOption(string words) => Find(words, true);

    static Vector2? Find(string words, bool offered)
    {
        // If a caption and a symbol have the same text, the symbol is meant.
        var writings = Writings().OrderBy(w => w.IsCaption).ToList();
        foreach (var writing in writings)
            if (writing.Sign(words) is { } sign) return writing.Place(sign);
        string[] asked = [.. WalkTranslator.Of(words).Where(text => text != "")];
        // A text that consists of the words comes before a longer one that contains them.
        foreach (bool whole in (bool[])[true, false])
            foreach (string[] wanted in asked.Select(text => text.Split(WalkTranslator.Apart)))
                foreach (var writing in writings.Where(w => !whole || Math.Abs(w.Read.Length - wanted.Sum(word => word.Length)) < wanted.Length))
                {
                    if (wanted.Length == 1 ? !writing.Read.Contains(wanted[0], StringComparison.Ordinal) : wanted.Count(IsThere) < wanted.Length - wanted.Length / 4) continue;
                    string first = Joined(wanted.Where(IsThere).MaxBy(word => word.Length)).First(form => writing.Read.Contains(form, StringComparison.Ordinal));
                    for (int at = -1; (at = writing.Read.IndexOf(first, at + 1, StringComparison.Ordinal)) >= 0;)
                        if (!offered || writing.IsOffered(at)) return writing.Place(Letter(writing.Read, at + first.Length / 2));

                    bool IsThere(string word) => Joined(word).Any(form => writing.Read.Contains(form, StringComparison.Ordinal));
                }
        return null;
    }

    /// <summary>Skips marks above or below a letter, because they lie outside the line.</summary>
    static int Letter(string read, int at)
    {
        while (at > 0 && char.GetUnicodeCategory(read[at]) == System.Globalization.UnicodeCategory.NonSpacingMark) at--;
        return at;
    }

    /// <summary>Two Arabic letters may be drawn as one glyph, of which only the first letter is listed.</summary>
    static IEnumerable<string> Joined(string word) => Enumerable.Range(0, word.Length).Where(_ => word.Length > 2).Select(letter => word.Remove(letter, 1)).Prepend(word);

    public static Vector2? FindNode(string name)
    {
        var node = Drawn(Find(name));
        if (node.Get<Rectangle>() is { } rectangle) return Pixel(node, node.PointToWorld(new Vector3(rectangle.Rect.Center, 0)));
        if (node.layer == ScreenManager.layer) return OnScreen(node);
        return Pixel(node, node.GetInChildren<Renderer>(false)?.Bounds.Center ?? node.Position);
    }

    /// <summary>The Classic screen has a width and height of 1.</summary>
    static Vector2 OnScreen(Node node)
    {
        var at = new Vector2(node.Position.X, node.Position.Y);
        if (node.Get<ScreenTrigger>() is { } trigger) at += (trigger.min + trigger.max) / 2 * new Vector2(node.LocalScale.X, node.LocalScale.Y);
        return at * new Vector2(Devices.Display.Width, Devices.Display.Height);
    }

    /// <summary>For an overlay element, returns the node that the current style has created for it.</summary>
    static Node Drawn(Node node) => node.Get<Clv.UI.OverlayElement>() == null ? node
        : Stage.FindAnywhere(node.name + "_Modern") ?? Stage.FindAnywhere(node.name + "_Classic") ?? node;

    public static Node Find(string name) =>
        Stage.Find(name.Trim()) ?? Stage.FindAnywhere(name.Trim()) ?? throw new InvalidOperationException($"There is no \"{name.Trim()}\"");

    /// <summary>Returns the visible texts without their tags, and each symbol by the name of its action.</summary>
    public static IEnumerable<string> Texts() => Writings().SelectMany(t => t.Texts()).Where(t => !string.IsNullOrWhiteSpace(t));

    /// <summary>Returns the visible letters of each text, without spaces.</summary>
    public static IEnumerable<string> Letters() => Writings().Select(writing => writing.Read);

    /// <summary>Finds a symbol on the tab of one actor.</summary>
    public static Vector2? FindSymbol(Actor who, string name)
    {
        foreach (var writing in Writings())
            if (writing.Node.GetInParents<IActorTab>() == who.tab && writing.Sign(name) is { } sign) return writing.Place(sign);
        return null;
    }

    /// <summary>Returns the area that the text of an open conversation covers, as fractions of the screen.</summary>
    public static Rect? FindConversation()
    {
        var display = new Vector2(Devices.Display.Width, Devices.Display.Height);
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var writing in Writings())
        {
            if (!writing.IsTalk) continue;
            for (int at = 0; at < writing.Read.Length; at++)
                if (writing.Place(at) is { } letter) (low, high) = (Vector2.Min(low, letter / display), Vector2.Max(high, letter / display));
        }
        return low.X > high.X ? null : Rect.Between(low, high);
    }

    static IEnumerable<Writing> Writings()
    {
        foreach (var renderer in Cameras.Renderers)
        {
            if (!renderer.IsVisible) continue;
            if (renderer is SdfText text && text.FinalTint.A * text.alpha > Faintest) yield return new ModernWriting(text);
            if (renderer is BitmapText pixels && pixels.node.layer == ScreenManager.layer) yield return new ClassicWriting(pixels);
        }
    }

    /// <summary>The letters of a text that are visible. Others may not be typed yet, or be on another page.</summary>
    abstract class Writing
    {
        readonly StringBuilder read = new();
        readonly List<int> letters = [];

        /// <summary>Without spaces.</summary>
        public string Read { get; private set; }

        protected void Add(int code, int letter)
        {
            string text = WalkTranslator.Bare(char.ConvertFromUtf32(code));
            read.Append(text);
            for (int half = 0; half < text.Length; half++) letters.Add(letter);
        }

        protected void End() => Read = read.ToString();

        public Vector2? Place(int at) => Pixel(letters[at]);
        public bool IsOffered(int at) => IsChoice(letters[at]);

        public abstract Node Node { get; }
        public abstract bool IsTalk { get; }
        public abstract bool IsCaption { get; }

        /// <summary>Index of the symbol with this name among the letters.</summary>
        public abstract int? Sign(string name);
        public abstract IEnumerable<string> Texts();
        protected abstract Vector2? Pixel(int letter);
        protected abstract bool IsChoice(int letter);
        protected int? IndexOf(int letter) => letters.IndexOf(letter) is >= 0 and var at ? at : null;
    }

    sealed class ModernWriting : Writing
    {
        readonly SdfText text;

        public ModernWriting(SdfText text)
        {
            this.text = text;
            var all = text.Layout.characters;
            for (int i = 0; i < all.Count; i++)
                if (all[i].visible && all[i].vertex < text.mesh.colours.Count && text.mesh.colours[all[i].vertex].A >= Faintest) Add(all[i].code, i);
            End();
        }

        public override Node Node => text.node;
        public override bool IsTalk => text.node.GetInParents<DialogWindow>() != null;
        public override bool IsCaption => text.node.GetInParents<SubtitlerCaption>() != null;

        public override int? Sign(string name) => text.Layout.links.Find(l => l.id == name) is { id: not null } sign ? IndexOf(sign.first) : null;

        public override IEnumerable<string> Texts()
        {
            string source = text.text ?? "";
            return Signs().Matches(source) is { Count: > 0 } signs ? signs.Select(s => s.Groups[1].Value) : [Tags().Replace(source, "")];
        }

        protected override Vector2? Pixel(int index)
        {
            var letter = text.Layout.characters[index];
            return ScreenContent.Pixel(text.node, text.node.PointToWorld(new Vector3((letter.left + letter.right) / 2, (letter.top + letter.bottom) / 2, 0)));
        }

        protected override bool IsChoice(int letter) => text.node.Get<TextStackElement>() is not { isInteractive: false };
    }

    /// <summary>Text whose shader aligns it with the pixels of the screen: content/Shaders/Classic/Text.glsl.</summary>
    sealed class ClassicWriting : Writing
    {
        const string symbols = "Symbols@";
        const int linesBelow = 0x0332, linesThrough = 0x0336;

        readonly BitmapText text;

        public ClassicWriting(BitmapText text)
        {
            this.text = text;
            for (int i = 0; i < text.Glyphs.Count; i++)
                if (text.Glyphs[i].Code is not (linesBelow or linesThrough) && IsThere(text.Glyphs[i])) Add(text.Glyphs[i].Code, i);
            End();
        }

        bool IsThere(BitmapGlyph letter)
        {
            var look = text.SharedMaterials[Math.Min(letter.Material, text.SharedMaterials.Count - 1)];
            if (text.mesh.colours[letter.Vertex].A * look.colour.A * (1 - look.GetFloat("_Fade")) < Faintest) return false;
            var (at, clip) = (Share(letter, look), look.GetVector("_Clip"));
            return at.Y >= clip.X && 1 - at.Y >= clip.Y && at.X >= clip.Z && 1 - at.X >= clip.W;
        }

        /// <summary>Returns the centre of a letter, as a fraction of the screen.</summary>
        Vector2 Share(BitmapGlyph letter, Material look)
        {
            var middle = (text.mesh.positions[letter.Vertex] + text.mesh.positions[letter.Vertex + 2]) / 2;
            var (place, offset) = (text.node.Position, look.GetVector("_Offset"));
            return new Vector2(place.X, place.Y) + (new Vector2(middle.X, middle.Y) * 10 + new Vector2(offset.X, offset.Y)) * View.frag;
        }

        public override Node Node => text.node;
        public override bool IsTalk => text.node.GetInParents<TextWindow>() != null;
        public override bool IsCaption => text.node.GetInParents<Caption>() != null;

        bool IsOfSigns => text.font.name.StartsWith(symbols);
        static string Name(string letter) => Symbol.lookup.FirstOrDefault(s => s.Value == letter).Key ?? letter;

        public override int? Sign(string name)
        {
            if (!IsOfSigns) return null;
            int at = Read.ToList().FindIndex(c => Name(c.ToString()) == name);
            return at < 0 ? null : at;
        }

        public override IEnumerable<string> Texts() => Read == "" ? [] : IsOfSigns ? Read.Select(c => Name(c.ToString())) : [Tags().Replace(text.text, "").Trim()];

        protected override Vector2? Pixel(int letter)
        {
            var at = Share(text.Glyphs[letter], text.SharedMaterials[0]);
            return at.X is < 0 or > 1 || at.Y is < 0 or > 1 ? null : at * new Vector2(Devices.Display.Width, Devices.Display.Height);
        }

        /// <summary>Options have colours of their own, and can only be chosen once the whole text has been typed.</summary>
        protected override bool IsChoice(int letter)
        {
            if (text.node.Get<TextArea>() is { busy: true }) return false;
            var colour = text.mesh.colours[text.Glyphs[letter].Vertex] with { A = 1 };
            return Alike(colour, ColorTheme.option) || Alike(colour, ColorTheme.focus);
        }

        static bool Alike(Colour one, Colour other) => Vector4.Distance(one.Vector, other.Vector with { W = 1 }) < 0.02f;
    }

    static Vector2? Pixel(Node node, Vector3 place)
    {
        if (Canvas.Of(node) != null) return Canvas.ToPixel(new Vector2(place.X, place.Y));
        var camera = Camera.All.Where(c => c.target == null && (c.mask & 1 << node.layer) != 0).MaxBy(c => c.order) ?? Camera.Main;
        if (camera == null) return null;
        var seen = camera.WorldToViewport(place);
        if (seen.Z <= 0 || seen.X is < 0 or > 1 || seen.Y is < 0 or > 1) return null;
        return camera.PixelRect.Min + new Vector2(seen.X, seen.Y) * camera.PixelRect.Size;
    }

    [GeneratedRegex("<link=([^>]+)>.</link>")]
    private static partial Regex Signs();

    [GeneratedRegex("<.*?>")]
    private static partial Regex Tags();
}
