/*
 * Checks the shape, fading and flaring of blob shadows. Each test gets its shadow from
 * CreateShadow as a child of the node that casts it, then steps the stage before reading the
 * result. The last test also needs a skeleton and a coil, which are linked only by the "degauss"
 * event.
 */
using Clv;

namespace Tests.Characters;

public class ShadowTests : CharacterStage
{
    static readonly Material shadowMaterial = new("Shadow", "Shadow");

    static BlobShadow CreateShadow(Node parent)
    {
        var shadow = new Node("Shadow", parent).Add<BlobShadow>();
        // Each shadow gets its own copy, because the colour changes at run time and the static
        // material is shared by the tests.
        shadow.material = shadowMaterial.Copy();
        shadow.material.Set("_Color", new Colour(0, 0, 0, 0.8f));
        return shadow;
    }

    [Fact]
    public void ShadowFollowsStairs()
    {
        // The top of step i lies at y = 0.2i and spans z from 0.3i to 0.3i + 0.3. The shadow is
        // centred on step 2, at z = 0.75.
        for (int i = 0; i < 5; i++) new Node("Step") { LocalPosition = new(0, i * 0.2f, i * 0.3f) }.Add(new BoxCollider { centre = new(0, -0.5f, 0.15f), size = new(4, 1, 0.3f) });
        var shadow = CreateShadow(new Node("Ann") { LocalPosition = new(0, 0.4f, 0.75f), LocalEuler = new(0, 30, 0) });
        Stage.Step();
        var corners = shadow.mesh.Positions.ConvertAll(shadow.node.PointToWorld);
        Assert.Equal(5, corners.DistinctBy(p => MathF.Round(p.Y, 2)).Count());
        // The height gives the step number, and z must lie on that same step: y = 0.4 and z = 0.75
        // give 2.5 - 2 = 0.5.
        Assert.All(corners, p => Assert.InRange(p.Z / 0.3f - MathF.Round(p.Y / 0.2f), -0.01f, 1.01f));
        // Half the diagonal of a unit square is about 0.707, so no corner may reach beyond the
        // flat shadow's outline.
        Assert.All(corners, p => Assert.InRange(Vector2.Distance(new(p.X, p.Z), new(0, 0.75f)), 0, 0.71f));
    }

    [Fact]
    public void CharacterShadowFollowsTorsoAndFades()
    {
        var ann = new Node("Ann") { LocalPosition = new(3, 0, 0) };
        var torso = new Node("LowerTorso", new Node("Hips", ann)) { LocalPosition = new(0, 1, 0.4f) };
        var projector = CreateShadow(ann);
        var shadow = projector.node.Add<CharacterShadow>();
        Stage.Step();
        Assert.Equal((torso, new Vector3(0, 0, 0.4f)), (shadow.torso, projector.node.LocalPosition));
        shadow.FadeOut();
        Stage.Play(0.5f);
        // Halfway through the fade the size has dropped from 0.5 to 0.375; by 1.1 seconds the
        // projector is off.
        Assert.Equal(0.375f, projector.size, 0.01f);
        Stage.Play(0.6f);
        Assert.False(projector.enabled);
        shadow.FadeIn();
        Stage.Play(1.1f);
        Assert.Equal((true, 0.5f), (projector.enabled, projector.size));
    }

    [Theory]
    [InlineData(4, 1, 0)]
    [InlineData(12.5f, 0.5f, 0.5f)]
    [InlineData(25, 0, 1)]
    public void DegaussEffectDecreasesWithDistance(float distance, float flare, float expectedMagnetism)
    {
        var node = new Node("Bones") { LocalPosition = new(0, 0, distance) };
        var shadow = CreateShadow(node);
        node.Add<MeshTrailManager>();
        var bones = node.Add<SkeletonGlitch>();
        new Node("Coil").Add<SkeletonDegausser>();
        Stage.Step();
        Assert.Equal((1, 1, 0.4f), (bones.magnetism, shadow.size, shadow.material.GetColour("_Color").A));
        EventManager.TriggerEvent("degauss");
        // The event acts at once, before any step. Magnetism drops to 1 - flare, and the shadow
        // then grows to 1 + 2 * flare, which is 2 at a distance of 12.5.
        Assert.Equal((flare, expectedMagnetism), (bones.degaussTime, bones.magnetism));
        Stage.Step();
        Assert.Equal(1 + 2 * flare, shadow.size, 0.05f);
        // The nearer the coil, the less magnetism is left for a second pulse.
        EventManager.TriggerEvent("degauss");
        Assert.InRange(bones.degaussTime, 0, 0.5f);
        Stage.Play(20);
        // After 20 seconds only the skeleton out of reach has full magnetism; 16 more seconds are
        // enough for the others.
        Assert.Equal(flare == 0, bones.magnetism == 1);
        Stage.Play(16);
        Assert.Equal((1, 0), (bones.magnetism, bones.glitch));
    }
}
