namespace Clv;

/// <summary>Something that an actor offers, and how the player is led into it and out again.</summary>
public class ActorAction : VexelBehavior
{
    public static float defaultMinDuration = 0.5f;

    public string action = "", condition = "", symbol = "";
    public float priority;
    public float panicTimeout = 10;
    public Node playerPosition, pointOfInterest;
    public CameraControl cameraControl;
    public bool movePlayer, moveInFront;
    public bool cameraAsync = true, autoBlend = true;
    public float blendDuration, minDuration = -1;
    public string lockEvent = "", releaseEvent = "", lockBlocking = "", releaseBlocking = "";
    public bool debugIgnoreConditions, saveOnRelease, allowMarker, pause;

    public Actor actor;
    public bool playerReady, cameraReady, simpleMove;

    public float minDurationOrDefault => minDuration >= 0 ? minDuration : defaultMinDuration;
    public virtual bool IsActive => false;

    public virtual void OnActionStart() { }
    public virtual void OnActionReady() { }
    public virtual void OnActionEnd() { }
    public virtual void OnActionRelease() { }
    public virtual float OnLock_WaitFor(float duration) => duration;
    public virtual float OnRelease_WaitFor(float duration) => duration;
    public virtual void OnRelease_Immediate() { }
    public virtual void Dispatch() { }
    public virtual void _OnMarkerLifted() { }
    public virtual void Lock() { }
    public virtual void Release() { }
    public virtual void ReleaseImmediate() { }
    public virtual IEnumerator<Wait> OnLock() { yield break; }
    public virtual IEnumerator<Wait> OnRelease() { yield break; }
    public virtual void OnPlayerMoved() => playerReady = true;
    public virtual void OnPlayerTurned() => playerReady = true;
    public virtual void SimpleMove() { }
    public void Panic() { }
    protected override void Update() { }
}
