namespace Clv;

/// <summary>Shows what another camera sees.</summary>
public class CameraFeed : VexelBehavior
{
    public Camera source;
    public int width = 480, height = 320;
    /// <summary>For pictures that stay and fade: whole numbers would never get dark.</summary>
    public bool halfFloats;

    protected override void Create()
    {
        source.target = new RenderTarget { name = source.node.name, width = width, height = height, halfFloats = halfFloats };
        myRenderer.material.texture = source.target;
    }
}
