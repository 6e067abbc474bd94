using System.Numerics;

namespace Engine;

/// <summary>Appearance of a surface: a shader, and values by name. It also keeps values that the shader does not have.</summary>
public sealed class Material
{
    readonly Dictionary<string, MaterialValue> values = [];

    public string name;
    /// <summary>A file below content/Shaders, without its extension.</summary>
    public string shader = "Solid";
    /// <summary>Whether it was read from content, and is shared by everything that names it. Renderers then change copies.</summary>
    internal bool IsAsset { get; init; }
    /// <summary>Drawing order. From 3000 on, objects are drawn from far to near.</summary>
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
    public bool Has(string valueName) => values.ContainsKey(valueName);
    public float GetFloat(string valueName) => values.TryGetValue(valueName, out var v) ? v.Vector.X : 0;
    public Vector4 GetVector(string valueName) => values.TryGetValue(valueName, out var v) ? v.Vector : default;
    public Colour GetColour(string valueName) => Colour.From(GetVector(valueName));
    public Texture GetTexture(string valueName) => values.TryGetValue(valueName, out var v) ? v.Texture : null;

    public void Set(string valueName, float f) => GetOrAdd(valueName).Vector = new Vector4(f);
    public void Set(string valueName, Vector4 v) => GetOrAdd(valueName).Vector = v;
    public void Set(string valueName, Colour c) => GetOrAdd(valueName).Vector = c.Vector;
    public void Set(string valueName, Matrix4x4 m) => GetOrAdd(valueName).Matrix = m;
    public void Set(string valueName, Texture t) => GetOrAdd(valueName).Texture = t;

    /// <summary>Removes a value, so that the global value or the shader's default applies.</summary>
    public void Remove(string valueName) => values.Remove(valueName);

    MaterialValue GetOrAdd(string valueName) => values.TryGetValue(valueName, out var v) ? v : values[valueName] = new MaterialValue();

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

    /// <summary>Copies all values of another material into this one.</summary>
    public void CopyFrom(Material other)
    {
        foreach (var (key, value) in other.values) GetOrAdd(key).CopyFrom(value);
    }
}

/// <summary>A value of a material. Setting it keeps the object, so that values can change every frame without allocating memory.</summary>
public sealed class MaterialValue
{
    /// <summary>A single number fills all four components.</summary>
    public Vector4 Vector;
    public Matrix4x4 Matrix = Matrix4x4.Identity;
    public Texture Texture;

    internal void CopyFrom(MaterialValue other) => (Vector, Matrix, Texture) = (other.Vector, other.Matrix, other.Texture);
}
