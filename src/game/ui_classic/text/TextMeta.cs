using System.Text.RegularExpressions;
using TextEffect = Clv.UI.Classic.TextEffect;

namespace Clv;

/// <summary>Sets the look of a Classic text: its size, its materials, and the effects of its tags.</summary>
public partial class TextMeta : Fragspace
{
    /// <summary>An effect that a tag activates.</summary>
    public class Effect
    {
        public string tag;
        /// <summary>Effects that share a bit exclude each other, except in a <see cref="TextArea"/>.</summary>
        public int mask;
        public Material material;
        /// <summary>Name of a <see cref="TextEffect"/> type; empty if the material is enough.</summary>
        public string behaviour = "";
        public object data;
        public Type component;
        public bool requested, installed;
        /// <summary>Index among the text's materials; 0 while the effect is not used.</summary>
        public int index;
        public TextEffect script;

        public Effect Copy() => new() { tag = tag, mask = mask, material = material, behaviour = behaviour, data = data };
        public Type LoadType() => component ??= string.IsNullOrEmpty(behaviour) ? null : TypeRegistry.Find(behaviour, typeof(TextEffect));
    }

    /// <summary>Texts of the same group change their size together.</summary>
    public string group = "";
    public TextData data;
    public ScalableFont font;
    /// <summary>Steps in addition to those of the group.</summary>
    public int scale;
    public int queue = -1;
    public bool ignoreLocLineSpacing;
    /// <summary>Bits of the active effects.</summary>
    public int mask;
    public List<Effect> effects = [];
    public BitmapText mesh;
    public double refreshed;
    public int adjustedScale;
    public Regex pattern_tag;
    public Dictionary<string, Effect> lookup = [];
    /// <summary>Tags as they are written, and what the mesh gets for them. Replaced in order.</summary>
    public List<KeyValuePair<string, string>> effectsReplaceMap = [], colorsReplaceMap = [];
    public bool initialized;

    public BitmapText render => mesh;

    [GeneratedRegex("<color value=\"([^\"]+)\">")]
    private static partial Regex PatternColor();

    int GroupScale => TextSettings.scale.GetValueOrDefault(group) + scale;

    protected override void Create()
    {
        node.layer = ScreenManager.layer;
        mesh = Get<BitmapText>();
        // The shader positions the text, so its bounds must not be used for culling.
        mesh.neverCulled = true;
        data ??= Resources.Find<TextData>("TextDefault");
        if (GameSettings.Exists && GameSettings.main.reducedTextEffects && data.reducedVersion != null) data = data.reducedVersion;
        effects = data.InstantiateEffects();
        font ??= data.font;
        adjustedScale = Math.Clamp(GroupScale, data.minScale, data.maxScale);
        pattern_tag = data.EffectTag;
        // A copied component has the entries of the original.
        lookup = [];
        foreach (var effect in effects) lookup[effect.tag] = effect;
        Install();
        if (mesh.text != "") SetText(mesh.text);
        initialized = true;
    }

    protected override void OnEnabled() => RefreshIfOutdated();

    protected override void BeforeDraw(Camera camera)
    {
        base.BeforeDraw(camera);
        RefreshIfOutdated();
    }

    /// <summary>The text size may have changed while the text was inactive.</summary>
    internal void RefreshIfOutdated()
    {
        if (initialized && refreshed < TextSettings.refreshed) Install();
    }

    // ---- text

    public void SetText(string source)
    {
        SetEffects(source);
        mesh.text = Interpolate(source);
    }

    public string Interpolate(string source)
    {
        foreach (var (sourceTag, meshTag) in effectsReplaceMap) source = source.Replace(sourceTag, meshTag);
        foreach (var (sourceTag, meshTag) in colorsReplaceMap) source = source.Replace(sourceTag, meshTag);
        foreach (var effect in effects)
            if (effect.installed) source = effect.script.Interpolate(source);
        return source;
    }

    /// <summary>Registers the colour tags of a text. From now on, <see cref="Interpolate"/> converts them to those of the mesh.</summary>
    public void UpdateColors(string source)
    {
        foreach (Match match in PatternColor().Matches(source))
            if (!colorsReplaceMap.Exists(pair => pair.Key == match.Value)) colorsReplaceMap.Add(new(match.Value, $"<color={match.Groups[1].Value}>"));
    }

