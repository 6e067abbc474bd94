/*
 * Checks path finding and walking agents on small navigation meshes whose shortest paths can be
 * worked out by hand. The helpers put floors, obstacles and agents on the shared stage, and a test
 * then either queries Navigation directly or steps the stage and watches the agents. Query results
 * are compared as text made by FindCorners, or as a length found independently by
 * GetShortestDistance. Tests with agents lay the floors first, place and turn the agent, then set
 * its destination and step until it arrives or a time limit runs out.
 */
namespace Tests.Engine;

public class NavigationTests : TestStage
{
    /// <summary>
    /// The outline lists the corners in order around the floor. Add returns a more general type
    /// than NavMesh, hence the cast.
    /// </summary>
    static NavMesh AddFloor(string name, params Vector3[] outline) => (NavMesh)new Node(name).Add(new NavMesh { outline = outline });
    /// <summary>
    /// The area works as a bit that a query's mask has to contain: a floor with area 1 is open to
    /// mask 1, a floor with area 2 is not.
    /// </summary>
    static NavMesh AddSquare(string name, float x, float z, float width, float depth, float y = 0, int area = 1)
    {
        var floor = AddFloor(name, new(x, y, z), new(x + width, y, z), new(x + width, y, z + depth), new(x, y, z + depth));
        floor.area = area;
        return floor;
    }

    /// <summary>
    /// Width and depth are those of the resulting hole, not of the obstacle. A width of 1 at x 5
    /// gives an obstacle 0.4 wide and a hole from 4.5 to 5.5. Both must be above 0.6, or the size
    /// turns negative; the random test asks for at least 0.8.
    /// </summary>
    static NavObstacle AddObstacle(float x, float z, float width, float depth, float angle = 0)
    {
        // The hole in the navigation mesh is larger by the agents' radius, 0.3 metres on each side.
        var node = new Node("Block") { LocalPosition = new(x, 0.5f, z), LocalEuler = new(0, angle, 0) };
        return (NavObstacle)node.Add(new NavObstacle { size = new(width - 0.6f, 1, depth - 0.6f) });
    }

    /// <summary>
    /// Turns a path into text such as "1,0,2 4,0,2", rounded to one decimal, so that deviations of
    /// a few centimetres don't show. An incomplete path still counts as found and passes the
    /// assertion; it is marked by " ..." at the end.
    /// </summary>
    static string FindCorners(Vector3 from, Vector3 to, int mask = Navigation.AllAreas)
    {
        var path = new NavPath();
        Assert.True(Navigation.FindPath(from, to, path, mask));
        return string.Join(" ", path.Corners.Select(c => $"{c.X:0.#},{c.Y:0.#},{c.Z:0.#}")) + (path.IsComplete ? "" : " ...");
    }

    /// <summary>
    /// Compares the path finder with a brute-force search over the corners of random, rotated
    /// holes. The y axis plays no part, so Vector2.Y holds the z coordinate throughout.
    /// </summary>
    [Fact]
    public void FindPathReturnsShortestPath()
    {
        // The fixed seed makes a failing round come back with the same obstacles on the next run.
        var random = new Random(7);
        for (int round = 0; round < 60; round++)
        {
            // Removes the floor and obstacles of the previous round, which would otherwise pile
            // up.
            Stage.Reset();
            AddSquare("Floor", 0, 0, 14, 14);
            var holes = new List<Vector2[]>();
            for (int i = 0; i < 12; i++)
            {
                // Centres stay between 2.2 and 11.8. With sides below 2.8 a hole reaches less than
                // 1.98 from its centre, so it stays within the floor and clear of the start at x
                // 0.1 and the goal at x 13.9.
                float x = random.NextSingle() * 9.6f + 2.2f, z = random.NextSingle() * 9.6f + 2.2f, angle = random.NextSingle() * 90;
                float width = 0.8f + random.NextSingle() * 2, depth = 0.8f + random.NextSingle() * 2;
                // Obstacles that overlap or nearly touch others are left out.
                if (holes.Exists(h => Vector2.Distance((h[0] + h[2]) / 2, new(x, z)) < Vector2.Distance(h[0], h[2]) / 2 + new Vector2(width, depth).Length() / 2 + 0.1f)) continue;
                AddObstacle(x, z, width, depth, angle);
                // Half the sides of the hole, turned by the same angle as the obstacle's node, so
                // that the expected corners match the real hole.
                var right = Rotations.FromAxisAngle(Axis.Up, angle).Rotate(Axis.Right) * width / 2;
                var ahead = Rotations.FromAxisAngle(Axis.Up, angle).Rotate(Axis.Forward) * depth / 2;
                // The corners run anticlockwise in the x-z plane, which IsInside needs to get
                // positive cross products. Corners 0 and 2 are opposite each other, so the overlap
                // test above can take the centre and the enclosing circle from them.
                holes.Add([.. new[] { -right - ahead, right - ahead, right + ahead, ahead - right }.Select(c => new Vector2(x + c.X, z + c.Z))]);
            }
            Vector2 a = new(0.1f, random.NextSingle() * 14), b = new(13.9f, random.NextSingle() * 14);
            var path = new NavPath();
            Navigation.FindPath(new(a.X, 0, a.Y), new(b.X, 0, b.Y), path);
            float expected = GetShortestDistance(a, b, holes);
            // The message holds the corners and the holes, enough to rebuild a failing round by
            // hand.
            Assert.True(path.IsComplete && MathF.Abs(path.Length - expected) < 0.02f, $"round {round}: {path.Length} instead of {expected} {string.Join(" ", path.Corners)} holes {string.Join(" | ", holes.Select(h => string.Join(" ", h)))}");
        }
    }

