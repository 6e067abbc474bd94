using System.Numerics;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Rendering;

/// <summary>Draws each frame with OpenGL.</summary>
public sealed class OpenGLRenderer : IRenderBackend
{
    /// <summary>Largest number of samples per pixel.</summary>
    const int MaxSamples = 4;

    readonly GL gl;
    readonly DisposalQueue disposalQueue;
    readonly RenderTargets targets;
    readonly VisibleLights lights = new();
    readonly DrawBatcher batcher;
    readonly DrawList drawList = new();
    readonly Material defaultMaterial = new("Picture", "Picture");
    readonly Mesh quad = CreateQuad();
    readonly Framebuffer resolved, thumbnail;
    Framebuffer screen;
    bool hasDrawn;

    /// <summary>False for llvmpipe, which renders on the processor.</summary>
    public bool HasGpu { get; }

    public OpenGLRenderer(GL gl)
    {
        this.gl = gl;
        Devices.Display.Graphics = gl.GetStringS(StringName.Renderer) ?? "";
        Devices.Display.GraphicsVersion = gl.GetStringS(StringName.Version) ?? "";
        disposalQueue = new DisposalQueue(gl);
        // Virtual machines may support only one sample per pixel.
        int samples = Math.Clamp(gl.GetInteger(GLEnum.MaxSamples), 1, MaxSamples);
        targets = new RenderTargets(gl, disposalQueue) { Samples = samples };
        HasGpu = !Devices.Display.Graphics.Contains("llvmpipe");
        if (!HasGpu) AllocatorSettings.Apply();
        batcher = new DrawBatcher(gl, !HasGpu, disposalQueue, new Textures(gl, disposalQueue, targets), lights);
        screen = new Framebuffer(gl, false, samples);
        resolved = new Framebuffer(gl, false, 1);
        thumbnail = new Framebuffer(gl, false, 1);
        gl.Enable(EnableCap.ScissorTest);
        gl.DepthFunc(DepthFunction.Lequal);
        // Constant values of attributes that a mesh does not have: no normal, white, no texture coordinates.
        gl.VertexAttrib3(1, 0, 0, 0);
        gl.VertexAttrib4(2, 1, 1, 1, 1);
        gl.VertexAttrib4(3, 0, 0, 0, 0);
        gl.VertexAttrib4(4, 0, 0, 0, 0);
        // Constant values for the other end of a line.
        gl.VertexAttrib4(7, 1, 1, 1, 1);
        gl.VertexAttrib4(8, 0, 0, 0, 0);
        gl.VertexAttrib4(9, 0, 0, 0, 0);
    }

    /// <summary>Gives up multisampling for speed. Lines stay smooth, because they have soft edges of their own.</summary>
    public void DropMultisampling()
    {
        if (screen.Samples <= 1) return;
        screen.Delete();
        screen = new Framebuffer(gl, false, 0);
        screen.Resize(Devices.Display.Width, Devices.Display.Height);
        targets.Samples = 1;
    }

    static Mesh CreateQuad()
    {
        var mesh = new Mesh { Name = "Sheet" };
        foreach (var corner in (ReadOnlySpan<Vector2>)[new(0, 0), new(1, 0), new(1, 1), new(0, 1)])
        {
            mesh.Positions.Add(new Vector3(corner, 0));
            mesh.Uv.Add(new Vector4(corner, 0, 0));
        }
        mesh.AddPart(Primitive.Quads, 0, 1, 2, 3);
        return mesh;
    }

    public void BeginFrame()
    {
        disposalQueue.Delete();
        screen.Resize(Devices.Display.Width, Devices.Display.Height);
        hasDrawn = false;
    }

    public void Draw(Camera camera, IReadOnlyList<Renderer> visible)
    {
        if (camera.target == null && !hasDrawn) PrepareScreen(camera);
        Draw(camera, visible, camera.target == null ? screen : targets.Find(camera.target), camera.PixelRect);
    }

