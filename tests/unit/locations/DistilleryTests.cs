/*
 * Checks the distillery on its two levels, the surface and the underground, and the ride between
 * them. Enter starts the scene with a list of story variables, and these decide the level, the
 * character the player controls and who follows whom. The tests trigger events or call the scene's
 * objects, then compare the controlled character, the leaders found by GetLeader, the sounds and
 * the light. Those that involve a conversation play it to its end and check that the player can
 * move again.
 */
using Clv;
using Walks;

namespace Tests.Locations;

/// <summary>Arrival on the surface and underground, the pew between them, the hard hats, the sounds and the light.</summary>
public class DistilleryTests : PlayerStage
{
    const string SecondVisit = "three:distillery-completed-graveyard=true", Underground = SecondVisit + "+three:distillery-met-vidizazov=true";

    static CharacterManager GetCharacter(string name) => Stage.Find(name).Get<CharacterManager>();
    static void Trigger(string name) => EventManager.TriggerEvent(name);
    /// <summary>
    /// Gives null if the character has no follower or the follower has no target, so a null result
    /// means that the character follows nobody.
    /// </summary>
    static CharacterManager GetLeader(CharacterManager character) => character.follower?.target.OrNull()?.Get<CharacterManager>();

    static void Enter(string variables = "")
    {
        EnterScene("Distillery", variables);
        Stage.Play(1);
    }

    [Theory]
    [InlineData("", "Raverav", "", true)]
    [InlineData(Underground, "Vidizazov", "WarpAltar", false)]
    [InlineData(Underground + "+three:distillery-saw-carts=true+three:distillery-shuttle-waypoint=Parked", "Vidizazov", "WarpShuttle", false)]
    [InlineData(Underground + "+three:distillery-saw-carts=true+three:distillery-shuttle-waypoint=Nowhere", "Vidizazov", "WarpShuttle", false)]
    public void ArrivalMatchesStoryProgress(string variables, string player, string nodeName, bool isOnSurface)
    {
        Enter(variables);
        Assert.Equal(GetCharacter(player), Marker.main.manager);
        Assert.Equal(GetCharacter(player).node, Stage.FindTagged("Player"));
        Assert.Equal(isOnSurface, DistilleryPew.main.atTop);
        Assert.Equal(!isOnSurface, DistilleryStaging.main.playerUnderground);
        // The empty name on the surface skips this check. A saved waypoint that does not exist
        // still leads to the shuttle.
        if (nodeName != "") Assert.True(Vector3.Distance(Stage.Find(nodeName).Position, GetCharacter(player).node.Position) < 1);
        // The player character must not follow a companion.
        Assert.Null(GetLeader(GetCharacter(player)));
        Assert.Equal(GetCharacter(player), GetLeader(GetCharacter("Ravida")));
    }

    [Fact]
    public void LeadingLightShowsNextGoalOrExplainedObject()
    {
        Enter(Underground);
        var light = Stage.FindAll<DistilleryLeadingLight>()[0];
        void Expect(string nodeName)
        {
            Stage.Play(3);
            Assert.Equal(nodeName, light.currentTarget?.node.name);
            Assert.Equal(1, light.lightLevel);
        }
        // The hard hats are the goal until the storage has been seen, then the cart is. An object
        // that is being explained takes precedence until the conversation ends.
        Expect("Hats");
        Trigger("look-at-grist-mill");
        Expect("Mill");
        Trigger("end-conversation");
        Expect("Hats");
        GameStateManager.SetGameVar("distillery-saw-storage", "true");
        Expect("Cart");
    }

    /// <summary>The surface lies fifty metres above the distillery. In the church, the footsteps outside are faded out, and further steps must stay silent.</summary>
    [Theory]
    [InlineData("", true)]
    [InlineData(Underground, false)]
    public void OnlySoundsOfCurrentLevelAreAudible(string variables, bool isOnSurface)
    {
        const float GroundHeight = 30;
        Enter(variables);
        Stage.FindAll<DistilleryGraveyard>()[0].DuvoExplore();
        var steps = GetCharacter("Duvo").Get<SoundSource>();
        float maxVolume = 0;
        void Listen()
        {
            // This is 15 seconds at 60 steps per second. Each step is checked, as a short sound
            // from the wrong level would be missed otherwise.
            for (int i = 0; i < 15 * 60; i++)
            {
                Stage.Step();
                // The comparison of heights is evaluated first: it is true for sounds on the
                // surface. If that differs from the player's level, the sound should not be heard.
                Assert.DoesNotContain(Stage.FindAll<SoundSource>(), s => s.IsPlaying && s.volume > 0 && s.node.Position.Y > GroundHeight != isOnSurface);
                maxVolume = MathF.Max(maxVolume, steps.IsPlaying ? steps.volume : 0);
            }
        }
        Listen();
        Assert.Equal(isOnSurface, maxVolume > 0.1f);
        AudioManager.FadeOutTag("outside-footsteps", 0.1f);
        Stage.Play(1);
        // Listen only ever raises this value, so it has to be cleared before the second round.
        maxVolume = 0;
        Listen();
        Assert.Equal(0, maxVolume);
    }

