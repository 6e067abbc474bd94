/*
 * Checks the boat trip through the exchange: the dinghy's movement, the flashlight that steers
 * attention and speed, the bat swarm's states, and the landing at the quay. EnterAt puts the
 * dinghy at a fraction of its route with the opening script stopped, and CountEvents watches what
 * is raised from then on. Light and movement are linked, since the dinghy halts when the
 * flashlight is off. Both ways of getting ashore, by landing and by resuming a save, end in
 * ExpectDinghyFollows.
 */
using Clv;
using Bats = Clv.ExchangeBatSwarm.State;

namespace Tests.Locations;

public class ExchangeTests : PlayerStage
{
    static ExchangeDinghy Dinghy => ExchangeDinghy.main;
    static ExchangeDinghyFlashlight Flashlight => ExchangeDinghyFlashlight.main;

    /// <summary>Enters the scene in the boat, at a fraction of its route, without the opening script.</summary>
    static void EnterAt(float location)
    {
        EnterScene("Exchange");
        // The opening script is stopped before the dinghy is placed, so that it can't interfere
        // with the chosen location.
        BlockingManager.main.Interrupt();
        Dinghy.SetLocation(location);
        Stage.Play(0.1f);
    }

    /// <summary>
    /// The returned function reads the live counter, so it can be called repeatedly. Events raised
    /// before this call aren't counted.
    /// </summary>
    static Func<int> CountEvents(string name)
    {
        int eventCount = 0;
        EventManager.AddEventListener(name, () => eventCount++);
        return () => eventCount;
    }

    [Theory]
    [InlineData(0.3f, "0.33")]
    [InlineData(0.33f, "0.3")]
    [InlineData(0.3f, "0.3")]
    public void DinghyRaisesOnlyLastRequestedArrivalEvent(float startLocation, string endLocation)
    {
        EnterAt(startLocation);
        Func<int> arrivals = CountEvents("there"), cancelledArrivals = CountEvents("elsewhere");
        Dinghy.SetEndpoint("0.5,elsewhere");
        // The second endpoint replaces the first together with its event, so "elsewhere" must
        // never be raised. The text holds the location, a comma and the event name; the rows cover
        // travel both ways and an endpoint equal to the start.
        Dinghy.SetEndpoint(endLocation + ",there");
        Assert.True(WaitFor(() => arrivals() > 0, 40), $"The dinghy is at {Dinghy.location}");
        Stage.Play(3);
        Assert.Equal((1, 0, Maths.ToFloat(endLocation)), (arrivals(), cancelledArrivals(), Dinghy.location));
    }

    [Fact]
    public void AimingSlowsDinghyAndDarknessStopsIt()
    {
        EnterAt(0.5f);
        // Eight seconds in each phase let the speed settle before it is read.
        Stage.Play(8);
        float cruisingSpeed = Dinghy.speed;
        Devices.Mouse.Left.Set(true);
        Stage.Play(8);
        float aimingSpeed = Dinghy.speed;
        Devices.Mouse.Left.Set(false);
        Flashlight.TurnOff();
        Stage.Play(8);
        Assert.True(cruisingSpeed > 2 && MathF.Abs(aimingSpeed - Dinghy.minSpeed) < 0.1f && Dinghy.speed < 0.01f, $"{cruisingSpeed}, {aimingSpeed}, {Dinghy.speed}");
    }

