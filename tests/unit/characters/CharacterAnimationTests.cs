/*
 * Plays character animation components on the simulated stage and checks the outcome after fixed
 * spans of simulated time. Gestures, turns, ledge moves, head aiming and footsteps each get a
 * character or node from small factories, whose clips last one second, so that the times in the
 * test data can be read as parts of a clip. A test sends a command or sets a destination, advances
 * the clock through Stage or StepUntil, and then reads state, weight or pose. Nothing advances
 * between those calls, so their order and durations are part of each test.
 */
using Clv;

namespace Tests.Characters;

public class CharacterAnimationTests : CharacterStage
{
    /// <summary>
    /// Each clip lasts one second. Without transition clips, inClip and outClip stay null and the
    /// gesture consists of its main clip alone.
    /// </summary>
    static Gesture CreateGesture(string name, bool loops, bool hasTransitionClips = false, int layer = 0) => new()
    {
        name = name, layer = layer, mainClip = CreateClip(name, 1, loops ? Wrap.Loop : Wrap.Once),
        inClip = hasTransitionClips ? CreateClip(name + "In", 1, Wrap.Once) : null, outClip = hasTransitionClips ? CreateClip(name + "Out", 1, Wrap.Once) : null,
    };

    /// <summary>
    /// The single step lets the component start before a test calls Enter or Snap on it.
    /// </summary>
    static CharacterGestures CreateGestures(params Gesture[] gestures)
    {
        var component = new CharacterGestures { gestures = gestures, baseAnimationLayer = 40 };
        CreateCharacter("Ann", default, 0, component);
        Stage.Step();
        return component;
    }

    /// <summary>
    /// The times follow from the one-second clips. A looping gesture with transitions is past its
    /// In clip at 1.05 s, and another 1.05 s covers its Out clip. The last case ends after 1.4 +
    /// 1.2 = 2.6 s although its three clips add up to 3 s, so neighbouring clips have to overlap.
    /// </summary>
    [Theory]
    [InlineData(true, false, 0.55f, GestureState.MainClipLoop, 0.55f, GestureState.Inactive)]
    [InlineData(true, true, 1.05f, GestureState.MainClipLoop, 1.05f, GestureState.Inactive)]
    [InlineData(false, false, 0.9f, GestureState.MainClipOnce, 0.2f, GestureState.Inactive)]
    [InlineData(false, true, 1.4f, GestureState.MainClipOnce, 1.2f, GestureState.Inactive)]
    public void GesturePlaysAllClipsAndRemovesThem(bool loops, bool hasTransitionClips, float playSeconds, GestureState stateWhilePlaying, float exitSeconds, GestureState finalState)
    {
        var wave = CreateGesture("Wave", loops, hasTransitionClips);
        var gestures = CreateGestures(wave);
        gestures.Enter("Wave");
        Stage.Play(playSeconds);
        // Only a gesture that plays once may make the component busy; a loop must leave it free.
        Assert.Equal((stateWhilePlaying, !loops), (wave.state, gestures.Busy));
        if (loops)
        {
            // An int as the third argument of Assert.Equal counts decimal places, whereas a float
            // such as 0.1f is a tolerance. A loop has to be told to exit, but a gesture that plays
            // once must end by itself.
            Assert.Equal(1, gestures.myAnimation["Wave_Main"].Weight, 2);
            gestures.Exit("Wave");
        }
        Stage.Play(exitSeconds);
        Assert.Equal(finalState, wave.state);
        // The finished gesture must also take its state out of the player, so that the lookup by
        // name gives null.
        Assert.Null(gestures.myAnimation["Wave_Main"]);
        Assert.Equal("Gesture not found: Bow", Assert.Throws<ArgumentException>(() => gestures.Snap("Bow")).Message);
    }

