/*
 * Checks how a character's pose adapts to ramps and low ceilings, and when the tint camera
 * renders. The slope tests share a helper that lays a nav mesh and a collider in the same plane
 * and lets the character settle on them for a second. The hunch test puts the character into
 * overlapping trigger zones and reads the bone angles. The camera test needs no character, only a
 * body with a renderer.
 */
using Clv;

namespace Tests.Characters;

public class SlopeTests : CharacterStage
{
    /// <summary>Creates a character in the middle of a ramp that rises along z.</summary>
    static CharacterSlopeMovement CreateCharacterOnRamp(float degrees, float heading, bool usesNavMesh)
    {
        // Half the ramp's length is 5, so 20 degrees give a rise of 1.82: the nav mesh runs from y
        // = -1.82 at z = 95 to 1.82 at z = 105.
        float rise = MathF.Tan(degrees * Rotations.ToRadians) * 5;
        new Node("Ramp").Add(new NavMesh { outline = [new(95, -rise, 95), new(95, rise, 105), new(105, rise, 105), new(105, -rise, 95)] });
        // The upper face of the box passes through the node's origin, so tilting the node puts it
        // in the plane of the nav mesh. Either source of ground must give the same angles.
        new Node("Boards") { LocalPosition = new(100, 0, 100), LocalEuler = new(-degrees, 0, 0), layer = 19 }.Add(new BoxCollider { centre = new(0, -0.5f, 0), size = new(12, 1, 12) });
        var ann = CreateCharacter("Ann", new(100, 0, 100), heading);
        foreach (string clip in (string[])["IdleLeft", "IdleRight", "WalkUp", "WalkDown", "RunUp", "RunDown"]) ann.myAnimation.AddClip(CreateClip("Ann" + clip));
        // The expected pitch and roll depend on the heading, so the character must not turn by
        // itself.
        ann.platform.autoRotate = false;
        var slope = (CharacterSlopeMovement)ann.node.Add(new CharacterSlopeMovement { sampleNavMesh = usesNavMesh });
        ann.slope = slope;
        Stage.Play(1);
        return slope;
    }

    /// <summary>
    /// Facing uphill gives a positive pitch and facing downhill a negative one. Across the ramp,
    /// the angle becomes roll and picks a side idle clip. A ramp of 0.9 degrees counts as level.
    /// </summary>
    [Theory]
    [InlineData(20, 0, 20, 0, "")]
    [InlineData(20, 180, -20, 0, "")]
    [InlineData(20, 90, 0, -20, "IdleLeft")]
    [InlineData(20, 270, 0, 20, "IdleRight")]
    [InlineData(0.9f, 0, 0, 0, "")]
    public void SlopeAnglesMatchRampAndHeading(float ramp, float heading, float pitch, float roll, string expectedIdleClips)
    {
        foreach (bool usesNavMesh in (bool[])[false, true])
        {
            var slope = CreateCharacterOnRamp(ramp, heading, usesNavMesh);
            var walk = slope.platform;
            Assert.Equal(pitch, slope.surfacePitchSmooth, 1f);
            Assert.Equal(roll, slope.surfaceRollSmooth, 1f);
            // Only pitch halves the mobility; a character standing across the ramp keeps a factor
            // of 1.
            Assert.Equal(pitch == 0 ? 1 : 0.5f, walk.mobilityFactor, 0.03f);
            // The base idle state is left out, and the slice removes the prefix "Ann" from clip
            // names: "AnnIdleLeft" becomes "IdleLeft".
            Assert.Equal(expectedIdleClips, string.Join(" ", slope.myAnimation.States.Where(s => s.Enabled && s.Weight > 0.9f && s.Name.Contains("Idle") && s != walk.idleState).Select(s => s.Name[3..])));
            slope.DisableSlope();
            Stage.Play(0.5f);
            Assert.Equal((false, 0, 1, 1, 1), (slope.onSlope, slope.slopeBlend, walk.mobilityFactor, walk.modulationGate, walk.animationSpeedFactor));
            // The second pass builds nodes with the same names in the same place, so the first
            // ramp and character must be gone before it starts.
            foreach (string name in (string[])["Ramp", "Boards", "Ann"]) Stage.Find(name).Destroy();
            Stage.Step();
        }
    }

