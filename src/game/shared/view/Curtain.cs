namespace Clv;

/// <summary>Hides the first frames of a scene, until all objects are in place.</summary>
public class Curtain : Behaviour
{
    public int frames = 1, count;

    protected override void AfterRender()
    {
        if (++count >= frames) node.Destroy();
    }
}
