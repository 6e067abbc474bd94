/*
 * Finds the pixel at which a text, sign or node appears, and lists the texts that can be read.
 * Searches go through the texts that are visible and not too faint, match only letters already
 * drawn, and turn the place found in the world into a pixel through the canvas or a camera. A
 * position is null when nothing matches or the place is out of view, but an unknown node name
 * throws.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace Walks;

/// <summary>What a person sees on the screen, and at which pixel.</summary>
public static partial class Sight
{
    /// <summary>
    /// Whole texts must exceed this opacity; single letters only have to reach it.
    /// </summary>
    const float Faintest = 0.15f;

    /// <summary>The middle of the first text that contains the words; blanks and line breaks don't matter.</summary>
    public static Vector2? OfText(string words)
    {
        string wanted = string.Concat(words.Where(c => !char.IsWhiteSpace(c)));
        foreach (var text in Visible())
        {
            // Signs go by the name of what they do.
            var sign = text.Layout.links.Find(l => l.id == words);
            if (sign.id != null) return OfLetter(text, sign.first);
            var letters = new List<int>();
            int at = Read(text, letters).IndexOf(wanted, StringComparison.Ordinal);
            if (at < 0 || wanted == "") continue;
            // For "Talk" found at 3, this takes entry 3 + 4 / 2 = 5, the "l". The first match
            // decides, even if its letter is out of view.
            return OfLetter(text, letters[at + wanted.Length / 2]);
        }
        return null;
    }

    static Vector2? OfLetter(DistanceText text, int index)
    {
        var letter = text.Layout.characters[index];
        return Pixel(text.node, text.node.PointToWorld(new Vector3((letter.left + letter.right) / 2, (letter.top + letter.bottom) / 2, 0)));
    }

    public static Vector2? OfNode(string name)
    {
        var node = Find(name);
        if (node.Get<Rectangle>() is { } rectangle) return Pixel(node, node.PointToWorld(new Vector3(rectangle.Rect.Center, 0)));
        return Pixel(node, node.GetBelow<Renderer>(false)?.Bounds.Center ?? node.Position);
    }

    public static Node Find(string name) =>
        Stage.Find(name.Trim()) ?? Stage.FindAnywhere(name.Trim()) ?? throw new InvalidOperationException($"There is no \"{name.Trim()}\"");

    /// <summary>What one reads, without its tags; each sign by the name of what it does.</summary>
    public static IEnumerable<string> Texts() => Visible().SelectMany(t => Read(t.text ?? "")).Where(t => !string.IsNullOrWhiteSpace(t));

    /// <summary>
    /// A text with signs yields only their names, and its other words are dropped.
    /// </summary>
    static IEnumerable<string> Read(string text) =>
        Signs().Matches(text) is { Count: > 0 } signs ? signs.Select(s => s.Groups[1].Value) : [Tags().Replace(text, "")];

    /// <summary>
    /// Both opacities multiply: 0.5 and 0.2 give 0.1, which is too faint.
    /// </summary>
    static IEnumerable<DistanceText> Visible() => Cameras.Renderers.OfType<DistanceText>().Where(t => t.IsVisible && t.Shown.A * t.alpha > Faintest);

    /// <summary>The letters that are really there: some are still being written, or on another page.</summary>
    static string Read(DistanceText text, List<int> letters)
    {
        var read = new StringBuilder();
        var all = text.Layout.characters;
        for (int i = 0; i < all.Count; i++)
        {
            // The mesh may have fewer colours than the layout needs, so the index is checked
            // first.
            if (!all[i].visible || all[i].vertex >= text.mesh.colours.Count || text.mesh.colours[all[i].vertex].A < Faintest) continue;
            string letter = char.ConvertFromUtf32(all[i].code);
            read.Append(letter);
            // A character outside the basic plane takes two chars, so its index is added twice to
            // keep the list aligned with the string.
            for (int half = 0; half < letter.Length; half++) letters.Add(i);
        }
        return read.ToString();
    }

    static Vector2? Pixel(Node node, Vector3 place)
    {
        if (Canvas.Of(node) != null) return Canvas.ToPixel(new Vector2(place.X, place.Y));
        // The shift binds before the "&": layer 3 tests bit 8. Of the matching cameras without a
        // target, the highest order wins.
        var camera = Camera.All.Where(c => c.target == null && (c.mask & 1 << node.layer) != 0).MaxBy(c => c.order) ?? Camera.Main;
        if (camera == null) return null;
        var seen = camera.WorldToViewport(place);
        // At Z of 0 or less, the place is not in front of the camera.
        if (seen.Z <= 0 || seen.X is < 0 or > 1 || seen.Y is < 0 or > 1) return null;
        return camera.PixelRect.Min + new Vector2(seen.X, seen.Y) * camera.PixelRect.Size;
    }

    [GeneratedRegex("<link=([^>]+)>.</link>")]
    private static partial Regex Signs();

    /// <summary>
    /// Lazy, so "&lt;b&gt;Hi&lt;/b&gt;" leaves "Hi" instead of nothing.
    /// </summary>
    [GeneratedRegex("<.*?>")]
    private static partial Regex Tags();
}
