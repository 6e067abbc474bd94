/*
 * Wraps a linked program and fills its uniforms for drawing. The constructor asks OpenGL for the
 * active uniforms and remembers their locations, types and defaults, so that SetUniforms can match
 * them with material values by name. World, Tint and Lights are kept apart, because they have
 * setters of their own. The setters write to the program in use, so Use must come before them.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Rendering;

/// <summary><c>Lighten</c> keeps the brighter value of the old and the new colour, for each channel.</summary>
enum Blending { None, Alpha, Add, Multiply, Lighten }

/// <summary>A compiled shader program and its uniforms.</summary>
sealed class Shader
{
    /// <summary>
    /// Unit is the texture unit of a sampler, and -1 for other types. Default stays zero for
    /// samplers and matrices.
    /// </summary>
    readonly record struct Uniform(string Name, int Location, UniformType Type, Vector4 Default, int Unit);

    readonly GL gl;
    readonly uint program;
    readonly List<Uniform> uniforms = [];
    readonly int worldLocation, tintLocation, lightsLocation;

    public readonly Blending Blending;
    public readonly bool WritesDepth, TestsDepth, HasHardEdges;

    public unsafe Shader(GL gl, uint program, ShaderSource source)
    {
        this.gl = gl;
        this.program = program;
        Blending = source.Blending;
        WritesDepth = source.WritesDepth;
        TestsDepth = source.TestsDepth;
        HasHardEdges = source.HasHardEdges;
        worldLocation = gl.GetUniformLocation(program, "World");
        tintLocation = gl.GetUniformLocation(program, "Tint");
        lightsLocation = gl.GetUniformLocation(program, "Lights");
        // Uniform1 below acts on the program in use.
        gl.UseProgram(program);
        gl.GetProgram(program, ProgramPropertyARB.ActiveUniforms, out int count);
        int textureUnitCount = 0;
        for (uint i = 0; i < count; i++)
        {
            string name = gl.GetActiveUniform(program, i, out _, out UniformType type);
            int location = gl.GetUniformLocation(program, name);
            // Locations are compared instead of names, because OpenGL reports an array as
            // "Lights[0]". Uniforms in blocks have no location, and give -1.
            if (location < 0 || location == worldLocation || location == tintLocation || location == lightsLocation) continue;
            var initial = Vector4.Zero;
            int unit = -1;
            // Samplers get units 0, 1, 2 and so on. The program stores them, so once is enough.
            // Matrices are not read: their 16 floats would overflow the four of the vector.
            if (type == UniformType.Sampler2D) gl.Uniform1(location, unit = textureUnitCount++);
            else if (type != UniformType.FloatMat4) gl.GetUniform(program, location, (float*)&initial);
            uniforms.Add(new Uniform(name, location, type, initial, unit));
        }
    }

    public void Use() => gl.UseProgram(program);

    public unsafe void SetTransform(in Matrix4x4 world, Colour tint)
    {
        gl.Uniform4(tintLocation, tint.R, tint.G, tint.B, tint.A);
        // Needs no transposition: a Matrix4x4 has its translation in floats 12 to 14, which GLSL
        // reads as the fourth column.
        fixed (Matrix4x4* m = &world) gl.UniformMatrix4(worldLocation, 1, false, (float*)m);
    }

    public void SetLights(ReadOnlySpan<Vector4> rows)
    {
        // OpenGL ignores rows past the end of the shader's array, so the span may be longer.
        if (lightsLocation >= 0) gl.Uniform4(lightsLocation, MemoryMarshal.Cast<Vector4, float>(rows));
    }

    /// <summary>Sets each uniform to the value of the material, otherwise to the global value, otherwise to the shader's default.</summary>
    public unsafe void SetUniforms(Material material, Textures textures)
    {
        // Uniforms without a value are written, too: the program would otherwise keep those of the
        // last material.
        foreach (var uniform in uniforms)
        {
            var value = material.Values.GetValueOrDefault(uniform.Name) ?? Material.Global.Values.GetValueOrDefault(uniform.Name);
            var v = value?.Vector ?? uniform.Default;
            switch (uniform.Type)
            {
                case UniformType.Float: gl.Uniform1(uniform.Location, v.X); break;
                case UniformType.FloatVec2: gl.Uniform2(uniform.Location, v.X, v.Y); break;
                case UniformType.FloatVec3: gl.Uniform3(uniform.Location, v.X, v.Y, v.Z); break;
                case UniformType.FloatVec4: gl.Uniform4(uniform.Location, v.X, v.Y, v.Z, v.W); break;
                case UniformType.FloatMat4:
                    var m = value?.Matrix ?? Matrix4x4.Identity;
                    gl.UniformMatrix4(uniform.Location, 1, false, (float*)&m);
                    break;
                case UniformType.Sampler2D: textures.Bind(uniform.Unit, value?.Texture); break;
            }
        }
    }
}
