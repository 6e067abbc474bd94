/*
 * Checks how the dog aims its head, when it agrees to sit and whether its bones stay within
 * limits. The constructor creates the dog and a bone that it looks at; each test then moves one of
 * them and plays some seconds.
 */
using Clv;

namespace Tests.Characters;

/// <summary>Uses the template for dogs, with all its clips.</summary>
public class DogTests : CharacterStage
{
    readonly Deved dog;
    readonly Node bone;

    public DogTests()
    {
        // The top of the box is at height 0, level with the walkable floor.
        new Node("Boards") { layer = 19 }.Add(new BoxCollider { centre = new(0, -0.5f, 0), size = new(40, 1, 40) });
        dog = Templates.Create("Dog").Get<Deved>();
        dog.poi = bone = new Node("Bone");
    }

    /// <summary>
    /// Seen from the origin, the third bone is at -72 degrees and the fourth at 135, but the eyes
    /// may only reach about -60 and 32.
    /// </summary>
    [Theory]
    [InlineData(0, 0.6f, 3, 0)]
    [InlineData(2, 0.6f, 2, 49)]
    [InlineData(-3, 0.6f, 1, -60)]
    [InlineData(2, 0.6f, -2, 32)]
    public void DogLooksAtPointOfInterestWithinNeckRange(float x, float y, float z, float expectedAngle)
    {
        bone.Position = new(x, y, z);
        Stage.Play(2);
        Assert.Equal(expectedAngle, Rotations.DeltaAngle(0, dog.eyes.Euler.Y), 8f);
        dog.poi = null;
        Stage.Play(6);
        Assert.Equal(0, Rotations.DeltaAngle(0, dog.eyes.Euler.Y), 5f);
    }

    [Fact]
    public void DogSitsDownOnlyAfterStopping()
    {
        dog.pod.MoveTo(new(0, 0, 4), false, null, 0);
        Stage.Play(1);
        dog.SitDown();
        dog.ShakeOff();
        Assert.Equal((GestureState.Inactive, GestureState.Inactive), (dog.sitGesture.state, dog.shakeoffGesture.state));
        StepUntil(() => !dog.pod.moving);
        Stage.Play(1);
        dog.SitDown();
        Stage.Play(1);
        // Sitting disables the agent, and StandUp must enable it again.
        Assert.Equal((1, false), (dog.sitGesture.weight, dog.pod.agent.enabled));
        dog.StandUp();
        Stage.Play(1);
        Assert.True(dog.pod.agent.enabled);
        // The rotations added to the bones must not accumulate.
        for (int i = 0; i < 600; i++)
        {
            Stage.Step();
            // Over 600 steps, an error of just 0.2 degrees per step would reach 120.
            Assert.InRange(Rotations.Angle(dog.tail3.LocalRotation, Quaternion.Identity), 0, 80);
            Assert.InRange(Rotations.Angle(dog.jaw.LocalRotation, Quaternion.Identity), 0, 12);
        }
    }
}
