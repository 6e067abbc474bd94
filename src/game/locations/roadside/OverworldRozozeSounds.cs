namespace Clv;

/// <summary>Plays a flap for each beat of the bird's wings. Silent while a location beside the road is heard.</summary>
public class OverworldRozozeSounds : VexelBehavior
{
    public Sound flapClip;
    public float flapVolume = 1, flapTimescale = 1, flapTimephase;
    public bool playSounds = true;
    bool flapHit;
    SoundSource wings;

    protected override void Start()
    {
        wings = node.GetOrAdd<SoundSource>();
        EventManager.AddEventListener("fade-out-road-sounds", () => playSounds = false);
        EventManager.AddEventListener("restore-road-sounds", () => playSounds = true);
    }

    protected override void Update()
    {
        float phase = Clock.Cycle(-5 * flapTimescale / MathF.Tau, 1) - flapTimephase;
        phase -= MathF.Floor(phase);
        if (phase < 0.1f && !flapHit)
        {
            flapHit = true;
            if (playSounds) wings.PlayOnce(flapClip, flapVolume);
        }
        if (phase > 0.9f) flapHit = false;
    }
}
