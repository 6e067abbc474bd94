namespace Clv;

/// <summary>How a character walks: speed, step and facing, on still and on moving ground.</summary>
public class CharacterPlatformMovement : VexelBehavior
{
    public float movementSpeedFactor = 1;
    /// <summary>0 may only walk, 1 may run.</summary>
    public float mobility = 1;
    public bool modulateSpeed;
    public float modulationFactor = 1.5f;
    public float modulationSpeed = 0.5f;
    public float modulationAngleThreshold = 90;
    public Vector2 modulationDistanceRange = new(2, 8);
    /// <summary>Comes to rest in a three-quarter view.</summary>
    public bool autoRotate = true;
    public float autoRotateThreshold = 1;
    public Node autoRotateTransform;
    public float minSpeed = 1.5f;
    public float maxSpeed = 5;
    public float runThreshold = 2;
    public float idleAnimationOffset = -1;
    public float idleAnimationSpeed = 1;
    public float walkAnimationSpeed = 1;
    public float runAnimationSpeed = 1;
    public float initialTimeOffset;
    public bool usePlatforms;
    public Platform platform;

    public bool autoRotateEnabled = true;
    public bool idling;
    public float idleFactor = 1;
    public float mobilityFactor = 1, gamepadMobilityFactor = 1;
    public float animationSpeedFactor = 1;
    public float dampedSpeed, clampedSpeed;
    public ClipState idleState, walkState, runState;
    public Collider platformCollider;
    public float actualMinSpeed, actualMaxSpeed, actualRunThreshold;
    public float modulation = 1, modulationGate = 1;
    public float rotationTime;
    public Quaternion startRotation, endRotation;
    public float dampedSpeedVelocity;
    public CharacterAgent characterAgent;
    public Vector3 platformDelta;

    public NavAgent agent => characterAgent.current;

    public virtual void SetupAnimations() { }
    public virtual void SetIdleTime(float t) { }
    public virtual void SetWalkRunTime(float t) { }
    public virtual void UpdatePlatform() { }
    public virtual void UpdateIdleRotation() { }
    public virtual Vector3 AutoRotateDirection(Vector3 a) => a;
    public virtual Platform FindPlatform() => null;
}
