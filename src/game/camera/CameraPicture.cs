/*
 * Redirects the source camera into a new render target on creation and shows that as this object's
 * material texture.
 */
namespace Clv;

/// <summary>Shows what another camera sees.</summary>
public class CameraPicture : VexelBehavior
{
    public Camera source;
    public int width = 480, height = 320;

    protected override void Create()
    {
        source.target = new RenderTarget { name = source.node.name, width = width, height = height };
        myRenderer.material.texture = source.target;
    }
}
