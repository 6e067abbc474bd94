using Silk.NET.OpenGL;

namespace Engine.Desktop.Rendering;

/// <summary>All shaders by name, compiled on first use for each topology and number of lights.</summary>
sealed class Shaders(GL gl, bool withoutCard)
{
    const string Plain = "Solid";
    readonly Dictionary<string, ShaderSource> sources = [];
    readonly Dictionary<(string name, Topology topology, int lamps), Shader> made = [];

    /// <summary>Returns the default shader if this one cannot be read, and null if that cannot be read either.</summary>
    public ShaderSource Source(string name)
    {
        name ??= Plain;
        if (sources.TryGetValue(name, out var known)) return known;
        try
        {
            return sources[name] = new ShaderSource(name);
        }
        catch (Exception failure) when (failure is IOException or ArgumentException)
        {
            Log.Error($"Shader \"{name}\": {failure.Message}");
            return sources[name] = name == Plain ? null : Source(Plain);
        }
    }

    public Shader Find(string name, Topology topology, int lamps)
    {
        name ??= Plain;
        if (Source(name) is not { } source) return null;
        if (!source.IsLit) lamps = 0;
        return made.TryGetValue((name, topology, lamps), out var known) ? known : made[(name, topology, lamps)] = Make(name, source, topology, lamps);
    }

    Shader Make(string name, ShaderSource source, Topology topology, int lamps)
    {
        try
        {
            uint program = gl.CreateProgram();
            // Only worthwhile for large faces. Characters and lines have hardly fewer vertices than pixels.
            bool handOn = withoutCard && topology == Topology.Faces;
            Attach(program, ShaderType.VertexShader, source.VertexStage(topology, lamps, handOn));
            Attach(program, ShaderType.FragmentShader, source.FragmentStage(topology, lamps, handOn));
            gl.LinkProgram(program);
            if (gl.GetProgram(program, ProgramPropertyARB.LinkStatus) == 0) throw new InvalidDataException(gl.GetProgramInfoLog(program));
            return new Shader(gl, program, source);
        }
        catch (InvalidDataException failure)
        {
            Log.Error($"Shader \"{name}\": {failure.Message.Trim()}");
            return name == Plain ? null : Find(Plain, topology, lamps);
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
