/*
 * Puts a character together with followers, scripts, standby spots and event listeners, and checks
 * how they react to one another. Followers get the agent of their target and then act by
 * themselves: the tests move, warp or turn the target and read the followers' positions and states
 * after some simulated time. Script tests queue lines on a BlockingManager and use its list of
 * threads to tell whether a line still waits for a move. Many limits are ranges, because a
 * follower may choose its own place.
 */
using Clv;

namespace Tests.Characters;

public class CompanionTests : CharacterStage
{
    static CharacterFollower CreateFollower(CharacterManager target, string name, Vector3 position, float heading = 0)
    {
        var follower = new CharacterFollower { target = target.agent };
        CreateCharacter(name, position, heading, follower);
        return follower;
    }

    static CharacterPointOfInterest CreateHead() => new() { head = new Node("Head") { LocalPosition = new(0, 1.6f, 0) }, offset = default };

    [Fact]
    public void FollowerCatchesUpAndStopsNearTarget()
    {
        var ann = CreateCharacter("Ann", default);
        var ben = CreateFollower(ann, "Ben", new(0, 0, -2.5f));
        Stage.Play(1);
        // Ben is already close enough, so he must not move. The last argument counts decimal
        // places.
        Assert.Equal(2.5f, GetDistance(ben.node, ann.node.Position), 1);
        ann.agent.destination = new(0, 0, 8);
        StepUntil(() => ann.agent.RemainingDistance == 0);
        Stage.Play(4);
        Assert.InRange(GetDistance(ben.node, ann.node.Position), 0.9f, 3);
        Assert.Equal(CharacterFollowerState.Idling, ben.state);
        // From a camera that looks along the path, both must be visible.
        Assert.InRange(MathF.Abs(ben.node.Position.X - ann.node.Position.X), 0.4f, 1.1f);
    }

    [Fact]
    public void FollowersOnNarrowStairsStopWalkingWhenTheirTargetStands()
    {
        const float CentreZ = 0.8f;
        new Node("Actors").Add<ActorManager>();
        // The strip is 1.6 m wide and starts at x = 30, beyond the edge of the main floor at 20,
        // so the followers cannot step off it to make room.
        CreateFloor("Stairs", new(30, 0, 0), new(30, 2 * CentreZ));
        var ann = CreateCharacter("Ann", new(36, 0, CentreZ), 90);
        var followers = Enumerable.Range(33, 3).Select(x => CreateCharacter($"Follower {x}", new(x, 0, CentreZ), 90, CreateHead(), new CharacterFollower { target = ann.agent, maxRange = 2 })).ToList();
        // Ann makes six short walks, the first of 3 m and the others of 2 m, and the followers
        // have to settle after each.
        for (int x = 39; x < 50; x += 2)
        {
            ann.agent.destination = new(x, 0, CentreZ);
            StepUntil(() => ann.agent.RemainingDistance == 0);
            Stage.Play(6);
            // The velocity must be exactly zero for all three. Followers that keep pushing each
            // other for a better place would fail here.
            Assert.All(followers, follower => Assert.Equal(default, follower.agent.DesiredVelocity));
        }
    }

    [Fact]
    public void FollowerStepsAsideForApproachingTarget()
    {
        var ann = CreateCharacter("Ann", default);
        // Ben stands 1.4 m ahead and almost exactly on the line that Ann is about to walk.
        var ben = CreateFollower(ann, "Ben", new(0.05f, 0, 1.4f));
        Stage.Play(0.2f);
        ann.agent.destination = new(0, 0, 6);
        bool isAvoided = false;
        float minDistance = 9;
        StepUntil(() =>
        {
            // The state is sampled at every step, since avoiding is over by the time Ann arrives.
            isAvoided |= ben.state == CharacterFollowerState.Avoiding;
            minDistance = MathF.Min(minDistance, GetDistance(ben.node, ann.node.Position));
            return ann.agent.RemainingDistance == 0;
        });
        Assert.True(isAvoided);
        Assert.InRange(minDistance, 0.5f, 1);

        // Cas starts with his back to Ann, at 180 degrees from her direction, and must turn until
        // at most 60 degrees are left.
        var cas = CreateFollower(ann, "Cas", ann.node.Position + new Vector3(2, 0, 0), 90);
        Stage.Play(3);
        Assert.InRange(Rotations.Angle(cas.node.Forward, ann.node.Position - cas.node.Position), 0, 60);
    }

