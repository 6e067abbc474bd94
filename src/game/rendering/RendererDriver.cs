namespace Clv;

public enum RendererDriverPropertyType { Float, Vector, Color }

public class RendererDriverInput
{
    public Node gameObject;
    public RendererDriverPropertyType propertyType;
    public string propertyName = "";
}

/// <summary>Copies a material property and the visibility of another node's renderer to its own. Drivers that depend on a driven node are updated in the same frame.</summary>
public class RendererDriver : VexelBehavior
{
    /// <summary>Type of its own property. Only used without an input node.</summary>
    public RendererDriverPropertyType propertyType;
    public string propertyName = "";
    public RendererDriverInput input = new();
    public bool inheritVisibility = true;
    public readonly List<RendererDriver> children = [];
    /// <summary>Whether another driver updates this one.</summary>
    public bool isChild;

    protected override void Start()
    {
        if (!input.gameObject.Exists() || input.gameObject.GetAll<RendererDriver>().Find(DrivesInput) is not { } leader) return;
        leader.children.Add(this);
        isChild = true;
    }

    protected override void OnDestroyed()
    {
        if (!input.gameObject.Exists()) return;
        foreach (var leader in input.gameObject.GetAll<RendererDriver>())
            if (DrivesInput(leader)) leader.children.Remove(this);
    }

    bool DrivesInput(RendererDriver other) => other.propertyName == input.propertyName;

    protected override void LateUpdate()
    {
        if (isChild) return;
        bool hasInput = input.gameObject.Exists();
        var source = hasInput ? input.gameObject.Get<Renderer>() : myRenderer;
        if (inheritVisibility) ApplyEnabled(source.enabled);
        string sourceProperty = hasInput ? input.propertyName : propertyName;
        if (sourceProperty == "" || propertyName == "") return;
        switch (hasInput ? input.propertyType : propertyType)
        {
            case RendererDriverPropertyType.Float: ApplyFloatProperty(source.material.GetFloat(sourceProperty)); break;
            case RendererDriverPropertyType.Vector: ApplyVectorProperty(source.material.GetVector(sourceProperty)); break;
            case RendererDriverPropertyType.Color: ApplyColorProperty(source.material.GetColour(sourceProperty)); break;
        }
    }

    public virtual void ApplyEnabled(bool v)
    {
        myRenderer.enabled = v;
        foreach (var child in children) child.ApplyEnabled(v);
    }

    public virtual void ApplyFloatProperty(float v)
    {
        myRenderer.material.Set(propertyName, FilterFloatProperty(v));
        foreach (var child in children) child.ApplyFloatProperty(v);
    }

    public virtual void ApplyVectorProperty(Vector4 v)
    {
        myRenderer.material.Set(propertyName, FilterVectorProperty(v));
        foreach (var child in children) child.ApplyVectorProperty(v);
    }

    public virtual void ApplyColorProperty(Colour v)
    {
        myRenderer.material.Set(propertyName, FilterColorProperty(v));
        foreach (var child in children) child.ApplyColorProperty(v);
    }

    // Subclasses override these to change the value for their own material. Their children receive the unchanged value.
    public virtual float FilterFloatProperty(float v) => v;
    public virtual Vector4 FilterVectorProperty(Vector4 v) => v;
    public virtual Colour FilterColorProperty(Colour v) => v;
}