    /// <summary>
    /// The balcony lies above the hall and touches neither it nor the ramp, so the way up leads
    /// over ramp and gallery. The ramp meets just the part of the hall's edge from x 8 to 10, so
    /// edges that partly coincide have to connect as well.
    /// </summary>
    [Fact]
    public void OnlyFloorsWithSharedEdgeAreConnected()
    {
        AddSquare("Hall", 0, 0, 10, 4);
        AddFloor("Ramp", new(8, 0, 4), new(10, 0, 4), new(10, 3, 10), new(8, 3, 10));
        AddSquare("Gallery", 0, 10, 10, 2, 3);
        AddSquare("Balcony", 0, 1, 6, 9, 3);
        // The two targets have the same x and z. Height 3.1 picks the balcony, and height 0.4 in
        // the next line picks the hall beneath it.
        Assert.Equal("1,0,2 8,0,4 8,3,10 6,3,10 3,3,2", FindCorners(new(1, 0, 2), new(3, 3.1f, 2)));
        Assert.Equal("1,0,2 3,0,2", FindCorners(new(1, 0, 2), new(3, 0.4f, 2)));
        // The nearest point is found in space, not straight below: on the slope it is (9, 2, 8),
        // whereas a vertical drop would end at height 1.5.
        Assert.True(Navigation.FindNearest(new(9, 4, 7), out var hit, 10));
        Assert.InRange(hit.Point.Y, 1.5f, 2.6f);
        // The closest floor is the upper end of the ramp, about 6.7 away and thus beyond the limit
        // of 5.
        Assert.False(Navigation.FindNearest(new(9, 9, 7), out _, 5));
    }

    /// <summary>
    /// The wall would be just 0.3 from the queried point, while the floor is about 1.8 away. With a
    /// limit of 1 the query can succeed only if the wall counts as walkable.
    /// </summary>
    [Fact]
    public void UprightOutlineIsNotWalkable()
    {
        AddSquare("Floor", 0, 0, 4, 4);
        AddFloor("Wall", new(4, 0, 0), new(4, 2, 0), new(4, 2, 4), new(4, 0, 4));
        Assert.False(Navigation.FindNearest(new(4.3f, 1.8f, 2), out _, 1));
    }

