namespace Clv;

// Plays the gait, and bends the body in turns and over uneven ground.
public partial class Tetrapod
{
    /// <summary>A joint that bends, and a node further along the bone.</summary>
    public class Bone
    {
        public string name = "", parent = "";
        public Node head, tail;
        public Bone root;
        /// <summary>Rotation in the current frame, in degrees.</summary>
        public float delta;
    }

    /// <summary>A gait, such as walking or trotting.</summary>
    public class Gate
    {
        /// <summary>Name of the clip.</summary>
        public string name = "";
        /// <summary>Length of one cycle, in metres.</summary>
        public float speed = 1;
        /// <summary>Speed above which the gait is used, in metres per second.</summary>
        public float entry;
        /// <summary>Speed range over which the gait is blended in, in metres per second.</summary>
        public float width = 1;
        public ClipState state;
    }

    /// <summary>Gaits for slow and for normal movement, each from slow to fast.</summary>
    public Gate[] slowGates = [], fastGates = [];
    public Bone[] bones = [];
    /// <summary>The paws.</summary>
    public Node[] beats = [];
    public bool[] beatContacts;
    /// <summary>The paws that have touched the ground in this frame.</summary>
    public readonly List<Node> touches = [];
    public ClipPlayer anim;
    public ClipState idleFlat, idleUp, idleDown;
    public float idleWeight;
    public string currentGate = "";
    /// <summary>Curvature of the body in a turn, in radians per metre.</summary>
    public float turnBend;
    public float smoothSpeed, smoothDelta, smoothTurnRadius;
    float idleVelocity, smoothSpeedVelocity, smoothDeltaVelocity;

    void SetUpBody()
    {
        var byName = bones.ToDictionary(b => b.name);
        foreach (var bone in bones)
            if (bone.parent != "") bone.root = byName.TryGetValue(bone.parent, out var root) ? root : throw new ArgumentException($"{this}: no bone named \"{bone.parent}\", which is the parent of \"{bone.name}\"");
        foreach (var gate in fastGates.Concat(slowGates)) gate.state = GetClipState(gate.name, 1);
        foreach (var gate in slowGates) gate.state.Weight = 0;
        (idleFlat, idleUp, idleDown) = (GetClipState("Idle", 10), GetClipState("IdleUp", 10), GetClipState("IdleDown", 10));
        anim.SyncLayer(1);
        anim.SyncLayer(10);
        beatContacts = new bool[beats.Length];
        Array.Fill(beatContacts, true);
    }

    ClipState GetClipState(string clip, int layer)
    {
        var state = anim[clip] ?? throw new ArgumentException($"{this}: no clip named \"{clip}\"");
        state.Layer = layer;
        state.Enabled = true;
        return state;
    }

    // ---- gait

    void UpdateGait()
    {
        BlendGaits(fastGates, 1 - slow, slow < 0.5f);
        BlendGaits(slowGates, slow, slow >= 0.5f);
        float upWeight = Math.Clamp(pitch / maxPitch, 0, 1), downWeight = Math.Clamp(-pitch / maxPitch, 0, 1);
        float walkingSpeed = 0.75f - 0.65f * Math.Clamp(slow, 0, 1);
        idleWeight = Maths.DampedSpring(idleWeight, 1 - Math.Clamp(groundSpeed / walkingSpeed, 0, 1), ref idleVelocity, slow > 0.5f ? 0.5f : 0.2f);
        UpdateIdleClip(idleFlat, 1 - upWeight - downWeight);
        UpdateIdleClip(idleUp, upWeight);
        UpdateIdleClip(idleDown, downWeight);
    }

    void BlendGaits(Gate[] gates, float weight, bool isDominant)
    {
        int index = gates.Length - 1;
        while (index > 0 && gates[index].entry >= groundSpeed) index--;
        foreach (var gate in gates) gate.state.Weight = 0;
        Gate current = gates[index], slower = index > 0 ? gates[index - 1] : null;
        float blend = slower == null ? 1 : Math.Clamp((groundSpeed - current.entry) / current.width, 0, 1);
        float gaitSpeed = slower == null ? current.speed : slower.speed + (current.speed - slower.speed) * blend;
        current.state.Weight = blend * weight;
        current.state.NormalizedSpeed = groundSpeed / (gaitSpeed * model.LocalScale.Z);
        if (isDominant) currentGate = current.name;
        if (slower == null) return;
        slower.state.Weight = (1 - blend) * weight;
        slower.state.NormalizedSpeed = current.state.NormalizedSpeed;
    }

