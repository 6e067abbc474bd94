using System.Numerics;

namespace Engine;

/// <summary>A picture in memory, four bytes a point, the lowest row first.</summary>
public class Texture
{
    public string name;
    public int width, height;
    public byte[] pixels;
    /// <summary>Hard edges between points instead of smooth ones.</summary>
    public bool nearest;
    public bool repeats;
    public int Version { get; private set; } = 1;
    public void Changed() => Version++;
}

/// <summary>A picture that cameras draw into.</summary>
public sealed class RenderTarget : Texture
{
    public bool halfFloats;
    public bool depth = true;
}

/// <summary>How a surface looks: a shader by name, and values by name that code may read back, also ones that the shader lacks.</summary>
public sealed class Material
{
    readonly Dictionary<string, object> values = [];

    public string name;
    /// <summary>A file in content/Shaders.</summary>
    public string shader = "Solid";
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

    public IReadOnlyDictionary<string, object> Values => values;
    public bool Has(string value) => values.ContainsKey(value);
    public float GetFloat(string value) => values.TryGetValue(value, out object v) ? v switch { float f => f, int i => i, _ => 0 } : 0;
    public Vector4 GetVector(string value) => values.TryGetValue(value, out object v) ? v switch { Vector4 f => f, Colour c => c.Vector, _ => default } : default;
    public Colour GetColour(string value) => Colour.From(GetVector(value));
    public Matrix4x4 GetMatrix(string value) => values.TryGetValue(value, out object v) && v is Matrix4x4 m ? m : Matrix4x4.Identity;
    public Texture GetTexture(string value) => values.TryGetValue(value, out object v) ? v as Texture : null;

    // Boxes are reused, so that values written every frame cost no memory.
    public void Set(string value, float f)
    {
        if (values.TryGetValue(value, out object v) && v is float old && old == f) return;
        values[value] = f;
    }
    public void Set(string value, Vector4 f) => values[value] = f;
    public void Set(string value, Colour c) => values[value] = c.Vector;
    public void Set(string value, Matrix4x4 m) => values[value] = m;
    public void Set(string value, Texture t) => values[value] = t;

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
        foreach (var (key, value) in values) copy.values[key] = value;
        return copy;
    }
}
