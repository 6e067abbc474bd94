namespace Clv;

/// <summary>The only lake. While it is not in use, it waits high above the river.</summary>
public class RiverworldLake : RiverworldSegment
{
    const float UnusedHeight = 100;

    [Singleton] public static RiverworldLake main;

    public List<Renderer> renderers = [];
    public string pathName = "";

    protected override void Create()
    {
        Show(false);
    }

    /// <summary>Shows or hides the lake. While it is not in use, a tall window would show its houses in the sky.</summary>
    void Show(bool isVisible) => node.GetAllInChildren<Renderer>().ForEach(renderer => renderer.enabled = isVisible);

    public void SetPath(string name)
    {
        pathName = name;
        startpoint = node.Find(name + "_Startpoint");
        endpoint = node.Find(name + "_Endpoint");
        target = node.Find(name + "_Target");
        length = node.Find(name + "_Length").LocalScale.Z;
    }

    public override void Configure()
    {
        base.Configure();
        PreparePath("LakePath");
        SetBaseShaderParameters(renderers);
        Show(true);
    }

    public override void Detach()
    {
        base.Detach();
        node.SetPositionAndRotation(Axis.Up * UnusedHeight, Quaternion.Identity);
        Show(false);
    }
}