    [Fact]
    public void NewGestureCrossFadesWithinItsLayer()
    {
        // Wave and Phone share layer 0 and compete for its weight. Sit is alone on layer 1 and
        // must keep weight 1 throughout.
        Gesture wave = CreateGesture("Wave", true), phone = CreateGesture("Phone", true), sit = CreateGesture("Sit", true, layer: 1);
        var gestures = CreateGestures(wave, phone, sit);
        gestures.Snap("Wave");
        gestures.Snap("Sit");
        Stage.Step();
        Assert.Equal((1, 1), (wave.weight, sit.weight));
        gestures.Enter("Phone");
        // At 0.25 s the fade must be under way: both gestures hold part of the weight, and the two
        // parts add up to about 1.
        Stage.Play(0.25f);
        Assert.InRange(wave.weight, 0.2f, 0.8f);
        Assert.Equal(1, wave.weight + phone.weight, 0.1f);
        Stage.Play(0.5f);
        Assert.Equal((0, 1, 1), (MathF.Round(wave.weight, 2), phone.weight, sit.weight));
        // The weight has to be exactly 0.5 within 0.1 s, sooner than the fade above, which is
        // still incomplete after 0.25 s.
        gestures.Blend("Phone", 0.5f, 0, 0);
        Stage.Play(0.1f);
        Assert.Equal(0.5f, phone.weight);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void InterruptedGestureRestoresMovedNodes(bool reset)
    {
        // Cup and table both start at height 0 and the mouth is at height 1, so the cup's height
        // alone tells whether the transition is applied.
        Node cup = new("Cup"), table = new("Table"), mouth = new("Mouth") { LocalPosition = new(0, 1, 0) };
        var drink = CreateGesture("Drink", true);
        drink.transitions = [new() { transform = cup, transformFrom = table, transformTo = mouth }];
        var gestures = CreateGestures(drink);
        gestures.Snap("Drink");
        Stage.Step();
        Assert.Equal(1, cup.Position.Y);
        // The gesture loops and would not end by itself. Both ways of interrupting it must put the
        // cup back at height 0 within half a second.
        if (reset) gestures.Reset("Drink");
        else gestures.Exit("Drink", force: true);
        Stage.Play(0.5f);
        Assert.Equal((0, GestureState.Inactive), (cup.Position.Y, drink.state));
    }

    /// <summary>
    /// The guide stops slightly short of the full angle, at 89.6 or 179 degrees, yet the node must
    /// end at exactly 90, 270 or 180. Euler angles are compared in the range from 0 to 360, so a
    /// turn of -90 reads as 270.
    /// </summary>
    [Theory]
    [InlineData("TurnQcw", 89.6f, 90)]
    [InlineData("TurnQccw", -89.6f, 270)]
    [InlineData("TurnHccw", -179, 180)]
    public void TurnEndsAtExactQuarterOrHalfTurn(string name, float guideAngle, float expected)
    {
        var node = new Node("Ann");
        var guide = new Node("Guide", node);
        var clip = CreateClip("Ann" + name, 1, Wrap.Hold);
        // With a linear key at 0 s and the last key at 0.9 s, the guide is halfway at 0.45 s: 44.8
        // of 89.6 degrees. The assertion after the first Play relies on this.
        clip.GetCurve("Guide.turn").GetChannel(0).Add(0, 0, Ease.Linear);
        clip.GetCurve("Guide.turn").GetChannel(0).Add(0.9f, guideAngle);
        clip.Finish();
        var player = new ClipPlayer();
        node.Add(player);
        player.AddClip(clip);
        var mover = (CharacterTurnMovement)node.Add(new CharacterTurnMovement { guide = guide });
        mover.Send(name);
        Stage.Play(0.45f);
        Assert.Equal(MathF.Abs(guideAngle) / 2, MathF.Abs(Rotations.DeltaAngle(0, node.Euler.Y)), 4f);
        // This arrives in the middle of the first turn and must have no effect. If it restarted
        // the turn, the mover would still be turning 0.6 s later; if it added one, the final
        // heading would be wrong.
        mover.Send("TurnQcw");
        Stage.Play(0.6f);
        Assert.False(mover.turning);
        Assert.Equal(expected, node.Euler.Y, 0.01f);
    }

    /// <summary>Creates a character who can climb, and a roof with a ledge at its southern edge.</summary>
    static CharacterLedgeMovement CreateClimber(float height, Vector3 position, float heading)
    {
        // The roof covers z from 22 to 26 while the main floor ends at z = 20. The two meshes do
        // not touch, so the link between Above and Below is the only way from one to the other.
        CreateFloor("Roof", new(-4, height, 22), new(8, 4));
        Node above = new("Above") { LocalPosition = new(0, height, 22.2f) }, below = new("Below") { LocalPosition = new(0, 0, 19.5f), LocalEuler = new(0, 180, 0) };
        new Node("Ledge").Add(new NavLink { start = above, end = below });
        var ann = CreateCharacter("Ann", position, heading);
        // Clip names start with the character's name, as in CreateCharacter.
        foreach (string clip in (string[])["LedgeDrop", "LedgeLand", "LedgeJump", "LedgeClimb"]) ann.myAnimation.AddClip(CreateClip("Ann" + clip, 1, Wrap.Hold));
        return ann.node.Add<CharacterLedgeMovement>();
    }

    /// <summary>
    /// The limits bound the time from StartDrop to Inactive. For comparison, free fall from 5, 2
    /// and 1 m takes about 1.0, 0.64 and 0.45 s, which lies within each range.
    /// </summary>
    [Theory]
    [InlineData(5, 0.5f, 1.6f)]
    [InlineData(2, 0.2f, 1)]
    [InlineData(1, 0.2f, 1)]
    public void CharacterDropsFromAndClimbsLedgesOfAnyHeight(float height, float minDropTime, float maxDropTime)
    {
        var mover = CreateClimber(height, new(0, height, 24), 180);
        var ann = mover.Get<CharacterManager>();
        // From this side, characters turn diagonally when they stop. They must not do so while they drop.
        Cameras.Main.node.Euler = new(0, 90, 0);
        Stage.Step();
        ann.ClearMove(true);
        ann.agent.destination = new(0, 0, 15);
        StepUntil(() => mover.state == CharacterLedgeMovement.State.StartDrop);
        double dropStart = Clock.Time;
        // The assertions inside the condition run at every step, so a brief wrong heading or a
        // burst of speed during the drop fails the test too.
        StepUntil(() =>
        {
            if (mover.state == CharacterLedgeMovement.State.Drop) Assert.Equal(180, ann.node.Euler.Y, 1f);
            Assert.InRange(ann.platform.dampedSpeed, 0, 5);
            return mover.state == CharacterLedgeMovement.State.Inactive;
        });
        Assert.InRange(Clock.Time - dropStart, minDropTime, maxDropTime);
        StepUntil(() => ann.agent.RemainingDistance == 0);
        Assert.InRange(GetDistance(ann.node, new(0, 0, 15)), 0, 0.1f);

        // The way back uses the same link upwards. StepUntil checks before its first step, so
        // RemainingDistance must reflect the new destination at once, or the wait would end with
        // the character still on the floor.
        ann.agent.destination = new(0, height, 25);
        StepUntil(() => ann.agent.RemainingDistance == 0);
        Assert.InRange(GetDistance(ann.node, new(0, height, 25)), 0, 0.1f);
    }

    /// <summary>
    /// The expected z lies about a metre past the end of the link: 18.5 after landing at 19.5, and
    /// 23.1 after climbing to 22.2. The first three values describe the start and the requested
    /// destination.
    /// </summary>
    [Theory]
    [InlineData(3, 24, 0, 15, 18.5f)]
    [InlineData(0, 17, 3, 25, 23.1f)]
    public void StickControlledCharacterMovesAwayFromLedge(float height, float startZ, float destinationHeight, float destinationZ, float expectedZ)
    {
        // The roof is always 3 m high; the height parameter only says where the character starts.
        // The heading faces the ledge from either side.
        var mover = CreateClimber(3, new(0, height, startZ), height > 0 ? 180 : 0);
        var ann = mover.Get<CharacterManager>();
        new Node("Marker").Add(new Marker { follower = ann.agent, id = Stick.MarkerId });
        Stage.Step();
        ann.agent.destination = new(0, destinationHeight, destinationZ);
        Gamepad.Enable();
        StepUntil(() => mover.state != CharacterLedgeMovement.State.Inactive);
        StepUntil(() => mover.state == CharacterLedgeMovement.State.Inactive);
        Gamepad.Disable();
        // The destination is no longer the requested z of 15 or 25. With the gamepad on, the ledge
        // move must replace it with a point close to the ledge.
        Assert.Equal(expectedZ, ann.agent.destination.Z, 0.1f);
    }

    [Fact]
    public void HeadTurnsToHighestPriorityInterest()
    {
        var head = new Node("Head") { LocalPosition = new(0, 1.6f, 0) };
        var pointOfInterest = new CharacterPointOfInterest { head = head, offset = default };
        var ann = CreateCharacter("Ann", default, 0, pointOfInterest);
        var neck = new Node("Neck", ann.node) { LocalPosition = new(0, 1.5f, 0) };
        head.SetParent(neck);
        Node CreateInterest(string tag, float x)
        {
            // The trigger's radius of 9 reaches the character at the origin, and the height equals
            // that of the head, so the head only has to turn sideways.
            var node = new Node(tag) { tag = tag, LocalPosition = new(x, 1.6f, 4), layer = 2 };
            node.Add(new SphereCollider { radius = 9, trigger = true });
            return node;
        }
        // The star is 4.7 m away on the floor plan and the lamp 4.5 m. The lamp is nearer, so only
        // the higher priority of the star's tag can make it win.
        var star = CreateInterest("PointOfInterestHigh", 2.5f);
        var lamp = CreateInterest("PointOfInterest", -2);
        // Resets the head in each frame, as clips would do.
        void Play(float seconds)
        {
            for (int i = 0; i < seconds * 60; i++)
            {
                head.LocalRotation = Quaternion.Identity;
                Stage.Step();
            }
        }
        Play(2);
        Assert.Equal(star, pointOfInterest.currentPoi);
        Assert.InRange(Rotations.Angle(head.Forward, star.Position - head.Position), 0, 4);
        star.Destroy();
        // The lamp is now behind the character but still within its trigger radius. The head must
        // look straight ahead instead of turning to it.
        lamp.Position = new(0, 1.6f, -3);
        Play(2);
        Assert.InRange(Rotations.Angle(head.Forward, ann.node.Forward), 0, 1);
        ann.LookAt(CharacterLook.Find("FarRight").Value);
        Play(2);
        Assert.Equal(90, head.Euler.Y, 2f);
    }

    [Fact]
    public void OnlyVisibleGaitMakesFootstepSounds()
    {
        var steps = new CharacterFootsteps
        {
            footstepCollections = [new() { name = "gravel", sounds = [new Sound(), new Sound()] }, new() { name = "wood", sounds = [new Sound()] }],
            defaultFootsteps = "gravel",
        };
        var ann = CreateCharacter("Ann", default, 0, new SoundSource(), steps);
        Stage.Step();
        Assert.Equal("Turn", GetAudibleGaits());
        ann.agent.destination = new(0, 0, 18);
        StepUntil(() => ann.platform.dampedSpeed > 1.4f);
        Assert.Equal("Walk", GetAudibleGaits());
        StepUntil(() => ann.platform.runState.Weight > 0.9f);
        Assert.Equal("Run", GetAudibleGaits());
        // No collection has this name, so gravel must remain in use.
        steps.SetFootstepCollectionByName("snow");
        Assert.Equal("gravel", steps.currentFootstepCollection.name);

        string GetAudibleGaits() => string.Join(" ", new[] { "Walk", "Run", "Turn" }.Where(gait =>
        {
            // Clearing the clip before each gait keeps a sound chosen for the previous one from
            // being counted again.
            steps.myAudioSource.clip = null;
            steps.OnFootstep(gait);
            return steps.myAudioSource.clip != null;
        }));
    }
}
