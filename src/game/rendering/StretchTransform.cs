namespace Clv;

/// <summary>Stretches its node to its target, whatever the distance.</summary>
public class StretchTransform : VexelBehavior
{
    public Node target;
    public Vector3 worldUp = Axis.Up;
    /// <summary>Distance at which the node has its original length.</summary>
    public float restLength = 1;
    public float roll;
    public float stretch = 1;
    Vector3 initialScale;

    protected override void Create() => initialScale = node.LocalScale;

    protected override void LateUpdate()
    {
        stretch = Vector3.Distance(node.Position, target.Position) / restLength;
        TransformUtils.LookAt(node, target.Position, worldUp, roll);
        node.LocalScale = initialScale with { Z = initialScale.Z * stretch };
    }
}
