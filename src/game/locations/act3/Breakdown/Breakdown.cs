/*
 * Feeds a single output camera from one of three sources: roadside, motorcycle or blank. Create
 * picks the first one. Afterwards the Set methods cut at once and raise an event for listeners
 * such as BreakdownBikeBumpSounds, while the Fade coroutines blank the view for a moment before
 * the same cut.
 */
namespace Clv;

/// <summary>Switches the camera between the roadside and the motorcycle.</summary>
[Order(50)]
public class Breakdown : VexelBehavior
{
    const float OrbitSpeed = 0.02f;

    [Singleton] public static Breakdown main;
    /// <summary>The only camera that renders. It copies the view of <see cref="currentCamera"/>.</summary>
    public Camera finalCamera;
    public Camera mainCamera, bikeCamera, blankCamera;
    /// <summary>Shows the motorcycle until <see cref="BreakdownDialogSequencing"/> starts.</summary>
    public bool debugBikeDetail;
    /// <summary>Seconds of blank screen in <see cref="Fade"/>.</summary>
    public float cameraChangePauseLength = 1;
    public Camera currentCamera;

    protected override void Create()
    {
        currentCamera = mainCamera;
        if (debugBikeDetail) SetBikeCamera();
        else SetMainCamera();
        // The clip is looked up two levels above the camera, so moving the camera in the hierarchy
        // can break this line.
        bikeCamera.node.Parent.Parent.Get<ClipPlayer>().GetRequiredClip("BreakdownSpin").Speed = OrbitSpeed;
    }

    public void SetBikeCamera() => SwitchTo(bikeCamera, "camera-is-bike");
    public void SetMainCamera() => SwitchTo(mainCamera, "camera-is-tree");

    void SwitchTo(Camera camera, string eventName)
    {
        SetCamera(camera);
        // Without an event manager the switch raises nothing, so a listener that registers later
        // must read currentCamera, as BreakdownBikeBumpSounds does in Start.
        if (EventManager.main.Exists()) EventManager.TriggerEvent(eventName);
    }

    public void SetCamera(Camera camera)
    {
        currentCamera = camera;
        UpdateCamera();
    }

    public IEnumerator<Wait> FadeToBikeCamera() => Fade(SetBikeCamera);
    public IEnumerator<Wait> FadeToMainCamera() => Fade(SetMainCamera);

    IEnumerator<Wait> Fade(Action setCamera)
    {
        // SetCamera raises no event, so listeners hear of the change only after the pause,
        // together with the new view.
        SetCamera(blankCamera);
        yield return new PausableWaitForSeconds(cameraChangePauseLength);
        setCamera();
    }

    /// <summary>Has no effect.</summary>
    public void SnapRightToLeft() { }

    protected override void LateUpdate() => UpdateCamera();

    void UpdateCamera()
    {
        finalCamera.CopyViewFrom(currentCamera);
        if (Viewbox.main.Exists()) Viewbox.main.UpdateProjectionMatrix();
        DebugManager.Set("currentCamera", currentCamera.node.name);
    }
}
