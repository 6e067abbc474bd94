/*
 * Checks ray casts, trigger callbacks, joints and collisions of the physics engine on small
 * arrangements of colliders. AddCollider builds a node with a collider and, on request, a body and
 * a Listener that logs the trigger callbacks it receives. Tests of callbacks move a node, advance
 * the stage by one step with StepPhysics and compare the logged text, since callbacks arrive
 * during the step and not when a node is moved. The other tests query Physics directly or let the
 * stage play for some seconds and check where things end up.
 */
namespace Tests.Engine;

public class PhysicsTests : TestStage
{
    /// <summary>
    /// The engine finds the private callback methods by their names, so renaming them would silence
    /// the log.
    /// </summary>
    class Listener : Behaviour
    {
        readonly List<string> calls = [];
        void OnTriggerEnter(Collider other) => calls.Add("enter " + other.name);
        void OnTriggerStay(Collider other) => calls.Add("stay " + other.name);
        void OnTriggerExit(Collider other) => calls.Add("exit " + other.name);
        /// <summary>
        /// Empties the log as well, so the next assertion sees just the calls made since this one.
        /// Without calls the result is an empty string.
        /// </summary>
        public string TakeCalls()
        {
            string all = string.Join(", ", calls);
            calls.Clear();
            return all;
        }
    }

    /// <summary>
    /// The position and the trigger flag are set before the collider is added, so it takes part in
    /// the simulation with its final settings.
    /// </summary>
    static Node AddCollider(string name, Vector3 position, Collider collider, bool hasBody = false, bool isTrigger = false, bool listens = true)
    {
        var node = new Node(name) { LocalPosition = position };
        collider.trigger = isTrigger;
        node.Add(collider);
        if (hasBody) node.Add<RigidBody>();
        if (listens) node.Add<Listener>();
        return node;
    }

    /// <summary>
    /// Advances by exactly one fixed step, which gives one "stay" per pair of touching colliders in
    /// the expected texts.
    /// </summary>
    static void StepPhysics() => Stage.Step(Clock.Step);

    /// <summary>
    /// A square without thickness at height 0, with sides of twice the given size. The positions
    /// are written directly into the list, so the mesh has to be told about the change.
    /// </summary>
    static Mesh CreateFlatMesh(float size)
    {
        var mesh = new Mesh();
        mesh.Positions.AddRange([new(-size, 0, -size), new(-size, 0, size), new(size, 0, size), new(size, 0, -size)]);
        mesh.AddPart(Primitive.Quads, 0, 1, 2, 3);
        mesh.MarkChanged();
        return mesh;
    }

    /// <summary>
    /// Ray origin, surface normal and distance are given in the collider's own space. The capsule
    /// of height 4 ends at y 2, which is 3 below an origin at y 5; from the side at y 1.2 the ray
    /// meets its straight part, 4.5 from x 5.
    /// </summary>
    public static TheoryData<string, Collider, Vector3, Vector3, float> Rays => new()
    {
        { "box", new BoxCollider { size = new(2, 2, 2) }, new(0, 5, 0), new(0, 1, 0), 4 },
        { "sphere", new SphereCollider { radius = 1 }, new(0, 5, 0), new(0, 1, 0), 4 },
        { "capsule from above", new CapsuleCollider { radius = 0.5f, height = 4 }, new(0, 5, 0), new(0, 1, 0), 3 },
        { "capsule from the side", new CapsuleCollider { radius = 0.5f, height = 4 }, new(5, 1.2f, 0), new(1, 0, 0), 4.5f },
        { "flat mesh from below", new MeshCollider { mesh = CreateFlatMesh(1) }, new(0.3f, -3, 0.2f), new(0, -1, 0), 3 },
    };

