namespace Clv;

public class MuseumParkingStars : VexelBehavior
{
    public int starCount = 12000;
    /// <summary>How far away they are.</summary>
    public float starOffset = 1000;

    protected override void Start()
    {
        var mesh = StarBand.CreateMesh(starCount, starOffset);
        // Whatever is below it shows the same ones.
        foreach (var picture in node.GetAllInChildren<Renderer>()) (picture.mesh, picture.neverCulled) = (mesh, true);
    }
}
