/*
 * Holds the camera at introHint while the truck arrives, and plays the clips that move it between
 * sky, surface and basement. OnTruck calls the truck's Enter, which raises the event that leads to
 * HoldCamera. The completion event leads to ResumeFollowing, which enables cameraActor again.
 */
namespace Clv;

/// <summary>The station's own camera movements: from the sky to the ground, and between the levels.</summary>
public class GasStationCameraRig : VexelBehavior
{
    [Singleton] public static GasStationCameraRig main;
    public CameraActor cameraActor;
    /// <summary>The camera stays at its position while the truck arrives.</summary>
    public Collider introHint;

    protected override void Start()
    {
        cameraActor.node.Position = introHint.node.Position;
        if (GasStation.main.isNight) introHint.enabled = false;
        EventManager.AddEventListener("scene-intro-animation-start", HoldCamera);
        EventManager.AddEventListener("scene-intro-animation-complete", ResumeFollowing);
    }

    void HoldCamera()
    {
        introHint.enabled = true;
        cameraActor.enabled = false;
        // Set again, because cameraActor was enabled until now and may have left the position it
        // got in Start.
        cameraActor.node.Position = introHint.node.Position;
    }

    void ResumeFollowing()
    {
        introHint.enabled = false;
        cameraActor.enabled = true;
        CameraRig.main.Blend("Sky", 0, 1);
    }

    public void SkyToSurface() => myAnimation.PlayFrom("GasStationCameraRigSky", 0.1f);
    public void SurfaceToBasement() => myAnimation.PlayFrom("GasStationCameraRigBasement", 0.2f);
    /// <summary>
    /// The same clip as on the way down, played backwards by the negative speed.
    /// </summary>
    public void BasementToSurface() => myAnimation.PlayFrom("GasStationCameraRigBasement", -0.2f);

    public void OnSky() => CameraRig.main.Activate("Sky");
    public void OnTruck() => GasStation.main.truck.Enter();
}