    [Theory, MemberData(nameof(Rays))]
    public void RaycastHitsTransformedColliders(string shape, Collider collider, Vector3 rayOrigin, Vector3 normal, float distance)
    {
        // The whole arrangement is rotated, moved and scaled, and the results have to follow.
        var rotation = Rotations.FromEuler(20, 130, 70);
        var node = AddCollider(shape, new(3, 4, 5), collider);
        node.LocalRotation = rotation;
        node.LocalScale = new(2, 2, 2);
        // Applies scale, rotation and position in the same order as the node does.
        Vector3 ToWorld(Vector3 v) => new Vector3(3, 4, 5) + rotation.Rotate(v * 2);
        // The direction has length 7 on purpose: the reported distance must not depend on it.
        Assert.True(Physics.Raycast(ToWorld(rayOrigin), rotation.Rotate(-normal) * 7, out var hit));
        // Distances are in world units, so the scale of 2 doubles them.
        Assert.Equal(distance * 2, hit.Distance, 3);
        Assert.True(Vector3.Distance(rotation.Rotate(normal), hit.Normal) < 1e-3f);
        // With a limit 0.1 short of the surface the ray has to miss, as it does in the opposite
        // direction.
        Assert.False(Physics.Raycast(ToWorld(rayOrigin), rotation.Rotate(-normal), out _, distance * 2 - 0.1f));
        Assert.False(Physics.Raycast(ToWorld(rayOrigin), rotation.Rotate(normal), out _));
    }

    /// <summary>
    /// The rays aim at points on the square's diagonal, where its two triangles meet. A gap in the
    /// tests of the two triangles would let single rays through, hence the fine steps of 0.01. The
    /// square is slightly larger than the range of the loop, so its outer corners aren't touched.
    /// </summary>
    [Fact]
    public void RaysHitMeshOnEdgeBetweenTriangles()
    {
        var node = AddCollider("Floor", new(3, 4, 5), new MeshCollider { mesh = CreateFlatMesh(9.2f) });
        node.LocalRotation = Rotations.FromEuler(20, 130, 70);
        var rayOrigin = new Vector3(4.8f, 31, 0);
        for (float along = -9; along < 9; along += 0.01f)
            Assert.True(Physics.Raycast(rayOrigin, node.PointToWorld(new(along, 0, along)) - rayOrigin, out _), $"missed at {along}");
    }

    /// <summary>
    /// The first ray starts inside the box Around, which must not be reported. Triggers such as
    /// Sensor are hit like other colliders.
    /// </summary>
    [Fact]
    public void RaycastIgnoresStartingVolumeAndMaskedLayers()
    {
        AddCollider("Around", default, new BoxCollider { size = new(4, 4, 4) });
        AddCollider("Sensor", new(3, 0, 0), new SphereCollider(), isTrigger: true).layer = 2;
        AddCollider("Wall", new(5, 0, 0), new BoxCollider());
        Assert.True(Physics.Raycast(default, Axis.Right, out var hit));
        Assert.Equal("Sensor", hit.Node.name);
        // The mask has the bits of all layers except layer 2, so the ray passes through Sensor.
        Assert.True(Physics.Raycast(default, Axis.Right, out hit, mask: ~(1 << 2)));
        Assert.Equal("Wall", hit.Node.name);
        // From outside, the ray enters Around too. The hits have to come in order of distance.
        Assert.Equal("Around, Sensor, Wall", string.Join(", ", Physics.RaycastAll(new(new(-9, 0, 0), Axis.Right)).Select(h => h.Node.name)));
        // The sphere covers x 3.4 to 4.6, while Around ends at 2.
        Assert.Equal("Sensor, Wall", string.Join(", ", Physics.OverlapSphere(new(4, 0, 0), 0.6f).Select(c => c.name)));
    }

    /// <summary>
    /// Follows one pair of triggers through contact, a disabled listener, a collider switched off
    /// and on, and separation. One body, on Person, is enough for callbacks on both sides.
    /// </summary>
    [Fact]
    public void TriggerCallbacksReachBothColliders()
    {
        var person = AddCollider("Person", new(9, 0, 0), new CapsuleCollider(), hasBody: true, isTrigger: true);
        var zone = AddCollider("Place", default, new SphereCollider { radius = 1 }, isTrigger: true);
        Listener personListener = person.Get<Listener>(), zoneListener = zone.Get<Listener>();
        StepPhysics();
        Assert.Equal("", personListener.TakeCalls() + zoneListener.TakeCalls());
        person.Position = default;
        StepPhysics();
        // The first step of a contact brings "enter" and "stay" together.
        Assert.Equal("enter Place, stay Place", personListener.TakeCalls());
        Assert.Equal("enter Person, stay Person", zoneListener.TakeCalls());
        // A disabled behaviour goes on receiving trigger callbacks.
        zoneListener.enabled = false;
        StepPhysics();
        Assert.Equal("stay Person", zoneListener.TakeCalls());
        // Discards the person's calls, which aren't compared from here on.
        personListener.TakeCalls();
        // Switching the collider off and on between two steps ends the contact and starts a new
        // one, although the collider hasn't moved.
        person.Get<Collider>().enabled = false;
        person.Get<Collider>().enabled = true;
        StepPhysics();
        Assert.Equal("exit Person, enter Person, stay Person", zoneListener.TakeCalls());
        person.Position = new(9, 0, 0);
        StepPhysics();
        Assert.Equal("exit Person", zoneListener.TakeCalls());
        StepPhysics();
        Assert.Equal("", zoneListener.TakeCalls());
    }