    /// <summary>
    /// The closet touches the room but has another area, and the island is cut off by a gap from x
    /// 6 to 7.
    /// </summary>
    [Fact]
    public void PathEndsAtNearestReachablePoint()
    {
        AddSquare("Room", 0, 0, 4, 4);
        AddSquare("Closet", 4, 1, 2, 2, area: 2);
        AddSquare("Island", 7, 0, 2, 4);
        Assert.Equal("1,0,2 5,0,2", FindCorners(new(1, 0, 2), new(5, 0, 2)));
        // Without the closet's area the goal itself moves to the nearest permitted point, the
        // room's edge at x 4. The path to that point is complete, unlike the one to the island
        // below, whose goal lies on a floor that can't be reached.
        Assert.Equal("1,0,2 4,0,2", FindCorners(new(1, 0, 2), new(5, 0, 2), 1));
        Assert.Equal("1,0,2 6,0,2 ...", FindCorners(new(1, 0, 2), new(8, 0, 2)));
        var link = new Node("Ferry").Add<NavLink>();
        // The link is switched off while its ends and direction are set, and goes into use with
        // all of them in place.
        link.enabled = false;
        link.start = new Node("Pier") { LocalPosition = new(6, 0, 2.5f) };
        link.end = new Node("Beach") { LocalPosition = new(7, 0, 2.5f) };
        link.bothWays = false;
        link.enabled = true;
        Assert.Equal("1,0,2.5 6,0,2.5 7,0,2.5 8,0,2.5", FindCorners(new(1, 0, 2.5f), new(8, 0, 2.5f)));
        // The link leads from pier to beach only, so the way back ends at the island's edge.
        Assert.Equal("8,0,2 7,0,2 ...", FindCorners(new(8, 0, 2), new(1, 0, 2)));
    }

    /// <summary>
    /// Three thin triangles meet in the origin, and the agent has to pass this point to reach the
    /// floor in the west. At x 0.15 a wedge of height 0.2 is just 0.003 wide, and the agent starts
    /// 0.0005 from the wall, where rounding errors can easily put it on the wrong triangle.
    /// </summary>
    [Theory]
    [InlineData(0.2f)]
    [InlineData(0.4f)]
    [InlineData(0.8f)]
    public void AgentLeavesNarrowWedgeAlongWall(float height)
    {
        AddFloor("Wedge", new(0, 0, 0), new(10, 0, 0), new(10, 0, height));
        AddFloor("Next", new(0, 0, 0), new(10, 0, height), new(10, 0, 2 * height));
        AddFloor("East", new(0, 0, 0), new(10, 0, 2 * height), new(0, 0, 4));
        AddSquare("West", -4, 0, 4, 4);
        for (int heading = 0; heading < 360; heading += 5)
        {
            var agent = AddAgent(0.15f, 0.0005f);
            agent.node.LocalEuler = new(0, heading, 0);
            agent.angularSpeed = 360;
            for (int i = 0; i < 200; i++)
            {
                // The destination is set again before each step, which must not hold the agent up.
                agent.destination = new(-1, 0, 0);
                Stage.Step();
            }
            Assert.True(Vector3.Distance(new(-1, 0, 0), agent.node.Position) < 0.02f, $"{heading}: {agent.node.Position}");
            // The agent has to be gone at once, or the next one would start in the same place and
            // try to avoid it.
            agent.node.DestroyNow();
        }
    }

    /// <summary>The agent arrives, whatever its initial direction.</summary>
    static void AssertArrival(Vector3 from, Vector3 to)
    {
        // RemainingDistance is already known when the destination has been set, so the time limit
        // comes from the length of the path: 3 metres at speed 1.5 give 2 seconds, plus 4 for
        // turning. The position is checked too, because a remaining distance of 0 doesn't show
        // where the path ended.
        for (int heading = 0; heading < 360; heading += 15)
        {
            var agent = AddAgent(from.X, from.Z, from.Y);
            agent.node.LocalEuler = new(0, heading, 0);
            agent.destination = to;
            Assert.True(WaitFor(() => agent.RemainingDistance == 0, agent.RemainingDistance / agent.speed + 4) && Vector3.Distance(to, agent.node.Position) < 0.05f, $"Turned by {heading}, from {from} to {to}, stuck at {agent.node.Position}");
            agent.node.DestroyNow();
        }
    }

    /// <summary>
    /// Two flights of stairs side by side, 0.1 apart, meet the same edge of the landing. The
    /// outline of the landing has extra points at z 1 and 1.1, where the flights end. The agent has
    /// to turn round on the landing, in both directions of travel.
    /// </summary>
    [Fact]
    public void AgentPassesLandingWithAdjacentStairs()
    {
        AddFloor("Up", new(0, 3, 1.1f), new(0, 3, 2.1f), new(-4, 6, 2.1f), new(-4, 6, 1.1f));
        AddFloor("Landing", new(1, 3, 0), new(1, 3, 2.1f), new(0, 3, 2.1f), new(0, 3, 1.1f), new(0, 3, 1), new(0, 3, 0));
        AddFloor("Down", new(0, 3, 0), new(0, 3, 1), new(-4, 0, 1), new(-4, 0, 0));
        AssertArrival(new(-1, 3.75f, 1.6f), new(-3, 0.75f, 0.2f));
        AssertArrival(new(-3, 0.75f, 0.2f), new(-1, 3.75f, 1.6f));
    }