    void Draw(Camera camera, IReadOnlyList<Renderer> visible, Framebuffer framebuffer, Rect area)
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer.Buffer);
        gl.Viewport((int)area.X, (int)area.Y, (uint)MathF.Max(area.Width, 1), (uint)MathF.Max(area.Height, 1));
        batcher.Begin(area, camera.is2D);
        Clear(camera);
        CameraUniforms.Set(camera, area.Width, area.Height);
        lights.Collect(camera);
        CollectDrawCalls(camera, visible);
        foreach (ref readonly var drawCall in drawList.All) batcher.Draw(drawCall);
        batcher.Flush();
        drawList.Clear();
    }

    /// <summary>Prepares the screen for the first camera of a frame. If it draws over the last frame, the screen has to be a framebuffer, because windows do not keep their content.</summary>
    void PrepareScreen(Camera first)
    {
        hasDrawn = true;
        bool keepsLastFrame = !first.is2D && (first.clearMode != ClearMode.Colour || first.PixelRect.Size != new Vector2(screen.Width, screen.Height));
        if (screen.Samples <= 1 && screen.IsWindow == keepsLastFrame)
        {
            var oldScreen = screen;
            screen = new Framebuffer(gl, false, keepsLastFrame ? 1 : 0);
            screen.Resize(oldScreen.Width, oldScreen.Height);
            if (keepsLastFrame) Copy(oldScreen, screen.Buffer, oldScreen.Width, oldScreen.Height);
            oldScreen.Delete();
        }
        if (first.is2D) ClearToBlack();
    }

    void Clear(Camera camera)
    {
        if (camera.clearMode == ClearMode.Nothing) return;
        gl.DepthMask(true);
        var c = camera.background;
        gl.ClearColor(c.R, c.G, c.B, c.A);
        gl.Clear(camera.clearMode == ClearMode.Colour ? ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit : ClearBufferMask.DepthBufferBit);
    }

    void CollectDrawCalls(Camera camera, IReadOnlyList<Renderer> visible)
    {
        var forward = camera.node.Forward;
        // A camera with a negative near distance also sees what lies behind it.
        var viewPosition = camera.node.Position + forward * MathF.Min(camera.near, 0);
        foreach (var renderer in visible)
        {
            if (renderer.mesh == null) continue;
            var box = renderer.Bounds;
            float distance = camera.is2D ? 0 : Vector3.Dot(box.Centre - viewPosition, forward);
            ulong lightMask = lights.FindReaching(box);
            for (int part = 0; part < renderer.mesh.Parts.Count; part++)
            {
                var material = GetMaterial(renderer, part);
                if (material != null) drawList.Add(new DrawCall(renderer.mesh, part, material, renderer.node.ToWorld, renderer.FinalTint, lightMask, renderer.Clip), distance);
            }
        }
        foreach (var (mesh, transform, material, layer, singlePart) in Cameras.ImmediateMeshes)
        {
            if (camera.is2D || (camera.mask & 1 << layer) == 0 || material == null) continue;
            for (int part = singlePart ?? 0; part < (singlePart + 1 ?? mesh.Parts.Count); part++)
                drawList.Add(new DrawCall(mesh, part, material, transform, Colour.White, lights.FindReaching(mesh.Bounds.Transformed(transform))), Vector3.Dot(transform.Translation - viewPosition, forward));
        }
        drawList.Sort();
    }

    /// <summary>Parts without a material of their own use the last one.</summary>
    static Material GetMaterial(Renderer renderer, int part)
    {
        var materials = renderer.SharedMaterials;
        return part < materials.Count ? materials[part] : materials.Count > 0 ? materials[^1] : null;
    }

    /// <summary>Compiles the shaders of all meshes in the scene, visible or not. Later, each of them would delay a frame.</summary>
    public void WarmUp()
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, screen.Buffer);
        // An empty area, so that none of it is visible.
        batcher.Begin(default, false);
        foreach (var renderer in Stage.FindAll<Renderer>(true))
            for (int part = 0; part < (renderer.mesh?.Parts.Count ?? 0); part++)
                if (renderer.mesh.Parts[part].Indices.Count > 0 && GetMaterial(renderer, part) is { } material)
                    batcher.WarmUp(new DrawCall(renderer.mesh, part, material, Matrix4x4.Identity, Colour.White));
    }

    public void DrawOnTop(IReadOnlyList<OverlayImage> images)
    {
        if (!hasDrawn) ClearToBlack();
        if (images.Count == 0) return;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, screen.Buffer);
        gl.Viewport(0, 0, (uint)screen.Width, (uint)screen.Height);
        batcher.Begin(new Rect(0, 0, screen.Width, screen.Height), true);
        CameraUniforms.SetForPixels(screen.Width, screen.Height);
        foreach (var image in images)
        {
            var material = image.Material ?? defaultMaterial;
            if (image.Texture != null || material == defaultMaterial) material.texture = image.Texture;
            var area = image.Area;
            batcher.Draw(new DrawCall(quad, 0, material, Matrix4x4.CreateScale(area.Width, area.Height, 1) * Matrix4x4.CreateTranslation(area.X, area.Y, 0), image.Tint));
        }
        batcher.Flush();
    }

    /// <summary>Clears the screen, so that the last frame does not remain.</summary>
    void ClearToBlack()
    {
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, screen.Buffer);
        gl.Scissor(0, 0, (uint)screen.Width, (uint)screen.Height);
        gl.ClearColor(0, 0, 0, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    /// <summary>Copies the finished frame to the window, unless it was drawn there.</summary>
    public void Present(int width, int height)
    {
        if (!screen.IsWindow) Copy(screen, 0, width, height);
    }

    void Copy(Framebuffer source, uint targetBuffer, int width, int height)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, source.Buffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, targetBuffer);
        gl.Scissor(0, 0, (uint)width, (uint)height);
        gl.BlitFramebuffer(0, 0, source.Width, source.Height, 0, 0, width, height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
    }

    /// <summary>Draws the cameras once more, in a small size, without changing the frame.</summary>
    public byte[] RenderThumbnail(IReadOnlyList<Camera> cameras, int width, int height)
    {
        thumbnail.Resize(width, height);
        foreach (var camera in cameras)
        {
            var viewport = camera.viewport;
            Draw(camera, Cameras.GetVisible(camera), thumbnail, new Rect(viewport.X * width, viewport.Y * height, viewport.Width * width, viewport.Height * height));
        }
        return ReadPixels(thumbnail);
    }

    byte[] ReadPixels(Framebuffer framebuffer)
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, framebuffer.Buffer);
        var pixels = new byte[framebuffer.Width * framebuffer.Height * 4];
        gl.ReadPixels<byte>(0, 0, (uint)framebuffer.Width, (uint)framebuffer.Height, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);
        return pixels;
    }

    /// <summary>Returns the finished frame: four bytes per pixel, starting with the lowest row.</summary>
    public byte[] Read()
    {
        resolved.Resize(screen.Width, screen.Height);
        Copy(screen, resolved.Buffer, screen.Width, screen.Height);
        return ReadPixels(resolved);
    }
}
