namespace Clv;

/// <summary>A band of stars that goes once round everything.</summary>
public class MuseumParkingStars : VexelBehavior
{
    public int starCount = 12000;
    /// <summary>How far away they are.</summary>
    public float starOffset = 1000;

    protected override void Start()
    {
        var mesh = new Mesh { name = "Stars" };
        for (int i = 0; i < starCount; i++)
        {
            float spread = MathF.Pow(Chance.Value, 3) * (Chance.Value < 0.5f ? -1 : 1), stray = (2 * Chance.Value - 1) * 0.025f;
            var turn = Turns.Around(Axis.Right, Chance.Value * 360) * Turns.Around(Axis.Up, (spread + stray) * 25);
            mesh.positions.Add(turn.Times(Axis.Forward * starOffset));
            float grey = Chance.Range(0.25f, 1);
            mesh.colours.Add(new Colour(grey, grey, grey, grey));
        }
        mesh.AddPart(Primitive.Points, Enumerable.Range(0, starCount));
        mesh.Changed();
        // Whatever is below it shows the same ones.
        foreach (var picture in node.GetAllBelow<Renderer>()) (picture.mesh, picture.neverCulled) = (mesh, true);
    }
}
