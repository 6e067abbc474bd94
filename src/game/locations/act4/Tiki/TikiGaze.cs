/*
 * Moves a point of interest around its starting place by smooth noise, and makes the character
 * look at it unless something holds their attention. PhysicsStep clears the attention flag and
 * OnTriggerStay sets it again, so it lapses without an exit callback once the player leaves or the
 * flashlight goes off.
 */
namespace Clv;

/// <summary>Moves a character's gaze randomly, unless Raverav is near and her flashlight is on.</summary>
public class TikiGaze : VexelBehavior
{
    public Node defaultPoi;
    public float gazeSpeed;
    public Vector3 gazeAmplitude;
    public bool haveAttention;

    readonly Noise1 poiNoiseX = new(64), poiNoiseY = new(64), poiNoiseZ = new(64);
    Vector3 defaultPoiPosition;
    CharacterPointOfInterest poi;

    protected override void Create()
    {
        poi = Get<CharacterPointOfInterest>();
        defaultPoiPosition = defaultPoi.LocalPosition;
    }

    protected override void PhysicsStep() => haveAttention = false;

    void OnTriggerStay(Collider other)
    {
        if (other.node.tag == "Player" && TikiRaverav.main.flashlightEnabled) haveAttention = true;
    }

    protected override void Update()
    {
        double time = Clock.Time * gazeSpeed;
        // Maps noise around 0.5 to an offset around zero: 0.75 gives 2 * 0.75 - 1 = 0.5, half the
        // amplitude on that axis.
        defaultPoi.LocalPosition = defaultPoiPosition + gazeAmplitude * (2 * new Vector3(poiNoiseX.Cubic(time), poiNoiseY.Cubic(time), poiNoiseZ.Cubic(time)) - Vector3.One);
        poi.manual = !haveAttention;
        if (poi.manual) poi.poi = defaultPoi;
    }
}
