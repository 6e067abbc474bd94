/*
 * Tests driving in the underworld, where a vehicle's place is a road number and an angle in
 * degrees called time, which keeps growing over several revolutions. Some tests call Open, which
 * builds a small ring with a truck and lets a callback add symbols or a second vehicle; others
 * enter the real scene and take the truck from UnderworldTruck.main. A test then jumps or drives
 * to a symbol and checks what its actor offers, how visible it is and where the vehicles end up.
 * The second class drives the real scenes by mouse and taps only.
 */
using Clv;
using Tests.State;

namespace Tests.Maps;

/// <summary>Uses two roads on one ring.</summary>
public class UnderworldTests : StoryStage
{
    UnderworldTruck truck;

    void Open(Action addComponents = null)
    {
        Begin(GameStateManager.Act.ActTwo, addComponents: () =>
        {
            new Node("Sounds").Add<AudioManager>();
            new Node("Talks").Add<DialogManager>();
            new Node("Offers").Add<ActorManager>();
            new Node("Camera") { tag = "MainCamera", LocalPosition = new Vector3(0, 40, 0), LocalEuler = new Vector3(90, 0, 0) }.Add<Camera>();
            // Road 0 has one revolution, from 0 to 360, and road 1 has two, from 0 to 720. Angles
            // that differ by 360 on road 1 are the same place on the ring.
            new Node("Ring").Add(new UnderworldTunnel { colliderRadius = 3, segments = 1, segmentVertices = 3, revolutionsPerRoad = [1, 2] });
            var room = new Node("Room");
            room.Add(new UnderworldSounds { reverb = room.Add<ReverbZone>() });
            new Node("Label").Add<UnderworldLabel>();
            new Node("Surface").Add<UnderworldTrigger>();
            new Node("UnderworldSymbols");
            truck = AddVehicle<UnderworldTruck>("Truck");
            // Comes last because AddSymbol looks up the node "UnderworldSymbols" and the callbacks
            // may rely on the truck.
            addComponents?.Invoke();
        });
        Stage.Step();
    }

    /// <summary>
    /// Builds a vehicle with its child nodes and adds the component only at the end, when all the
    /// nodes it refers to are set. Only a truck gets lights and a body with the tag "Player" and a
    /// trigger collider; a motorcycle has neither.
    /// </summary>
    static T AddVehicle<T>(string name) where T : UnderworldVehicle, new()
    {
        var node = new Node(name);
        var model = new Node("Model", node);
        var vehicle = new T { truck = model, truckIcon = new Node("Icon", model), lookahead = new Node("Ahead", node) { LocalPosition = new Vector3(-0.17f, 0, 0) } };
        if (vehicle is UnderworldTruck truck)
        {
            truck.truckLight = truck.auxTruckLight = model.Add<Light>();
            truck.colliderObject = new Node("Body", node) { tag = "Player", layer = 2 };
            truck.colliderObject.Add(new SphereCollider { radius = 0.3f, trigger = true });
            truck.colliderObject.Add<RigidBody>();
        }
        node.Add(vehicle);
        return vehicle;
    }

    /// <summary>
    /// Adds the actor and all actions to the node before the symbol itself. Both U-turn actions are
    /// always present, so a test that finds a single action on the actor shows that the others have
    /// been filtered out.
    /// </summary>
    static UnderworldSymbol AddSymbol(string name, UnderworldSymbol symbol, ActorAction action = null)
    {
        var node = new Node(name, Stage.Find("/UnderworldSymbols", true)) { layer = 2 };
        new Node("Icon", node).Add<Renderer>().SetSharedMaterials(new Material());
        node.Add(new SphereCollider { radius = 4, trigger = true, centre = new Vector3(0, 0, 10) });
        node.Add<Actor>();
        node.Add(new UnderworldTurnaroundAction { symbol = "UturnLeft" });
        node.Add(new UnderworldTurnaroundAction { symbol = "UturnRight" });
        if (action != null) node.Add(action);
        return (UnderworldSymbol)node.Add(symbol);
    }

