namespace Clv;

/// <summary>A volume that draws the camera to itself while the character is in it.</summary>
public class CameraActorHint : VexelBehavior
{
    public CameraActor cameraActor;
    public bool haveTarget, haveFollower;
}
