namespace Clv;

/// <summary>Removes its node after a number of rendered frames.</summary>
public class Curtain : Behaviour
{
    public int frames = 1, count;

    protected override void AfterRender()
    {
        if (++count >= frames) node.Destroy();
    }
}
