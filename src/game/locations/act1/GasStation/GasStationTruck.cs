/*
 * Plays the truck's arrival, or shows it parked at once through End. OnTruckStart hides Ravida and
 * the dog and locks the marker; OnTruckStop starts the coroutine that places them beside the truck
 * and hands over control. Both ways finish with the event "scene-intro-animation-complete", on
 * which GasStationCameraRig follows again.
 */
namespace Clv;

/// <summary>Ravida's truck: drives in, parks, and lets out the dog and Ravida. The player then controls Ravida.</summary>
public class GasStationTruck : VexelBehavior
{
    const string ArrivalClip = "GasStationTruckEnter";

    public Node truckTop, waypointTruck, waypointInitial;
    public Renderer truckBody, truckLights, truckLines, truckWheels, horsehead;
    public Hound hound;
    readonly Noise1 rumble = Waves.CreateTriangle();

    protected override void Start() => myAnimation[ArrivalClip].Speed = 0.75f;

    public void Enter()
    {
        myAnimation.Rewind(ArrivalClip);
        myAnimation.Play(ArrivalClip);
        EventManager.TriggerEvent("scene-intro-animation-start");
    }

    /// <summary>Shows the truck parked, without its arrival.</summary>
    public void End()
    {
        myAnimation[ArrivalClip].NormalizedTime = 1;
        myAnimation.Play(ArrivalClip);
        // Raised here too, so that listeners end up in the same state as after a full arrival.
        EventManager.TriggerEvent("scene-intro-animation-complete");
    }

    public void OnTruckStart()
    {
        // Both wait 2.5 units below the parking spot until they get out.
        var hiddenPosition = waypointTruck.Position - 2.5f * Axis.Up;
        var ravida = GasStationRavida.main;
        // Switched off before the node is moved by hand, and on again only when Ravida stands
        // beside the truck.
        ravida.agent.enabled = false;
        ravida.node.Position = hiddenPosition;
        Marker.main.Lock();
        SetHoundActive(false);
        hound.node.Position = hiddenPosition;
    }

    void SetHoundActive(bool isActive) => hound.Get<NavAgent>().enabled = hound.enabled = isActive;

    public void OnTruckStop()
    {
        myAnimation.Stop();
        StartCoroutine(LetPassengersOut());
    }

    /// <summary>
    /// Counted from the stop, the dog appears after 1 second, Ravida after 1.25, the marker drops
    /// at 1.5, control returns at 3.7, and the event follows at 5.7.
    /// </summary>
    IEnumerator<Wait> LetPassengersOut()
    {
        var ravida = GasStationRavida.main;
        var movement = ravida.Get<CharacterPlatformMovement>();
        yield return Wait.Seconds(1);
        hound.node.SetPositionAndRotation(waypointTruck.Position - 0.5f * Axis.Right, waypointTruck.Rotation);
        // Enabled only after the move, so that the dog's agent starts from beside the truck and
        // not from below it.
        SetHoundActive(true);
        yield return Wait.Seconds(0.25f);
        ravida.node.SetPositionAndRotation(waypointTruck.Position + 0.5f * Axis.Right + Axis.Forward, waypointTruck.Rotation);
        ravida.agent.enabled = true;
        yield return Wait.Seconds(0.25f);
        Marker.main.Drop(waypointInitial.Position, true, true);
        movement.mobility = 0;
        yield return Wait.Seconds(2.2f);
        Marker.main.Unlock(false);
        movement.mobility = 1;
        yield return Wait.Seconds(2);
        EventManager.TriggerEvent("scene-intro-animation-complete");
    }

    protected override void LateUpdate()
    {
        truckTop.LocalPosition = truckTop.LocalPosition with { Y = rumble.GetIdlingShake() };
        float brightness = 1 - horsehead.material.GetFloat("_Blend");
        truckLights.material.Set("_Albedo", brightness);
        // Comes after the lights, so that dusk halves only body, lines and wheels. With a blend of
        // 0.4, the lights get 0.6 and the rest 0.3.
        if (GasStation.main.isDusk) brightness /= 2;
        truckBody.material.Set("_Albedo", brightness);
        truckLines.material.Set("_Albedo", brightness);
        truckWheels.material.Set("_Albedo", brightness);
    }
}
