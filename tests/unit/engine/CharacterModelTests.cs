/*
 * Checks the character of the WalkGallery scene: its gaits, the meshes it wears and its copies.
 * The tests fix a pose, either by sampling a clip at a chosen time or by stopping the player and
 * turning joints, and then measure it. To measure a skin they bake the pose into a Mesh, whose
 * positions are in the space of the skin's node.
 */
namespace Tests.Engine;

public class CharacterModelTests : TestStage
{
    /// <summary>At the speed for which a gait was made, the feet neither slide nor sink in.</summary>
    [Theory]
    [InlineData("Walk", 1.5f, 0.4f)]
    [InlineData("Run", 5, 0.2f)]
    public void PlantedFeetDoNotSlide(string gait, float speed, float minPlantedFraction)
    {
        Stage.Enter("WalkGallery");
        var character = Stage.Find("Ravida");
        var player = character.Get<ClipPlayer>();
        var state = player.Play("Ravida" + gait);
        // At speed 0 the clip stays at the time set below, and Sample applies the pose without a
        // frame.
        state.Speed = 0;
        float size = character.Find("Rig").LocalScale.Y;
        var positions = new List<Vector3>();
        // These 51 samples cover the second half of the cycle. The count is divided by 100, so the
        // fraction refers to the whole cycle: 0.4 needs 40 samples near the ground.
        for (int i = 50; i <= 100; i++)
        {
            state.NormalizedTime = i / 100f;
            player.Sample();
            var ball = character.PointToLocal(character.FindDescendant("FootL").PointToWorld(new Vector3(0, -0.08f, 0.13f))) / size;
            Assert.InRange(ball.Y, -0.01f, 1);
            // Relative to the body, a planted foot moves backwards. Adding the distance covered so
            // far yields its place on the ground, which may vary by 0.03.
            if (ball.Y < 0.01f) positions.Add(ball + new Vector3(0, 0, speed * state.Time));
        }
        Assert.InRange(positions.Count / 100f, minPlantedFraction, 1);
        Assert.InRange(positions.Max(p => p.Z) - positions.Min(p => p.Z), 0, 0.03f);
    }

    [Fact]
    public void ChangingClothesKeepsPose()
    {
        Stage.Enter("WalkGallery");
        var character = Stage.Find("Ravida");
        // A clip that plays on could overwrite the joint. The arm raised forwards sets the
        // greatest Z, by which the poses are compared.
        character.Get<ClipPlayer>().Stop();
        character.FindDescendant("ShoulderL").LocalEuler = new(-90, 0, 0);
        var skin = character.GetInChildren<SkinnedMesh>();
        var (before, after) = (new Mesh(), new Mesh());
        skin.Bake(before);
        skin.mesh = Resources.Find<Mesh>("RavidaWithoutCap");
        skin.Bake(after);
        Assert.InRange(after.Positions.Count, 100, before.Positions.Count - 10);
        after.RecalculateBounds();
        Assert.Equal(before.Bounds.Max.Z, after.Bounds.Max.Z, 1e-3f);

        // A mesh without bones cannot be worn.
        skin.mesh = new Mesh { Name = "Chair" };
        Stage.Play(0.1f);
        Assert.Single(errors);
        errors.Clear();
        // Baking into the rejected mesh fills it with what the character still wears, the mesh
        // without the cap, so the counts match.
        skin.Bake(skin.mesh);
        Assert.Equal(after.Positions.Count, skin.mesh.Positions.Count);
    }

    [Fact]
    public void CopiedCharacterMovesIndependently()
    {
        Stage.Enter("WalkGallery");
        var character = Stage.Find("Ravida");
        var copy = Templates.Copy(character);
        copy.Get<ClipPlayer>().Stop();
        copy.FindDescendant("ShoulderL").LocalEuler = new(-90, 0, 0);
        Mesh one = new(), other = new();
        character.GetInChildren<SkinnedMesh>().Bake(one);
        // If the copy were still bound to the joints of the first character, both meshes would
        // reach equally far forwards.
        copy.GetInChildren<SkinnedMesh>().Bake(other);
        one.RecalculateBounds();
        other.RecalculateBounds();
        Assert.InRange(other.Bounds.Max.Z - one.Bounds.Max.Z, 0.2f, 1);
    }

    /// <summary>Clothes over the legs lie on them when a character sits down, and hang from the knees.</summary>
    [Theory]
    [InlineData("Weaver")]
    [InlineData("Dez")]
    [InlineData("Doctor")]
    public void ClothesHangFromKneesWhenSitting(string clothes)
    {
        Stage.Enter("WalkGallery");
        var character = Stage.Find("Ravida");
        character.Get<ClipPlayer>().Stop();
        var skin = character.GetInChildren<SkinnedMesh>();
        skin.mesh = Resources.Find<Mesh>(clothes);
        foreach (string side in (string[])["L", "R"])
        {
            // The hip lifts the leg forwards, and the opposite turn of the knee lets its lower
            // part hang down again.
            character.FindDescendant("Hip" + side).LocalEuler = new(-90, 0, 0);
            character.FindDescendant("Knee" + side).LocalEuler = new(90, 0, 0);
        }
        var body = new Mesh();
        skin.Bake(body);
        float knee = skin.node.PointToLocal(character.FindDescendant("KneeL").Position).Y;
        // Shoes are further down, arms further up. Between them nothing protrudes in front of the knees.
        Assert.InRange(body.Positions.Where(p => p.Y < knee + 0.2f && p.Y > 0.7f).Max(p => p.Z), 0.3f, 0.6f);
        Assert.InRange(body.Positions.Where(p => p.Z > 0.3f).Max(p => p.Y), knee, knee + 0.14f);
    }
}
