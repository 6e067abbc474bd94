using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Rendering;

/// <summary>Buffers and textures whose owners are gone. The collector runs elsewhere, so the painter deletes them.</summary>
sealed class DisposalQueue(GL gl)
{
    readonly ConcurrentQueue<(uint array, uint vertices, uint indices)> meshes = [];
    readonly ConcurrentQueue<uint> textures = [];

    public void Add(uint array, uint vertices, uint indices) => meshes.Enqueue((array, vertices, indices));
    public void AddTexture(uint texture) => textures.Enqueue(texture);

    public void Delete()
    {
        while (meshes.TryDequeue(out var mesh))
        {
            gl.DeleteVertexArray(mesh.array);
            gl.DeleteBuffer(mesh.vertices);
            gl.DeleteBuffer(mesh.indices);
        }
        while (textures.TryDequeue(out uint texture)) gl.DeleteTexture(texture);
    }
}
