/*
 * Moves the scenery once per frame, when LateUpdate calls MoveScenery with the clock time it has
 * just worked out. Only the swing of the rocking chair depends on that time. The other movements
 * follow Clock.Time, so they go on while the farm's clock stands still.
 */
namespace Clv;

// Scenery: rocking chair, windmill, mist, the television's image, and the truck's engine.
public partial class VorozedFarm
{
    public Node rockingChair, windmillPivot, windmillBladesLines, mist, tvImageDetail, truckBody, truckGlow;
    public float rockingChairMultiplier = 1, rockingChairTarget = 1;
    public readonly Noise1 noise1 = Waves.CreateTriangle(), noise2 = new(16);

    void MoveScenery(float time)
    {
        double t = Clock.Time;
        // Changes by 0.5 per second, so the chair takes 2 seconds to come to rest after
        // SwitchLight sets the target to 0.
        rockingChairMultiplier = Motion.MoveTowards(rockingChairMultiplier, rockingChairTarget, 0.5f * Clock.Delta);
        // The swing is 0 degrees up to the hilltop and grows to 10 at clock time 1; at 0.708,
        // halfway, it is 5.
        float chairAngle = Lerp.Linear(0, 10, time, HilltopTime, 1 - HilltopTime) * ToSignedRange(noise1.Cosine(0.5f * t)) * rockingChairMultiplier;
        rockingChair.LocalEuler = new Vector3(270 + chairAngle, 35, 0);
        windmillPivot.LocalEuler = new Vector3(0, 0, 30 * ToSignedRange(noise2.Cosine(0.002f * t)));
        windmillBladesLines.Rotate(Axis.Up, 200 * noise2.Linear(0.01f * t) * Clock.Delta);
        mist.Get<Renderer>().material.textureOffset = new Vector2((float)(0.002f * t), 0);
        var screenMaterial = tvImageDetail.Get<Renderer>().material;
        screenMaterial.Set("_Albedo", screenMaterial.GetFloat("_Albedo") - 0.1f * noise1.Linear(10 * t));
        truckBody.LocalPosition = truckGlow.LocalPosition = new Vector3(0, 0, noise1.GetIdlingShake());
    }

    /// <summary>Converts a value from 0 to 1 into one from -1 to 1.</summary>
    static float ToSignedRange(float fraction) => 2 * fraction - 1;
}
