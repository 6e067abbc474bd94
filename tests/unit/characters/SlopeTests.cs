using Clv;

namespace Tests.Characters;

public class SlopeTests : CharacterStage
{
    /// <summary>Creates a character in the middle of a ramp that rises along z.</summary>
    static CharacterSlopeMovement OnRamp(float degrees, float heading, bool asksNavMesh)
    {
        float rise = MathF.Tan(degrees * Rotations.ToRadians) * 5;
        new Node("Ramp").Add(new NavMesh { outline = [new(95, -rise, 95), new(95, rise, 105), new(105, rise, 105), new(105, -rise, 95)] });
        new Node("Boards") { LocalPosition = new(100, 0, 100), LocalEuler = new(-degrees, 0, 0), layer = 19 }.Add(new BoxCollider { center = new(0, -0.5f, 0), size = new(12, 1, 12) });
        var ann = Person("Ann", new(100, 0, 100), heading);
        foreach (string clip in (string[])["IdleLeft", "IdleRight", "WalkUp", "WalkDown", "RunUp", "RunDown"]) ann.myAnimation.AddClip(Clip("Ann" + clip));
        ann.platform.autoRotate = false;
        var slope = (CharacterSlopeMovement)ann.node.Add(new CharacterSlopeMovement { sampleNavMesh = asksNavMesh });
        ann.slope = slope;
        Stage.Play(1);
        return slope;
    }

    [Theory]
    [InlineData(20, 0, 20, 0, "")]
    [InlineData(20, 180, -20, 0, "")]
    [InlineData(20, 90, 0, -20, "IdleLeft")]
    [InlineData(20, 270, 0, 20, "IdleRight")]
    [InlineData(0.9f, 0, 0, 0, "")]
    public void OneFeelsHowTheGroundRises(float ramp, float heading, float pitch, float roll, string leans)
    {
        foreach (bool asksNavMesh in (bool[])[false, true])
        {
            var slope = OnRamp(ramp, heading, asksNavMesh);
            var walk = slope.platform;
            Assert.Equal(pitch, slope.surfacePitchSmooth, 1f);
            Assert.Equal(roll, slope.surfaceRollSmooth, 1f);
            Assert.Equal(pitch == 0 ? 1 : 0.5f, walk.mobilityFactor, 0.03f);
            Assert.Equal(leans, string.Join(" ", slope.myAnimation.States.Where(s => s.enabled && s.weight > 0.9f && s.name.Contains("Idle") && s != walk.idleState).Select(s => s.name[3..])));
            slope.DisableSlope();
            Stage.Play(0.5f);
            Assert.Equal((false, 0, 1, 1, 1), (slope.onSlope, slope.slopeBlend, walk.mobilityFactor, walk.modulationGate, walk.animationSpeedFactor));
            foreach (string name in (string[])["Ramp", "Boards", "Ann"]) Stage.Find(name).Destroy();
            Stage.Step();
        }
    }

    [Fact]
    public void UphillOneWalksUphillAndSlowly()
    {
        var slope = OnRamp(20, 0, true);
        slope.agent.destination = new(100, 2, 105);
        Until(() => slope.platform.idleState.weight == 0);
        Stage.Play(0.3f);
        Assert.Equal(1, slope.walkUp.weight + slope.runUp.weight, 0.05f);
        Assert.Equal(slope.platform.walkState.normalizedTime, slope.walkUp.normalizedTime, 0.05f);
        Assert.InRange(slope.agent.velocity.Length(), 1, 3.3f);
    }

    [Fact]
    public void TheEdgeOfLevelGroundIsNoSlope()
    {
        var slope = OnRamp(0, 45, true);
        slope.Get<CharacterManager>().SnapTo(new(104.99f, 0, 104.99f), Axis.Forward);
        Stage.Play(0.2f);
        Assert.False(slope.onSlope);
    }

    static Node Low(float factor, float x)
    {
        var beam = new Node("Beam") { tag = "Hunch", layer = 2, LocalPosition = new(x, 1, 0) };
        beam.Add(new BoxCollider { trigger = true, size = new(2, 2, 2) });
        beam.Add(new CharacterHunchZone { factor = factor });
        return beam;
    }

    [Fact]
    public void OneDucksAsTheLowestBeamAsks()
    {
        Node torso = new("Torso"), neck = new("Neck", torso);
        var hunch = new CharacterHunch { useHunchZones = true, torso = torso, neck = neck };
        Person("Ann", default, 0, hunch);
        Node high = Low(0.5f, 0), low = Low(0.8f, 0.5f);
        Stage.Play(2);
        Assert.Equal(0.8f, hunch.factorSmoothed, 0.01f);
        // No clip writes these bones, so the added rotations must not accumulate.
        Assert.Equal((0.8f * 0.8f * 60, 336), (torso.LocalEuler.X, neck.LocalEuler.X), (a, b) => MathF.Abs(a.Item1 - b.Item1) < 1 && MathF.Abs(a.Item2 - b.Item2) < 1);
        low.Destroy();
        high.Destroy();
        hunch.node.Send("SetHunch", "0.25");
        Stage.Play(2);
        Assert.Equal(0.25f, hunch.factorSmoothed, 0.01f);
        hunch.SetHunch(0);
        Stage.Play(2);
        Assert.Equal(0, torso.LocalEuler.X, 0.5f);
    }

    [Fact]
    public void ACharactersOwnCameraLooksOnlyWhenThereIsSomethingNew()
    {
        Node eye = new("Tint"), lens = new("Lens", eye) { LocalPosition = new(0, 1, -3) };
        var camera = lens.Add<Camera>();
        camera.target = new RenderTarget { width = 8, height = 8 };
        var body = new Node("Body") { LocalPosition = new(0, 1, 0) };
        body.Add<Renderer>().mesh = new global::Engine.Shapes.Box().Mesh();
        var tint = (CharacterTintCameraTrigger)body.Add(new CharacterTintCameraTrigger { tintCamera = eye });
        Assert.False(eye.Active);
        Stage.Play(0.2f);
        Assert.True(eye.Active && camera.enabled);
        tint.DisableOnIdle();
        Stage.Play(0.3f);
        Assert.False(camera.enabled);
        tint.MarkForRender();
        Stage.Step();
        Assert.True(camera.enabled);
        Stage.Play(0.2f);
        Assert.False(camera.enabled);
        tint.TogglePause(true);
        Assert.False(eye.Active);
    }
}
