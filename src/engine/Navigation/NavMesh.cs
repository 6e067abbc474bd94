using System.Numerics;

namespace Engine;

/// <summary>A walkable outline whose corners have heights. Outlines that share an edge or a part of one are connected.</summary>
public class NavMesh : Component
{
    /// <summary>Corners in this node's frame, in order around the outline.</summary>
    public Vector3[] outline = [];
    /// <summary>The area as one bit: 1, 2, 4, …</summary>
    public int area = 1;
    protected internal override void OnActivated() => Navigation.Add(this);
    protected internal override void OnDeactivated() => Navigation.Remove(this);
}