    /// <summary>
    /// At x 3 the needle is 0.006 wide and the agent stands 0.002 from the wall. The goals lie on
    /// both sides of the needle's tip, on the wall or 0.001 beside it, where the needle is thinner
    /// than that and the goal belongs to the floor in the north.
    /// </summary>
    [Fact]
    public void AgentLeavesAcuteCorner()
    {
        AddFloor("Needle", new(0, 0, 0), new(10, 0, 0), new(10, 0, 0.02f));
        AddFloor("North", new(0, 0, 0), new(10, 0, 0.02f), new(10, 0, 4), new(-4, 0, 4), new(-4, 0, 0));
        for (float x = -0.3f; x <= 0.3f; x += 0.05f)
        {
            AssertArrival(new(3, 0, 0.002f), new(x, 0, 0));
            AssertArrival(new(3, 0, 0.002f), new(x, 0, 0.001f));
            var agent = AddAgent(3, 0.002f);
            agent.node.LocalEuler = new(0, 270, 0);
            agent.destination = new(x, 0, 0);
            // Brings the agent to the tip before it is sent away again. The way is at most about
            // 3.3 metres, a little over 2 seconds of walking.
            WaitFor(() => agent.RemainingDistance == 0, 4);
            agent.destination = new(0, 0, 3);
            Assert.True(WaitFor(() => agent.RemainingDistance == 0, 8), $"stuck at {agent.node.Position}");
            agent.node.DestroyNow();
        }
    }

    /// <summary>
    /// The path bends at the corner (3, 0, 1). The agent is moved past it shortly before it gets
    /// there, to a place with a straight line to the goal, and must then drop the corner from its
    /// path.
    /// </summary>
    [Fact]
    public void AgentPushedPastCornerDoesNotReturnToIt()
    {
        AddSquare("West", 0, 0, 4, 1);
        AddSquare("North", 3, 1, 1, 6);
        var agent = AddAgent(0.2f, 0.5f);
        agent.node.LocalEuler = new(0, 90, 0);
        agent.destination = new(3.5f, 0, 6);
        Assert.True(WaitFor(() => agent.node.Position.X > 2.7f, 3));
        agent.nextPosition = new(3.6f, 0, 0.8f);
        // The condition should not come true, so this waits the full 10 seconds. The remaining 5.2
        // metres take about 3.5, which is why the agent has to be at its goal afterwards.
        Assert.False(WaitFor(() => agent.node.Position.X < 3.3f, 10), "The agent returns to the corner");
        Assert.Equal(0, agent.RemainingDistance);
    }

    /// <summary>
    /// The floors differ by 0.1 in height and still have to connect along x 4. The goal lies
    /// exactly on this edge, at the height of the upper floor.
    /// </summary>
    [Fact]
    public void AgentArrivesAtStepBetweenFloors()
    {
        AddSquare("Floor", 0, 0, 4, 4);
        AddSquare("Stage", 4, 0, 4, 4, 0.1f);
        // The agent has to turn before it can take the last step.
        var agent = AddAgent(3.85f, 0.2f);
        agent.node.LocalEuler = new(0, 95, 0);
        agent.destination = new(4, 0.1f, 2);
        Assert.True(WaitFor(() => agent.RemainingDistance == 0, 5));
        Assert.Equal(4, agent.node.Position.X, 0.02f);
    }

    /// <summary>
    /// The point is 0.5 outside the floor and 0.1 below it. Both variants have to return the same
    /// point on the edge, with the floor's upward direction.
    /// </summary>
    [Fact]
    public void SurfaceAtPointFindsNearestPointBesideMesh()
    {
        AddSquare("Floor", 0, 0, 4, 4, 0.1f);
        var beside = new Clv.Trs(new Vector3(-0.5f, 0, 2), Quaternion.Identity);
        foreach (var found in (Clv.Trs[])[Clv.NavMeshUtils.SurfaceAtPoint(beside, 0.3f, 2, Navigation.AllAreas), Clv.NavMeshUtils.SurfaceAtPointFast(beside, 0.3f, 2, Navigation.AllAreas)])
        {
            Assert.Equal(0, Vector3.Distance(new(0, 0.1f, 2), found.position), 3);
            Assert.Equal(Axis.Up, found.up);
        }
    }

