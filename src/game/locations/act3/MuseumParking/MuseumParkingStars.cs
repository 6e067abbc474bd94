namespace Clv;

public class MuseumParkingStars : VexelBehavior
{
    public int starCount = 12000;
    /// <summary>Distance in metres.</summary>
    public float starOffset = 1000;

    protected override void Start()
    {
        var mesh = StarBand.CreateMesh(starCount, starOffset);
        // The renderers below this node show the same stars, such as their reflection.
        foreach (var renderer in node.GetAllInChildren<Renderer>()) (renderer.mesh, renderer.neverCulled) = (mesh, true);
    }
}