    [Fact]
    public void NearTargetKeepsFlashlightOnSameSide()
    {
        EnterAt(0.3f);
        float Aim(float x)
        {
            // The target is given in the dinghy's own space, so its x alone decides the side. The
            // result is the sign of the aimed position in that same space.
            Flashlight.SetScriptedTarget(new Node("Near") { Position = Dinghy.node.PointToWorld(new Vector3(x, 1, -0.5f)) });
            Stage.Step();
            var aimedPosition = Flashlight.targetPosition;
            // However near the target is, the aimed point must keep the minimum radius from the
            // flashlight.
            Assert.True(Vector3.Distance(aimedPosition, Flashlight.node.Position) > Flashlight.flashlightMinRadius - 0.01f);
            return MathF.Sign(Dinghy.node.PointToLocal(aimedPosition).X);
        }

        // The order matters, because each aim starts from the side the last one left. From side 1,
        // near targets at -1 and -2 don't switch it, but -30 does. After that even a target at 1
        // stays on side -1.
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
    public void BatSwarmReactsToDarknessAndLocation(Bats state, float location, float secondsInTheDark, Bats next)
    {
        EnterAt(location);
        // Zero seconds in the dark means the light is on. Both values are set directly, so the
        // state machine is tested for one step without waiting for real darkness.
        ExchangeBatSwarm.main.state = state;
        (Flashlight.power, Flashlight.timeOff) = (secondsInTheDark == 0, secondsInTheDark);
        Stage.Step();
        // Dispersing bats stay so at 9 dark seconds and are back inside at 11, while at location
        // 0.1 they count as outside after 1 second already.
        Assert.Equal(next, ExchangeBatSwarm.main.state);
    }

    [Fact]
    public void FlashlightButtonIsIgnoredWhileClimbingAshore()
    {
        EnterAt(0.8f);
        Dinghy.Dock("0.8");
        EventManager.TriggerEvent("exchange-at-the-quay");
        Stage.Find("/LampButton").Get<ExchangeLampAction>().InvokeOverlayAction();
        // The press after docking must already have no effect, before climbing out begins.
        Assert.True(Flashlight.power);
        Flashlight.Get<ExchangeDinghyDisembark>().Disembark();
        // Presses at intervals of 0.7 seconds during the climb. Five is odd, so if each press
        // toggled the light, it would end up off.
        for (int i = 0; i < 5; i++)
        {
            Stage.Play(0.7f);
            Stage.Find("/LampButton").Get<ExchangeLampAction>().InvokeOverlayAction();
        }
        Assert.True(WaitFor(() => Marker.main.unlocked, 10));
        Assert.True(GameStateManager.CheckCondition("temp:flashlight-on+exchange-raverav-disembarked"));
        ExpectDinghyFollows();
    }

    [Fact]
    public void SaveAfterLandingResumesAshore()
    {
        // The saved variable alone must restore the result of landing: free movement, the dinghy
        // near 0.8, no flashlight volumes and the engine sound in its ashore setting.
        EnterScene("Exchange", "four:exchange-raverav-disembarked=true");
        Stage.Play(1);
        Assert.True(Marker.main.unlocked && ExchangeFlashlight.main.ashore);
        Assert.Equal(0.8f, Dinghy.location, 0.01f);
        Assert.Empty(Stage.FindAll<ExchangeDinghyFlashlightVolume>());
        var engine = Stage.Find("/Sounds").Get<ExchangeDinghyEngineSound>();
        Assert.Equal((0.5f, -300), (engine.targetFade, engine.reverbs[0].wetLevel));
        ExpectDinghyFollows();
    }

    /// <summary>The dinghy follows Raverav downstream but never back, and the dog leaves it once.</summary>
    static void ExpectDinghyFollows()
    {
        var dog = CountEvents("hound-disembark");
        ExchangeStaging.main.FollowRaverav();
        Marker.main.Drop(new Vector3(7.6f, 0.5f, -269), true);
        Assert.True(WaitFor(() => dog() > 0, 60), $"The dinghy is at {Dinghy.location}");
        // The second drop sends Raverav back the way he came. The endpoint may stay or advance,
        // but not fall below this value.
        float previousEndpoint = Dinghy.endpointLocation;
        Marker.main.Drop(new Vector3(7.6f, 0.5f, -245), true);
        Stage.Play(8);
        Assert.Equal((1, true), (dog(), Dinghy.endpointLocation >= previousEndpoint));
    }

    /// <summary>The player character can't walk in the boat, so the test waits until it has reached the quay.</summary>
    [Fact]
    public void DinghyReachesQuayAfterRandomInput()
    {
        EnterScene("Exchange");
        TapRandomly(45, () => EnterScene("Exchange"));
        // Random input may have left the light off, and the dinghy doesn't move in the dark.
        if (!Flashlight.IsLit) Flashlight.Toggle();
        for (int second = 0; second < 300 && Marker.main.locked; second++)
        {
            // An open dialog is finished each second, so that it can't hold up the journey. The
            // loop gives up after 300 rounds.
            if (DialogManager.main.dialogRunning) FinishConversation();
            Stage.Play(1);
        }
        Assert.True(Marker.main.unlocked, $"The dinghy is at {Dinghy.location}; lit {Flashlight.IsLit}; {string.Join(" / ", global::Walks.ScreenContent.GetTexts())}");
    }
}
