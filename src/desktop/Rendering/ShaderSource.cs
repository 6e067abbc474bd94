using System.Text;
using System.Text.RegularExpressions;

namespace Engine.Desktop.Rendering;

/// <summary>A file in content/Shaders with everything that it includes. The same text is compiled for both stages, with VERTEX or FRAGMENT defined.</summary>
sealed partial class ShaderSource
{
    readonly string text;

    public Blending Blending { get; } = Blending.None;
    public bool WritesDepth { get; }
    public bool TestsDepth { get; }
    /// <summary>Whether it draws pixels completely or not at all, without multisampling.</summary>
    public bool HardEdges { get; }
    /// <summary>Whether it transforms its vertices in a function of its own.</summary>
    public bool Moves { get; private set; }
    /// <summary>Whether it uses the lights.</summary>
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

    /// <summary>
    /// Returns the text of the vertex shader. With <paramref name="handOn"/>, it passes all numeric uniforms on to the fragment shader:
    /// without a GPU, looking one up for each pixel takes longer than everything that is done with it.
    /// </summary>
    public string VertexStage(Topology topology, int lamps, bool handOn) =>
        Begin("VERTEX", topology, lamps, handOn) + text + (handOn
            ? $"\nout Numbers {{ {EachNumber("flat {0} {1};")} }} handed;\nvoid PassUniforms() {{ {EachNumber("handed.{1} = {1};")} }}"
            : "\nvoid PassUniforms() { }");

    /// <summary>Returns the text of the fragment shader.</summary>
    public string FragmentStage(Topology topology, int lamps, bool handedOn) =>
        Begin("FRAGMENT", topology, lamps, handedOn) + (handedOn
            ? $"in Numbers {{ {EachNumber("flat {0} {1};")} }};\n#line 1\n{Number().Replace(text, "")}"
            : text);

    string Begin(string stage, Topology topology, int lamps, bool handsOn) =>
        $"#version 330 core\n#define {stage}\n#define {topology.ToString().ToUpperInvariant()}\n#define LIGHTS {lamps}\n{(handsOn ? "#define PASSES_UNIFORMS\n" : "")}{(Moves ? "#define CUSTOM_VERTEX\n" : "")}#line 1\n";

    /// <summary>Repeats a format for all numeric uniforms, with their type and name.</summary>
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
