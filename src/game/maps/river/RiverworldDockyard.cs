/*
 * Rocks, turns and bobs each child of houseGroup on sine waves of one shared clock, offset by a
 * random phase that Create draws once per house.
 */
namespace Clv;

/// <summary>Houses that float side by side. Each rocks in its own phase.</summary>
public class RiverworldDockyard : VexelBehavior
{
    public class House
    {
        public Node transform;
        /// <summary>Phase of the movement, from 0 to 1.</summary>
        public float offset;
    }

    public Node houseGroup;
    public float motionSpeed = 0.5f, wobbleAmplitude = 1, spinAmplitude = 1, bobAmplitude = 0.05f;
    public List<House> houses = [];
    double start;

    protected override void Create() => houses = [.. houseGroup.Children.Select(house => new House { transform = house, offset = SharedRandom.Value })];
    protected override void Start() => start = Clock.Time;

    protected override void Update()
    {
        double s = (Clock.Time - start) * motionSpeed;
        foreach (var house in houses)
        {
            // An offset of 0.25 puts a house a quarter cycle ahead.
            float c = MathF.Tau * house.offset;
            // Replaces the whole local rotation. The two tilts are a quarter cycle apart, and the
            // spin runs at a tenth of their rate.
            house.transform.LocalEuler = new Vector3(wobbleAmplitude * MathF.Sin(c + s), wobbleAmplitude * MathF.Cos(c + s), spinAmplitude * MathF.Sin(c + 0.1f * s));
            house.transform.LocalPosition = house.transform.LocalPosition with { Z = bobAmplitude * MathF.Cos(c + s) };
        }
    }
}
