namespace Clv;

/// <summary>Hides the first pictures of a scene, until everything stands where it should.</summary>
public class Curtain : Behaviour
{
    public int frames = 1, count;

    protected override void AfterRender()
    {
        if (++count >= frames) node.Destroy();
    }
}
