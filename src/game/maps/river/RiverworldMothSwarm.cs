namespace Clv;

/// <summary>Moths around a lamp. Each is a line, which the material moves by the values in its vertex colour.</summary>
public class RiverworldMothSwarm : VexelBehavior
{
    public int mothCount = 20;
    public Mesh mesh;
    public Renderer meshFilter;

    protected override void Create()
    {
        mesh = new Mesh { Name = "Moths", Bounds = Bounds.Between(new Vector3(-0.5f), new Vector3(0.5f)) };
        for (int i = 0; i < mothCount; i++)
        {
            var parameters = new Colour(2f * i / mothCount, SharedRandom.Value, SharedRandom.Value, SharedRandom.Value);
            for (int end = 0; end < 2; end++)
            {
                mesh.Positions.Add(Axis.Right);
                mesh.Normals.Add(Axis.Right);
                mesh.Colours.Add(parameters);
                mesh.Uv.Add(new Vector4(end, 0, 0, 0));
            }
        }
        mesh.AddPart(Primitive.Lines, Enumerable.Range(0, 2 * mothCount));
        meshFilter = node.GetOrAdd<Renderer>();
        meshFilter.mesh = mesh;
    }
}
