/*
 * Sets both speed limits of the dog's movement to 5 while its body is outside the camera's view,
 * and puts back the limits read in Start while it is visible. The pickup event ends this check.
 */
namespace Clv;

/// <summary>Makes the dog run while it is out of view, so that it catches up.</summary>
public class MuseumHound : VexelBehavior
{
    const float CatchUpSpeed = 5;

    public Renderer body;
    public CharacterPlatformMovement platform;
    public float minSpeed, maxSpeed;
    public bool doVisibilityCheck;

    protected override void Start()
    {
        platform = Get<CharacterPlatformMovement>();
        (minSpeed, maxSpeed) = (platform.minSpeed, platform.maxSpeed);
        EventManager.AddEventListener("rozoze-pickup", () => doVisibilityCheck = false);
    }

    protected override void Update()
    {
        if (!doVisibilityCheck || Camera.Main is not { } camera) return;
        (platform.minSpeed, platform.maxSpeed) = camera.Sees(body.Bounds) ? (minSpeed, maxSpeed) : (CatchUpSpeed, CatchUpSpeed);
    }
}
