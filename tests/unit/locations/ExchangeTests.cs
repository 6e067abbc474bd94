using Clv;
using Bats = Clv.ExchangeBatSwarm.State;

namespace Tests.Locations;

public class ExchangeTests : PlayerStage
{
    static ExchangeDinghy Dinghy => ExchangeDinghy.main;
    static ExchangeDinghyFlashlight Light => ExchangeDinghyFlashlight.main;

    /// <summary>Enters the scene in the boat, at a fraction of its route, without the opening script.</summary>
    static void Drift(float location)
    {
        EnterScene("Exchange");
        BlockingManager.main.Interrupt();
        Dinghy.SetLocation(location);
        Stage.Play(0.1f);
    }

    static Func<int> Count(string name)
    {
        int times = 0;
        EventManager.AddEventListener(name, () => times++);
        return () => times;
    }

    [Theory]
    [InlineData(0.3f, "0.33")]
    [InlineData(0.33f, "0.3")]
    [InlineData(0.3f, "0.3")]
    public void ABoatArrivesOnceWhicheverWayItCame(float from, string to)
    {
        Drift(from);
        Func<int> there = Count("there"), elsewhere = Count("elsewhere");
        Dinghy.SetEndpoint("0.5,elsewhere");
        Dinghy.SetEndpoint(to + ",there");
        Assert.True(WaitFor(() => there() > 0, 40), $"The dinghy is at {Dinghy.location}");
        Stage.Play(3);
        Assert.Equal((1, 0, Maths.ToFloat(to)), (there(), elsewhere(), Dinghy.location));
    }

    [Fact]
    public void WhoeverLooksAboutSlowsTheBoatAndWithoutLightItStands()
    {
        Drift(0.5f);
        Stage.Play(8);
        float free = Dinghy.speed;
        Devices.Mouse.left.Set(true);
        Stage.Play(8);
        float looking = Dinghy.speed;
        Devices.Mouse.left.Set(false);
        Light.TurnOff();
        Stage.Play(8);
        Assert.True(free > 2 && MathF.Abs(looking - Dinghy.minSpeed) < 0.1f && Dinghy.speed < 0.01f, $"{free}, {looking}, {Dinghy.speed}");
    }

    [Fact]
    public void TheLightStaysOnTheSideOnWhichItCameNear()
    {
        Drift(0.3f);
        float Aim(float x)
        {
            Light.SetScriptedTarget(new Node("Near") { Position = Dinghy.node.PointToWorld(new Vector3(x, 1, -0.5f)) });
            Stage.Step();
            var found = Light.targetPosition;
            Assert.True(Vector3.Distance(found, Light.node.Position) > Light.flashlightMinRadius - 0.01f);
            return MathF.Sign(Dinghy.node.PointToLocal(found).X);
        }

        Assert.Equal([1, 1, 1], [Aim(1), Aim(-1), Aim(-2)]);
        Aim(-30);
        Assert.Equal(-1, Aim(-1));
        Assert.Equal(-1, Aim(1));
    }

    [Theory]
    [InlineData(Bats.OutsideSanctuary, 0.3f, 0, Bats.InsideSanctuary)]
    [InlineData(Bats.InsideSanctuary, 0.3f, 20, Bats.InsideSanctuary)]
    [InlineData(Bats.InsideSanctuary, 0.9f, 0, Bats.OutsideSanctuary)]
    [InlineData(Bats.AttractingBats, 0.3f, 0, Bats.AttractingBats)]
    [InlineData(Bats.AttractingBats, 0.3f, 0.1f, Bats.DispersingBats)]
    [InlineData(Bats.DispersingBats, 0.3f, 0, Bats.DispersingBats)]
    [InlineData(Bats.DispersingBats, 0.3f, 9, Bats.DispersingBats)]
    [InlineData(Bats.DispersingBats, 0.3f, 11, Bats.InsideSanctuary)]
    [InlineData(Bats.DispersingBats, 0.1f, 1, Bats.OutsideSanctuary)]
    public void BatsComeInTheDarkAndGoWhenTheyHaveSeenEnough(Bats now, float location, float secondsInTheDark, Bats next)
    {
        Drift(location);
        ExchangeBatSwarm.main.state = now;
        (Light.power, Light.timeOff) = (secondsInTheDark == 0, secondsInTheDark);
        Stage.Step();
        Assert.Equal(next, ExchangeBatSwarm.main.state);
    }

    [Fact]
    public void WhoeverPressesTheLampAtTheQuayHasLightForTheClimbAndIsFollowed()
    {
        Drift(0.8f);
        Dinghy.Dock("0.8");
        EventManager.TriggerEvent("exchange-at-the-quay");
        Stage.Find("/LampButton").Get<ExchangeLampAction>().InvokeOverlayAction();
        Assert.True(Light.power);
        Light.Get<ExchangeDinghyDisembark>().Disembark();
        for (int i = 0; i < 5; i++)
        {
            Stage.Play(0.7f);
            Stage.Find("/LampButton").Get<ExchangeLampAction>().InvokeOverlayAction();
        }
        Assert.True(WaitFor(() => Marker.main.unlocked, 10));
        Assert.True(GameStateManager.CheckCondition("temp:flashlight-on+exchange-raverav-disembarked"));
        ExpectToBeFollowed();
    }

    [Fact]
    public void WhoeverQuitsAshoreComesBackAshore()
    {
        EnterScene("Exchange", "four:exchange-raverav-disembarked=true");
        Stage.Play(1);
        Assert.True(Marker.main.unlocked && ExchangeFlashlight.main.ashore);
        Assert.Equal(0.8f, Dinghy.location, 0.01f);
        Assert.Empty(Stage.All<ExchangeDinghyFlashlightVolume>());
        var engine = Stage.Find("/Sounds").Get<ExchangeDinghyEngineSound>();
        Assert.Equal((0.5f, -300), (engine.targetFade, engine.reverbs[0].room));
        ExpectToBeFollowed();
    }

    /// <summary>The dinghy follows her downstream but never back, and the dog leaves it once.</summary>
    static void ExpectToBeFollowed()
    {
        var dog = Count("hound-disembark");
        ExchangeStaging.main.FollowRaverav();
        Marker.main.Drop(new Vector3(7.6f, 0.5f, -269), true);
        Assert.True(WaitFor(() => dog() > 0, 60), $"The dinghy is at {Dinghy.location}");
        float far = Dinghy.endpointLocation;
        Marker.main.Drop(new Vector3(7.6f, 0.5f, -245), true);
        Stage.Play(8);
        Assert.Equal((1, true), (dog(), Dinghy.endpointLocation >= far));
    }

    /// <summary>The player character can't walk in the boat, so the test checks that the boat moves on.</summary>
    [Fact]
    public void After500DeedsTheBoatStillGetsToTheQuay()
    {
        EnterScene("Exchange");
        TapRandomly(45, () => EnterScene("Exchange"));
        if (!Light.isLit) Light.Toggle();
        for (int second = 0; second < 300 && Marker.main.locked; second++)
        {
            if (DialogManager.main.dialogRunning) FinishConversation();
            Stage.Play(1);
        }
        Assert.True(Marker.main.unlocked, $"The dinghy is at {Dinghy.location}; lit {Light.isLit}; {string.Join(" / ", global::Walks.ScreenContent.Texts())}");
    }
}
