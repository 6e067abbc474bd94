namespace Clv;

/// <summary>Turns the meshes that mark the course of a road into invisible trigger volumes.</summary>
public class OverworldRoadmap : VexelBehavior
{
    protected override void Start()
    {
        EventManager.TriggerEvent("enable-input");
        foreach (var part in node.GetSelfAndDescendants(false).Where(n => n.name.StartsWith("Collider")).ToList())
        {
            var renderer = part.Get<Renderer>();
            part.Add(new MeshCollider { mesh = renderer.mesh, trigger = true });
            renderer.enabled = false;
        }
    }
}