    [Fact]
    public void CharacterWalksSlowlyUphill()
    {
        var slope = CreateCharacterOnRamp(20, 0, true);
        slope.agent.destination = new(100, 2, 105);
        StepUntil(() => slope.platform.idleState.Weight == 0);
        Stage.Play(0.3f);
        Assert.Equal(1, slope.walkUp.Weight + slope.runUp.Weight, 0.05f);
        // The uphill clip must keep the same phase as the base walk, or blending them would mix
        // different moments of the stride.
        Assert.Equal(slope.platform.walkState.NormalizedTime, slope.walkUp.NormalizedTime, 0.05f);
        Assert.InRange(slope.agent.velocity.Length(), 1, 3.3f);
    }

    [Fact]
    public void EdgeOfLevelGroundIsNotSlope()
    {
        var slope = CreateCharacterOnRamp(0, 45, true);
        // The character stands 0.01 from two edges of the nav mesh, so ground samples beside it
        // can miss the mesh. That must not be taken for a slope.
        slope.Get<CharacterManager>().SnapTo(new(104.99f, 0, 104.99f), Axis.Forward);
        Stage.Play(0.2f);
        Assert.False(slope.onSlope);
    }

    static Node CreateHunchZone(float factor, float x)
    {
        var beam = new Node("Beam") { tag = "Hunch", layer = 2, LocalPosition = new(x, 1, 0) };
        beam.Add(new BoxCollider { trigger = true, size = new(2, 2, 2) });
        beam.Add(new CharacterHunchZone { factor = factor });
        return beam;
    }

    [Fact]
    public void CharacterDucksForLowestHunchZone()
    {
        Node torso = new("Torso"), neck = new("Neck", torso);
        var hunch = new CharacterHunch { useHunchZones = true, torso = torso, neck = neck };
        CreateCharacter("Ann", default, 0, hunch);
        // The zones span x from -1 to 1 and from -0.5 to 1.5, so the character at the origin is in
        // both. The greater factor wins: 0.8, not the sum or the mean.
        Node high = CreateHunchZone(0.5f, 0), low = CreateHunchZone(0.8f, 0.5f);
        Stage.Play(2);
        Assert.Equal(0.8f, hunch.factorSmoothed, 0.01f);
        // No clip writes these bones, so the added rotations must not accumulate.
        Assert.Equal((0.8f * 0.8f * 60, 336), (torso.LocalEuler.X, neck.LocalEuler.X), (a, b) => MathF.Abs(a.Item1 - b.Item1) < 1 && MathF.Abs(a.Item2 - b.Item2) < 1);
        low.Destroy();
        high.Destroy();
        // Both zones are removed first, so the factor can come only from the message, whose text
        // is read as a number.
        hunch.node.Send("SetHunch", "0.25");
        Stage.Play(2);
        Assert.Equal(0.25f, hunch.factorSmoothed, 0.01f);
        hunch.SetHunch(0);
        Stage.Play(2);
        Assert.Equal(0, torso.LocalEuler.X, 0.5f);
    }

    [Fact]
    public void TintCameraStopsRenderingWhenIdle()
    {
        Node tintCamera = new("Tint"), cameraNode = new("Lens", tintCamera) { LocalPosition = new(0, 1, -3) };
        var camera = cameraNode.Add<Camera>();
        camera.target = new RenderTarget { Width = 8, Height = 8 };
        var body = new Node("Body") { LocalPosition = new(0, 1, 0) };
        body.Add<Renderer>().mesh = new global::Engine.Shapes.Box().CreateMesh();
        var tint = (CharacterTintCameraTrigger)body.Add(new CharacterTintCameraTrigger { tintCamera = tintCamera });
        Assert.False(tintCamera.IsActive);
        Stage.Play(0.2f);
        Assert.True(tintCamera.IsActive && camera.enabled);
        tint.DisableOnIdle();
        Stage.Play(0.3f);
        Assert.False(camera.enabled);
        // A mark turns the idle camera on for the next step, and it goes off again within 0.2
        // seconds. A pause switches off the whole camera node instead.
        tint.MarkForRender();
        Stage.Step();
        Assert.True(camera.enabled);
        Stage.Play(0.2f);
        Assert.False(camera.enabled);
        tint.TogglePause(true);
        Assert.False(tintCamera.IsActive);
    }
}
