namespace Clv;

/// <summary>A tear in the drawing.</summary>
public class ZaveriRip : ZaveriView
{
    protected override void Start()
    {
        eye.node.Position = new Vector3(0, 5, 10);
        eye.node.Euler = new Vector3(23, Back, 0);
        eye.fieldOfView = 20;
        Fog(0, 20);
    }
}