    /// <summary>
    /// The hole is 3 deep in a corridor 2 wide, so no way round is left. The same queries are
    /// repeated without the obstacle to show that the mesh is restored.
    /// </summary>
    [Fact]
    public void OnlyEnabledObstacleBlocksPath()
    {
        AddSquare("Corridor", 0, 0, 10, 2);
        var block = AddObstacle(5, 1, 1, 3);
        Assert.Equal("1,0,1 4.5,0,1 ...", FindCorners(new(1, 0, 1), new(9, 0, 1)));
        // True means that the ray was blocked. The normal points back towards the start.
        Assert.True(Navigation.Raycast(new(1, 0, 1), new(9, 0, 1.5f), out var hit));
        Assert.Equal(4.5f, hit.Point.X, 2);
        Assert.Equal(-1, hit.Normal.X, 2);
        // The hole's edge at x 4.5 is nearer than the corridor's walls, which are 1 away.
        Assert.True(Navigation.FindClosestEdge(new(4, 0, 1), out hit));
        Assert.Equal(0.5f, hit.Distance, 2);
        block.enabled = false;
        Assert.Equal("1,0,1 9,0,1", FindCorners(new(1, 0, 1), new(9, 0, 1)));
        Assert.False(Navigation.Raycast(new(1, 0, 1), new(9, 0, 1.5f), out _));
        // The point was inside the hole before, and now the wall at z 0 is the nearest edge.
        Navigation.FindClosestEdge(new(5, 0, 0.7f), out hit);
        Assert.Equal(0.7f, hit.Distance, 2);
    }

    /// <summary>
    /// Mind the order of x, z and y. The node gets its position before the agent is added, so the
    /// agent starts out on the floor there.
    /// </summary>
    static NavAgent AddAgent(float x, float z, float y = 0) => (NavAgent)new Node("Walker") { LocalPosition = new(x, y, z) }.Add(new NavAgent { speed = 1.5f });

    /// <summary>
    /// The way leads from level floor onto a ramp, and the destination is set anew before each
    /// step, as a script that follows a target would do.
    /// </summary>
    [Fact]
    public void AgentStopsExactlyAtDestination()
    {
        AddSquare("Floor", 0, 0, 10, 10);
        AddFloor("Ramp", new(10, 0, 0), new(15, 2, 0), new(15, 2, 10), new(10, 0, 10));
        var agent = AddAgent(1, 1);
        var destination = new Vector3(12.5f, 1, 4);
        agent.destination = destination;
        // The distance must be known before the first step. The flat distance is 11.9, and the
        // climb adds about 0.2, well within the tolerance.
        Assert.Equal(Vector3.Distance(new(1, 0, 1), new(12.5f, 0, 4)), agent.RemainingDistance, 0.5f);
        float previousDistance = agent.RemainingDistance;
        for (int i = 0; agent.RemainingDistance > 0 && i < 1000; i++)
        {
            agent.destination = destination;
            Stage.Step();
            // Setting the same destination again must not lengthen the path; the small margin is
            // for rounding.
            Assert.InRange(agent.RemainingDistance, 0, previousDistance + 1e-4f);
            previousDistance = agent.RemainingDistance;
        }
        Assert.Equal(0, agent.RemainingDistance);
        Assert.Equal(default, agent.velocity);
        Assert.True(agent.HasPath);
        Assert.True(Vector3.Distance(destination, agent.node.Position) < 0.02f);
        // About 12.1 metres at speed 1.5 take 8 seconds. The range leaves time for turning and
        // slowing down.
        Assert.InRange(Clock.Time, 7.5f, 9.5f);

        // An agent that is moved stays there until its destination is set again.
        agent.node.Position = new(5, 0, 5);
        Stage.Play(0.5f);
        Assert.True(Vector3.Distance(new(5, 0, 5), agent.node.Position) < 1e-3f);
        agent.destination = destination;
        Stage.Play(9);
        Assert.True(Vector3.Distance(destination, agent.node.Position) < 0.02f);
        agent.enabled = false;
        Assert.False(agent.SetDestination(default));
    }

