/*
 * Gives a single text its own effect manager and, while effects are enabled, the material of its
 * default effect. The material is chosen again whenever a layout uses another font, and the
 * manager is updated each frame only if it has continuous effects.
 */
namespace Clv.UI.Modern;

/// <summary>Effects for a text that is not part of a <see cref="TextStack"/>, optionally one for the whole text.</summary>
public class TextMeshEffects : Behaviour
{
    public enum DefaultEffect { None = -1, Old, Spooky, Signal, Screen, Teletype, Hypnosis, Wave, Hand }

    public DefaultEffect defaultEffect = DefaultEffect.None;
    public SdfText textMesh;
    public TextEffectManager effectManager;
    public FontAsset lastFontAsset;
    public int effectMask => effectManager?.effectMask ?? 0;

    protected override void Create()
    {
        TextEffectSettings.enabledStateChanged += OnEnabledStateChanged;
        textMesh ??= Get<SdfText>();
        textMesh.LaidOut += ApplyDefaultEffect;
        effectManager = new TextEffectManager(textMesh);
        ApplyDefaultEffect(textMesh);
    }

    protected override void OnDestroyed()
    {
        // The settings' event is static and would otherwise keep calling this object after its
        // end.
        TextEffectSettings.enabledStateChanged -= OnEnabledStateChanged;
        textMesh.LaidOut -= ApplyDefaultEffect;
        effectManager.Unbind();
    }

    void OnEnabledStateChanged()
    {
        ApplyDefaultEffect(textMesh);
        textMesh.Rebuild();
    }

    void ApplyDefaultEffect(SdfText text)
    {
        if (!TextEffectSettings.effectsEnabled)
        {
            // Forgetting the font makes the material be chosen again once effects are enabled.
            lastFontAsset = null;
            text.fontMaterial = null;
        }
        else if (defaultEffect != DefaultEffect.None && text.font != lastFontAsset)
        {
            // Without a material for this font the current one stays. The font is remembered
            // anyway, so the search is not repeated at each layout.
            if (TextEffectUtility.GetEffectMaterial(text.font, (int)defaultEffect) is { } material) text.fontMaterial = material;
            lastFontAsset = text.font;
        }
    }

    protected override void Update()
    {
        if (effectManager.hasContinuousEffects) effectManager.Update(false);
    }
}