    [Fact]
    public void FollowerStaysClearOfConversationPartners()
    {
        var ann = CreateCharacter("Ann", default);
        var dan = CreateCharacter("Dan", new(1.3f, 0, 0));
        // Ben's x differs from Dan's by only 0.1, so a camera that looks along z sees them in
        // line. This is acceptable until a conversation starts.
        var ben = CreateFollower(ann, "Ben", new(1.2f, 0, -1.2f));
        var cas = CreateFollower(ann, "Cas", new(-1.1f, 0, -0.8f));
        Stage.Play(2);
        Assert.Equal(0, GetDistance(ben.node, new(1.2f, 0, -1.2f)), 2);
        // Making an actor current that tracks Dan starts the conversation. Ben now has to move
        // aside, while Cas, who is 1.1 m to the left of Ann, must not move.
        Actor.current = (Actor)new Node("Talk").Add(new Actor { track = dan.node });
        Stage.Play(5);
        // A follower in a good position stays there.
        Assert.Equal(0, GetDistance(cas.node, new(-1.1f, 0, -0.8f)), 2);
        var position = ben.node.Position;
        foreach (var other in new[] { ann.node, dan.node, cas.node }) Assert.InRange(MathF.Abs(position.X - other.Position.X), 0.5f, 4);
        // Having found a place, Ben must stay there and not keep looking for a better one.
        Stage.Play(5);
        Assert.Equal(0, GetDistance(ben.node, position), 2);
    }

    [Fact]
    public void FollowerMovesOutOfFurniture()
    {
        var ann = CreateCharacter("Ann", default);
        var table = new Mesh();
        // The table top is a square of one metre at a height of 0.7, made of two triangles. It has
        // a renderer but no collider, and Ben starts 0.1 m from its centre. He must end at least
        // 0.5 m from the centre, which is half the table's width.
        table.Positions.AddRange([new(-0.5f, 0.7f, -0.5f), new(-0.5f, 0.7f, 0.5f), new(0.5f, 0.7f, 0.5f), new(0.5f, 0.7f, -0.5f)]);
        table.AddPart(Primitive.Triangles, [0, 1, 2, 0, 2, 3]);
        table.MarkChanged();
        new Node("Table") { LocalPosition = new(1.5f, 0, 0.3f) }.Add(new Renderer { mesh = table, material = new Material() });
        var ben = CreateFollower(ann, "Ben", new(1.5f, 0, 0.2f));
        Stage.Play(4);
        Assert.InRange(GetDistance(ben.node, new(1.5f, 0, 0.3f)), 0.5f, 4);
        Assert.InRange(GetDistance(ben.node, ann.node.Position), 0.5f, 3);
    }

    [Fact]
    public void FollowerLooksWhereTargetLooksUnlessScripted()
    {
        var ann = CreateCharacter("Ann", default, 0, CreateHead());
        // With nothing else to look at, Ben must look at Ann's focus, here her own head.
        ann.focus = ann.poi.head;
        var ben = CreateCharacter("Ben", new(0, 0, -2), 0, CreateHead(), new CharacterFollower { target = ann.agent }).poi;
        var moon = new Node("Moon") { LocalPosition = new(0, 9, 30) };
        Stage.Play(0.1f);
        Assert.Equal(ann.focus, ben.currentPoi);
        ann.LookAt(moon);
        Stage.Play(0.1f);
        Assert.Equal(moon, ben.currentPoi);
        ann.LookAt(CharacterLook.Right);
        Stage.Play(0.1f);
        // A CharacterLook is a direction and not a node, so currentPoi must become null and the
        // angles take over.
        Assert.Equal((null, true, CharacterLook.Right), (ben.currentPoi, ben.useEulers, ben.eulers));

        // Scripts have priority.
        ann.LookAt(moon);
        var scripts = new Node("Scripts").Add<BlockingManager>();
        // The first line makes Ben look up although Ann looks at the moon. The second ends that,
        // and he must return to her target without another call. A null target stands for the
        // scripted direction.
        foreach (var (line, target) in new[] { ("Main Look Ben $FarUp", null), ("Main Unlook Ben", moon) })
        {
            scripts.QueueScript(line);
            Stage.Play(0.1f);
            Assert.Equal(target, ben.currentPoi);
            Assert.Equal(target == null, ben is { useEulers: true } && ben.eulers == CharacterLook.FarUp);
        }
    }

    /// <summary>
    /// Combines three script lines that wait for a move with five ways to interrupt it, which makes
    /// 15 cases. The second way is a move to the place where Ann already stands, which may complete
    /// at once.
    /// </summary>
    public static TheoryData<string, Action<CharacterManager>> InterruptionCases()
    {
        var all = new TheoryData<string, Action<CharacterManager>>();
        foreach (string line in (string[])["Walk Ann Pier", "Walk Ann Path:Arc", "Turn Ann Pier"])
        {
            all.Add(line, ann => ann.MoveTo(new(0, 0, 5), Axis.Forward));
            all.Add(line, ann => ann.MoveTo(ann.node.Position, ann.node.Forward));
            all.Add(line, ann => ann.MovePath("Back"));
            all.Add(line, ann => ann.ClearMove());
            all.Add(line, ann => ann.node.IsActive = false);
        }
        return all;
    }