    /// <summary>
    /// With waits at 0 two agents walk towards each other. Otherwise an idle agent stands in the
    /// way at x 4 and the other one gets no destination; the value itself is only compared with 0.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(0.2f, 0)]
    [InlineData(0, 1.5f)]
    public void AgentsAvoidEachOther(float offset, float waits)
    {
        AddSquare("Street", 0, 0, 12, 3);
        NavAgent one = AddAgent(1, 1.5f), other = AddAgent(11, 1.5f + offset), idler = AddAgent(4, 1.5f);
        if (waits == 0) idler.node.Destroy();
        one.node.Forward = Axis.Right;
        other.node.Forward = -Axis.Right;
        one.destination = new(11, 0, 1.5f);
        if (waits == 0) other.destination = new(1, 0, 1.5f);
        float minDistance = 9, turnedAngle = 0;
        var previousForward = one.node.Forward;
        for (int i = 0; i < 60 * 9; i++)
        {
            Stage.Step();
            minDistance = MathF.Min(minDistance, Vector3.Distance(one.node.Position, (waits > 0 ? idler : other).node.Position));
            // Adds up turns to either side, so swaying counts in full. The range below demands
            // that the agent steps aside, but without jitter.
            turnedAngle += Rotations.Angle(previousForward, one.node.Forward);
            previousForward = one.node.Forward;
        }
        // Two agents with a radius of 0.3 touch at 0.6, and 0.02 is granted as tolerance.
        Assert.InRange(minDistance, 0.58f, 1.2f);
        Assert.InRange(turnedAngle, 5, 150);
        Assert.Equal(0, one.RemainingDistance);
        Assert.Equal(0, other.RemainingDistance);
    }

    /// <summary>
    /// In a lane 0.2 wide the agents can't keep their usual distance, so the runner has to get past
    /// the idle one anyway.
    /// </summary>
    [Fact]
    public void AgentPassesIdleAgentInNarrowLane()
    {
        AddSquare("Lane", 0, 0, 6, 0.2f);
        AddAgent(3, 0.1f);
        var runner = AddAgent(1, 0.1f);
        runner.speed = 5;
        runner.destination = new(5, 0, 0.1f);
        Stage.Play(8);
        Assert.Equal(0, runner.RemainingDistance);
    }

    /// <summary>Returns the length of the shortest path, by trying all pairs of corners with a free line between them.</summary>
    static float GetShortestDistance(Vector2 a, Vector2 b, List<Vector2[]> holes)
    {
        // Index 0 is the start and index 1 the goal.
        List<Vector2> points = [a, b, .. holes.SelectMany(h => h)];
        var length = points.ConvertAll(_ => float.PositiveInfinity);
        length[0] = 0;
        var open = Enumerable.Range(0, points.Count).ToList();
        while (open.Count > 0)
        {
            // The open point with the shortest known way is final, as a detour over farther points
            // can't shorten it. Points not reached yet stay at infinity.
            int nearest = open.MinBy(i => length[i]);
            open.Remove(nearest);
            foreach (int next in open)
                if (!holes.Exists(h => Crosses(points[nearest], points[next], h)))
                    length[next] = MathF.Min(length[next], length[nearest] + Vector2.Distance(points[nearest], points[next]));
        }
        return length[1];
    }

    /// <summary>
    /// Holds for points on the inner side of all four edges. The margin lets lines along an edge or
    /// through a corner pass as free, which shortest paths depend on.
    /// </summary>
    static bool IsInside(Vector2 p, Vector2[] hole) => Enumerable.Range(0, 4).All(i => Cross(hole[(i + 1) % 4] - hole[i], p - hole[i]) > 1e-3f);
    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>
    /// Samples 199 points between the ends. On a line of 14 metres they are 0.07 apart, so a
    /// shorter cut at a corner may go unnoticed; it hardly changes the length, and the caller
    /// allows a difference of 0.02.
    /// </summary>
    static bool Crosses(Vector2 a, Vector2 b, Vector2[] hole)
    {
        for (int i = 1; i < 200; i++)
            if (IsInside(Vector2.Lerp(a, b, i / 200f), hole)) return true;
        return false;
    }
}
