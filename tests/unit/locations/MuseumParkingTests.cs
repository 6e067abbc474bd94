/*
 * Checks the museum car park, where control passes from Ravida to Duvo and back depending on where
 * the played character waits. The tests enter through EnterCarPark, put characters in place with
 * MoveCharacter and then let stage time pass, because the switch, the boat and the splashes all
 * depend on elapsed seconds. Who is being played shows in three places that must agree: the node
 * tagged Player, the follower of Marker.main and the variable temp:plays-duvo. Further tests cover
 * how Duvo walks by himself, watching the boat with Flora, the band and the reuse of splashes.
 */
using Clv;

namespace Tests.Locations;

/// <summary>Switching between Ravida and Duvo, their movement in the water, and the paper boat.</summary>
public class MuseumParkingTests : PlayerStage
{
    /// <summary>
    /// The first point lies inside the zone that switches to Duvo, the second where he has to go to
    /// switch back, and the third where watching the boat counts.
    /// </summary>
    static readonly Vector3 onTheWater = new(3, 0, 38), atTheTruck = new(-5, 0, -8), besideFlora = new(3.4f, 0, 55.6f);

    static CharacterManager Ravida => Stage.Find("Ravida").Get<CharacterManager>();
    static CharacterManager Duvo => Stage.Find("Duvo").Get<CharacterManager>();
    static Node PlayerNode => Stage.FindTagged("Player");
    static T GetFirst<T>() where T : Component => Stage.FindAll<T>()[0];

    /// <summary>
    /// The marker is stopped before the jump, so a walk still under way does not pull the character
    /// away from the new position.
    /// </summary>
    static void MoveCharacter(CharacterManager character, Vector3 position)
    {
        Marker.main.Stop(true);
        character.SnapTo(position, Axis.Forward);
    }

    void EnterCarPark()
    {
        EnterScene("MuseumParking", "three:museum-parking-woke=true");
        Stage.Play(0.5f);
    }

    /// <summary>
    /// The timer rises while Ravida waits on the water and falls at the same rate while he is away:
    /// 3 seconds there give 3, then 2 seconds elsewhere leave 1. Another 4.6 seconds bring it to
    /// about 5.6, by which time the switch must have happened.
    /// </summary>
    [Fact]
    public void WaitingOnWaterSwitchesToDuvoUntilHeReachesTruck()
    {
        EnterCarPark();
        MoveCharacter(Ravida, onTheWater);
        Stage.Play(3);
        Assert.Equal(3, GetFirst<MuseumParkingDuvoSwitchZone>().timer, 0.3f);
        MoveCharacter(Ravida, atTheTruck);
        Stage.Play(2);
        Assert.Equal(1, GetFirst<MuseumParkingDuvoSwitchZone>().timer, 0.3f);

        MoveCharacter(Ravida, onTheWater);
        Stage.Play(4.6f);
        // The tag and the marker's follower must change together; otherwise clicks would steer one
        // character while the scene treats the other as the player.
        Assert.Equal((Duvo.node, Duvo.agent), (PlayerNode, Marker.main.follower));
        // The components that move Duvo by himself must be off while he is played, or they would
        // compete with the player's clicks.
        Assert.False(Duvo.node.Get<MuseumParkingDuvoPlay>().enabled || Duvo.node.Get<CharacterFollower>().enabled);

        // No switch back before the first one is complete.
        MoveCharacter(Duvo, atTheTruck);
        Stage.Play(2);
        Assert.Equal(Duvo.node, PlayerNode);
        // Seven seconds after arriving at the truck in total, control is back with Ravida.
        Stage.Play(5);
        Assert.Equal((Ravida.node, Ravida.agent), (PlayerNode, Marker.main.follower));
        Assert.True(GameStateManager.CheckCondition("!temp:plays-duvo"));
    }

    /// <summary>
    /// The walk from Z 26 to Z 50 leads right across the waiting point at Z 38. It may raise the
    /// timer for a while, but must not complete it, and the timer is back near zero at the end.
    /// </summary>
    [Fact]
    public void WalkingThroughZoneDoesNotSwitchCharacter()
    {
        EnterCarPark();
        MoveCharacter(Ravida, onTheWater with { Z = 26 });
        Marker.main.Drop(onTheWater with { Z = 50 });
        Stage.Play(14);
        Assert.Equal(Ravida.node, PlayerNode);
        Assert.Equal(0, GetFirst<MuseumParkingDuvoSwitchZone>().timer, 0.5f);
    }