    [Fact]
    public void PewRideSwitchesPlayerAndFollowers()
    {
        Enter(SecondVisit);
        CharacterManager ravida = GetCharacter("Ravida"), raverav = GetCharacter("Raverav"), vidizazov = GetCharacter("Vidizazov");
        Trigger("pew-collect-passengers");
        Assert.True(WaitFor(() => DistilleryPew.main.haveRavida && DistilleryPew.main.haveRaverav, 60));
        FinishConversation();
        // Both have sat down.
        Assert.All([ravida, raverav], character => Assert.InRange(character.node.Find("Rig/Hips").Position.Y - character.node.Position.Y, 0.3f, 0.7f));
        // The ride down begins without a call to Dispatch, unlike the ride up further below.
        Assert.True(WaitFor(() => DistilleryPew.main.atBottom, 60));
        Assert.Equal(vidizazov, Marker.main.manager);
        Assert.True(ravida.node.Position.Y < 1 && raverav.node.Position.Y < 1);
        Trigger("pew-release-passengers");
        Stage.Play(4);
        // A passenger who is still attached to the pew has a parent node and would be moved along
        // with it.
        Assert.True(ravida.agent.enabled && ravida.follower.enabled && raverav.follower.enabled && ravida.node.Parent == null);
        ExpectPlayerCanMove();

        Trigger("pew-collect-passengers");
        Assert.True(WaitFor(() => DistilleryPew.main.haveRavida && DistilleryPew.main.haveRaverav, 60));
        DistilleryPew.main.Dispatch();
        Assert.True(WaitFor(() => DistilleryPew.main.atTop, 60));
        Trigger("pew-release-passengers");
        Stage.Play(4);
        // Control goes back to Raverav at the top, and the leadership with it: Ravida follows
        // Raverav, who must no longer follow anyone.
        Assert.Equal(raverav, Marker.main.manager);
        Assert.Equal(raverav, GetLeader(ravida));
        Assert.Null(GetLeader(raverav));
        ExpectPlayerCanMove();
    }

    /// <summary>If one of the characters cannot reach their position, the conversation starts anyway, and the player gets a character to control.</summary>
    [Theory]
    [InlineData("Duvo")]
    [InlineData("Vodizuv")]
    [InlineData("Ravida")]
    public void StuckCharacterDoesNotBlockArrivalConversation(string name)
    {
        Enter();
        var character = GetCharacter(name);
        // Both the agent and the platform can move a character, so both are disabled.
        character.agent.speed = 0;
        character.platform.enabled = false;
        var stuck = character.node.Position;
        Tap(ScreenContent.FindNode("WindowStone").Value);
        Assert.True(WaitFor(() => Marker.main.locked, 20));
        Stage.Play(3);
        // The conversation still waits for the stuck character at this point. It has to give up
        // waiting within the next 40 seconds.
        Assert.True(Vector3.Distance(stuck, character.node.Position) < 0.5f && !DialogManager.main.dialogRunning);
        Assert.True(WaitFor(() => DialogManager.main.dialogRunning, 40));
        FinishConversation();
        Assert.Equal(GetCharacter("Duvo"), Marker.main.manager);
        ExpectPlayerCanMove();
    }

    /// <summary>The player must be able to walk until the conversation about the hard hats starts.</summary>
    [Fact]
    public void HardhatConversationWaitsForRunningConversation()
    {
        Enter(Underground);
        DialogManager.main.Conversation(Resources.Find<TextAsset>("Aside"));
        Stage.Find("Storage door").Get<DistilleryPersonnelStorageTrigger>().StartGetHardhatsConversation();
        Stage.Play(2);
        // The request is kept while the other conversation runs, without locking the player, and
        // is carried out once that one is finished.
        Assert.False(GameStateManager.CheckCondition("distillery-saw-storage"));
        Assert.True(Marker.main.unlocked);
        FinishConversation();
        Assert.True(WaitFor(() => GameStateManager.CheckCondition("distillery-saw-storage"), 5));
        FinishConversation();
        Assert.True(WaitFor(() => DistilleryHardhat.wearingThem, 40));
        Stage.Play(8);
        ExpectPlayerCanMove();
        Assert.Equal(GetCharacter("Vidizazov"), GetLeader(GetCharacter("Ravida")));
    }

    [Fact]
    public void DarknessNeverDecreases()
    {
        Enter(Underground + "+three:distillery-darkness=55");
        var light = DistilleryStaging.main;
        Assert.Equal(0.55f, light.darkness, 0.001f);
        light.IncreaseDarknessTo(0.3f);
        Assert.Equal("55", GameStateManager.GetGameVar("distillery-darkness").stringValue);
        light.IncreaseDarknessTo(0.555f);
        // Darkness is stored in whole percent and the fraction is dropped, so 0.555 remains 55.
        // The three increments below then lead to 65, 75 and 85.
        Assert.Equal("55", GameStateManager.GetGameVar("distillery-darkness").stringValue);
        for (int i = 0; i < 3; i++) light.IncrementDarkness(0.1f);
        Assert.Equal("85", GameStateManager.GetGameVar("distillery-darkness").stringValue);
        Trigger("total-darkness");
        Stage.Play(20);
        Assert.Equal(1, light.darkness);
    }

    [Theory]
    [InlineData(30, 30, 18, 10)]
    [InlineData(-40, 2, -18, 2)]
    [InlineData(5, -4, 5, -4)]
    public void WalkingTargetIsLimitedToCentralArea(float x, float z, float toX, float toZ)
    {
        Enter(Underground);
        // Each axis is limited on its own: X to between -18 and 18, and a Z of 30 to 10. A target
        // inside the area is returned unchanged.
        var position = DistilleryCameraRig.main.OnMarkerTargetSet(new(x, 0, z));
        Assert.Equal(new Vector3(toX, 0, toZ), position);
    }
}
