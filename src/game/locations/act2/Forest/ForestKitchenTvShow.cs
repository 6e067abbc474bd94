/*
 * A coroutine draws the look of the next shot and keeps it for a few seconds, while Update applies
 * it to the light with a flicker in each frame.
 */
namespace Clv;

/// <summary>Light of a television on its viewers. Colour and brightness change every few seconds, as with each new shot.</summary>
public class ForestKitchenTvShow : VexelBehavior
{
    public Light tvLight;
    public List<Colour> colors = [Colour.White];
    public List<float> luminances = [0.5f, 0.75f, 1];
    public Colour sceneColor;
    public float sceneLuminance;
    readonly Noise1 flicker = Waves.CreateTriangle(), flutter = new(32);

    protected override void Start() => StartCoroutine(Show());

    IEnumerator<Wait> Show()
    {
        while (true)
        {
            // Colour and luminance are drawn independently, and both lists need at least one
            // entry.
            sceneColor = colors[SharedRandom.Range(0, colors.Count)];
            sceneLuminance = luminances[SharedRandom.Range(0, luminances.Count)];
            yield return Wait.Seconds(SharedRandom.Range(1, 6));
        }
    }

    protected override void Update()
    {
        // With both waves at 0 the light has 0.8 * 0.8 = 0.64 of the shot's luminance, with both
        // at 1 all of it.
        tvLight.intensity = (0.8f + 0.2f * flicker.Linear(25 * Clock.Time)) * (0.8f + 0.2f * flutter.Linear(0.05f * Clock.Time)) * sceneLuminance;
        tvLight.colour = sceneColor;
    }
}
