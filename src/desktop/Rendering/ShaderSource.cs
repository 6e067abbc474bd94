using System.Text;
using System.Text.RegularExpressions;

namespace Engine.Desktop.Rendering;

/// <summary>A file of content/Shaders with everything that it includes. The same text serves both stages: VERTEX or FRAGMENT is defined.</summary>
sealed partial class ShaderSource
{
    readonly string text;

    public Blending Blending { get; } = Blending.None;
    public bool WritesDepth { get; }
    public bool TestsDepth { get; }
    /// <summary>A pixel belongs to a shape or not.</summary>
    public bool HardEdges { get; }
    /// <summary>Places its vertices in a way of its own.</summary>
    public bool Moves { get; private set; }
    /// <summary>Asks how much light there is.</summary>
    public bool IsLit { get; private set; }

    public ShaderSource(string name)
    {
        text = Read(name, []);
        foreach (Match pragma in Pragma().Matches(text))
            if (pragma.Groups[1].Value == "blend") Blending = Enum.Parse<Blending>(pragma.Groups[2].Value, true);
        string depth = Pragma().Matches(text).LastOrDefault(m => m.Groups[1].Value == "depth")?.Groups[2].Value;
        HardEdges = Pragma().Matches(text).Any(m => m.Groups[1].Value == "edges" && m.Groups[2].Value == "hard");
        TestsDepth = depth != "off";
        WritesDepth = depth == null ? Blending == Blending.None : depth == "write";
    }

    /// <summary>The text for the vertices of a shape under that many lamps. They may hand all numbers on to the points between them:
    /// without a graphics card, looking one up at each point takes longer than all that is done with it.</summary>
    public string VertexStage(Topology topology, int lamps, bool handOn) =>
        Begin("VERTEX", topology, lamps, handOn) + text + (handOn
            ? $"\nout Numbers {{ {EachNumber("flat {0} {1};")} }} handed;\nvoid PassUniforms() {{ {EachNumber("handed.{1} = {1};")} }}"
            : "\nvoid PassUniforms() { }");

    /// <summary>The text for those points.</summary>
    public string FragmentStage(Topology topology, int lamps, bool handedOn) =>
        Begin("FRAGMENT", topology, lamps, handedOn) + (handedOn
            ? $"in Numbers {{ {EachNumber("flat {0} {1};")} }};\n#line 1\n{Number().Replace(text, "")}"
            : text);

    string Begin(string stage, Topology topology, int lamps, bool handsOn) =>
        $"#version 330 core\n#define {stage}\n#define {topology.ToString().ToUpperInvariant()}\n#define LIGHTS {lamps}\n{(handsOn ? "#define PASSES_UNIFORMS\n" : "")}{(Moves ? "#define CUSTOM_VERTEX\n" : "")}#line 1\n";

    /// <summary>Writes the same for the type and name of each.</summary>
    string EachNumber(string written) => string.Concat(Number().Matches(text).Select(n => string.Format(written, n.Groups[1], n.Groups[2]) + " "));

    string Read(string name, HashSet<string> known)
    {
        if (!known.Add(name)) return "";
        string path = Path.Combine(Resources.Folder ?? "content", "Shaders", name + ".glsl");
        var all = new StringBuilder();
        int number = 0;
        foreach (string line in File.ReadLines(path))
        {
            number++;
            IsLit |= name != "Common" && Lit().IsMatch(line);
            Moves |= name != "Common" && Place().IsMatch(line);
            var include = Include().Match(line);
            if (include.Success) all.Append(Read(include.Groups[1].Value, known)).Append($"#line {number + 1}\n");
            else all.Append(line).Append('\n');
        }
        return all.ToString();
    }

    [GeneratedRegex(@"^uniform (float|vec[234]) (\w+)( *=[^;]*)?;", RegexOptions.Multiline)]
    private static partial Regex Number();
    [GeneratedRegex(@"\bLi(t|ght)\(")]
    private static partial Regex Lit();
    [GeneratedRegex(@"^\s*void TransformVertex\(\)")]
    private static partial Regex Place();
    [GeneratedRegex(@"^\s*#include\s+""([^""]+)""")]
    private static partial Regex Include();
    [GeneratedRegex(@"^\s*#pragma\s+(blend|depth|edges)\s+(\w+)", RegexOptions.Multiline)]
    private static partial Regex Pragma();
}
