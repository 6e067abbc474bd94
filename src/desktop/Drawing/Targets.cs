/*
 * Makes a surface for each render target at its first request, in a table that does not keep the
 * target alive.
 */
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Drawing;

/// <summary>The surfaces of all pictures that cameras draw into.</summary>
sealed class Targets(GL gl)
{
    readonly ConditionalWeakTable<RenderTarget, Surface> known = [];

    public Surface Find(RenderTarget target)
    {
        if (!known.TryGetValue(target, out var surface))
        {
            surface = new Surface(gl, target.halfFloats, 1);
            known.Add(target, surface);
        }
        // Done at each request, so that a changed size takes effect.
        surface.Resize(target.width, target.height);
        return surface;
    }
}
