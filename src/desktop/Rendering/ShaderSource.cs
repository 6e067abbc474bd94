using System.Text;
using System.Text.RegularExpressions;

namespace Engine.Desktop.Rendering;

/// <summary>A file in content/Shaders with everything that it includes. It is compiled for both stages, with VERTEX or FRAGMENT defined.</summary>
sealed partial class ShaderSource
{
    readonly string text;

    public Blending Blending { get; } = Blending.None;
    public bool WritesDepth { get; }
    public bool TestsDepth { get; }
    /// <summary>Whether it draws pixels completely or not at all, without multisampling.</summary>
    public bool HasHardEdges { get; }
    /// <summary>Whether it transforms its vertices in a function of its own.</summary>
    public bool HasCustomTransform { get; private set; }
    /// <summary>Whether it uses the lights.</summary>
    public bool IsLit { get; private set; }

    public ShaderSource(string name)
    {
        text = Read(name, []);
        foreach (Match pragma in Pragma().Matches(text))
            if (pragma.Groups[1].Value == "blend") Blending = Enum.Parse<Blending>(pragma.Groups[2].Value, true);
        string depth = Pragma().Matches(text).LastOrDefault(m => m.Groups[1].Value == "depth")?.Groups[2].Value;
        HasHardEdges = Pragma().Matches(text).Any(m => m.Groups[1].Value == "edges" && m.Groups[2].Value == "hard");
        TestsDepth = depth != "off";
        WritesDepth = depth == null ? Blending == Blending.None : depth == "write";
    }

    /// <summary>Returns the text of the vertex shader. With <paramref name="passesUniforms"/>, it passes numeric uniforms on to the fragment shader: in software rendering, looking up uniforms for each pixel is slow.</summary>
    public string GetVertexStage(Topology topology, int lightCount, bool passesUniforms) =>
        GetHeader("VERTEX", topology, lightCount, passesUniforms) + text + (passesUniforms
            ? $"\nout Numbers {{ {FormatUniforms("flat {0} {1};")} }} handed;\nvoid PassUniforms() {{ {FormatUniforms("handed.{1} = {1};")} }}"
            : "\nvoid PassUniforms() { }");

    /// <summary>Returns the text of the fragment shader.</summary>
    public string GetFragmentStage(Topology topology, int lightCount, bool passesUniforms) =>
        GetHeader("FRAGMENT", topology, lightCount, passesUniforms) + (passesUniforms
            ? $"in Numbers {{ {FormatUniforms("flat {0} {1};")} }};\n#line 1\n{NumericUniform().Replace(text, "")}"
            : text);

    string GetHeader(string stage, Topology topology, int lightCount, bool passesUniforms) =>
        $"#version 330 core\n#define {stage}\n#define {topology.ToString().ToUpperInvariant()}\n#define LIGHTS {lightCount}\n{(passesUniforms ? "#define PASSES_UNIFORMS\n" : "")}{(HasCustomTransform ? "#define CUSTOM_VERTEX\n" : "")}#line 1\n";

    /// <summary>Repeats a format for all numeric uniforms except arrays, with their type and name.</summary>
    string FormatUniforms(string format) => string.Concat(NumericUniform().Matches(text).Select(n => string.Format(format, n.Groups[1], n.Groups[2]) + " "));

    string Read(string name, HashSet<string> included)
    {
        if (!included.Add(name)) return "";
        string path = Path.Combine(Resources.Folder ?? "content", "Shaders", name + ".glsl");
        var expandedText = new StringBuilder();
        int lineNumber = 0;
        foreach (string line in File.ReadLines(path))
        {
            lineNumber++;
            IsLit |= name != "Common" && LightCall().IsMatch(line);
            HasCustomTransform |= name != "Common" && CustomVertexFunction().IsMatch(line);
            var include = Include().Match(line);
            if (include.Success) expandedText.Append(Read(include.Groups[1].Value, included)).Append($"#line {lineNumber + 1}\n");
            else expandedText.Append(line).Append('\n');
        }
        return expandedText.ToString();
    }

    [GeneratedRegex(@"^uniform (float|vec[234]) (\w+)( *=[^;]*)?;", RegexOptions.Multiline)]
    private static partial Regex NumericUniform();
    [GeneratedRegex(@"\bLi(t|ght)\(")]
    private static partial Regex LightCall();
    [GeneratedRegex(@"^\s*void TransformVertex\(\)")]
    private static partial Regex CustomVertexFunction();
    [GeneratedRegex(@"^\s*#include\s+""([^""]+)""")]
    private static partial Regex Include();
    [GeneratedRegex(@"^\s*#pragma\s+(blend|depth|edges)\s+(\w+)", RegexOptions.Multiline)]
    private static partial Regex Pragma();
}
