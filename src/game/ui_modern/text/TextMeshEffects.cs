namespace Clv.UI.Modern;

/// <summary>Effects for a text that stands by itself, perhaps one for the whole of it.</summary>
public class TextMeshEffects : Behaviour
{
    public enum DefaultEffect { None = -1, Old, Spooky, Signal, Screen, Teletype, Hypnosis, Wave, Hand }

    public DefaultEffect defaultEffect = DefaultEffect.None;
    public DistanceText textMesh;
    public TextEffectManager effectManager;
    public FontAsset lastFontAsset;
    public int effectMask => effectManager?.effectMask ?? 0;
}
