namespace Clv.UI.Classic;

/// <summary>Moves or changes the tagged words of a Classic text. Added when a text uses the tag.</summary>
public class TextEffect : Behaviour
{
    public TextMeta.Effect effect;
    public TextMeta meta;
    /// <summary>The text's own copy of the material, and its index among the text's materials.</summary>
    public Material material;
    public int index;

    public virtual void Install() { }
    /// <summary>May change each text before it is written to the mesh.</summary>
    public virtual string Interpolate(string source) => source;
}
