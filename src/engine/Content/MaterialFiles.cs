/*
 * Turns each child element of a material file into a Material. Read passes the attributes one by
 * one to Set, which picks the kind of value from the attribute's name or from the first character
 * of its text. An attribute that fails is reported with its line, and the others still apply.
 */
using System.Numerics;

namespace Engine;

/// <summary>Reads materials: a name, a shader, and one value for each further attribute.</summary>
sealed class MaterialFiles() : ResourceKind<Material>("Materials")
{
    protected override IEnumerable<(string, Material)> Read(TextAsset file)
    {
        foreach (var entry in ContentDocument.Read(file).Children)
        {
            var material = new Material { IsAsset = true };
            foreach (var attribute in entry.Attributes) attribute.TryRun(() => Set(material, attribute.Name, attribute.Text));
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
            // These tests run in order after the fixed names: "#" means a colour, a letter a
            // texture name, and anything else numbers.
            case var _ when value.StartsWith('#'): material.Set(name, Values.ParseColour(value)); break;
            case var _ when char.IsLetter(value[0]):
                material.Set(name, Resources.Find<Texture>(value, false) ?? throw new FormatException($"There is no texture \"{value}\"{Spelling.Suggest(value, Resources.GetNames(typeof(Texture)))}"));
                break;
            default:
                var n = Values.ParseNumbers(value);
                // One number is stored as a float. Two or three are padded with zeros, so 3 and 4
                // become (3, 4, 0, 0).
                if (n.Length == 1) material.Set(name, n[0]);
                else material.Set(name, new Vector4(n[0], n[1], n.ElementAtOrDefault(2), n.ElementAtOrDefault(3)));
                break;
        }
    }
}
