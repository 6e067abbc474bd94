using Clv;

namespace Tests.Locations;

public class SiloTests : PlayerStage
{
    [Fact]
    public void TheViewStopsOnceAndGoesOnWhenItIsTold()
    {
        EnterScene("Silo");
        BlockingManager.main.Interrupt();
        var view = Stage.All<SiloCamera>().Single();
        int talks = 0, cuts = 0;
        EventManager.AddEventListener("start-silo-dialog", () => talks++);
        EventManager.AddEventListener("cut-to-black", () => cuts++);
        Stage.Play(5);
        Assert.InRange(view.depth, view.startDistance + 1, view.dialogDistance - 1);
        Assert.Equal(0, talks);
        Stage.Play(20);
        Assert.Equal((view.dialogDistance, 1, 0), (view.depth, talks, cuts));
        view.Ascend();
        Stage.Play(60);
        Assert.Equal((view.endDistance, 1, 1), (view.depth, talks, cuts));
    }

    [Fact]
    public void TheBargeDipsToWhereSomebodyStands()
    {
        var barge = new Node("Barge");
        Node wobble = new("Wobble", barge), level = new("Level", wobble), guest = new("Guest");
        guest.Position = new Vector3(4, 0, 0);
        var visitor = (SiloBargeVisitor)guest.Add(new SiloBargeVisitor());
        barge.Add(new SiloBarge { rootTransform = barge, wobbleTransform = wobble, wobbleInverseTransform = level, platformExtent = 4, tiltAmplitude = 6 });
        Stage.Step();
        Assert.Equal(-4 * MathF.Sin(6 * Rotations.ToRadians), wobble.PointToWorld(guest.Position).Y, 0.02f);
        Assert.Equal(1, level.Up.Y, 0.0001f);
        visitor.LeavePlatform();
        Stage.Play(3);
        Assert.Equal(0, wobble.PointToWorld(guest.Position).Y, 0.001f);
    }

    [Fact]
    public void WhatLeansDoesNotLeanFurtherWithEachPicture()
    {
        var ear = new Node("Ear") { Position = new Vector3(3.5f, 0, 0) };
        var stalk = new Node("Stalk", ear);
        ear.Add(new SiloTilt { root = stalk });
        Stage.Play(1);
        Assert.Equal(MathF.Sin(15 * Rotations.ToRadians), stalk.Up.X, 0.001f);
    }
}
