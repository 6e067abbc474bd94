/*
 * Emits drops at a foot, at height 0, and restarts lifeTime, whose growth lets CompareTo put the
 * splash unused for longest first when MuseumParkingSplashManager sorts its pool.
 */
namespace Clv;

/// <summary>Drops of water from a step.</summary>
public class MuseumParkingSplash : LineParticleSystem, IComparable<MuseumParkingSplash>
{
    public float lifeTime;

    public void Splash(Node t)
    {
        node.Position = t.Position with { Y = 0 };
        lifeTime = 0;
        Emit();
    }

    protected override void Update()
    {
        base.Update();
        lifeTime += 0.5f * Clock.Delta;
    }

    /// <summary>Sorts the oldest first.</summary>
    public int CompareTo(MuseumParkingSplash other) => (int)((other.lifeTime - lifeTime) * 1000);
}
