namespace Tests.Engine;

public class FigureTests : TestStage
{
    /// <summary>At the speed for which a gait was made, the feet neither slide nor sink in.</summary>
    [Theory]
    [InlineData("Walk", 1.5f, 0.4f)]
    [InlineData("Run", 5, 0.2f)]
    public void PlantedFeetStayWhereTheyAre(string gait, float speed, float planted)
    {
        Stage.Enter("WalkGallery");
        var figure = Stage.Find("Ravida");
        var player = figure.Get<ClipPlayer>();
        var state = player.Play("Ravida" + gait);
        state.speed = 0;
        float size = figure.Find("Rig").LocalScale.Y;
        var places = new List<Vector3>();
        for (int i = 50; i <= 100; i++)
        {
            state.normalizedTime = i / 100f;
            player.Sample();
            var ball = figure.PointToLocal(figure.FindDescendant("FootL").PointToWorld(new Vector3(0, -0.08f, 0.13f))) / size;
            Assert.InRange(ball.Y, -0.01f, 1);
            if (ball.Y < 0.01f) places.Add(ball + new Vector3(0, 0, speed * state.time));
        }
        Assert.InRange(places.Count / 100f, planted, 1);
        Assert.InRange(places.Max(p => p.Z) - places.Min(p => p.Z), 0, 0.03f);
    }

    [Fact]
    public void WhoChangesClothesKeepsHisPose()
    {
        Stage.Enter("WalkGallery");
        var figure = Stage.Find("Ravida");
        figure.Get<ClipPlayer>().Stop();
        figure.FindDescendant("ShoulderL").LocalEuler = new(-90, 0, 0);
        var skin = figure.GetInChildren<SkinnedMesh>();
        var (before, after) = (new Mesh(), new Mesh());
        skin.Bake(before);
        skin.mesh = Resources.Find<Mesh>("RavidaWithoutCap");
        skin.Bake(after);
        Assert.InRange(after.positions.Count, 100, before.positions.Count - 10);
        after.RecalculateBounds();
        Assert.Equal(before.bounds.Max.Z, after.bounds.Max.Z, 1e-3f);

        // A mesh without bones cannot be worn.
        skin.mesh = new Mesh { name = "Chair" };
        Stage.Play(0.1f);
        Assert.Single(errors);
        errors.Clear();
        skin.Bake(skin.mesh);
        Assert.Equal(after.positions.Count, skin.mesh.positions.Count);
    }

    [Fact]
    public void ACopyOfSomebodyMovesByItself()
    {
        Stage.Enter("WalkGallery");
        var figure = Stage.Find("Ravida");
        var copy = Templates.Copy(figure);
        copy.Get<ClipPlayer>().Stop();
        copy.FindDescendant("ShoulderL").LocalEuler = new(-90, 0, 0);
        Mesh one = new(), other = new();
        figure.GetInChildren<SkinnedMesh>().Bake(one);
        copy.GetInChildren<SkinnedMesh>().Bake(other);
        one.RecalculateBounds();
        other.RecalculateBounds();
        Assert.InRange(other.bounds.Max.Z - one.bounds.Max.Z, 0.2f, 1);
    }

    /// <summary>Clothes over the legs lie on them when a character sits down, and hang from the knees.</summary>
    [Theory]
    [InlineData("Weaver")]
    [InlineData("Dez")]
    [InlineData("Doctor")]
    public void ClothesFallFromTheKneesOfWhoSits(string who)
    {
        Stage.Enter("WalkGallery");
        var figure = Stage.Find("Ravida");
        figure.Get<ClipPlayer>().Stop();
        var skin = figure.GetInChildren<SkinnedMesh>();
        skin.mesh = Resources.Find<Mesh>(who);
        foreach (string side in (string[])["L", "R"])
        {
            figure.FindDescendant("Hip" + side).LocalEuler = new(-90, 0, 0);
            figure.FindDescendant("Knee" + side).LocalEuler = new(90, 0, 0);
        }
        var body = new Mesh();
        skin.Bake(body);
        float knee = skin.node.PointToLocal(figure.FindDescendant("KneeL").Position).Y;
        // Shoes are further down, arms further up. Between them nothing protrudes in front of the knees.
        Assert.InRange(body.positions.Where(p => p.Y < knee + 0.2f && p.Y > 0.7f).Max(p => p.Z), 0.3f, 0.6f);
        Assert.InRange(body.positions.Where(p => p.Z > 0.3f).Max(p => p.Y), knee, knee + 0.14f);
    }
}
