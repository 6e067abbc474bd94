using Clv;

namespace Tests.Characters;

public class BodyTests : CharacterStage
{
    static Gesture Gesture(string name, bool loops, bool leads = false, int layer = 0) => new()
    {
        name = name, layer = layer, mainClip = Clip(name, 1, loops ? Wrap.Loop : Wrap.Once),
        inClip = leads ? Clip(name + "In", 1, Wrap.Once) : null, outClip = leads ? Clip(name + "Out", 1, Wrap.Once) : null,
    };

    static CharacterGestures Gestures(params Gesture[] gestures)
    {
        var made = new CharacterGestures { gestures = gestures, baseAnimationLayer = 40 };
        Person("Ann", default, 0, made);
        Stage.Step();
        return made;
    }

    [Theory]
    [InlineData(true, false, 0.55f, GestureState.MainClipLoop, 0.55f, GestureState.Inactive)]
    [InlineData(true, true, 1.05f, GestureState.MainClipLoop, 1.05f, GestureState.Inactive)]
    [InlineData(false, false, 0.9f, GestureState.MainClipOnce, 0.2f, GestureState.Inactive)]
    [InlineData(false, true, 1.4f, GestureState.MainClipOnce, 1.2f, GestureState.Inactive)]
    public void GesturesLeadInAndOut(bool loops, bool leads, float until, GestureState then, float after, GestureState last)
    {
        var wave = Gesture("Wave", loops, leads);
        var gestures = Gestures(wave);
        gestures.Enter("Wave");
        Stage.Play(until);
        Assert.Equal((then, !loops), (wave.state, gestures.Busy));
        if (loops)
        {
            Assert.Equal(1, gestures.myAnimation["Wave_Main"].weight, 2);
            gestures.Exit("Wave");
        }
        Stage.Play(after);
        Assert.Equal(last, wave.state);
        Assert.Null(gestures.myAnimation["Wave_Main"]);
        Assert.Equal("Gesture not found: Bow", Assert.Throws<ArgumentException>(() => gestures.Snap("Bow")).Message);
    }

