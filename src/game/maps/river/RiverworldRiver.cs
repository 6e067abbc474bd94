namespace Clv;

/// <summary>A segment of the river between two banks. It is copied from a template, and destroyed when the boat has left it behind.</summary>
public class RiverworldRiver : RiverworldSegment
{
    public List<Renderer> renderers = [];

    protected override void Create()
    {
        startpoint = node.Find("Startpoint");
        endpoint = node.Find("Endpoint");
        target = node.Find("Target");
        length = node.Find("Length").LocalScale.Z;
    }

    public override void Configure()
    {
        base.Configure();
        PreparePath("RiverPath");
        renderers = node.GetAllInChildren<Renderer>();
        SetBaseShaderParameters(renderers);
    }

    public override void Detach()
    {
        base.Detach();
        node.Destroy();
    }
}