    IEnumerable<string> FindTags(string source) => effects.Count == 0 ? [] : pattern_tag.Matches(source).Select(m => m.Groups[1].Value);

    /// <summary>Activates the effects whose tags are in the text. If two effects exclude each other, the first wins.</summary>
    public int SetEffects(string source)
    {
        foreach (var effect in effects) effect.requested = false;
        return SetEffects(FindTags(source).Distinct());
    }

    public int SetEffects(IEnumerable<string> tags)
    {
        int usedMask = 0;
        foreach (string tag in tags)
        {
            if (!lookup.TryGetValue(tag, out var effect)) continue;
            effect.requested = (effect.mask & usedMask) == 0;
            if (effect.requested) usedMask |= effect.mask;
        }
        return ApplyRequested(usedMask);
    }

    public int SetEffects(int mask)
    {
        foreach (var effect in effects) effect.requested = (effect.mask & mask) != 0;
        return ApplyRequested(mask);
    }

    int ApplyRequested(int usedMask)
    {
        mask = usedMask;
        // Comparing masks is not enough, because effects that exclude each other share a bit.
        if (effects.Exists(e => e.requested != e.index > 0)) Install();
        return usedMask;
    }

    public int ToMask(string source) => ToMask(FindTags(source));

    public int ToMask(IEnumerable<string> tags)
    {
        int usedMask = 0;
        foreach (string tag in tags)
            if (lookup.TryGetValue(tag, out var effect) && (effect.mask & usedMask) == 0) usedMask |= effect.mask;
        return usedMask;
    }

    public Vector2 GetCharSize(string refChar) => mesh.GetCharSize(refChar);

    /// <summary>Wraps a text to a width in pixels.</summary>
    public string Wrap(string text, float maxWidth)
    {
        var buffer = new TextBuffer(text);
        buffer.Wrap((int)(maxWidth / GetCharSize("").X));
        // A space at the end of a line would shift centred text.
        return buffer.ToString().Replace(" \n", "\n");
    }

    // ---- appearance

    public void ReInstall()
    {
        if (initialized) Install();
    }

    public void Install()
    {
        refreshed = Clock.Time;
        int size = Math.Clamp(GroupScale, data.minScale, data.maxScale);
        mesh.font = font.Select(size);
        if (LocManager.main.Exists() && LocManager.main.loaded)
        {
            mesh.fallbackFont = LocManager.main.activeLanguage.modernFontAsset;
            if (!ignoreLocLineSpacing) mesh.lineSpacing = LocManager.main.GetLineSpacing();
        }
        var materials = new List<Material> { data.material };
        foreach (var effect in effects)
        {
            if (effect.requested) Install(effect, materials);
            else Uninstall(effect);
        }
        mesh.SetSharedMaterials(materials);
        var ownMaterials = mesh.Materials;
        foreach (var material in ownMaterials)
        {
            material.texture = mesh.font.Texture;
            if (queue >= 0) material.queue = queue;
        }
        ownMaterials[0].Set("_Seed", SharedRandom.Value);
        foreach (var effect in effects)
        {
            if (!effect.installed) continue;
            effect.script.material = ownMaterials[effect.index];
            effect.script.material.Set("_Seed", SharedRandom.Value);
            effect.script.Install();
        }
        if (size != adjustedScale)
        {
            adjustedScale = size;
            node.SendUp("OnTextResize");
        }
        effectsReplaceMap.Clear();
        foreach (var effect in lookup.Values)
        {
            effectsReplaceMap.Add(new($"<{effect.tag}>", $"<material={effect.index}>"));
            effectsReplaceMap.Add(new($"</{effect.tag}>", "</material>"));
        }
    }

    void Install(Effect effect, List<Material> materials)
    {
        effect.index = materials.Count;
        materials.Add(effect.material);
        if (effect.installed) effect.script.index = effect.index;
        else if (effect.LoadType() is { } type)
        {
            effect.script = (TextEffect)node.Add(type);
            (effect.script.effect, effect.script.meta, effect.script.index) = (effect, this, effect.index);
            effect.installed = true;
        }
    }

    static void Uninstall(Effect effect)
    {
        effect.script.OrNull()?.Destroy();
        effect.script = null;
        effect.installed = false;
        effect.index = 0;
    }
}