    /// <summary>Shows the idle clip at the current phase of the gait.</summary>
    void UpdateIdleClip(ClipState idle, float weight)
    {
        idle.Weight = weight * idleWeight;
        idle.Speed = 0;
        idle.NormalizedTime = fastGates[0].state.NormalizedTime;
    }

    void UpdatePawContacts()
    {
        touches.Clear();
        for (int i = 0; i < beats.Length; i++)
        {
            bool isDown = model.PointToLocal(beats[i].Position).Y < groundThreshold;
            if (isDown && !beatContacts[i]) touches.Add(beats[i]);
            beatContacts[i] = isDown;
        }
    }

    // ---- body

    void BendBody()
    {
        UpdateTurnBend();
        var levelRotation = model.Rotation = Rotations.LookRotation(forward, up) ?? model.Rotation;
        var bodyTransform = new Trs(T.Position, levelRotation, model.LocalScale);
        if (!TryGetGroundCurve(agent.radius, out float frontCurve) || !TryGetGroundCurve(-agent.radius, out float backCurve)) return;
        model.Rotation = Rotations.LookRotation(forward) ?? levelRotation;
        model.Rotate(Axis.Forward, tilt * maxTilt);

        foreach (var bone in bones) bone.delta = GetBendAngle(Vector.V2(T.PointToLocal(bone.head.Position)), Vector.V2(T.PointToLocal(bone.tail.Position)), turnBend);
        RotateBones(T.Up);
        foreach (var bone in bones)
        {
            Vector2 head = Vector.V2(bodyTransform.InverseTransformPoint(bone.head.Position)), tail = Vector.V2(bodyTransform.InverseTransformPoint(bone.tail.Position));
            bone.delta = GetBendAngle(head, tail, tail.Y < 0 ? backCurve : frontCurve);
        }
        RotateBones(bodyTransform.right);
    }

    void UpdateTurnBend()
    {
        smoothSpeed = Maths.DampedSpring(smoothSpeed, speed, ref smoothSpeedVelocity, 0.2f);
        smoothDelta = Maths.DampedSpring(smoothDelta, speed > 0.01f ? deltaEased : 0, ref smoothDeltaVelocity, 0.2f);
        smoothTurnRadius = smoothSpeed / (MathF.Abs(smoothDelta) * agent.angularSpeed) * Rotations.ToDegrees;
        float bend = -Maths.Sign(smoothDelta) / smoothTurnRadius * MathF.Sqrt(Math.Clamp(4 * smoothSpeed / agent.speed, 0, 1));
        turnBend = MathF.Abs(bend) >= 0.001f && float.IsFinite(bend) ? bend : 0;
    }

    /// <summary>Measures how the ground curves up or down below the front or rear end. Returns false if the sampled points do not define a surface.</summary>
    bool TryGetGroundCurve(float offset, out float curve)
    {
        curve = 0;
        var end = GeometryUtils.Bend(new Vector2(offset, 0), turnBend);
        try
        {
            var ground = Surface.Average(new Trs(model.PointToWorld(new Vector3(end.Y, 0, end.X)), model.Rotation), agent.radius, 2, 1 << FloorLayer);
            var groundPoint = model.PointToLocal(ground.position);
            float radius = GeometryUtils.CircleRadius(Vector2.Zero, new Vector2(groundPoint.Z, groundPoint.Y), new Vector2(MathF.Sign(offset), 0));
            curve = -Maths.Sign(groundPoint.Y) / radius;
            return true;
        }
        catch (SurfaceException)
        {
            return false;
        }
    }

    /// <summary>Returns the rotation of a straight segment on a curve, in degrees.</summary>
    static float GetBendAngle(Vector2 head, Vector2 tail, float curve)
    {
        Vector2 bentHead = GeometryUtils.Bend(new Vector2(head.Y, head.X), curve), bentTail = GeometryUtils.Bend(new Vector2(tail.Y, tail.X), curve);
        Vector2 straightDirection = (tail - head).Normalized(), bentDirection = new Vector2(bentTail.Y - bentHead.Y, bentTail.X - bentHead.X).Normalized();
        return Angle(straightDirection, bentDirection) * (straightDirection.X * bentDirection.Y - straightDirection.Y * bentDirection.X < 0 ? -1 : 1);
    }

    void RotateBones(Vector3 axis)
    {
        foreach (var bone in bones) bone.head.RotateInWorld(axis, (bone.root?.delta ?? 0) - bone.delta);
    }
}
