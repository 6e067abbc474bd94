using System.Text;
using System.Text.RegularExpressions;

namespace Engine.Desktop.Drawing;

/// <summary>A file of content/Shaders with everything that it includes. The same text serves each stage: VERTEX, GEOMETRY or FRAGMENT is defined.</summary>
sealed partial class ShaderSource
{
    const string Version = "#version 330 core";
    readonly string text;

    public Blending Blending { get; } = Blending.None;
    public bool WritesDepth { get; }
    public bool TestsDepth { get; }
    /// <summary>Places its corners in a way of its own.</summary>
    public bool Moves { get; }

    public ShaderSource(string name)
    {
        text = Read(name, []);
        foreach (Match pragma in Pragma().Matches(text))
            if (pragma.Groups[1].Value == "blend") Blending = Enum.Parse<Blending>(pragma.Groups[2].Value, true);
        string depth = Pragma().Matches(text).LastOrDefault(m => m.Groups[1].Value == "depth")?.Groups[2].Value;
        Moves = text.Contains("#define MOVES");
        TestsDepth = depth != "off";
        WritesDepth = depth == null ? Blending == Blending.None : depth == "write";
    }

    /// <summary>The text for one stage of one shape under that many lamps.</summary>
    public string For(string stage, Shape shape, int lamps) =>
        $"""
        {Version}
        #define {stage}
        #define {shape.ToString().ToUpperInvariant()}
        #define LAMPS {lamps}
        #line 1
        {text}
        """;

    static string Read(string name, HashSet<string> known)
    {
        if (!known.Add(name)) return "";
        string path = Path.Combine(Resources.Folder ?? "content", "Shaders", name + ".glsl");
        var all = new StringBuilder();
        int number = 0;
        foreach (string line in File.ReadLines(path))
        {
            number++;
            var include = Include().Match(line);
            if (include.Success) all.Append(Read(include.Groups[1].Value, known)).Append($"#line {number + 1}\n");
            else all.Append(line).Append('\n');
        }
        return all.ToString();
    }

    [GeneratedRegex(@"^\s*#include\s+""([^""]+)""")]
    private static partial Regex Include();
    [GeneratedRegex(@"^\s*#pragma\s+(blend|depth)\s+(\w+)", RegexOptions.Multiline)]
    private static partial Regex Pragma();
}
