namespace Clv;

/// <summary>Everything that a story may ask of a character's body: go there, face this, look at him, follow her.</summary>
public class CharacterManager : VexelBehavior
{
    /// <summary>Where others look when they look at this character.</summary>
    public Node focus;
    /// <summary>A move that comes this near has arrived.</summary>
    public float minDistance = 0.5f;
    public float minAngle = 5;
    public float linearSpeed = 1;
    public float angularSpeed = 1;
    public Curve pathLibrary;
    public float advanceSpeed = 1;
    public float pauseDistance = 1;
    public float pauseAngle = 10;
    public float endpointThreshold = 0.1f;

    public CharacterPlatformMovement platform;
    public CharacterSlopeMovement slope;
    public CharacterPointOfInterest poi;
    public CharacterFollower follower;
    public CharacterAgent characterAgent;

    public Node target;
    public Vector3 targetPosition, targetForward;
    public Action targetAction, alignAction, pathAction;
    public bool isMoving, isAligning, movingToDestination, applyingFinalPosition, applyingFinalRotation, stayAtTarget, onPath, unalign;
    public Curve.Spline path;
    public CurveSample pathSample;
    public float distanceAlongPath;
    public Stack<CharacterManagerState> stateStack = new();
    public Vector3 startPosition, endPosition;
    public Quaternion startRotation, endRotation;
    public float rotationDuration, rotationAngle, rotationTime;
    public float alignTime, alignDuration;

    public NavAgent agent => characterAgent.current;
    public Node agentTransform => agent.node;
    public bool holdPosition { get => stayAtTarget; set { if (!value && stayAtTarget) ClearMove(false); } }

    public void MoveTo(Node t, Action a = null) { }
    public void MoveTo(Vector3 pos, Vector3 dir, Action a = null) { }
    public void MoveToNearest(Node[] ts, Action a = null) { }
    public void TurnTo(Vector3 pos, Action a = null) { }
    public void MovePath(Curve.Spline p, Action fn = null) { }
    public void MovePath(string name, Action fn = null) { }
    public void MovePath(int index, Action fn = null) { }
    public void SnapTo(Node t, bool autorotate = false) { }
    public void SnapTo(Vector3 pos, Vector3 dir, bool autorotate = false) { }
    public void AlignTo(Node t, Action a = null) { }
    public void Unalign(Action a = null) { }
    public void ClearAlign() => isAligning = false;
    public void LookAt(Node t) { }
    public void LookAt(Vector3 eulers) { }
    public void ClearLook() { }
    public void Follow(CharacterManager c) { }
    public void ClearFollow() { }
    public void SetMobility(float m) { }
    public void SetMobility(string m) { }
    public void ClearMobility() { }
    public void ClearMove(bool force = false) { }
    public void Clear() { }
    public void Reset() { }
    public void AutoRotate() { }
    public void FreeRotate() { }
    public void PushState() { }
    public void PopState() { }
    public void EnableNavigation() { }
    public void DisableNavigation() { }
    public void AddWalkableLayer(string layerName) { }
    public void RemoveWalkableLayer(string layerName) { }
    public void SetMovementSpeedFactor(string factor) { }
    public void SetModulationFactor(string factor) { }
    public void PeriodicRendering() { }
    public void ContinuousRendering() { }
    public void MarkForRender() { }
    public float DistanceTo(Vector3 p) => 0;
    public Vector3 PointToNavMesh(Vector3 p, float maxDistance) => p;
    public Platform FindPlatform(Vector3 p) => null;
    public Vector3 PointToNavigationSpace(Vector3 p) => p;
}
