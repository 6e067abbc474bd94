using Clv;

namespace Tests.Locations;

/// <summary>Switching between Ravida and Duvo, their movement in the water, and the paper boat.</summary>
public class MuseumParkingTests : PlayerStage
{
    static readonly Vector3 outThere = new(3, 0, 38), atTheTruck = new(-5, 0, -8), beside = new(3.4f, 0, 55.6f);

    static CharacterManager Ravida => Stage.Find("Ravida").Get<CharacterManager>();
    static CharacterManager Duvo => Stage.Find("Duvo").Get<CharacterManager>();
    static Node Played => Stage.FindTagged("Player");
    static T The<T>() where T : Component => Stage.All<T>()[0];

    static void Put(CharacterManager who, Vector3 place)
    {
        Marker.main.Stop(true);
        who.SnapTo(place, Axis.Forward);
    }

    void Begin()
    {
        EnterScene("MuseumParking", "three:museum-parking-woke=true");
        Stage.Play(0.5f);
    }

    [Fact]
    public void WhoStandsStillOutThereIsDuvoUntilHeComesBackToTheTruck()
    {
        Begin();
        Put(Ravida, outThere);
        Stage.Play(3);
        Assert.Equal(3, The<MuseumParkingDuvoSwitchZone>().timer, 0.3f);
        Put(Ravida, atTheTruck);
        Stage.Play(2);
        Assert.Equal(1, The<MuseumParkingDuvoSwitchZone>().timer, 0.3f);

        Put(Ravida, outThere);
        Stage.Play(4.6f);
        Assert.Equal((Duvo.node, Duvo.agent), (Played, Marker.main.follower));
        Assert.False(Duvo.node.Get<MuseumParkingDuvoPlay>().enabled || Duvo.node.Get<CharacterFollower>().enabled);

        // No switch back before the first one is complete.
        Put(Duvo, atTheTruck);
        Stage.Play(2);
        Assert.Equal(Duvo.node, Played);
        Stage.Play(5);
        Assert.Equal((Ravida.node, Ravida.agent), (Played, Marker.main.follower));
        Assert.True(GameStateManager.CheckCondition("!temp:plays-duvo"));
    }

    [Fact]
    public void WhoOnlyPassesThroughStaysWhoHeIs()
    {
        Begin();
        Put(Ravida, outThere with { Z = 26 });
        Marker.main.Drop(outThere with { Z = 50 });
        Stage.Play(14);
        Assert.Equal(Ravida.node, Played);
        Assert.Equal(0, The<MuseumParkingDuvoSwitchZone>().timer, 0.5f);
    }

    [Fact]
    public void TheSceneBeginsWithRavidaWhoeverLeftIt()
    {
        Begin();
        Put(Ravida, outThere);
        Stage.Play(6);
        Assert.True(MuseumParkingSwitchZone.isDuvo);
        Begin();
        Assert.False(MuseumParkingSwitchZone.isDuvo);
        Assert.Equal(Ravida.node, Played);
    }

    /// <summary>Ravida stands so close to the water's edge that Duvo reaches it before he is far enough from Ravida to turn back.</summary>
    [Fact]
    public void AtTheWatersEdgeDuvoTurnsRound()
    {
        Begin();
        Ravida.SnapTo(new Vector3(7, 0, 20), Axis.Right);
        Put(Duvo, new Vector3(8.5f, 0, 20));
        float stood = 0, longest = 0;
        for (int second = 0; second < 90; second++)
        {
            var place = Duvo.node.Position;
            Stage.Play(1);
            stood = Vector3.Distance(place, Duvo.node.Position) < 0.1f ? stood + 1 : 0;
            longest = MathF.Max(longest, stood);
        }
        // He pauses now and then.
        Assert.InRange(longest, 0, 14);
    }

    /// <summary>The point five metres ahead of him is far outside the navigation mesh.</summary>
    [Fact]
    public void WhoStandsBeforeTheWatersEdgeGoesOnToIt()
    {
        Begin();
        Ravida.SnapTo(new Vector3(7, 0, 20), Axis.Right);
        Stage.Play(0.5f);
        var (place, play) = (new Vector3(8, 0, 20), Duvo.node.Get<MuseumParkingDuvoPlay>());
        Put(Duvo, place);
        play.heading = play.targetHeading = play.dampedHeading = Axis.Right;
        play.newHeading = false;
        Stage.Play(1.5f);
        Assert.True(Duvo.node.Position.X > place.X + 1);
    }