    [Theory]
    [MemberData(nameof(InterruptionCases))]
    public void ScriptContinuesWhenItsMoveIsInterrupted(string line, Action<CharacterManager> interrupt)
    {
        var ann = CreateCharacter("Ann", default, 90);
        Clv.Curve.Spline outward = CreatePath(default, new(0, 0, 15)), back = CreatePath(new(0, 0, 15), default);
        (outward.name, back.name) = ("Arc", "Back");
        ann.pathLibrary = new Clv.Curve { splines = [outward, back] };
        ann.FreeRotate();
        // The pier is 15 m away and directly behind Ann, who faces 90 degrees, so walks and turns
        // alike are unfinished when the interruption comes.
        new Node("Pier") { LocalPosition = new(-15, 0, 0) };
        var scripts = new Node("Scripts").Add<BlockingManager>();
        scripts.QueueScript($"Main {line}\nMain Disable Pier");
        Stage.Play(0.3f);
        // This shows that the first line is still waiting. Otherwise the empty list at the end
        // would prove nothing.
        Assert.NotEmpty(scripts.threads);
        interrupt(ann);
        // Far too short for a walk of 15 m, so the threads can only finish if the interruption
        // releases the waiting line.
        Stage.Play(1.2f);
        Assert.Empty(scripts.threads);
    }

    [Fact]
    public void FollowerFinishesScriptedMoveThenReturns()
    {
        var ann = CreateCharacter("Ann", default);
        var ben = CreateCharacter("Ben", new(0, 0, -2), 0, CreateHead(), new CharacterFollower { target = ann.agent });
        var pier = new Node("Pier") { LocalPosition = new(10, 0, 0) };
        var scripts = new Node("Scripts").Add<BlockingManager>();
        scripts.QueueScript("Main Walk Ben Pier");
        // The list of threads may still be empty before the script starts, hence the condition on
        // the time.
        StepUntil(() => scripts.threads.Count == 0 && Clock.Time > 0.1f);
        Assert.InRange(GetDistance(ben.node, pier.Position), 0, 0.6f);
        // No command sends Ben back: once the script is done, following must resume by itself.
        StepUntil(() => GetDistance(ben.node, ann.node.Position) < 3);
    }

    [Fact]
    public void FollowersQueueWhenStandbySpotsAreTaken()
    {
        var ann = CreateCharacter("Ann", new(5, 0, 0));
        ann.node.tag = "Player";
        // Three followers compete for the two locations of the porch.
        var followers = new[] { "Ben", "Cas", "Dan" }.Select((name, i) => CreateFollower(ann, name, new(i, 0, -3))).ToArray();
        var porchNode = new Node("Porch") { LocalPosition = new(-8, 0, 0), layer = 2 };
        porchNode.Add(new SphereCollider { radius = 2, trigger = true });
        Node left = new("Left") { LocalPosition = new(-10, 0, 3) }, right = new("Right") { LocalPosition = new(-6, 0, 3) };
        var porch = (CharacterStandby)porchNode.Add(new CharacterStandby { locations = [left, right] });
        Stage.Step();
        // Ann enters the trigger by warping, after one step with her outside it.
        ann.agent.Warp(new(-8, 0, 0));
        Stage.Play(9);
        // The third follower gets an extra spot named after the first location. Each must then
        // stand on its own spot, to one decimal place.
        Assert.Equal("Left Right Left_0", string.Join(" ", porch.spots.Select(s => s.location.name)));
        Assert.Equal("0.0 0.0 0.0", string.Join(" ", porch.spots.Select(s => GetDistance(s.follower.node, s.location.Position).ToString("0.0"))));
        // When the player leaves, the followers must be released from their spots.
        ann.agent.Warp(new(8, 0, 0));
        Stage.Play(1);
        Assert.All(followers, f => Assert.Null(f.targetOverride));
    }

    [Fact]
    public void CharacterRespondsToEventsOnlyWhileListenerIsEnabled()
    {
        var spot = new Node("Spot") { LocalPosition = new(3, 0, 0) };
        var listener = new CharacterEventListener
        {
            responses =
            [
                new() { eventName = "bell", type = CharacterEventResponseType.MoveTo, target = spot },
                new() { eventName = "bell", type = CharacterEventResponseType.WalkOnly },
                new() { eventName = "calm", type = CharacterEventResponseType.ClearWalkOnly },
            ],
        };
        var ann = CreateCharacter("Ann", default, 0, listener);
        Stage.Step();
        listener.enabled = false;
        EventManager.TriggerEvent("bell");
        // The mobility is still 1, so the disabled listener ignored the event.
        Assert.Equal(1, ann.platform.mobility);
        listener.enabled = true;
        EventManager.TriggerEvent("bell");
        // No step lies between trigger and assertion, so the responses must take effect during the
        // call.
        Assert.Equal((0, true), (ann.platform.mobility, ann.isMoving));
        EventManager.TriggerEvent("calm");
        Assert.Equal(1, ann.platform.mobility);
    }
}
