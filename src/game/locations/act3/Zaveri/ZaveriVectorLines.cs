namespace Clv;

/// <summary>Makes the beam draw the lines of a mesh one after the other. Removes its faces, which the beam cannot draw.</summary>
public class ZaveriVectorLines : VexelBehavior
{
    const string BeamShader = "ZaveriBeam";

    protected override void Start()
    {
        var mesh = myRenderer.mesh;
        if (mesh == null) return;
        foreach (var part in mesh.Parts)
            if (part.Primitive is Primitive.Triangles or Primitive.Quads) part.Indices.Clear();
        if (!myRenderer.SharedMaterials.All(m => m.shader == BeamShader)) myRenderer.SetSharedMaterials(Resources.Find<Material>(BeamShader));

        float distance = 0;
        mesh.Uv.Clear();
        for (int i = 0; i < mesh.Positions.Count; i++)
        {
            if (i > 0) distance += Vector3.Distance(mesh.Positions[i - 1], mesh.Positions[i]);
            mesh.Uv.Add(new Vector4(distance, 0.5f, 0, 0));
        }
        mesh.MarkChanged(false);
    }
}
