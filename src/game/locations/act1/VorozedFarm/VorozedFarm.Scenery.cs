namespace Clv;

// Scenery: rocking chair, windmill, mist, the television's image, and the truck's engine.
public partial class VorozedFarm
{
    public Node rockingChair, windmillPivot, windmillBladesLines, mist, tvImageDetail, truckBody, truckGlow;
    public float rockingChairMultiplier = 1, rockingChairTarget = 1;
    public readonly Noise1 noise1 = Waves.Triangle(), noise2 = new(16);

    void MoveScenery(float time)
    {
        double t = Clock.Time;
        rockingChairMultiplier = Motion.MoveTowards(rockingChairMultiplier, rockingChairTarget, 0.5f * Clock.Delta);
        float rocking = Lerp.Linear(0, 10, time, TopOfHill, 1 - TopOfHill) * Swing(noise1.Cosine(0.5f * t)) * rockingChairMultiplier;
        rockingChair.LocalEuler = new Vector3(270 + rocking, 35, 0);
        windmillPivot.LocalEuler = new Vector3(0, 0, 30 * Swing(noise2.Cosine(0.002f * t)));
        windmillBladesLines.Rotate(Axis.Up, 200 * noise2.Linear(0.01f * t) * Clock.Delta);
        mist.Get<Renderer>().material.textureOffset = new Vector2((float)(0.002f * t), 0);
        var picture = tvImageDetail.Get<Renderer>().material;
        picture.Set("_Albedo", picture.GetFloat("_Albedo") - 0.1f * noise1.Linear(10 * t));
        truckBody.LocalPosition = truckGlow.LocalPosition = new Vector3(0, 0, noise1.IdlingShake());
    }

    /// <summary>Converts a value from 0 to 1 into one from -1 to 1.</summary>
    static float Swing(float share) => 2 * share - 1;
}
