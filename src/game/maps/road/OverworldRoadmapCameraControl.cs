/*
 * Moves the camera with two springs, one for its position and one for its turn. Their velocities
 * are kept in fields, because each LateUpdate continues from the last. Create has to record the
 * height first, since SetPosition and LateUpdate both put the camera back on it.
 */
namespace Clv;

/// <summary>Follows the truck from above, and turns slightly in its direction.</summary>
[Order(10)]
public class OverworldRoadmapCameraControl : VexelBehavior
{
    const float LeanSmoothTime = 3;

    public static OverworldRoadmapCameraControl main;
    public Node target;
    public float smoothTime = 3;
    public NavAgent agent;
    /// <summary>Degrees for each unit of speed.</summary>
    public float tilt = 10;
    public float rotation, rotationVelocity;
    public Vector3 velocity;
    public Vector3 originalRotation;
    public float originalHeight;

    protected override void Create()
    {
        main = this;
        originalRotation = node.LocalEuler;
        originalHeight = node.Position.Y;
    }

    public void SetPosition(Vector3 targetPosition) => node.Position = targetPosition with { Y = originalHeight };

    protected override void LateUpdate()
    {
        node.Position = Maths.DampedSpring(node.Position, target.Position with { Y = originalHeight }, ref velocity, smoothTime);
        var truckVelocity = NavMeshUtils.GetVelocity(agent);
        // At speed 2 and tilt 10 this is 20 degrees times the result of GetScreenDirection. At
        // rest it is 0, so the camera turns back to originalRotation.
        float targetRotation = truckVelocity.Length() * tilt * OverworldTruck.GetScreenDirection(truckVelocity);
        rotation = Maths.DampedSpring(rotation, targetRotation, ref rotationVelocity, LeanSmoothTime);
        node.LocalEuler = originalRotation + new Vector3(0, rotation, 0);
    }
}
