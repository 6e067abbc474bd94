/*
 * Leads the character along a spline, or blends it straight to a pose without navigation. On a
 * path, the agent chases a sample point that UpdatePath pushes forward. An alignment instead
 * writes the transform directly in UpdateAlign, so AlignTo switches navigation off first, and it
 * returns only when an alignment started by Unalign completes. Both kinds of movement keep their
 * goal in endPosition, so starting one replaces the other's.
 */
namespace Clv;

// Movement along predefined paths, and to and from nodes that are off the navigation mesh.
public partial class CharacterManager
{
    public Curve pathLibrary;
    /// <summary>Speed of the point that the character follows, relative to the character's own speed.</summary>
    public float advanceSpeed = 1;
    /// <summary>The point waits while the character is further away than this, in metres, and also faces another direction.</summary>
    public float pauseDistance = 1;
    public float pauseAngle = 10;
    public float endpointThreshold = 0.1f;

    public Curve.Spline path;
    public CurveSample pathSample;
    public float distanceAlongPath;
    public bool onPath;
    public Action pathAction;

    public bool isAligning, unalign;
    public float alignTime, alignDuration;
    public Action alignAction;

    public void MovePath(Curve.Spline p, Action fn = null)
    {
        path = p;
        pathAction = fn;
        distanceAlongPath = 0;
        pathSample = p.Sample(0);
        movingToDestination = applyingFinalPosition = applyingFinalRotation = stayAtTarget = false;
        onPath = isMoving = true;
        // The end is projected onto the navigation mesh because UpdatePath measures arrival
        // against it, and the agent can't reach a point that lies off the mesh.
        targetPosition = endPosition = PointToNavMesh(p.Sample(p.length).position, MaxGroundDistance);
    }

    public void MovePath(string name, Action fn = null) =>
        MovePath(Library.FindByName(name) ?? throw new ArgumentException("path not found: " + name), fn);

    public void MovePath(int index, Action fn = null) => MovePath(Library.splines[index], fn);

    Curve Library => pathLibrary ?? throw new InvalidOperationException("path library is null");

    void UpdatePath()
    {
        var offset = (pathSample.position - node.Position) with { Y = 0 };
        float turn = Rotations.Angle(node.Forward with { Y = 0 }, pathSample.forward with { Y = 0 });
        if (offset.Length() < pauseDistance || turn < pauseAngle)
        {
            distanceAlongPath += Clock.Delta * advanceSpeed * agent.speed;
            pathSample = path.Sample(distanceAlongPath);
        }
        agent.destination = pathSample.position;
        // Arrival normally ends the path. If the character can't get close enough, the path ends
        // once the point has run on for another second's worth of travel: with a length of 10, a
        // speed of 2 and an advanceSpeed of 1, at 12.
        bool isPastEnd = distanceAlongPath >= path.length + agent.speed * advanceSpeed;
        if (!isPastEnd && Vector3.Distance(node.Position, endPosition) >= endpointThreshold) return;
        // The flags are cleared before the action is called, so that an action may start the next
        // path without having it cancelled here.
        onPath = isMoving = false;
        agent.ClearPath();
        CallCompletionAction(ref pathAction, "path", "moving on path");
    }

    public void AlignTo(Node t, Action a = null)
    {
        DisableNavigation();
        Align(t.Position, t.Rotation, a);
        Log(() => "aligning to: " + t.name);
    }

    /// <summary>Lets the character walk again after <see cref="AlignTo"/>.</summary>
    public void Unalign(Action a = null)
    {
        // Prefers the rotation that suits the slope, then one built from the forward direction,
        // and keeps the current rotation if neither is available.
        var upright = slope.OrNull()?.CalculateRotation() ?? Rotations.LookRotation(GeometryUtils.Orthogonal(agentTransform.Forward)) ?? agentTransform.Rotation;
        Align(agentTransform.Position, upright, a);
        unalign = true;
        Log("unaligning");
    }

    void Align(Vector3 position, Quaternion rotation, Action a)
    {
        alignAction = a;
        startPosition = agentTransform.Position;
        startRotation = agentTransform.Rotation;
        endPosition = position;
        endRotation = rotation;
        alignTime = 0;
        // In seconds, at most 1, set by the larger of turn and distance. The fourth root gives
        // small corrections enough time: 0.0625 m takes 0.5 s, and 1 m or more takes 1 s.
        alignDuration = MathF.Max(FourthRoot(Rotations.Angle(startRotation, endRotation) / 180), FourthRoot(MathF.Min(Vector3.Distance(startPosition, endPosition), 1)));
        isAligning = true;

        static float FourthRoot(float x) => MathF.Sqrt(MathF.Sqrt(x));
    }

    void UpdateAlign()
    {
        // A duration of 0 means that the character is already in place, so it finishes at once
        // instead of dividing by zero.
        alignTime = alignDuration > 0 ? MathF.Min(alignTime + Clock.Delta / alignDuration, 1) : 1;
        float e = Lerp.EaseInOut(0, 1, alignTime);
        agentTransform.Position = Vector3.Lerp(startPosition, endPosition, e);
        agentTransform.Rotation = Quaternion.Lerp(startRotation, endRotation, e);
        // During a pause the pose is still applied, but completion and its action wait until the
        // game resumes.
        if (alignTime < 1 || GameStateManager.paused) return;
        if (unalign) EnableNavigation();
        unalign = isAligning = false;
        CallCompletionAction(ref alignAction, "alignment", "alignment");
    }

    /// <summary>
    /// Stops the blend where it is, without calling the action.
    /// </summary>
    public void ClearAlign() => isAligning = false;
}