    [Fact]
    public void OneGestureTakesOverFromAnother()
    {
        Gesture wave = Gesture("Wave", true), phone = Gesture("Phone", true), sit = Gesture("Sit", true, layer: 1);
        var gestures = Gestures(wave, phone, sit);
        gestures.Snap("Wave");
        gestures.Snap("Sit");
        Stage.Step();
        Assert.Equal((1, 1), (wave.weight, sit.weight));
        gestures.Enter("Phone");
        Stage.Play(0.25f);
        Assert.InRange(wave.weight, 0.2f, 0.8f);
        Assert.Equal(1, wave.weight + phone.weight, 0.1f);
        Stage.Play(0.5f);
        Assert.Equal((0, 1, 1), (MathF.Round(wave.weight, 2), phone.weight, sit.weight));
        gestures.Blend("Phone", 0.5f, 0, 0);
        Stage.Play(0.1f);
        Assert.Equal(0.5f, phone.weight);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatAGestureMovedGoesBackWhenItIsCutShort(bool reset)
    {
        Node cup = new("Cup"), table = new("Table"), mouth = new("Mouth") { LocalPosition = new(0, 1, 0) };
        var drink = Gesture("Drink", true);
        drink.transitions = [new() { transform = cup, transformFrom = table, transformTo = mouth }];
        var gestures = Gestures(drink);
        gestures.Snap("Drink");
        Stage.Step();
        Assert.Equal(1, cup.Position.Y);
        if (reset) gestures.Reset("Drink");
        else gestures.Exit("Drink", force: true);
        Stage.Play(0.5f);
        Assert.Equal((0, GestureState.Inactive), (cup.Position.Y, drink.state));
    }

    [Theory]
    [InlineData("TurnQcw", 89.6f, 90)]
    [InlineData("TurnQccw", -89.6f, 270)]
    [InlineData("TurnHccw", -179, 180)]
    public void ATurnOnTheSpotLandsExactly(string name, float guided, float expected)
    {
        var node = new Node("Ann");
        var guide = new Node("Guide", node);
        var clip = Clip("Ann" + name, 1, Wrap.Hold);
        clip.Curve("Guide.turn").Channel(0).Add(0, 0, Ease.Linear);
        clip.Curve("Guide.turn").Channel(0).Add(0.9f, guided);
        clip.Finish();
        var player = new ClipPlayer();
        node.Add(player);
        player.AddClip(clip);
        var mover = (CharacterTurnMovement)node.Add(new CharacterTurnMovement { guide = guide });
        mover.Send(name);
        Stage.Play(0.45f);
        Assert.Equal(MathF.Abs(guided) / 2, MathF.Abs(Rotations.DeltaAngle(0, node.Euler.Y)), 4f);
        mover.Send("TurnQcw");
        Stage.Play(0.6f);
        Assert.False(mover.turning);
        Assert.Equal(expected, node.Euler.Y, 0.01f);
    }

    /// <summary>Creates a character who can climb, and a roof with a ledge at its southern edge.</summary>
    static CharacterLedgeMovement Climber(float height, Vector3 at, float heading)
    {
        Floor("Roof", new(-4, height, 22), new(8, 4));
        Node above = new("Above") { LocalPosition = new(0, height, 22.2f) }, below = new("Below") { LocalPosition = new(0, 0, 19.5f), LocalEuler = new(0, 180, 0) };
        new Node("Ledge").Add(new NavLink { start = above, end = below });
        var ann = Person("Ann", at, heading);
        foreach (string clip in (string[])["LedgeDrop", "LedgeLand", "LedgeJump", "LedgeClimb"]) ann.myAnimation.AddClip(Clip("Ann" + clip, 1, Wrap.Hold));
        return ann.node.Add<CharacterLedgeMovement>();
    }

    [Theory]
    [InlineData(5, 0.5f, 1.6f)]
    [InlineData(2, 0.2f, 1)]
    [InlineData(1, 0.2f, 1)]
    public void LedgesOfEveryHeightAreCrossedBothWays(float height, float least, float most)
    {
        var mover = Climber(height, new(0, height, 24), 180);
        var ann = mover.Get<CharacterManager>();
        // From this side, characters turn diagonally when they stop. They must not do so while they drop.
        Cameras.Main.node.Euler = new(0, 90, 0);
        Stage.Step();
        ann.ClearMove(true);
        ann.agent.destination = new(0, 0, 15);
        Until(() => mover.state == CharacterLedgeMovement.State.StartDrop);
        double began = Clock.Time;
        Until(() =>
        {
            if (mover.state == CharacterLedgeMovement.State.Drop) Assert.Equal(180, ann.node.Euler.Y, 1f);
            Assert.InRange(ann.platform.dampedSpeed, 0, 5);
            return mover.state == CharacterLedgeMovement.State.Inactive;
        });
        Assert.InRange(Clock.Time - began, least, most);
        Until(() => ann.agent.remainingDistance == 0);
        Assert.InRange(Away(ann.node, new(0, 0, 15)), 0, 0.1f);

        ann.agent.destination = new(0, height, 25);
        Until(() => ann.agent.remainingDistance == 0);
        Assert.InRange(Away(ann.node, new(0, height, 25)), 0, 0.1f);
    }

    [Theory]
    [InlineData(3, 24, 0, 15, 18.5f)]
    [InlineData(0, 17, 3, 25, 23.1f)]
    public void WhoIsLedByTheStickLeavesTheLedgeBehind(float height, float at, float goalHeight, float goal, float onwards)
    {
        var mover = Climber(3, new(0, height, at), height > 0 ? 180 : 0);
        var ann = mover.Get<CharacterManager>();
        new Node("Marker").Add(new Marker { follower = ann.agent, id = Stick.MarkerId });
        Stage.Step();
        ann.agent.destination = new(0, goalHeight, goal);
        Gamepad.Enable();
        Until(() => mover.state != CharacterLedgeMovement.State.Inactive);
        Until(() => mover.state == CharacterLedgeMovement.State.Inactive);
        Gamepad.Disable();
        Assert.Equal(onwards, ann.agent.destination.Z, 0.1f);
    }

    [Fact]
    public void AHeadTurnsToWhatMattersMostAndBack()
    {
        var head = new Node("Head") { LocalPosition = new(0, 1.6f, 0) };
        var look = new CharacterPointOfInterest { head = head, offset = default };
        var ann = Person("Ann", default, 0, look);
        var neck = new Node("Neck", ann.node) { LocalPosition = new(0, 1.5f, 0) };
        head.SetParent(neck);
        Node Interest(string tag, float x)
        {
            var node = new Node(tag) { tag = tag, LocalPosition = new(x, 1.6f, 4), layer = 2 };
            node.Add(new SphereCollider { radius = 9, trigger = true });
            return node;
        }
        var star = Interest("PointOfInterestHigh", 2.5f);
        var lamp = Interest("PointOfInterest", -2);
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
        Assert.Equal(star, look.currentPoi);
        Assert.InRange(Rotations.Angle(head.Forward, star.Position - head.Position), 0, 4);
        star.Destroy();
        lamp.Position = new(0, 1.6f, -3);
        Play(2);
        Assert.InRange(Rotations.Angle(head.Forward, ann.node.Forward), 0, 1);
        ann.LookAt(CharacterLook.Find("FarRight").Value);
        Play(2);
        Assert.Equal(90, head.Euler.Y, 2f);
    }

    [Fact]
    public void StepsSoundInTheGaitThatOneSees()
    {
        var steps = new CharacterFootsteps
        {
            footstepCollections = [new() { name = "gravel", sounds = [new Sound(), new Sound()] }, new() { name = "wood", sounds = [new Sound()] }],
            defaultFootsteps = "gravel",
        };
        var ann = Person("Ann", default, 0, new SoundSource(), steps);
        Stage.Step();
        Assert.Equal("Turn", Heard());
        ann.agent.destination = new(0, 0, 18);
        Until(() => ann.platform.dampedSpeed > 1.4f);
        Assert.Equal("Walk", Heard());
        Until(() => ann.platform.runState.weight > 0.9f);
        Assert.Equal("Run", Heard());
        steps.SetFootstepCollectionByName("snow");
        Assert.Equal("gravel", steps.currentFootstepCollection.name);

        string Heard() => string.Join(" ", new[] { "Walk", "Run", "Turn" }.Where(gait =>
        {
            steps.myAudioSource.clip = null;
            steps.OnFootstep(gait);
            return steps.myAudioSource.clip != null;
        }));
    }
}
