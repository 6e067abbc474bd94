namespace Clv;

/// <summary>The streetlights on the quay. Each flickers at its own interval, and all get darker with the offices.</summary>
public class BureauStreetlamps : VexelBehavior
{
    public BureauLighting lighting;
    public BureauStreetlight[] lights = [];
    /// <summary>The lamp posts.</summary>
    public Node lines;
    Renderer posts;

    protected override void Start()
    {
        foreach (var streetlight in lights)
        {
            streetlight.SetUp();
            StartCoroutine(Pulse(streetlight));
        }
        posts = lines.Get<Renderer>();
    }

    static IEnumerator<Wait> Pulse(BureauStreetlight streetlight)
    {
        while (true)
        {
            streetlight.Pulse();
            yield return Wait.Seconds(streetlight.phase);
        }
    }

    protected override void Update()
    {
        float amplitude = 1 - lighting.blend;
        posts.material.Set("_Albedo", Lerp.Linear(0.3f, 1, amplitude));
        foreach (var streetlight in lights) streetlight.Flicker(amplitude);
    }
}
