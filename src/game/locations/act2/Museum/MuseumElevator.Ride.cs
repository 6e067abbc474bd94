/*
 * Derives the look of a ride from one number, the normalized time of the platform's clip.
 * StartClipAt sets the clip's end and speed, and LateUpdate calls UpdateRide while the clip is
 * enabled. Snap takes the same path for a single step, to show a finished ride without passengers.
 */
namespace Clv;

// Camera, lights and passengers during the ride.
public partial class MuseumElevator
{
    const float FloorHeight = 0.2f;

    protected override void LateUpdate()
    {
        if (travel is { Enabled: true }) UpdateRide();
    }

    void UpdateRide()
    {
        float t = travel.NormalizedTime;
        cameraControl.Position = cameraControl.Position with { Y = Lerp.EaseInOut(MuseumCameraRig.LowerHeight, MuseumCameraRig.UpperHeight, t, 0.25f, 0.5f) };
        // The angles run from 356.6 to 355, that is from -3.4 to -5 degrees, so the blend does not
        // cross 0.
        elevationOffset.LocalEuler = new Vector3(Lerp.EaseInOut(356.6f, 355, t), 0, 0);
        backdropRenderer.material.Set("_Albedo", Lerp.EaseInOut(1, 0, t, 0, 0.5f));
        backlightRenderer.material.Set("_Albedo", Lerp.EaseInOut(StormLight, 0, t, 0, 0.5f));
        shadowRenderer.material.Set("_Alpha", Lerp.EaseInOut(1, 0, t, 0, 0.25f));
        cabLight.intensity = Lerp.EaseInOut(1, 0, t, 0, 0.8f);
        foreach (var passenger in passengers)
            passenger.agentTransform.Position = passenger.agentTransform.Position with { Y = platform.Position.Y + FloorHeight };
    }

    static float StormLight => MuseumWeather.main.OrNull()?.backlightIntensity ?? 0;

    /// <summary>Starts the platform's clip at one of its ends: 0 on the lower floor, 1 on the upper one.</summary>
    void StartClipAt(float clipPosition)
    {
        // Needs direction to be set beforehand. With 20 seconds the speed is 0.05 per second
        // upwards and -0.05 downwards, where the clip runs backwards.
        travel.NormalizedSpeed = direction / travelDuration;
        travel.NormalizedTime = clipPosition;
        travel.Weight = 1;
        travel.Enabled = true;
        myAnimation.Sample();
    }

    public void SnapToLower() => Snap(-1, "museum-enter-lower", "companion-umbrella-close");
    public void SnapToUpper() => Snap(1, "museum-enter-upper", "companion-umbrella-open");

    void Snap(int newDirection, string enterEvent, string umbrellaEvent)
    {
        passengers = [];
        direction = newDirection;
        // The end where the ride would finish, whereas DepartWhenReady starts at the opposite one.
        StartClipAt(newDirection > 0 ? 1 : 0);
        UpdateRide();
        travel.Enabled = false;
        EventManager.TriggerEvent(enterEvent);
        EventManager.TriggerEvent(umbrellaEvent);
    }
}
