/*
 * Fills three pools in Start and serves each step from them: Splash takes the oldest splash of the
 * gait's pool and the oldest ripple, places both at the foot and plays a sound.
 */
namespace Clv;

/// <summary>Shows a splash and a ripple for each step in the water, reusing the oldest ones, and plays a sound.</summary>
public class MuseumParkingSplashManager : VexelBehavior
{
    [Singleton] public static MuseumParkingSplashManager main;

    public string walkSplashPrefab, runSplashPrefab, ripplePrefab;
    public int numWalkSplashes = 4, numRunSplashes = 8, numRipples = 12;
    public MuseumParkingSplashSounds sounds;
    public MuseumParkingSplash[] walkSplashes, runSplashes;
    public MuseumParkingRipple[] ripples;

    protected override void Start()
    {
        walkSplashes = CreatePool<MuseumParkingSplash>(walkSplashPrefab, numWalkSplashes);
        runSplashes = CreatePool<MuseumParkingSplash>(runSplashPrefab, numRunSplashes);
        ripples = CreatePool<MuseumParkingRipple>(ripplePrefab, numRipples);
    }

    T[] CreatePool<T>(string template, int count) where T : Component =>
        [.. Enumerable.Range(0, count).Select(_ => Templates.Create(template, node).GetInChildren<T>())];

    public void RunSplash(Node t) => Splash(t, runSplashes, SharedRandom.Range(0.75f, 1), true);
    public void WalkSplash(Node t) => Splash(t, walkSplashes, SharedRandom.Range(0.2f, 0.3f), false);

    void Splash(Node t, MuseumParkingSplash[] pool, float amplitude, bool run)
    {
        // An empty pool yields null, and that effect is skipped.
        FindOldest(pool)?.Splash(t);
        FindOldest(ripples)?.Ripple(t, amplitude);
        sounds.OrNull()?.PlaySplashSound(t, run);
    }

    static T FindOldest<T>(T[] pool) where T : IComparable<T>
    {
        // Sorts the pool in place, longest running first. Splash and Ripple set lifeTime back, so
        // the chosen one goes to the end of the queue: with four walk splashes, the fifth step
        // reuses the first.
        Array.Sort(pool);
        return pool.FirstOrDefault();
    }
}
