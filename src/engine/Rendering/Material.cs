using System.Numerics;

namespace Engine;

/// <summary>How a surface looks: a shader by name, and values by name that code may read back, also ones that the shader lacks.</summary>
public sealed class Material
{
    readonly Dictionary<string, MaterialValue> values = [];

    public string name;
    /// <summary>A file in content/Shaders.</summary>
    public string shader = "Solid";
    /// <summary>Read from content/, and used by whoever names it: renderers change copies.</summary>
    internal bool IsAsset { get; init; }
    /// <summary>Drawing order: above 2999 is transparent, drawn from far to near.</summary>
    public int queue = 2000;

    /// <summary>Values that every shader can read.</summary>
    public static readonly Material Global = new("Global", null);

    public Material() { }
    public Material(string name, string shader)
    {
        this.name = name;
        this.shader = shader;
    }

    public IReadOnlyDictionary<string, MaterialValue> Values => values;
    public bool Has(string value) => values.ContainsKey(value);
    public float GetFloat(string value) => values.TryGetValue(value, out var v) ? v.Vector.X : 0;
    public Vector4 GetVector(string value) => values.TryGetValue(value, out var v) ? v.Vector : default;
    public Colour GetColour(string value) => Colour.From(GetVector(value));
    public Texture GetTexture(string value) => values.TryGetValue(value, out var v) ? v.Texture : null;

    public void Set(string value, float f) => At(value).Vector = new Vector4(f);
    public void Set(string value, Vector4 v) => At(value).Vector = v;
    public void Set(string value, Colour c) => At(value).Vector = c.Vector;
    public void Set(string value, Matrix4x4 m) => At(value).Matrix = m;
    public void Set(string value, Texture t) => At(value).Texture = t;

    /// <summary>Leaves a value to the shader again.</summary>
    public void Remove(string value) => values.Remove(value);

    MaterialValue At(string value) => values.TryGetValue(value, out var v) ? v : values[value] = new MaterialValue();

    public Colour colour { get => Has("_Color") ? GetColour("_Color") : Colour.White; set => Set("_Color", value); }
    public Texture texture { get => GetTexture("_MainTex"); set => Set("_MainTex", value); }
    public Vector2 textureOffset
    {
        get { var o = GetVector("_Offset2"); return new Vector2(o.X, o.Y); }
        set => Set("_Offset2", new Vector4(value, 0, 0));
    }

    public Material Copy()
    {
        var copy = new Material(name, shader) { queue = queue };
        copy.CopyFrom(this);
        return copy;
    }

    /// <summary>Sets all values that another material has.</summary>
    public void CopyFrom(Material other)
    {
        foreach (var (key, value) in other.values) At(key).Take(value);
    }
}

/// <summary>One value of a material. It stays the same object, so that values written every frame cost no memory.</summary>
public sealed class MaterialValue
{
    /// <summary>A plain number stands in all four places.</summary>
    public Vector4 Vector;
    public Matrix4x4 Matrix = Matrix4x4.Identity;
    public Texture Texture;

    internal void Take(MaterialValue other) => (Vector, Matrix, Texture) = (other.Vector, other.Matrix, other.Texture);
}
