namespace Clv;

/// <summary>Displays another camera's image on this object.</summary>
public class CameraFeed : VexelBehavior
{
    public Camera source;
    public int width = 480, height = 320;
    /// <summary>For images that fade over many frames: with integer colours, they would never become completely black.</summary>
    public bool halfFloats;

    protected override void Create()
    {
        source.target = new RenderTarget { Name = source.node.name, Width = width, Height = height, HalfFloats = halfFloats };
        myRenderer.material.texture = source.target;
    }
}