    [Theory]
    [InlineData(5, 1)]
    [InlineData(180, 1)]
    [InlineData(355, 1)]
    [InlineData(5, -1)]
    [InlineData(355, -1)]
    public void TurningAtCrossingChangesRoad(float angle, int direction)
    {
        UnderworldSymbol crossing = null;
        Open(() =>
        {
            crossing = AddSymbol("Turn", new UnderworldSymbol { time = angle, jumpRoad = 1, trigger = UnderworldSymbolTrigger.ClockwiseAndCounterClockwise });
            // The counterpart lies at the same place on the ring but in the second revolution of
            // road 1, hence angle + 360. This is why the truck must end on road 1 in revolution 1.
            AddSymbol("Turn", new UnderworldSymbol { time = angle + 360, road = 1, jumpRoad = 0 });
        });
        truck.JumpToLocation(0, angle - 40 * direction);
        Stage.Play(0.1f);
        // The truck starts 40 degrees before the crossing and the target is counted from its
        // actual time, so it does not matter if the jump has wrapped the angle. With angle 5 and
        // direction 1 the drive begins at -35 and crosses the zero point.
        truck.targetTime = truck.time + 40 * direction;
        Assert.True(WaitFor(() => !crossing.actor.suppress, 15));
        string offered = Assert.Single(crossing.actor.actions).symbol;
        // Compares two conditions: the U-turn is to the left if the truck drives forwards in the
        // first half of the ring or backwards in the second. At 5 forwards it is "UturnLeft", at
        // 180 forwards "UturnRight", at 355 backwards "UturnLeft".
        Assert.Equal(direction > 0 == angle < 180 ? "UturnLeft" : "UturnRight", offered);

        float initialAngle = UnderworldTunnel.ToRingFraction(truck.time) * 360;
        crossing.actor.Trigger(offered);
        float drivenAngle = 0;
        for (int i = 0; i < 600; i++)
        {
            Stage.Step();
            // Adding up the velocity over 600 steps gives the angle really driven, without the
            // jump in time when the road changes. The truck must go 30 degrees back the way it
            // came.
            drivenAngle += truck.timeVelocity / 60;
        }
        Assert.Equal((1, 1), (truck.road, truck.revolution));
        Assert.Equal(-30 * direction, drivenAngle, 1f);
        // Wrapping both angles removes the difference of whole revolutions between the two roads.
        Assert.Equal(Rotations.WrapAngle(initialAngle - 30 * direction), Rotations.WrapAngle(truck.time), 1f);
    }

    /// <summary>
    /// The ring has 16 sections. Forwards, the section 9 further on changes: 15 + 9 = 24, which is
    /// 8 on the ring. Backwards it is 8 further on: 15 gives 7 and 3 gives 11.
    /// </summary>
    [Theory]
    [InlineData(15, 5, 8)]
    [InlineData(15, -5, 7)]
    [InlineData(3, -5, 11)]
    public void EnteringSectionReshapesOppositeSection(int enteredSection, float speed, int reshapedSection)
    {
        Open();
        var ring = UnderworldTunnel.main;
        // The copy is needed for the comparison, because the ring changes its samples during the
        // visit.
        var initialSamples = ring.samplesV.samples.ToArray();
        truck.timeVelocity = speed;
        ring.OnSectionVisited(enteredSection);
        Assert.Equal([reshapedSection], Enumerable.Range(0, 16).Where(i => ring.samplesV.samples[i] != initialSamples[i]));
        // The tunnel of the first road has its maximum width.
        Assert.Equal(1, ring.baseWidths[reshapedSection]);
    }

    static UnderworldSymbol AddDestination(string name, float time, string scene = "Underworld", string condition = "", int road = 0)
    {
        var action = new UnderworldLoadSceneAction { symbol = "Enter", destinationSceneName = scene, condition = condition };
        return AddSymbol(name, new UnderworldSymbol { destination = true, road = road, time = time, trigger = UnderworldSymbolTrigger.ClockwiseAndCounterClockwise }, action);
    }