    [Fact]
    public void ABoatTakesAsLongAsItTakes()
    {
        Begin();
        var watch = The<MuseumParkingFloraWatchBoatInteraction>();
        EventManager.TriggerEvent("end-flora-conversation");
        Assert.False(watch.watchingBoat);

        // The time before leaving counts after coming back.
        Put(Ravida, beside);
        Stage.Play(0.2f);
        GameStateManager.SetGameVar("museum-parking-watched-boat-with-flora", "true");
        EventManager.TriggerEvent("end-flora-conversation");
        Stage.Play(60);
        Put(Ravida, atTheTruck);
        Stage.Play(20);
        Assert.Equal(60, watch.elapsed, 0.5f);
        Put(Ravida, beside);
        Stage.Play(0.2f);
        EventManager.TriggerEvent("end-flora-conversation");
        Stage.Play(9);
        Assert.True(watch.boatActor.suppress);
        Stage.Play(2);
        Assert.False(watch.boatActor.suppress);

        // The boat is still there, so the player can go on watching.
        EventManager.TriggerEvent("end-flora-watching-boat-conversation");
        Stage.Play(44);
        Assert.True(watch.boatActor.suppress);
        Stage.Play(2);
        Assert.False(watch.boatActor.suppress);
        GameStateManager.SetGameVar("museum-parking-completed-boat-watch", "true");
        EventManager.TriggerEvent("end-flora-watching-boat-conversation");
        Assert.True(watch.boatActor.suppress && !watch.watchingBoat);
    }

    [Fact]
    public void TheBandPlaysUntilNobodyLooks()
    {
        Begin();
        GameStateManager.SetGameVar("museum-parking-met-visitors", "true");
        Stage.Play(3);
        Assert.False(The<MuseumParkingBand>().bandDisappeared);
        Camera.Main.Get<CameraDriver>().enabled = false;
        Camera.Main.node.Rotate(Axis.Up, 90);
        Stage.Play(0.1f);
        Assert.True(The<MuseumParkingBand>().bandDisappeared);
        Assert.DoesNotContain(Stage.Find("Bass").GetAllInChildren<Renderer>(), r => r.enabled);
    }

    [Fact]
    public void EachStepTakesTheSplashThatHasBeenThereLongest()
    {
        Begin();
        // Other steps would use splashes, too.
        Ravida.node.Active = Duvo.node.Active = false;
        var splashes = MuseumParkingSplashManager.main;
        var foot = Stage.Find("Truck");
        int count = splashes.runSplashes.Length;
        var used = new HashSet<MuseumParkingSplash>();
        for (int i = 0; i < count; i++)
        {
            splashes.RunSplash(foot);
            used.Add(splashes.runSplashes.MinBy(s => s.lifeTime));
            Stage.Play(0.1f);
        }
        Assert.Equal(count, used.Count);
    }

    /// <summary>The last step makes one small splash, and no other follows.</summary>
    [Fact]
    public void WhoStopsClosesHisStepOnce()
    {
        Begin();
        var who = Duvo.node.Get<MuseumParkingSplashCharacter>();
        Duvo.node.Get<MuseumParkingDuvoPlay>().enabled = Duvo.node.Get<CharacterFollower>().enabled = false;
        Put(Duvo, outThere);
        Duvo.MoveTo(outThere + new Vector3(0, 0, 8), Axis.Forward);
        Stage.Play(1.5f);
        Assert.True(who.inSplashRegion && who.isMoving);
        Stage.Play(6);
        who.OnFootstep("Walk");
        Assert.False(who.isMoving);
        var last = MuseumParkingSplashManager.main.walkSplashes.MinBy(s => s.lifeTime);
        float age = last.lifeTime;
        Stage.Play(0.1f);
        who.OnFootstep("Walk");
        Assert.True(last.lifeTime > age && MuseumParkingSplashManager.main.walkSplashes.Min(s => s.lifeTime) > 0);
    }
}
