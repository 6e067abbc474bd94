/*
 * Describes text looks and builds them from content files. One reader parses an XML file into a
 * look, finding its font, materials and reduced look by name through Resources; the other turns a
 * table of pixel fonts into the scalable fonts. Looks are combined on copies with their own effect
 * lists, so the source looks stay unchanged.
 */
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Clv;

/// <summary>The look of a kind of Classic text: its fonts, its material, and the effects that its tags may use.</summary>
public class TextData
{
    public string name;
    public ScalableFont font;
    public int minScale = -3, maxScale = 3;
    public Material material;
    /// <summary>Replaces this look if <see cref="GameSettings.reducedTextEffects"/> is set.</summary>
    public TextData reducedVersion;
    public List<TextMeta.Effect> effects = [];
    /// <summary>
    /// Built from the effects at the first use of EffectTag and then kept, so effects added later
    /// are not matched.
    /// </summary>
    Regex effectTag;

    /// <summary>Matches the opening tags of the effects. Shared by all texts of this kind.</summary>
    public Regex EffectTag => effectTag ??= new Regex($"<({string.Join('|', effects.Select(e => Regex.Escape(e.tag)))})>");

    public TextData Copy()
    {
        var copy = (TextData)MemberwiseClone();
        // The clone also takes over the cached pattern, which would miss the tags that Combine
        // adds.
        copy.effectTag = null;
        // The clone shares the list until here; without this, Combine would add effects to the
        // source look too.
        copy.effects = InstantiateEffects();
        return copy;
    }

    /// <summary>
    /// Takes the font of the other look and appends its effects; name, material, scales and reduced
    /// version stay those of this one.
    /// </summary>
    public TextData Combine(TextData other)
    {
        var copy = Copy();
        copy.font = other.font;
        copy.effects.AddRange(other.InstantiateEffects());
        return copy;
    }

    public List<TextMeta.Effect> InstantiateEffects() => effects.ConvertAll(e => e.Copy());
}

/// <summary>Reads content/TextData.</summary>
sealed class TextDataFiles() : ResourceKind<TextData>("TextData")
{
    protected override bool HasOneResourcePerFile => true;

    protected override IEnumerable<(string, TextData)> Read(TextAsset file)
    {
        var root = XDocument.Parse(file.Text).Root;
        var textData = new TextData
        {
            name = file.Name,
            font = Resources.Find<ScalableFont>(GetAttribute(root, "font")),
            material = Resources.Find<Material>(GetAttribute(root, "material")),
            reducedVersion = GetAttribute(root, "reduced") is { } reduced ? Resources.Find<TextData>(reduced) : null,
            minScale = int.Parse(GetAttribute(root, "minScale") ?? "-3"),
            maxScale = int.Parse(GetAttribute(root, "maxScale") ?? "3"),
        };
        foreach (var effect in root.Elements("effect"))
            textData.effects.Add(new TextMeta.Effect
            {
                tag = GetAttribute(effect, "tag"), mask = int.Parse(GetAttribute(effect, "mask") ?? "0"),
                material = Resources.Find<Material>(GetAttribute(effect, "material")), behaviour = GetAttribute(effect, "behaviour") ?? "",
                data = GetAttribute(effect, "data") is { } data ? Resources.Find<Material>(data) : null,
            });
        return [(file.Name, textData)];
    }

    /// <summary>
    /// Gives null for an absent attribute, which lets callers fall back to defaults; an empty one
    /// gives "", which int.Parse rejects.
    /// </summary>
    static string GetAttribute(XElement element, string name) => element.Attribute(name)?.Value;
}

/// <summary>Reads content/Fonts/Sizes.txt: names, each with the pixel fonts for its seven sizes.</summary>
sealed class ScalableFontFiles() : ResourceKind<ScalableFont>("Fonts")
{
    protected override IEnumerable<(string, ScalableFont)> Read(TextAsset file)
    {
        if (file.Name != "Sizes") yield break;
        foreach (string line in file.Text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (line.StartsWith('#')) continue;
            var words = line.Split([' ', ':'], StringSplitOptions.RemoveEmptyEntries);
            // A "-" becomes null but keeps its place, because position decides the size. Fewer
            // than seven entries make the indexing below throw; further ones are ignored.
            var fonts = words[1..].Select(word => word == "-" ? null : Fonts.FindPixel(word)).ToArray();
            yield return (words[0], new ScalableFont
            {
                name = words[0],
                baseFont = new() { xxsmall = fonts[0], xsmall = fonts[1], small = fonts[2], medium = fonts[3], large = fonts[4], xlarge = fonts[5], xxlarge = fonts[6] },
            });
        }
    }
}
