using System.Numerics;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Rendering;

/// <summary>Executes draw calls in their order. Successive ones are combined in a <see cref="Batch"/> where possible.</summary>
sealed class DrawBatcher(GL gl, bool isSoftware, DisposalQueue disposalQueue, Textures textures, VisibleLights lights)
{
    readonly Shaders shaders = new(gl, isSoftware);
    readonly ConditionalWeakTable<Mesh, MeshBuffers> meshes = [];
    readonly Batch batch = new(gl);
    readonly HashSet<(string shader, Topology, bool canBatch)> warmedUp = [];
    // The state that everything in the batch shares.
    Material material;
    Topology topology;
    ulong batchLights;

    /// <summary>Software rendering flushes the draw calls whenever they have this many indices.</summary>
    const int FlushThreshold = 20000;
    int unflushedIndices;

    bool is2D;
    Rect area;

    /// <summary>Starts drawing to an area. In 2D there is no depth test: everything is drawn in the order in which it comes.</summary>
    public void Begin(Rect area, bool for2D)
    {
        (this.area, this.is2D) = (area, for2D);
        SetScissor(null);
    }

    public void Draw(in DrawCall drawCall)
    {
        var (mesh, part) = (drawCall.Mesh, drawCall.Part);
        var buffers = GetBuffers(mesh);
        if (part >= buffers.PartCount) return;
        var partTopology = buffers.GetTopology(part);
        if (buffers.GetExpandedMesh(part) is { } expanded)
        {
            (mesh, part) = (expanded, 0);
            buffers = GetBuffers(mesh);
        }
        if (shaders.GetSource(drawCall.Material.shader) is not { } source) return;
        // Fully transparent objects would take time, although they are invisible.
        if (drawCall.Tint.A <= 0 && source.Blending is (Blending.Alpha or Blending.Add)) return;

        bool canBatch = !source.HasCustomTransform && drawCall.Clip == null && Batch.Accepts(mesh);
        bool matchesBatch = drawCall.Material == material && partTopology == topology && BitOperations.PopCount(batchLights | drawCall.Lights) <= VisibleLights.MaxPerObject;
        if (!canBatch || !matchesBatch) Flush();
        if (canBatch)
        {
            (material, topology) = (drawCall.Material, partTopology);
            batchLights |= drawCall.Lights;
            batch.Add(mesh, buffers.GetIndices(part), partTopology, drawCall.Transform, drawCall.Tint);
            return;
        }
        if (is2D) SetScissor(drawCall.Clip);
        if (TryApplyMaterial(drawCall.Material, partTopology, drawCall.Lights, drawCall.Transform, drawCall.Tint)) CountAndFlush(buffers.Draw(mesh, part, partTopology == Topology.Lines));
    }

    /// <summary>Draws with few and with many lights, so that both variants of the shader exist before they are needed.</summary>
    public void WarmUp(in DrawCall drawCall)
    {
        var buffers = GetBuffers(drawCall.Mesh);
        if (!warmedUp.Add((drawCall.Material.shader, buffers.GetTopology(drawCall.Part), Batch.Accepts(drawCall.Mesh)))) return;
        foreach (int variant in VisibleLights.Variants)
        {
            Draw(drawCall with { Lights = (1UL << variant) - 1 });
            Flush();
        }
    }

    MeshBuffers GetBuffers(Mesh mesh)
    {
        if (!meshes.TryGetValue(mesh, out var buffers)) meshes.Add(mesh, buffers = new MeshBuffers(gl, disposalQueue));
        buffers.Read(mesh);
        return buffers;
    }

    /// <summary>Draws the batch.</summary>
    public void Flush()
    {
        if (!batch.IsEmpty)
        {
            if (is2D) SetScissor(null);
            if (TryApplyMaterial(material, topology, batchLights, Matrix4x4.Identity, Colour.White)) CountAndFlush(batch.Draw());
            batch.Clear();
        }
        material = null;
        batchLights = 0;
    }

    /// <summary>Without a GPU, other cores fill the faces. Flushing in portions lets them start while the next draw calls are prepared.</summary>
    void CountAndFlush(int indexCount)
    {
        unflushedIndices += indexCount;
        if (!isSoftware || unflushedIndices < FlushThreshold) return;
        gl.Flush();
        unflushedIndices = 0;
    }

    bool TryApplyMaterial(Material material, Topology topology, ulong lightMask, in Matrix4x4 transform, Colour tint)
    {
        if (shaders.Find(material.shader, topology, VisibleLights.GetVariant(lightMask)) is not { } shader) return false;
        shader.Use();
        SetRenderState(shader);
        shader.SetTransform(transform, tint);
        shader.SetLights(lights.GetUniformRows(lightMask));
        shader.SetUniforms(material, textures);
        return true;
    }

    /// <summary>Restricts drawing to a rectangle, or to the whole area of the camera.</summary>
    void SetScissor(Rect? clip)
    {
        var visibleArea = clip is { } clipArea ? area.Intersection(clipArea) : area;
        int left = (int)MathF.Round(visibleArea.X), bottom = (int)MathF.Round(visibleArea.Y);
        gl.Scissor(left, bottom, (uint)MathF.Max(MathF.Round(visibleArea.Right) - left, 0), (uint)MathF.Max(MathF.Round(visibleArea.Top) - bottom, 0));
    }

    void SetRenderState(Shader shader)
    {
        gl.DepthMask(shader.WritesDepth);
        if (shader.HasHardEdges) gl.Disable(EnableCap.Multisample);
        else gl.Enable(EnableCap.Multisample);
        if (shader.TestsDepth && !is2D) gl.Enable(EnableCap.DepthTest);
        else gl.Disable(EnableCap.DepthTest);
        if (shader.Blending == Blending.None)
        {
            gl.Disable(EnableCap.Blend);
            return;
        }
        gl.Enable(EnableCap.Blend);
        gl.BlendEquation(shader.Blending == Blending.Lighten ? BlendEquationModeEXT.Max : BlendEquationModeEXT.FuncAdd);
        var (source, target) = shader.Blending switch
        {
            Blending.Add => (BlendingFactor.SrcAlpha, BlendingFactor.One),
            Blending.Multiply => (BlendingFactor.DstColor, BlendingFactor.Zero),
            _ => (BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha),
        };
        gl.BlendFuncSeparate(source, target, BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
    }
}
