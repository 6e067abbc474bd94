/*
 * Keeps two sources playing and only changes their volumes. Each frame the swarm's state and the
 * flashlight choose a target density, density moves towards it at a limited rate, and both volumes
 * are derived from density. The volumes then trigger the captions and, scaled by the base volumes,
 * reach the sources.
 */
namespace Clv;

/// <summary>Plays the sounds of few and of many wings, mixed by <see cref="density"/>.</summary>
public class ExchangeBatSounds : VexelBehavior
{
    /// <summary>Start of the part of the dinghy's route on which the bats are audible, from 0 to 1.</summary>
    const float FirstLocation = 0.22f;
    /// <summary>End of that part, from 0 to 1.</summary>
    const float LastLocation = 0.7f;

    public SoundSource sparseBatsSource, denseBatsSource;
    public ExchangeBatSwarm swarm;
    public ExchangeBoat dinghy;
    /// <summary>Changes of <see cref="density"/> per second.</summary>
    public float disperseRate = 0.1f, idleAttractRate = 0.1f, activeAttractRate = 0.1f;

    public float sparseBaseVolume, denseBaseVolume, sparseVol, denseVol, targetDenseVol, density;
    public bool didSparseBatCaption, didDenseBatCaption;

    /// <summary>
    /// Must run before Start, which sets both source volumes to 0.
    /// </summary>
    protected override void Create() => (sparseBaseVolume, denseBaseVolume) = (sparseBatsSource.volume, denseBatsSource.volume);

    protected override void Start()
    {
        foreach (var source in (ReadOnlySpan<SoundSource>)[sparseBatsSource, denseBatsSource])
        {
            source.volume = 0;
            source.Play();
        }
    }

    protected override void Update()
    {
        bool isLit = ExchangeDinghyFlashlight.main.power;
        // Any other state, or the flashlight being off, lets density fall to 0. At a rate of 0.1,
        // rising from 0 to 0.4 takes 4 seconds.
        var (targetDensity, densitySpeed) = swarm.state switch
        {
            ExchangeBatSwarm.State.InsideSanctuary when isLit => (0.4f, idleAttractRate),
            ExchangeBatSwarm.State.AttractingBats when isLit => (1, activeAttractRate),
            _ => (0, disperseRate),
        };
        density = Motion.MoveTowards(density, targetDensity, densitySpeed * Clock.Delta);

        bool isInRange = dinghy.location is >= FirstLocation and <= LastLocation;
        sparseVol = Lerp.Linear(isInRange ? 0.1f : 0, 1, density, 0.05f, 0.85f) * Lerp.Linear(1, 0, density, 0.9f, 0.1f);
        targetDenseVol = Lerp.EaseIn(0, 0.8f, density, 0.8f, 0.2f);
        denseVol = Motion.MoveTowards(denseVol, targetDenseVol, 0.5f * Clock.Delta);
        // Cleared before the captions are checked, so none appears out of range. Density keeps its
        // value, but denseVol has to climb from 0 again on return.
        if (!isInRange) sparseVol = denseVol = 0;
        ShowDebugValues();
        ShowCaptions();
        sparseBatsSource.volume = sparseVol * sparseBaseVolume;
        denseBatsSource.volume = denseVol * denseBaseVolume;
    }

    void ShowDebugValues()
    {
        DebugManager.Set("targetDenseVol", targetDenseVol);
        DebugManager.Set("density", density);
        DebugManager.Set("bat sparse vol", sparseVol);
        DebugManager.Set("bat dense vol", denseVol);
    }

    void ShowCaptions()
    {
        // Needs the sparse caption first. As that flag is set further down, the two captions can't
        // appear in the same frame.
        if (denseVol >= 0.5f && didSparseBatCaption && !didDenseBatCaption)
        {
            didDenseBatCaption = true;
            Subtitler.main.LocAndShowCaption("[bat sound intensify]", "Captions.json|83");
        }
        // Compares the volume before it is scaled by sparseBaseVolume.
        if (sparseVol < 0.4f || didSparseBatCaption) return;
        didSparseBatCaption = true;
        Subtitler.main.LocAndShowCaption("[bat wings rustle]", "Captions.json|82");
    }
}
