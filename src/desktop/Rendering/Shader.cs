using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Rendering;

/// <summary><c>Lighten</c> keeps the brighter one of the old and the new colour.</summary>
enum Blending { None, Alpha, Add, Multiply, Lighten }

/// <summary>A compiled shader program and its uniforms.</summary>
sealed class Shader
{
    readonly record struct Value(string Name, int Location, UniformType Type, Vector4 Default, int Unit);

    readonly GL gl;
    readonly uint program;
    readonly List<Value> values = [];
    readonly int worldLocation, tintLocation, lightsLocation;

    public readonly Blending blending;
    public readonly bool writesDepth, testsDepth, hardEdges;

    public unsafe Shader(GL gl, uint program, ShaderSource source)
    {
        this.gl = gl;
        this.program = program;
        blending = source.Blending;
        writesDepth = source.WritesDepth;
        testsDepth = source.TestsDepth;
        hardEdges = source.HardEdges;
        worldLocation = gl.GetUniformLocation(program, "World");
        tintLocation = gl.GetUniformLocation(program, "Tint");
        lightsLocation = gl.GetUniformLocation(program, "Lights");
        gl.UseProgram(program);
        gl.GetProgram(program, ProgramPropertyARB.ActiveUniforms, out int count);
        int units = 0;
        for (uint i = 0; i < count; i++)
        {
            string name = gl.GetActiveUniform(program, i, out _, out UniformType type);
            int location = gl.GetUniformLocation(program, name);
            if (location < 0 || location == worldLocation || location == tintLocation || location == lightsLocation) continue;
            var initial = Vector4.Zero;
            int unit = -1;
            if (type == UniformType.Sampler2D) gl.Uniform1(location, unit = units++);
            else if (type != UniformType.FloatMat4) gl.GetUniform(program, location, (float*)&initial);
            values.Add(new Value(name, location, type, initial, unit));
        }
    }

    public void Use() => gl.UseProgram(program);

    public unsafe void SetTransform(in Matrix4x4 world, Colour tint)
    {
        gl.Uniform4(tintLocation, tint.R, tint.G, tint.B, tint.A);
        fixed (Matrix4x4* m = &world) gl.UniformMatrix4(worldLocation, 1, false, (float*)m);
    }

    public void SetLights(ReadOnlySpan<Vector4> rows)
    {
        if (lightsLocation >= 0) gl.Uniform4(lightsLocation, MemoryMarshal.Cast<Vector4, float>(rows));
    }

    /// <summary>Sets all uniforms to the values of the material, otherwise to the global ones, otherwise to the shader's defaults.</summary>
    public unsafe void SetValues(Material material, Textures textures)
    {
        foreach (var value in values)
        {
            var given = material.Values.GetValueOrDefault(value.Name) ?? Material.Global.Values.GetValueOrDefault(value.Name);
            var v = given?.Vector ?? value.Default;
            switch (value.Type)
            {
                case UniformType.Float: gl.Uniform1(value.Location, v.X); break;
                case UniformType.FloatVec2: gl.Uniform2(value.Location, v.X, v.Y); break;
                case UniformType.FloatVec3: gl.Uniform3(value.Location, v.X, v.Y, v.Z); break;
                case UniformType.FloatVec4: gl.Uniform4(value.Location, v.X, v.Y, v.Z, v.W); break;
                case UniformType.FloatMat4:
                    var m = given?.Matrix ?? Matrix4x4.Identity;
                    gl.UniformMatrix4(value.Location, 1, false, (float*)&m);
                    break;
                case UniformType.Sampler2D: textures.Bind(value.Unit, given?.Texture); break;
            }
        }
    }
}