    /// <summary>
    /// Fixed overlaps the zone but has no body, so nothing is reported. The colliders of the cart
    /// have none of their own either and count through the body of their parent.
    /// </summary>
    [Fact]
    public void OnlyRigidBodiesCauseTriggerCallbacks()
    {
        var zone = AddCollider("Place", default, new SphereCollider { radius = 1 }, isTrigger: true);
        AddCollider("Fixed", default, new BoxCollider());
        var cart = new Node("Cart") { LocalPosition = new(0, 0, 5) };
        cart.Add<RigidBody>();
        // The collider keeps its place in the world when it gets its parent, so it sits right at
        // the cart and moves along with it.
        AddCollider("Wheel", new(0, 0, 5), new SphereCollider { radius = 1 }).SetParent(cart);
        AddCollider("Seat", new(0, 0, 5), new SphereCollider { radius = 1 }, isTrigger: true).SetParent(cart);
        StepPhysics();
        Assert.Equal("", zone.Get<Listener>().TakeCalls());
        cart.Position = new(0, 0, 1);
        StepPhysics();
        // The calls are sorted because the order of the two colliders is of no importance.
        Assert.Equal("enter Seat, enter Wheel, stay Seat, stay Wheel", string.Join(", ", zone.Get<Listener>().TakeCalls().Split(", ").Order()));
    }

    /// <summary>
    /// A flat mesh has just its surface, whereas a closed one also has an inside that counts as
    /// touched.
    /// </summary>
    [Fact]
    public void FlatAndClosedMeshesWorkAsTriggers()
    {
        var road = AddCollider("Road", default, new MeshCollider { mesh = CreateFlatMesh(3) }, isTrigger: true);
        var truck = AddCollider("Truck", new(2.8f, 0.2f, -2.8f), new SphereCollider { radius = 0.3f }, hasBody: true);
        StepPhysics();
        Assert.Equal("enter Truck, stay Truck", road.Get<Listener>().TakeCalls());
        // The sphere of radius 0.3 now hovers 0.4 above the road and has to lose contact.
        truck.Position = new(0, 0.4f, 0);
        StepPhysics();
        Assert.Equal("exit Truck", road.Get<Listener>().TakeCalls());

        var tetrahedron = new Mesh();
        tetrahedron.Positions.AddRange([new(-9, -5, -9), new(9, -5, -9), new(0, -5, 9), new(0, 15, 0)]);
        // Four faces in which each edge belongs to two triangles, so the mesh is closed.
        tetrahedron.AddPart(Primitive.Triangles, 0, 1, 2, 0, 3, 1, 1, 3, 2, 2, 3, 0);
        tetrahedron.MarkChanged();
        var tent = AddCollider("Tent", default, new MeshCollider { mesh = tetrahedron }, isTrigger: true);
        StepPhysics();
        // The truck is far from the faces, so this contact can come only from being inside.
        Assert.Equal("enter Truck, stay Truck", tent.Get<Listener>().TakeCalls());
        // Still within the bounding box of the tent but outside its faces, so a test of the bounds
        // alone would fail here.
        truck.Position = new(8, 10, 8);
        StepPhysics();
        Assert.Equal("exit Truck", tent.Get<Listener>().TakeCalls());
    }

