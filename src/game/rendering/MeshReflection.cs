namespace Clv;

/// <summary>Tells the reflecting materials of its node where the mirror stands.</summary>
public class MeshReflection : VexelBehavior
{
    public static Node globalReflectionTransform;
    public Node reflectionTransform;
    List<Material> reflectionMaterials;

    protected override void Start()
    {
        reflectionMaterials = myRenderer.Materials.FindAll(m => m.name?.Contains("Reflection") == true);
        // The picture in the mirror lies outside of the thing itself.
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
