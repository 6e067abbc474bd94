/*
 * Draws a line strip with a fixed number of points. Point creates the trail from its template on
 * first use, and Create stores it in main. Each point carries its time of arrival in its UV, and
 * Update publishes the current time on the same scale as _TrailTime.
 */
namespace Clv;

/// <summary>A line on the screen that follows the finger or pen and fades out.</summary>
public class Trail : VexelBehavior
{
    public static Trail main;

    public int length = 32;
    double started;
    readonly Mesh mesh = new() { Name = "Trail", IsDynamic = true };

    public static void Point(Vector2 pos, bool first)
    {
        if (!main.Exists()) Templates.Create("_Trail");
        if (main.Exists()) main.Add(pos, first);
    }

    protected override void Create()
    {
        main = this;
        ResetPoints(default);
        mesh.AddPart(Primitive.LineStrip, Enumerable.Range(0, length));
        myRenderer.mesh = mesh;
    }

    protected override void Update() => Material.Global.Set("_TrailTime", Age);

    /// <summary>The first point moves the whole line.</summary>
    public void Add(Vector2 pos, bool first)
    {
        if (first) ResetPoints(pos);
        else
        {
            // One point leaves for each that arrives, so the count stays at length and the strip's
            // indices remain valid.
            mesh.Positions.RemoveAt(0);
            mesh.Uv.RemoveAt(0);
            mesh.Positions.Add(new Vector3(pos, 0));
            mesh.Uv.Add(CurrentTime);
        }
        mesh.MarkChanged(false);
    }

    void ResetPoints(Vector2 pos)
    {
        // Comes before the loop because CurrentTime counts from here: the new points start with an
        // age near 0.
        started = Clock.RealTime;
        mesh.Positions.Clear();
        mesh.Uv.Clear();
        for (int i = 0; i < length; i++)
        {
            mesh.Positions.Add(new Vector3(pos, 0));
            mesh.Uv.Add(CurrentTime);
        }
    }

    float Age => (float)(Clock.RealTime - started);
    Vector4 CurrentTime => new(Age, 0, 0, 0);
}