    [Fact]
    public void SymbolAppearsOnlyWithAvailableScene()
    {
        UnderworldSymbol available = null, withoutScene = null, conditional = null;
        Open(() =>
        {
            available = AddDestination("Here", 90);
            withoutScene = AddDestination("Nowhere", 200, "Atlantis");
            conditional = AddDestination("Later", 300, condition: "bureau-heard-storage");
        });
        truck.JumpToSymbol("Here");
        Stage.Play(0.1f);
        Assert.Equal((1, false), (available.visibility, available.actor.suppress));
        // One symbol leads to a scene that does not exist, the other has an unmet condition. Both
        // must stay hidden and locked, and their actors must not offer the load action.
        foreach (var unavailable in new[] { withoutScene, conditional })
        {
            truck.JumpToSymbol(unavailable);
            Stage.Play(0.5f);
            Assert.Equal((0, true), (unavailable.visibility, unavailable.actor.suppress));
            Assert.DoesNotContain(unavailable.actor.actions, a => a is UnderworldLoadSceneAction);
        }
        truck.JumpToSymbol("Here");
        // The variable changes while the truck is at another symbol, so the condition has to be
        // checked again on the next visit.
        GameStateManager.SetGameVar("bureau-heard-storage", true);
        truck.JumpToSymbol("Later");
        Stage.Play(0.1f);
        Assert.Equal((1, false), (conditional.visibility, conditional.actor.suppress));
    }

    [Fact]
    public void SymbolAppearsOnlyOnItsOwnRevolution()
    {
        UnderworldSymbol first = null, second = null;
        Open(() =>
        {
            first = AddDestination("First", 90, road: 1);
            // 450 is 90 + 360, so both symbols share one place on the ring and differ only in the
            // revolution.
            second = AddDestination("Second", 450, road: 1);
            // This script would set "met-tove" when the truck drives past the symbol. A jump to
            // the second symbol is no such drive, so the variable must stay unset.
            first.exitBlocking = "Main Set met-tove true";
        });
        truck.JumpToSymbol("First");
        Stage.Play(0.1f);
        Assert.Equal((false, true), (first.actor.suppress, second.actor.suppress));
        truck.JumpToSymbol("Second");
        Stage.Play(1.5f);
        Assert.Equal((true, false), (first.actor.suppress, second.actor.suppress));
        Assert.Equal((0, 1), (first.visibility, second.visibility));
        Assert.False(GameStateManager.CheckCondition("met-tove"), "The truck has not driven past the first symbol");
    }

    [Fact]
    public void NapIsCancelledDuringOtherConversation()
    {
        Stage.Enter("Underworld");
        Stage.Play(0.5f);
        var nap = Stage.FindFirst<UnderworldNap>();
        float angle = UnderworldTruck.main.time;
        // This conversation is open before the nap starts. The nap switches itself on, must give
        // up within five seconds and may not close the conversation.
        var other = DialogManager.main.Conversation(Resources.Find<TextAsset>("Shaft"));
        GameStateManager.SetGameVar("underworld-nap-hint", "Horse");
        EventManager.TriggerEvent("start-napping");
        Assert.True(nap.napEnabled);
        Assert.True(WaitFor(() => !nap.napEnabled, 5));
        // The cancelled nap must leave nothing behind: same angle, full light, active surface
        // trigger and no lock on the actors.
        Assert.Equal((angle, 1, true, false), (UnderworldTruck.main.time, UnderworldTruck.main.lightIntensityTarget, UnderworldTrigger.main.node.IsActive, Actor.suppressAll));
        Assert.True(other.Exists());
    }

    [Theory]
    [InlineData("TurningPlace")]
    [InlineData("OtherTurningPlace")]
    public void WalkerAppearsOnceOnOtherRoad(string crossingName)
    {
        Stage.Enter("Underworld");
        truck = UnderworldTruck.main;
        Stage.Play(0.5f);
        var crossing = UnderworldSymbol.Find(0, crossingName);
        truck.targetTime = crossing.time;
        Assert.True(WaitFor(() => !crossing.actor.suppress, 40));
        crossing.actor.Trigger(Assert.Single(crossing.actor.actions).symbol);
        Assert.True(WaitFor(() => truck.road == 1, 10));

        var walker = UnderworldSymbol.Find(1, "Walker");
        truck.targetTime = walker.time;
        Assert.True(WaitFor(() => walker.visibility == 1, 20), "The walker has not appeared");
        truck.targetTime += 60;
        Assert.True(WaitFor(() => walker.visibility == 0, 10), "The walker has not disappeared");
        truck.targetTime = walker.time;
        // WaitFor has to run out here, so the walker is watched for the full ten seconds after the
        // truck has turned back to him.
        Assert.False(WaitFor(() => walker.visibility > 0, 10), "The walker has appeared again");
    }