    /// <summary>
    /// IsPlayingDuvo is static and would outlive the scene, so entering again while Duvo is played
    /// must reset it.
    /// </summary>
    [Fact]
    public void SceneAlwaysStartsWithRavida()
    {
        EnterCarPark();
        MoveCharacter(Ravida, onTheWater);
        Stage.Play(6);
        Assert.True(MuseumParkingSwitchZone.IsPlayingDuvo);
        EnterCarPark();
        Assert.False(MuseumParkingSwitchZone.IsPlayingDuvo);
        Assert.Equal(Ravida.node, PlayerNode);
    }

    /// <summary>Ravida stands so close to the water's edge that Duvo reaches it before he is far enough from Ravida to turn back.</summary>
    [Fact]
    public void DuvoTurnsRoundAtWatersEdge()
    {
        EnterCarPark();
        Ravida.SnapTo(new Vector3(7, 0, 20), Axis.Right);
        MoveCharacter(Duvo, new Vector3(8.5f, 0, 20));
        float idleSeconds = 0, maxIdleSeconds = 0;
        for (int second = 0; second < 90; second++)
        {
            var position = Duvo.node.Position;
            Stage.Play(1);
            // A second in which he moves less than 0.1 counts as idle, and any larger movement
            // starts the count again. The maximum is therefore his longest uninterrupted pause.
            idleSeconds = Vector3.Distance(position, Duvo.node.Position) < 0.1f ? idleSeconds + 1 : 0;
            maxIdleSeconds = MathF.Max(maxIdleSeconds, idleSeconds);
        }
        // Duvo pauses now and then.
        Assert.InRange(maxIdleSeconds, 0, 14);
    }

    /// <summary>The point five metres ahead of Duvo is far outside the navigation mesh.</summary>
    [Fact]
    public void DuvoWalksUpToWatersEdge()
    {
        EnterCarPark();
        Ravida.SnapTo(new Vector3(7, 0, 20), Axis.Right);
        Stage.Play(0.5f);
        var (position, play) = (new Vector3(8, 0, 20), Duvo.node.Get<MuseumParkingDuvoPlay>());
        MoveCharacter(Duvo, position);
        // The three headings are set alike, so he neither turns nor smooths his way into the
        // direction. Clearing newHeading keeps him from picking another one at once.
        play.heading = play.targetHeading = play.dampedHeading = Axis.Right;
        play.newHeading = false;
        Stage.Play(1.5f);
        // He must use the ground that is left before the edge instead of stopping because the
        // point ahead of him cannot be reached.
        Assert.True(Duvo.node.Position.X > position.X + 1);
    }

    [Fact]
    public void BoatActionAppearsAfterEnoughWatching()
    {
        EnterCarPark();
        var watch = GetFirst<MuseumParkingFloraWatchBoatInteraction>();
        // At this point the variable is not set and Ravida is not beside Flora, so the end of the
        // conversation starts no watching.
        EventManager.TriggerEvent("end-flora-conversation");
        Assert.False(watch.watchingBoat);

        // The time before leaving counts after coming back.
        MoveCharacter(Ravida, besideFlora);
        Stage.Play(0.2f);
        GameStateManager.SetGameVar("museum-parking-watched-boat-with-flora", "true");
        EventManager.TriggerEvent("end-flora-conversation");
        Stage.Play(60);
        MoveCharacter(Ravida, atTheTruck);
        Stage.Play(20);
        // Eighty seconds have passed, but the twenty at the truck are not counted.
        Assert.Equal(60, watch.elapsed, 0.5f);
        MoveCharacter(Ravida, besideFlora);
        Stage.Play(0.2f);
        EventManager.TriggerEvent("end-flora-conversation");
        // The sum decides: 60 and 9 seconds are too few for the action, and two more make it
        // appear, so the limit is about 70.
        Stage.Play(9);
        Assert.True(watch.boatActor.suppress);
        Stage.Play(2);
        Assert.False(watch.boatActor.suppress);

        // The boat is still there, so the player can go on watching.
        EventManager.TriggerEvent("end-flora-watching-boat-conversation");
        // The second round starts from zero with a shorter limit: still suppressed after 44
        // seconds, available after 46.
        Stage.Play(44);
        Assert.True(watch.boatActor.suppress);
        Stage.Play(2);
        Assert.False(watch.boatActor.suppress);
        GameStateManager.SetGameVar("museum-parking-completed-boat-watch", "true");
        // With the watch completed, the same event ends the watching instead of starting another
        // round.
        EventManager.TriggerEvent("end-flora-watching-boat-conversation");
        Assert.True(watch.boatActor.suppress && !watch.watchingBoat);
    }

