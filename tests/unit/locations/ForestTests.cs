/*
 * Runs the forest, its kitchen and the musicians' sound on a test stage and checks what the player
 * would hear or see. The sound test builds a small stage of its own through Begin, while the
 * others load a scene with EnterScene. A test then fires story events or warps the player, lets
 * Stage.Play run for some seconds and compares the state reached. The waits are part of the
 * expectations, because fades and movements need that time.
 */
using Clv;
using Clv.UI.Modern;

namespace Tests.Locations;

public class ForestTests : PlayerStage
{
    /// <summary>
    /// Song and Ending search the stage again on each access, so they return the component of
    /// whatever scene is loaded at that moment.
    /// </summary>
    static ForestSound Song => Stage.Find("Sounds").Get<ForestSound>();
    static ForestKitchenEnding Ending => Stage.Find("/Story").Get<ForestKitchenEnding>();

    /// <summary>The musicians are at x = 10 and 30, and can be heard within 20 metres along this axis.</summary>
    [Theory]
    [InlineData(10, 0.8, 0, 0.1)]
    [InlineData(4, 0.49, 0.3, 0.1)]
    [InlineData(20, 0.25, -0.3, 0.25)]      // same distance to both: the first one decides
    [InlineData(25, 0.5625, 0, 0.1)]
    [InlineData(49, 0.0025, -0.3, 0.6)]
    [InlineData(-80, 0, 0.3, 0.6)]
    public void DistanceToMusiciansDeterminesVolumesAndPan(float x, double songVolume, double pan, double forestVolume)
    {
        Begin(addComponents: () =>
        {
            new Node("_Audio").Add<AudioManager>();
            // With z = 50 the player is more than maxDistance away from both musicians, so the
            // expected volumes only come out if the distance is taken along x alone. At x = 4 the
            // nearest musician is 6 away and (1 - 6 / 20) squared is 0.49; at x = 10 the distance
            // is 0 and the volume stops at 0.8.
            new Node("Player") { tag = "Player", LocalPosition = new Vector3(x, 0, 50) };
            var first = new Node("First") { LocalPosition = new Vector3(10, 0, 0) };
            var second = new Node("Second") { LocalPosition = new Vector3(30, 0, 9) };
            var sound = new Sound { samples = new float[48000] };
            new Node("Sounds").Add(new ForestSound { songClip = sound, forestClip = sound, musicians = [first, second], maxDistance = 20 });
        });
        Stage.Play(30);
        Assert.Equal(songVolume, Song.songPlayer.Volume, 0.01);
        Assert.Equal(pan, Song.songPlayer.source.pan, 0.01);
        Assert.Equal(forestVolume, Song.forestPlayer.Volume, 0.01);
        Assert.Equal(songVolume > 0.15, Song.showedSongCaption);
    }

    [Theory]
    [InlineData("hypnotize-complete", "doctor-complete")]
    [InlineData("doctor-complete", "hypnotize-complete")]
    public void ActEndsAfterConversationAndCameraMovement(string first, string second)
    {
        EnterScene("ForestKitchen", act: GameStateManager.Act.ActTwo);
        Stage.Play(1);
        EventManager.TriggerEvent(first);
        Stage.Play(1);
        Assert.False(Ending.doingEnding || GameStateManager.CheckCondition("two:act-two-finished"));
        EventManager.TriggerEvent(second);
        // The first event is repeated when both have already arrived. The ending must not start a
        // second time, which the count of scene changes below would reveal.
        EventManager.TriggerEvent(first);
        Stage.Play(2);
        Assert.True(Ending.doingEnding && GameStateManager.CheckCondition("two:act-two-finished"));
        int sceneChanges = 0;
        Stage.SceneLeft += CountSceneChange;
        Assert.True(WaitFor(() => Stage.SceneName == "EndSceneAct2", 20));
        // Keeps running after the expected change, so that a second one would still be counted.
        Stage.Play(3);
        Stage.SceneLeft -= CountSceneChange;
        Assert.Equal(1, sceneChanges);

        void CountSceneChange() => sceneChanges++;
    }

    [Fact]
    public void TextEffectEndsWithScene()
    {
        EnterScene("ForestKitchen", act: GameStateManager.Act.ActTwo);
        Stage.Play(1);
        EventManager.TriggerEvent("hypnosis-light-advance");
        EventManager.TriggerEvent("hypnosis-light-advance");
        Stage.Play(8);
        Assert.Equal(0.2f, TextEffectSettings.hypnosisIntensity, 0.01f);
        EventManager.TriggerEvent("hypnosis-strong");
        Stage.Play(20);
        Assert.InRange(TextEffectSettings.hypnosisIntensity, 0.8f, 1);
        // The intensity belongs to the type and not to the scene, so it would survive the change
        // of scene unless something resets it.
        Stage.LoadScene("Room");
        Stage.Play(0.1f);
        Assert.Equal(0, TextEffectSettings.hypnosisIntensity);
    }

    /// <summary>The doctor stays in the room until the conversation has reached the lamp, however slowly the player reads.</summary>
    [Fact]
    public void HypnosisWaitsForConversation()
    {
        EnterScene("ForestKitchen", act: GameStateManager.Act.ActTwo);
        Stage.Play(1);
        var hypnosis = Stage.Find("/Kitchen/Hypnosis").Get<ForestKitchenHypnosis>();
        EventManager.TriggerEvent("hypnotize");
        EventManager.TriggerEvent("doctor-says-plates");
        Stage.Play(30);
        // Half a minute without the lamp line leaves the time at 0.3, so it is the event that
        // releases the sequence and not the clock.
        Assert.Equal(0.3f, hypnosis.time, 0.01f);
        Assert.True(hypnosis.doctor.IsActive);
        EventManager.TriggerEvent("doctor-says-lamp");
        Stage.Play(10);
        Assert.False(hypnosis.doctor.IsActive);
        EventManager.TriggerEvent("hypnotize-camera");
        Stage.Play(12);
        Assert.Equal(1, hypnosis.time);
    }

    [Theory]
    [InlineData(60, true, false)]      // passed and read
    [InlineData(60, false, true)]      // not read
    [InlineData(-4, true, true)]       // not passed yet
    public void ChartedTreeDisappearsOnlyAfterPlayerHasReadAndPassedIt(float playerX, bool hasRead, bool isVisible)
    {
        EnterScene("Forest", act: GameStateManager.Act.ActTwo);
        // Every row first stops at x = 22, so the rows differ only in the reading event and in the
        // final position.
        Marker.main.Warp(new Vector3(22, 0, 0.4f));
        Stage.Play(12);
        if (hasRead) EventManager.TriggerEvent("forest-read-chart");
        Marker.main.Warp(new Vector3(playerX, 0, 0.4f));
        Stage.Play(14);
        Assert.Equal(isVisible, Stage.Find("/Charted") != null);
    }
}
