using Silk.NET.OpenGL;

namespace Engine.Desktop.Drawing;

/// <summary>All shaders by name, compiled at their first use. Lines and points get a stage of their own that gives them width.</summary>
sealed class Shaders(GL gl)
{
    const string Plain = "Solid";
    readonly Dictionary<(string name, Shape shape), Shader> made = [];

    public Shader Find(string name, Shape shape)
    {
        if (made.TryGetValue((name ?? Plain, shape), out var known)) return known;
        return made[(name ?? Plain, shape)] = Make(name ?? Plain, shape);
    }

    Shader Make(string name, Shape shape)
    {
        try
        {
            var source = new ShaderSource(name);
            uint program = gl.CreateProgram();
            string wide = shape switch { Shape.Lines => "LINES", Shape.Points => "POINTS", _ => null };
            Attach(program, ShaderType.VertexShader, source.For("VERTEX", wide));
            if (wide != null) Attach(program, ShaderType.GeometryShader, source.For("GEOMETRY", wide));
            Attach(program, ShaderType.FragmentShader, source.For("FRAGMENT", wide));
            gl.LinkProgram(program);
            if (gl.GetProgram(program, ProgramPropertyARB.LinkStatus) == 0) throw new InvalidDataException(gl.GetProgramInfoLog(program));
            return new Shader(gl, program, source);
        }
        catch (Exception failure) when (failure is IOException or InvalidDataException or ArgumentException)
        {
            Log.Error($"Shader \"{name}\": {failure.Message.Trim()}");
            return name == Plain ? null : Find(Plain, shape);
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
