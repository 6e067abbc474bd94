using Silk.NET.OpenGL;

namespace Engine.Desktop.Drawing;

/// <summary>All shaders by name, compiled at their first use, anew for each shape and number of lamps.</summary>
sealed class Shaders(GL gl, bool withoutCard)
{
    const string Plain = "Solid";
    readonly Dictionary<(string name, Shape shape, int lamps), Shader> made = [];

    public Shader Find(string name, Shape shape, int lamps)
    {
        name ??= Plain;
        if (made.TryGetValue((name, shape, lamps), out var known)) return known;
        if (lamps == 0) return made[(name, shape, 0)] = Make(name, shape, 0);
        // What asks for no light under one lamp is the same under all.
        var one = lamps == 1 ? Make(name, shape, 1) : Find(name, shape, 1);
        return made[(name, shape, lamps)] = lamps == 1 || one is not { IsLit: true } ? one : Make(name, shape, lamps);
    }

    Shader Make(string name, Shape shape, int lamps)
    {
        try
        {
            var source = new ShaderSource(name);
            uint program = gl.CreateProgram();
            // It pays where faces are large. Figures and lines have almost more corners than points.
            bool handOn = withoutCard && shape == Shape.Faces;
            Attach(program, ShaderType.VertexShader, source.ForCorners(shape, lamps, handOn));
            Attach(program, ShaderType.FragmentShader, source.ForPoints(shape, lamps, handOn));
            gl.LinkProgram(program);
            if (gl.GetProgram(program, ProgramPropertyARB.LinkStatus) == 0) throw new InvalidDataException(gl.GetProgramInfoLog(program));
            return new Shader(gl, program, source);
        }
        catch (Exception failure) when (failure is IOException or InvalidDataException or ArgumentException)
        {
            Log.Error($"Shader \"{name}\": {failure.Message.Trim()}");
            return name == Plain ? null : Find(Plain, shape, lamps);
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
