namespace Clv;

/// <summary>Passes the transform of the mirror to the reflecting materials of its node.</summary>
public class MeshReflection : VexelBehavior
{
    public static Node globalReflectionTransform;
    public Node reflectionTransform;
    List<Material> reflectionMaterials;

    protected override void Start()
    {
        reflectionMaterials = myRenderer.Materials.FindAll(m => m.name?.Contains("Reflection") == true);
        // The reflection lies outside the bounds of the object itself.
        myRenderer.neverCulled = true;
    }

    protected override void LateUpdate()
    {
        if (reflectionMaterials.Count == 0) return;
        reflectionTransform = reflectionTransform.OrNull() ?? globalReflectionTransform;
        if (reflectionTransform == null) return;
        foreach (var material in reflectionMaterials)
        {
            material.Set("_World2Reflection", reflectionTransform.ToLocal);
            material.Set("_Reflection2World", reflectionTransform.ToWorld);
        }
    }
}
