/*
 * Checks how sounds share and release their sources, how fades by tag and by event change volumes,
 * and how an open menu muffles the scene. The constructor begins a stage with both audio managers
 * for each test. Tests then start a silent note, let game time run with Stage.Play, and compare
 * volumes, sources and the managers' lists. The times played matter: they are chosen to outlast a
 * fade or the note, or to stop midway.
 */
using Clv;
using Tests.State;

namespace Tests.Audio;

public class AudioManagerTests : StoryStage
{
    readonly AudioManager manager;
    /// <summary>
    /// One second of silence, so playing for 1.2 seconds outlasts it unless it loops.
    /// </summary>
    static readonly Sound note = new() { samples = new float[Sound.Rate] };

    public AudioManagerTests()
    {
        Begin(addComponents: () =>
        {
            Stage.Find("_Managers", true).Add<AudioManager>();
            Stage.Find("_Managers", true).Add(new AudioEventManager { clips = [new() { name = "rain", clip = note }, new() { name = "bell", clip = note, loop = false }] });
        });
        // Read only after Begin, whose callback adds the component.
        manager = AudioManager.main;
    }

    static PlayingSound Play(bool loop = false) => AudioManager.PlayClip(note, loop, 0.5f);

    [Fact]
    public void PausedSoundKeepsSourceWhileEndedSoundReleasesIt()
    {
        manager.doGarbageCollection = true;
        var paused = Play();
        var finished = Play();
        Assert.NotSame(paused.source, finished.source);
        paused.Pause();
        Stage.Play(0.5f);
        finished.Stop();
        manager.doGarbageCollection = false;
        var next = Play(true);
        // A paused sound isn't playing either, but its source must not be handed out, or it could
        // not resume below.
        Assert.NotSame(paused.source, next.source);
        // The old object must not change the sound that has its source now.
        finished.Stop();
        finished.Volume = 0;
        Assert.True(next.source.IsPlaying && next.Volume == 0.5f);
        paused.UnPause();
        Assert.True(paused.source.IsPlaying);
    }

    [Fact]
    public void GarbageCollectionRemovesOnlyEndedSounds()
    {
        manager.doGarbageCollection = true;
        var kept = Play();
        kept.garbageCollect = false;
        Play();
        var loops = Play(true);
        Stage.Play(1.2f);
        // The second note has ended and is gone. The first has ended too but opted out of
        // collection, and the third loops.
        Assert.Equal([kept, loops], manager.sounds);
    }

    /// <summary>
    /// Without invert the tagged rain fades to 0 and the car stays at 0.5; with invert it is the
    /// other way round.
    /// </summary>
    [Theory]
    [InlineData(false, 0, 0.5f)]
    [InlineData(true, 0.5f, 0)]
    public void TagFadesMatchingOrAllOtherSounds(bool invert, float taggedVolume, float untaggedVolume)
    {
        var rain = Play(true);
        rain.tags.Add("weather");
        var car = Play(true);
        AudioManager.FadeOutTag("weather", 0.2f, invert);
        Stage.Play(0.3f);
        Assert.Equal((taggedVolume, untaggedVolume), (rain.Volume, car.Volume));
        // Brings the silenced sound back to 0.5, while the other one is already there.
        AudioManager.FadeTagToTarget("weather", 0.1f, 0.5f, invert);
        Stage.Play(0.2f);
        Assert.Equal((0.5f, 0.5f), (rain.Volume, car.Volume));
    }

    [Fact]
    public void SpatializedSoundStaysSilentAfterTagFade()
    {
        var fire = new Node("Fire");
        var source = fire.Add<SoundSource>();
        fire.Add<Spatialized2DSound>();
        AudioManager.RegisterSound(source, 1).tags.Add("fire");
        Stage.Step();
        Assert.Equal(1, source.volume);
        AudioManager.FadeOutTag("fire", 0.2f);
        // Plays far longer than the fade, so that a spatial update in a later frame would show if
        // it raised the volume again.
        Stage.Play(1);
        Assert.Equal(0, source.volume);
    }

    [Fact]
    public void PauseMufflesSceneButNotMenu()
    {
        Stage.Play(0.1f);
        Assert.Equal(22000, Mixer.GetValue("SceneCutoff"));
        Clv.UI.Layer.Enable(Clv.UI.Layer.MainMenu);
        Stage.Play(0.5f);
        // Halfway through a one-second fade that slows towards its end: 22000 - 21000 * sin(45°)
        // is about 7150.
        Assert.Equal(7150, Mixer.GetValue("SceneCutoff"), 300f);
        Stage.Play(1);
        Assert.Equal(1000, Mixer.GetValue("SceneCutoff"), 1f);
        Assert.Equal(22000, Mixer.GetValue("MenuCutoff"));
    }

    [Fact]
    public void EventClipsFadePlayAndEnd()
    {
        var events = AudioEventManager.main;
        events.FadeIn("rain", 0.5f);
        var rain = events.playingClips[0];
        Assert.Equal(0, rain.playingSound.Volume);
        Stage.Play(1);
        Assert.Equal(0.5f, rain.playingSound.Volume, 0.02f);
        // No bell is playing, so onlyIfExists must keep this from adding one.
        events.FadeTo("bell", 1, 1, onlyIfExists: true);
        Assert.Single(events.playingClips);
        rain.playingSound.Pause();
        Stage.Step();
        // A paused clip must survive the update that removes ended ones.
        Assert.Single(events.playingClips);
        rain.playingSound.UnPause();
        Assert.True(events.ClipIsPlaying("rain"));
        // The infinite value ends the fade within the next step, which leaves only the bell in the
        // list.
        events.FadeOut("rain", float.PositiveInfinity, true);
        events.Play("bell", 0.3f);
        Stage.Step();
        Assert.Equal(("bell", 0.3f), (events.playingClips.Single().name, events.playingClips[0].playingSound.Volume));
        Stage.Play(1.1f);
        Assert.Empty(events.playingClips);
    }

    [Fact]
    public void FadeOfEndedSoundDoesNotAffectNextSound()
    {
        var finished = Play();
        finished.tags.Add("weather");
        AudioManager.FadeOutTag("weather", 1);
        // Stops the sound while its fade still has a second to run; the fade must not pull the
        // next sound below 0.5.
        finished.Stop();
        var next = Play(true);
        Assert.Null(finished.source);
        Stage.Play(1.2f);
        Assert.Equal(0.5f, next.Volume);
        Assert.Equal([next], manager.sounds);
    }

    [Fact]
    public void EventClipRestartsAfterSourceWasReused()
    {
        var events = AudioEventManager.main;
        events.Play("bell", 1);
        // While the game is paused, ended sounds stay in the list.
        Clv.UI.Layer.Enable(Clv.UI.Layer.MainMenu);
        Stage.Play(1.2f);
        // This loop can take over the source of the ended bell, which must not pass for the bell
        // still playing.
        Play(true);
        events.Play("bell", 1);
        Assert.True(events.ClipIsPlaying("bell"));
    }

    [Fact]
    public void RandomClipsDoNotRepeatWithinRound()
    {
        var events = AudioEventManager.main;
        events.clips.Add(new() { name = "gong", clip = note });
        var names = new List<string> { "rain", "bell", "gong" };
        // The first round leaves out one clip.
        events.PlayRandom(names, 1);
        events.PlayRandom(names, 1);
        // These three calls make up one whole round, so a repeated clip would leave fewer than
        // three names in the set.
        var played = Enumerable.Range(0, 3).Select(_ => events.PlayRandom(names, 1)).ToHashSet();
        Assert.Equal(3, played.Count);
    }
}
