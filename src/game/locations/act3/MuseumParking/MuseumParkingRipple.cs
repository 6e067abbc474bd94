namespace Clv;

/// <summary>A ring that spreads on the water and fades.</summary>
public class MuseumParkingRipple : VexelBehavior, IComparable<MuseumParkingRipple>
{
    public float speed = 0.75f;
    public float lifeTime, rippleFade;

    // Not in Start, because other components may already call Ripple in their Start methods.
    protected override void Create()
    {
        rippleFade = myRenderer.material.GetFloat("_RippleFade");
        myRenderer.enabled = false;
    }

    public void Ripple(Node t, float amplitude)
    {
        node.Position = t.Position with { Y = 0 };
        lifeTime = 0.25f;
        myRenderer.material.Set("_RippleAmplitude", amplitude);
        myRenderer.material.Set("_RippleOffset", 0);
        myRenderer.material.Set("_RippleFade", rippleFade * amplitude);
        myRenderer.enabled = true;
    }

    protected override void Update()
    {
        lifeTime += speed * Clock.Delta;
        if (!myRenderer.enabled) return;
        myRenderer.material.Set("_RippleOffset", lifeTime);
        if (lifeTime > rippleFade + 2) myRenderer.enabled = false;
    }

    /// <summary>Sorts the oldest first.</summary>
    public int CompareTo(MuseumParkingRipple other) => (int)((other.lifeTime - lifeTime) * 1000);
}
