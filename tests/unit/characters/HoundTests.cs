/*
 * Steps a hound through 720 frames, first at rest and then walking 36 units along z, and checks
 * both ears in each frame. The limits are in the hound's own space, so they hold whichever way it
 * faces.
 */
using Clv;

namespace Tests.Characters;

public class HoundTests : CharacterStage
{
    // The hound sits before it starts to walk.
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void HoundEarsAlwaysHangDown(float mobility)
    {
        var dog = Templates.Create("Hound");
        dog.Position = new(0, 0, -18);
        dog.Add<RigidBody>();
        dog.Add(new NavAgent { acceleration = 4 });
        var platform = dog.Add<CharacterPlatformMovement>();
        dog.Add<Hound>();
        var ears = new[] { "Ear_L", "Ear_R" }.Select(dog.FindDescendant).ToList();
        for (int i = 0; i < 720; i++)
        {
            if (i == 420)
            {
                platform.mobility = mobility;
                platform.agent.destination = new(0, 0, 18);
            }
            Stage.Step();
            foreach (var ear in ears)
            {
                var earDirection = dog.VectorToLocal(ear.Get<Renderer>().Bounds.Centre - ear.Position).Normalized();
                Assert.InRange(earDirection.X, -0.4f, 0.4f);
                Assert.InRange(earDirection.Y, -1.01f, -0.2f);
                Assert.InRange(earDirection.Z, -1, 0.2f);
            }
        }
        // A low idle weight in the last frame shows that the hound was still walking, so the ear
        // checks did cover movement.
        Assert.True(platform.idleState.Weight < 0.1f);
    }
}
