using System.Numerics;
using System.Xml.Linq;

namespace Engine;

/// <summary>Materials: a name, a shader, and a value for each further attribute.</summary>
sealed class MaterialFiles() : ResourceKind<Material>("Materials")
{
    protected override IEnumerable<(string, Material)> Read(TextAsset file)
    {
        var markup = new Markup(file.path);
        foreach (var element in Markup.Parse(file).Elements())
        {
            var material = new Material { IsAsset = true };
            foreach (var attribute in element.Attributes()) FieldReader.Try(attribute, markup, () => Set(material, attribute.Name.LocalName, attribute.Value));
            yield return (material.name, material);
        }
    }

    static void Set(Material material, string name, string value)
    {
        switch (name)
        {
            case "name": material.name = value; break;
            case "shader": material.shader = value; break;
            case "queue": material.queue = (int)Values.Read(value, typeof(int)); break;
            case var _ when value.StartsWith('#'): material.Set(name, Values.Colour(value)); break;
            case var _ when char.IsLetter(value[0]): material.Set(name, Resources.Find<Texture>(value)); break;
            default:
                var n = Values.Numbers(value);
                if (n.Length == 1) material.Set(name, n[0]);
                else material.Set(name, new Vector4(n[0], n[1], n.ElementAtOrDefault(2), n.ElementAtOrDefault(3)));
                break;
        }
    }
}
