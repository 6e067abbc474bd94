namespace Clv.UI.Classic;

/// <summary>What moves or changes the marked words of a Classic text. A tag of the text brings it along.</summary>
public class TextEffect : Behaviour
{
    public TextMeta.Effect effect;
    public TextMeta meta;
    /// <summary>Its own copy on the text, and in which place.</summary>
    public Material material;
    public int index;

    public virtual void Install() { }
    /// <summary>May rewrite every text that the mesh gets.</summary>
    public virtual string Interpolate(string source) => source;
}
