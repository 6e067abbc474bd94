/*
 * Keeps a pair of framebuffers for each render target, creates it on first use and replaces it
 * when the number of samples changes. Find gives the buffer to draw into, and ResolveTexture the
 * texture to read, after copying multisampled pixels to a plain buffer. Both rely on GetBuffers,
 * which also fits the pair to the target's size. The table holds its keys weakly, so a pair does
 * not outlive its target for long.
 */
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Rendering;

/// <summary>The framebuffers of all textures that cameras draw into.</summary>
sealed class RenderTargets(GL gl, DisposalQueue disposalQueue)
{
    /// <summary>The framebuffer to draw into, and the one whose texture shaders read. Without multisampling, both are the same.</summary>
    sealed class Buffers(DisposalQueue disposalQueue, Framebuffer drawn, Framebuffer resolved)
    {
        public readonly Framebuffer Drawn = drawn, Resolved = resolved;

        /// <summary>
        /// Finalisers run on a thread without the OpenGL context, so the framebuffers are only
        /// queued here. A shared one is queued once.
        /// </summary>
        ~Buffers()
        {
            disposalQueue.AddFramebuffer(Drawn);
            if (Resolved != Drawn) disposalQueue.AddFramebuffer(Resolved);
        }
    }

    readonly ConditionalWeakTable<RenderTarget, Buffers> buffers = [];

    /// <summary>Samples per pixel of antialiased targets.</summary>
    public int Samples { get; set; } = 1;

    public Framebuffer Find(RenderTarget target) => GetBuffers(target).Drawn;

    Buffers GetBuffers(RenderTarget target)
    {
        // With Samples at 4, an antialiased target gets a drawn buffer with 4 samples and a
        // resolved one with 1. A replaced pair is left to its finaliser.
        int samples = target.IsAntialiased ? Samples : 1;
        if (!buffers.TryGetValue(target, out var pair) || pair.Drawn.Samples != samples)
        {
            var drawn = new Framebuffer(gl, target.HalfFloats, samples);
            pair = new Buffers(disposalQueue, drawn, samples == 1 ? drawn : new Framebuffer(gl, target.HalfFloats, 1));
            buffers.AddOrUpdate(target, pair);
        }
        pair.Drawn.Resize(target.Width, target.Height);
        if (pair.Resolved != pair.Drawn) pair.Resolved.Resize(target.Width, target.Height);
        return pair;
    }

    /// <summary>Returns the current content of a target as a texture.</summary>
    public uint ResolveTexture(RenderTarget target)
    {
        // The blit changes the bindings, so this buffer is bound again at the end, for both
        // reading and drawing.
        int boundFramebuffer = gl.GetInteger(GetPName.DrawFramebufferBinding);
        var pair = GetBuffers(target);
        if (pair.Resolved != pair.Drawn)
        {
            // The scissor test would clip the blit.
            gl.Disable(EnableCap.ScissorTest);
            gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, pair.Drawn.Buffer);
            gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, pair.Resolved.Buffer);
            gl.BlitFramebuffer(0, 0, target.Width, target.Height, 0, 0, target.Width, target.Height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
            gl.Enable(EnableCap.ScissorTest);
        }
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, (uint)boundFramebuffer);
        return pair.Resolved.ColourBuffer;
    }
}