    /// <summary>
    /// The lamp hangs 0.1 below the hand, and its anchor lies exactly at the hand's position.
    /// Moving the hand must make the lamp swing while the anchor stays in place.
    /// </summary>
    [Fact]
    public void JointSwingsWithMotionAndComesToRest()
    {
        var hand = new Node("Hand") { LocalPosition = new(0, 2, 0) };
        var handBody = hand.Add<RigidBody>();
        var lamp = new Node("Lamp") { LocalPosition = new(0, 1.9f, 0) };
        lamp.Add(new RigidBody { kinematic = false });
        lamp.Add(new Joint { connectedBody = handBody, anchor = new(0, 0.1f, 0) });
        StepPhysics();
        float maxAngle = 0;
        for (int i = 0; i < 50; i++)
        {
            hand.Position += new Vector3(0.03f, 0, 0);
            StepPhysics();
            maxAngle = MathF.Max(maxAngle, Rotations.Angle(lamp.Up, Axis.Up));
            // Checked after each step, since a joint that lags behind could catch up unnoticed by
            // the end.
            Assert.True(Vector3.Distance(hand.Position, lamp.PointToWorld(new(0, 0.1f, 0))) < 1e-3f);
        }
        Assert.InRange(maxAngle, 10, 60.1f);
        Stage.Play(20);
        Assert.InRange(Rotations.Angle(lamp.Up, Axis.Up), 0, 1);
    }

    /// <summary>
    /// Counts the beginnings of contacts, so a body that stays in touch adds nothing.
    /// </summary>
    class Bumped : Behaviour
    {
        public int hitCount;
        void OnCollisionEnter(Collision hit) => hitCount++;
    }

    /// <summary>
    /// One floating ball is pushed into another, and away from them a stone drops onto the ground.
    /// Two seconds or more remain for settling is not assumed; the stone may still move slightly at
    /// the end.
    /// </summary>
    [Fact]
    public void BodiesCollideAndFallToRest()
    {
        Node AddBody(float x, bool hasGravity, float y = 0)
        {
            var node = new Node("Piece") { LocalPosition = new(x, y, 0) };
            node.Add(new SphereCollider());
            node.Add(new RigidBody { kinematic = false, gravity = hasGravity, drag = 0.1f });
            node.Add<Bumped>();
            return node;
        }
        Node one = AddBody(0, false), other = AddBody(3, false), stone = AddBody(9, true, 5);
        // The top of the ground is at y 0, so the centre of the resting stone ends up at its
        // radius, about 0.5.
        AddCollider("Ground", new(9, -0.5f, 0), new BoxCollider { size = new(5, 1, 5) }, listens: false);
        one.Get<RigidBody>().AddImpulse(new(2, 0, 0));
        Stage.Play(3);
        // Both balls must be told of the collision, and just once.
        Assert.Equal((1, 1), (one.Get<Bumped>().hitCount, other.Get<Bumped>().hitCount));
        // The stone may bounce a few times before it lies still.
        Assert.InRange(stone.Get<Bumped>().hitCount, 1, 5);
        Assert.InRange(other.Position.X, 3.5f, 9);
        Assert.True(Vector3.Distance(one.Position, other.Position) > 0.99f);
        Assert.InRange(stone.Position.Y, 0.48f, 0.52f);
        Assert.InRange(stone.Get<RigidBody>().velocity.Length(), 0, 0.3f);
    }

    /// <summary>
    /// Compares the memory allocated in one second with and without lasting contacts, so what the
    /// stage itself allocates doesn't matter. There are no listeners, as their texts would allocate
    /// memory.
    /// </summary>
    [Fact]
    public void RestingContactsAllocateNothing()
    {
        long emptySceneAllocation = MeasureAllocation();
        for (int i = 0; i < 12; i++)
        {
            AddCollider("Person", new(i, 0, 0), new CapsuleCollider(), hasBody: true, listens: false);
            AddCollider("Place", new(i, 0, 0), new BoxCollider(), isTrigger: true, listens: false);
        }
        Assert.Equal(emptySceneAllocation, MeasureAllocation());

        static long MeasureAllocation()
        {
            // New contacts may allocate memory when they begin. This run gets them over with
            // before the measurement starts.
            Stage.Play(0.5f);
            long initialBytes = GC.GetAllocatedBytesForCurrentThread();
            Stage.Play(1);
            return GC.GetAllocatedBytesForCurrentThread() - initialBytes;
        }
    }
}
