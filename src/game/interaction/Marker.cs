namespace Clv;

/// <summary>The one place to which the player's character walks.</summary>
public class Marker : VexelBehavior
{
    public static Marker main;

    /// <summary>While it is set, the follower is its current agent.</summary>
    public CharacterAgent characterAgent;
    public NavAgent follower;
    /// <summary>Nearer drops show no landing effect.</summary>
    public float displayMinimumDistance = 3;
    public float moveMinimumDistance = 0.5f;
    public float sampleDistance = 10;
    public bool allowAgentOverlap;
    public float agentSpacing = -1;
    public bool doNavmeshJitterFix;
    public Vector3 target;
    /// <summary>A location may rewrite every target.</summary>
    public Func<Vector3, Vector3> OnTargetSet;
    public CharacterManager manager;
    public CharacterPlatformMovement platform;
    public CharacterSlopeMovement slope;
    public bool isMoving;
    public bool moveIssued;
    /// <summary>Who moved it last: 0 the pointer, 8 the stick.</summary>
    public int id;
    /// <summary>Areas where the player may walk only while the marker is locked.</summary>
    public int mask = 128;
    public int lockCount;
    public NavAgent lastFollower;
    public float lastMaxSpeed;
    public Vector3 stopDirection;
    public bool bypassMask;
    public bool justDropped;
    public float approxDistance;

    public bool unlocked => lockCount == 0;
    public bool locked => lockCount > 0;
    public float followerMaxSpeed => 0;
    public Vector3 followerPosition => follower.node.Position;
    public Vector3 followerForward => follower.node.Forward;
    public Vector3 followerUp => follower.node.Up;
    public Vector3 followerRight => follower.node.Right;
    public float remainingDistance => 0;

    public void Lock() { }
    public void Unlock(bool force = false) { }
    public void Lift(bool force = false, int id = 0) { }
    public void Move(Vector3 position, bool force = false, bool noMinimum = false, int id = 0) { }
    public void Drop(bool silent = false, bool force = false, int id = 0) { }
    public void Drop(Vector3 position, bool silent = false, bool force = false) { }
    public void Warp(Vector3 position) { }
    public void Warp(Node transform) { }
    public void Stop(bool immediately, Vector3 direction = default, int id = 0) { }
    public void Stop(Vector3 direction, int id = 0) => Stop(false, direction, id);
    public void MoveToFollower() { }
    public void DisplayManual(Vector3 sourcePosition, Vector3 targetPosition) { }
    public void Clear() { }
    public void Display() { }
}