    [Fact]
    public void VibrationStopsDuringConversation()
    {
        Stage.Enter("Underworld");
        Stage.Play(0.5f);
        // The gamepad is shared by all tests, so it is taken away in the finally block even if an
        // assertion fails.
        var pad = Devices.Gamepad = new GamepadState();
        try
        {
            UnderworldTruck.main.targetTime += 90;
            Stage.Play(2);
            Assert.True(pad.LowMotor > 0 && pad.HighMotor > 0);
            DialogManager.main.Conversation(Resources.Find<TextAsset>("Shaft"));
            Stage.Play(0.1f);
            Assert.Equal(0, pad.LowMotor + pad.HighMotor);
        }
        finally
        {
            Devices.Gamepad = null;
        }
    }

    [Fact]
    public void MotorcycleStaysBesideTruckAcrossRevolutions()
    {
        UnderworldBike bike = null;
        Open(() => (bike = AddVehicle<UnderworldBike>("Bike")).minDistanceFromTruck = 8);
        truck.JumpToLocation(0, 355);
        // The motorcycle keeps 8 degrees ahead, 355 + 8 = 363, and is not wrapped to 3. In the
        // next revolution the truck is at 715, which gives 723 after the turn event.
        Assert.Equal(363, bike.time);
        truck.SetRevolution(1);
        truck.road = 1;
        EventManager.TriggerEvent("truck-turn");
        Assert.Equal((1, 723f), (bike.road, bike.time));
    }
}

public class UnderworldRandomPlayTests : PlayerStage
{
    [Fact]
    public void HeldPressKeepsTruckDriving()
    {
        Stage.Enter("Underworld");
        Stage.Play(0.5f);
        float initialTime = UnderworldTruck.main.time;
        var mouse = Devices.Mouse;
        // The movement must be computed before the position is overwritten. It is cleared after
        // one step, so the press that follows is held still and is not a drag.
        mouse.Delta = new Vector2(250, 400) - mouse.Position;
        mouse.Position = new Vector2(250, 400);
        Stage.Step();
        mouse.Delta = default;
        mouse.Left.Set(true);
        Stage.Play(10);
        mouse.Left.Set(false);
        Stage.Step();
        Assert.True(UnderworldTruck.main.time > initialTime + 150, $"The truck has only driven from {initialTime} to {UnderworldTruck.main.time}");
    }

    [Theory]
    [InlineData("Underworld", 5)]
    [InlineData("UnderworldActThree", 6)]
    public void TruckCanDriveAfterRandomInput(string scene, int seed)
    {
        EnterScene(scene);
        TapRandomly(seed, () => EnterScene(scene));
        if (DialogManager.main.dialogRunning) FinishConversation();
        Stage.Play(6);
        // Random taps may have led to another scene, where there is no truck to check, so the test
        // ends here without a result.
        if (Stage.SceneName != scene) return;
        // Taps drive the truck only when no actor is active, the actors are not locked and the
        // game is not paused. The wait gives a running event time to finish.
        Assert.True(WaitFor(() => Actor.current == null && !Actor.suppressAll && !GameStateManager.paused, 20), $"The truck is locked: actor {Actor.current}, paused {GameStateManager.paused}");
        float initialTime = UnderworldTruck.main.time;
        Tap(new Vector2(0.05f, 0.5f) * Screen);
        Stage.Play(2);
        // The second drive may lead back to the start.
        float timeAfterFirstDrive = UnderworldTruck.main.time;
        Tap(new Vector2(0.95f, 0.5f) * Screen);
        Stage.Play(3);
        // The two distances are added without their signs, so 10 forwards and 10 back count as 20
        // and not as 0.
        float distance = MathF.Abs(timeAfterFirstDrive - initialTime) + MathF.Abs(UnderworldTruck.main.time - timeAfterFirstDrive);
        Assert.True(distance > 3, $"The truck has only driven {distance}");
    }
}
