/*
 * Two endless coroutines, one for each pair, set off the flashes: they play a click and raise the
 * intensity of one lamp. Update lets all four intensities sink again and writes them to the
 * materials of lamp and glow. The two sides share nothing but the intensity fields, whose numbers
 * are one higher than the indexes in the renderer arrays.
 */
namespace Clv;

/// <summary>Warning lights of the barrier, and their clicks: two pairs, each of which flashes alternately at its own rate.</summary>
public class BureauBarrierLights : VexelBehavior
{
    public Node light1, light2, light3, light4;
    public Node lightGlow1, lightGlow2, lightGlow3, lightGlow4;
    /// <summary>Seconds between two flashes, for the first and for the second pair.</summary>
    public float alternateRate1 = 1, alternateRate2 = 1;
    public SoundSource audioLeftOne, audioRightOne, audioLeftTwo, audioRightTwo;
    public float intensity1, intensity2, intensity3, intensity4;
    Renderer[] lights, glows;

    protected override void Start()
    {
        lights = GetRenderers(light1, light2, light3, light4);
        glows = GetRenderers(lightGlow1, lightGlow2, lightGlow3, lightGlow4);
        // The right lamp of a pair is the one with the even number and flashes first. At an
        // interval of 1 a single lamp therefore flashes every 2 seconds.
        StartCoroutine(Alternate(alternateRate1, () => Flash(audioRightOne, out intensity2), () => Flash(audioLeftOne, out intensity1)));
        StartCoroutine(Alternate(alternateRate2, () => Flash(audioRightTwo, out intensity4), () => Flash(audioLeftTwo, out intensity3)));
    }

    static Renderer[] GetRenderers(params Node[] nodes) => Array.ConvertAll(nodes, n => n.Get<Renderer>());

    static IEnumerator<Wait> Alternate(float interval, Action flashRight, Action flashLeft)
    {
        for (bool isRight = true; ; isRight = !isRight)
        {
            (isRight ? flashRight : flashLeft)();
            yield return Wait.Seconds(interval);
        }
    }

    static void Flash(SoundSource click, out float intensity)
    {
        click.Play();
        // Twice what the materials show at most. Sinking by 2 a second, the lamp stays at full
        // brightness for half a second and then fades.
        intensity = 2;
    }

    protected override void Update()
    {
        Fade(0, ref intensity1);
        Fade(1, ref intensity2);
        Fade(2, ref intensity3);
        Fade(3, ref intensity4);
    }

    void Fade(int index, ref float intensity)
    {
        intensity = Motion.MoveTowards(intensity, 0, 2 * Clock.Delta);
        // An unlit lamp keeps a dull 0.2, reached 0.9 seconds after the flash, while its glow goes
        // out completely after 1 second.
        lights[index].material.Set("_Albedo", Math.Clamp(intensity, 0.2f, 1));
        glows[index].material.Set("_Albedo", Math.Clamp(intensity, 0, 1));
    }
}
