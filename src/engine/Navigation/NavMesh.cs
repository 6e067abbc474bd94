using System.Numerics;

namespace Engine;

/// <summary>A walkable outline whose corners carry heights. Outlines that share (part of) an edge are joined; several meshes may stand apart.</summary>
public class NavMesh : Component
{
    /// <summary>Corners in this node's frame, in order around.</summary>
    public Vector3[] outline = [];
    /// <summary>Bit of the area: 1, 2, 4 ...</summary>
    public int area = 1;
    protected internal override void OnActivated() => Navigation.Add(this);
    protected internal override void OnDeactivated() => Navigation.Remove(this);
}
