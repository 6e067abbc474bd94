/*
 * Owns the colour and depth storage of a render target and allocates it again when the size
 * changes. Resize has to run before Buffer names a target of its own: until then, and always with
 * 0 samples, it is 0, OpenGL's default framebuffer. One sample gives a colour texture that shaders
 * can read, more give a multisampled renderbuffer.
 */
using Silk.NET.OpenGL;

namespace Engine.Desktop.Rendering;

/// <summary>A target for drawing, with colour, depth, and one or more samples per pixel. With 0 samples it is the window itself.</summary>
sealed class Framebuffer(GL gl, bool halfFloats, int samples)
{
    uint buffer, depthBuffer;

    public int Width { get; private set; }
    public int Height { get; private set; }
    /// <summary>A texture, or a renderbuffer if there are several samples per pixel.</summary>
    public uint ColourBuffer { get; private set; }
    public uint Buffer => buffer;
    public int Samples => samples;
    public bool IsWindow => samples == 0;

    /// <summary>
    /// New storage loses the old content and leaves this framebuffer bound, with scissor, depth
    /// mask and clear colour changed.
    /// </summary>
    public unsafe void Resize(int width, int height)
    {
        width = Math.Max(width, 1);
        height = Math.Max(height, 1);
        // Width and Height start at 0 and the clamped size is at least 1, so the first call always
        // gets past this.
        if (width == Width && height == Height) return;
        Delete();
        (Width, Height) = (width, height);
        if (IsWindow) return;
        buffer = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, buffer);
        var format = halfFloats ? InternalFormat.Rgba16f : InternalFormat.Rgba8;
        if (samples > 1)
        {
            ColourBuffer = gl.GenRenderbuffer();
            gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, ColourBuffer);
            gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)samples, format, (uint)width, (uint)height);
            gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, RenderbufferTarget.Renderbuffer, ColourBuffer);
        }
        else
        {
            ColourBuffer = gl.GenTexture();
            gl.BindTexture(TextureTarget.Texture2D, ColourBuffer);
            gl.TexImage2D(TextureTarget.Texture2D, 0, format, (uint)width, (uint)height, 0, PixelFormat.Rgba, halfFloats ? PixelType.HalfFloat : PixelType.UnsignedByte, null);
            // The default filter expects mipmaps. With only level 0, the texture would be
            // incomplete.
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)GLEnum.Linear);
            gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, ColourBuffer, 0);
        }
        depthBuffer = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, depthBuffer);
        // Depth needs the same sample count as colour, or the framebuffer is incomplete.
        if (samples > 1) gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)samples, InternalFormat.DepthComponent24, (uint)width, (uint)height);
        else gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, InternalFormat.DepthComponent24, (uint)width, (uint)height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, RenderbufferTarget.Renderbuffer, depthBuffer);
        // Clearing obeys the scissor and the depth mask, so both are opened first. New storage has
        // undefined content.
        gl.Scissor(0, 0, (uint)width, (uint)height);
        gl.DepthMask(true);
        gl.ClearColor(0, 0, 0, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
    }

    public void Delete()
    {
        if (buffer == 0) return;
        gl.DeleteFramebuffer(buffer);
        gl.DeleteRenderbuffer(depthBuffer);
        // Textures and renderbuffers have separate names, so this condition must match the one in
        // Resize.
        if (samples > 1) gl.DeleteRenderbuffer(ColourBuffer);
        else gl.DeleteTexture(ColourBuffer);
    }
}
