using System.Numerics;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Rendering;

/// <summary>Executes draw calls in their order. Successive small meshes with the same material are drawn together.</summary>
sealed class DrawBatcher(GL gl, bool withoutCard, DisposalQueue retired, Textures textures, VisibleLights lamps)
{
    readonly Shaders shaders = new(gl, withoutCard);
    readonly ConditionalWeakTable<Mesh, MeshBuffers> meshes = [];
    readonly Batch batch = new(gl);
    readonly HashSet<(string shader, Topology, bool joins)> warm = [];
    // The state that everything in the batch shares.
    Material material;
    Topology topology;
    ulong reaching;

    const int Portion = 20000;
    int sent;

    bool flat;
    Rect area;

    /// <summary>Starts drawing to an area. In 2D there is no depth test: everything is drawn in the order in which it comes.</summary>
    public void Begin(Rect area, bool flat)
    {
        (this.area, this.flat) = (area, flat);
        Cut(null);
    }

    public void Draw(in DrawCall drawing)
    {
        var (mesh, part) = (drawing.Mesh, drawing.Part);
        var buffers = Read(mesh);
        if (part >= buffers.Parts) return;
        var ownTopology = buffers.TopologyOf(part);
        if (buffers.SheetsOf(part) is { } sheets)
        {
            (mesh, part) = (sheets, 0);
            buffers = Read(mesh);
        }
        if (shaders.Source(drawing.Material.shader) is not { } source) return;
        // Closed windows of the interface are transparent, but would still take a millisecond each.
        if (drawing.Tint.A <= 0 && source.Blending is (Blending.Alpha or Blending.Add)) return;

        bool joins = !source.Moves && drawing.Clip == null && Batch.Takes(mesh);
        bool alike = drawing.Material == material && ownTopology == topology && BitOperations.PopCount(reaching | drawing.Lamps) <= VisibleLights.Most;
        if (!joins || !alike) Finish();
        if (joins)
        {
            (material, topology) = (drawing.Material, ownTopology);
            reaching |= drawing.Lamps;
            batch.Add(mesh, buffers.IndicesOf(part), ownTopology, drawing.Place, drawing.Tint);
            return;
        }
        if (flat) Cut(drawing.Clip);
        if (Prepare(drawing.Material, ownTopology, drawing.Lamps, drawing.Place, drawing.Tint)) Sent(buffers.Draw(mesh, part, ownTopology == Topology.Lines));
    }

    /// <summary>Draws with few and with many lights, so that both variants of the shader exist before they are needed.</summary>
    public void WarmUp(in DrawCall drawing)
    {
        var buffers = Read(drawing.Mesh);
        if (!warm.Add((drawing.Material.shader, buffers.TopologyOf(drawing.Part), Batch.Takes(drawing.Mesh)))) return;
        foreach (int variant in VisibleLights.Variants)
        {
            Draw(drawing with { Lamps = (1UL << variant) - 1 });
            Finish();
        }
    }

    MeshBuffers Read(Mesh mesh)
    {
        if (!meshes.TryGetValue(mesh, out var buffers)) meshes.Add(mesh, buffers = new MeshBuffers(gl, retired));
        buffers.Read(mesh);
        return buffers;
    }

    /// <summary>Draws the batch.</summary>
    public void Finish()
    {
        if (!batch.IsEmpty)
        {
            if (flat) Cut(null);
            if (Prepare(material, topology, reaching, Matrix4x4.Identity, Colour.White)) Sent(batch.Draw());
            batch.Clear();
        }
        material = null;
        reaching = 0;
    }

    /// <summary>Without a GPU, other cores fill the faces. Flushing in portions lets them start while the next draw calls are prepared.</summary>
    void Sent(int indices)
    {
        sent += indices;
        if (!withoutCard || sent < Portion) return;
        gl.Flush();
        sent = 0;
    }

    bool Prepare(Material material, Topology topology, ulong reaching, in Matrix4x4 place, Colour tint)
    {
        if (shaders.Find(material.shader, topology, VisibleLights.VariantFor(reaching)) is not { } shader) return false;
        shader.Use();
        Blend(shader);
        shader.SetPlace(place, tint);
        shader.SetLamps(lamps.Rows(reaching));
        shader.SetValues(material, textures);
        return true;
    }

    /// <summary>Restricts drawing to a rectangle, or to the whole area of the camera.</summary>
    void Cut(Rect? clip)
    {
        var part = clip is { } cut ? area.Intersection(cut) : area;
        int left = (int)MathF.Round(part.X), bottom = (int)MathF.Round(part.Y);
        gl.Scissor(left, bottom, (uint)MathF.Max(MathF.Round(part.Right) - left, 0), (uint)MathF.Max(MathF.Round(part.Top) - bottom, 0));
    }

    void Blend(Shader shader)
    {
        gl.DepthMask(shader.writesDepth);
        if (shader.hardEdges) gl.Disable(EnableCap.Multisample);
        else gl.Enable(EnableCap.Multisample);
        if (shader.testsDepth && !flat) gl.Enable(EnableCap.DepthTest);
        else gl.Disable(EnableCap.DepthTest);
        if (shader.blending == Blending.None)
        {
            gl.Disable(EnableCap.Blend);
            return;
        }
        gl.Enable(EnableCap.Blend);
        gl.BlendEquation(shader.blending == Blending.Lighten ? BlendEquationModeEXT.Max : BlendEquationModeEXT.FuncAdd);
        var (source, target) = shader.blending switch
        {
            Blending.Add => (BlendingFactor.SrcAlpha, BlendingFactor.One),
            Blending.Multiply => (BlendingFactor.DstColor, BlendingFactor.Zero),
            _ => (BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha),
        };
        gl.BlendFuncSeparate(source, target, BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
    }
}
