namespace Clv;

/// <summary>Removes the node of a camera after the camera has rendered a number of frames.</summary>
public class Curtain : Behaviour
{
    public int frames = 1, count;

    protected override void AfterRender()
    {
        if (++count >= frames) node.Destroy();
    }
}
