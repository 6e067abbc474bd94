using Silk.NET.OpenGL;

namespace Engine.Desktop.Rendering;

/// <summary>All shaders by name, compiled on first use for each topology and number of lights.</summary>
sealed class Shaders(GL gl, bool isSoftware)
{
    const string Fallback = "Solid";
    readonly Dictionary<string, ShaderSource> sources = [];
    readonly Dictionary<(string name, Topology topology, int lightCount), Shader> compiled = [];

    /// <summary>Returns the source of a shader. If it cannot be read, returns that of the default shader, or null if that is unreadable, too.</summary>
    public ShaderSource GetSource(string name)
    {
        name ??= Fallback;
        if (sources.TryGetValue(name, out var cached)) return cached;
        try
        {
            return sources[name] = new ShaderSource(name);
        }
        catch (Exception failure) when (failure is IOException or ArgumentException)
        {
            Log.Error($"Shader \"{name}\": {failure.Message}");
            return sources[name] = name == Fallback ? null : GetSource(Fallback);
        }
    }

    public Shader Find(string name, Topology topology, int lightCount)
    {
        name ??= Fallback;
        if (GetSource(name) is not { } source) return null;
        if (!source.IsLit) lightCount = 0;
        return compiled.TryGetValue((name, topology, lightCount), out var cached) ? cached : compiled[(name, topology, lightCount)] = Compile(name, source, topology, lightCount);
    }

    Shader Compile(string name, ShaderSource source, Topology topology, int lightCount)
    {
        try
        {
            uint program = gl.CreateProgram();
            // Not worthwhile for characters and lines: they cover few pixels for each vertex.
            bool passesUniforms = isSoftware && topology == Topology.Faces;
            Attach(program, ShaderType.VertexShader, source.GetVertexStage(topology, lightCount, passesUniforms));
            Attach(program, ShaderType.FragmentShader, source.GetFragmentStage(topology, lightCount, passesUniforms));
            gl.LinkProgram(program);
            if (gl.GetProgram(program, ProgramPropertyARB.LinkStatus) == 0) throw new InvalidDataException(gl.GetProgramInfoLog(program));
            return new Shader(gl, program, source);
        }
        catch (InvalidDataException failure)
        {
            Log.Error($"Shader \"{name}\": {failure.Message.Trim()}");
            return name == Fallback ? null : Find(Fallback, topology, lightCount);
        }
    }

    void Attach(uint program, ShaderType type, string text)
    {
        uint shader = gl.CreateShader(type);
        gl.ShaderSource(shader, text);
        gl.CompileShader(shader);
        if (gl.GetShader(shader, ShaderParameterName.CompileStatus) == 0) throw new InvalidDataException(gl.GetShaderInfoLog(shader));
        gl.AttachShader(program, shader);
        gl.DeleteShader(shader);
    }
}
