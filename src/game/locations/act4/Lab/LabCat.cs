/*
 * Keeps a target weight that the start and stop methods set, and eases the weight of the eating
 * clip towards it in each Update, while the point of interest switches at once.
 */
namespace Clv;

/// <summary>Fades the cat's eating clip in and out. While she eats, she ignores points of interest.</summary>
public class LabCat : VexelBehavior
{
    public float weight, weightTarget, weightVelocity;
    CharacterPointOfInterest poi;
    ClipState eating;

    protected override void Create()
    {
        poi = Get<CharacterPointOfInterest>();
        eating = myAnimation.GetRequiredClip("Eating");
        (eating.Layer, eating.Enabled, eating.Weight) = (1, false, 0);
    }

    public void StartEating() => SetEating(true);
    public void StopEating() => SetEating(false);

    void SetEating(bool isEating)
    {
        weightTarget = isEating ? 1 : 0;
        if (poi.Exists()) poi.disabled = isEating;
    }

    protected override void Update()
    {
        eating.Weight = weight = Maths.AccelerateTowards(weight, weightTarget, ref weightVelocity, 1);
        // Stopping leaves the clip enabled until its weight has reached 0, so that it can fade
        // out.
        if (eating.Enabled != weight > 0) eating.Enabled = weight > 0;
    }
}