    [Fact]
    public void PaperBoatStaysInViewUntilPlayerHasWatchedIt()
    {
        EnterCarPark();
        var boat = GetFirst<MuseumParkingPaperBoat>();
        // Returns how far the boat moved along Z in the given time, which is the direction of its
        // drift.
        float PlayAndMeasureDrift(float seconds)
        {
            float before = boat.node.Position.Z;
            Stage.Play(seconds);
            return boat.node.Position.Z - before;
        }

        MoveCharacter(Ravida, besideFlora);
        Assert.InRange(PlayAndMeasureDrift(200), 1, 4);
        // It moves while the player watches it.
        GameStateManager.SetGameVar("museum-parking-watched-boat-with-flora", "true");
        // This is its free speed, 0.04 per second: 70 seconds give 2.8.
        Assert.Equal(2.8f, PlayAndMeasureDrift(70), 0.1f);
        // At free speed it would cover 8 in 200 seconds. Less than 2 shows that it is held back
        // near the end of the view.
        Assert.InRange(PlayAndMeasureDrift(200), 1, 2);
        GameStateManager.SetGameVar("temp:let-boat-go", "true");
        GameStateManager.SetGameVar("museum-parking-completed-boat-watch", "true");
        // Once released it drifts freely again: 50 seconds at 0.04 give 2.
        Assert.Equal(2, PlayAndMeasureDrift(50), 0.1f);
    }

    [Fact]
    public void BandDisappearsWhileOutOfView()
    {
        EnterCarPark();
        GameStateManager.SetGameVar("museum-parking-met-visitors", "true");
        Stage.Play(3);
        Assert.False(GetFirst<MuseumParkingBand>().bandDisappeared);
        // The driver is switched off first, since it could turn the camera back to the player.
        Camera.Main.Get<CameraDriver>().enabled = false;
        Camera.Main.node.Rotate(Axis.Up, 90);
        Stage.Play(0.1f);
        Assert.True(GetFirst<MuseumParkingBand>().bandDisappeared);
        Assert.DoesNotContain(Stage.Find("Bass").GetAllInChildren<Renderer>(), r => r.enabled);
    }

    [Fact]
    public void OldestSplashIsReusedFirst()
    {
        EnterCarPark();
        // Other steps would use splashes, too.
        Ravida.node.IsActive = Duvo.node.IsActive = false;
        var splashes = MuseumParkingSplashManager.main;
        var foot = Stage.Find("Truck");
        int count = splashes.runSplashes.Length;
        var used = new HashSet<MuseumParkingSplash>();
        for (int i = 0; i < count; i++)
        {
            splashes.RunSplash(foot);
            // The splash just started has the shortest life time. Playing a tenth of a second
            // after each one keeps the ages apart, so the youngest is unambiguous.
            used.Add(splashes.runSplashes.MinBy(s => s.lifeTime));
            Stage.Play(0.1f);
        }
        // As many different splashes as the pool holds means that none was used twice before all
        // had their turn.
        Assert.Equal(count, used.Count);
    }

    /// <summary>The last step makes one small splash, and no other follows.</summary>
    [Fact]
    public void StoppingMakesOneFinalSplash()
    {
        EnterCarPark();
        var splashCharacter = Duvo.node.Get<MuseumParkingSplashCharacter>();
        // Without these two, only the MoveTo call below moves him, so it is known when he walks
        // and when he stands.
        Duvo.node.Get<MuseumParkingDuvoPlay>().enabled = Duvo.node.Get<CharacterFollower>().enabled = false;
        MoveCharacter(Duvo, onTheWater);
        Duvo.MoveTo(onTheWater + new Vector3(0, 0, 8), Axis.Forward);
        Stage.Play(1.5f);
        Assert.True(splashCharacter.inSplashRegion && splashCharacter.isMoving);
        Stage.Play(6);
        // By now he has arrived, so this step is the one that notices the stop and makes the final
        // splash.
        splashCharacter.OnFootstep("Walk");
        Assert.False(splashCharacter.isMoving);
        var last = MuseumParkingSplashManager.main.walkSplashes.MinBy(s => s.lifeTime);
        float age = last.lifeTime;
        Stage.Play(0.1f);
        splashCharacter.OnFootstep("Walk");
        // A splash started or restarted by the second step would have a life time of zero. The
        // last one has aged and none is at zero, so nothing was added.
        Assert.True(last.lifeTime > age && MuseumParkingSplashManager.main.walkSplashes.Min(s => s.lifeTime) > 0);
    }
}
