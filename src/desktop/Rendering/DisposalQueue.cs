/*
 * Finalisers add the names of meshes and textures, and whole framebuffers, from their thread;
 * Delete later empties the queues on the render thread. The concurrent queues let both happen at
 * once without a lock.
 */
using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Rendering;

/// <summary>GPU resources of finalised objects. Finalisers run on their own thread, but only the render thread may delete them.</summary>
sealed class DisposalQueue(GL gl)
{
    readonly ConcurrentQueue<(uint array, uint vertices, uint indices)> meshes = [];
    readonly ConcurrentQueue<uint> textures = [];
    readonly ConcurrentQueue<Framebuffer> framebuffers = [];

    public void AddMesh(uint array, uint vertices, uint indices) => meshes.Enqueue((array, vertices, indices));
    public void AddTexture(uint texture) => textures.Enqueue(texture);
    public void AddFramebuffer(Framebuffer framebuffer) => framebuffers.Enqueue(framebuffer);

    /// <summary>
    /// Must be called on the render thread. Whatever is added after a queue was found empty waits
    /// for the next call.
    /// </summary>
    public void Delete()
    {
        while (meshes.TryDequeue(out var mesh))
        {
            gl.DeleteVertexArray(mesh.array);
            gl.DeleteBuffer(mesh.vertices);
            gl.DeleteBuffer(mesh.indices);
        }
        while (textures.TryDequeue(out uint texture)) gl.DeleteTexture(texture);
        while (framebuffers.TryDequeue(out var framebuffer)) framebuffer.Delete();
    }
}
