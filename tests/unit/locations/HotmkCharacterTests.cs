/*
 * Checks how the hall reacts to the story: where the party looks, whom the limelight follows,
 * which music layers are heard and when the band appears. The tests enter the scene with variables
 * for a point of the story, then fire events, set the speaker or start cues, and wait for the
 * reaction. LookTargets and GetVolume turn the state into short values that can be compared at
 * once.
 */
using Clv;

namespace Tests.Locations;

/// <summary>Characters, music and the band in the hall.</summary>
public class HotmkCharacterTests : PlayerStage
{
    const string AtTheFire = "raverav-companion+ravida-limp+three:hotmk-entry-point=donald+three:distillery-completed-graveyard=true";
    /// <summary>
    /// Starts with a plus sign because it is appended to AtTheFire.
    /// </summary>
    const string AfterGateUnlocked = "+three:hotmk-talked-to-donald-and-zari-after-zaveri=true";

    static CharacterManager GetCharacter(string name) => Stage.Find(name).Get<CharacterManager>();

    /// <summary>
    /// Lists the four party members in this fixed order. A character whose gaze is not controlled
    /// counts as "free", and one that is controlled but has no target as "nothing".
    /// </summary>
    static string LookTargets => string.Join(' ', new[] { "Raverav", "Ravida", "Duvo", "Vodizuv" }.Select(name => GetCharacter(name).poi.manual ? GetCharacter(name).poi.poi?.name ?? "nothing" : "free"));

    /// <summary>
    /// A cue that is not playing gives 0, just like a silent one.
    /// </summary>
    static float GetVolume(string cue) => AudioEventManager.main.playingClips.Find(c => c.name == cue)?.volume ?? 0;

    /// <summary>If the player skips lines quickly, no character must keep looking at an earlier speaker.</summary>
    [Fact]
    public void PartyLooksAtLatestSpeaker()
    {
        EnterScene("Hotmk", AtTheFire);
        Stage.Play(1);
        EventManager.TriggerEvent("hotmk-ending-started");
        // The speakers change every 0.2 seconds, faster than the gaze can settle, so a delayed
        // reaction to Donald or the party could still arrive after the one to Zari.
        foreach (string speaks in (string[])["donald-speaking", "party-speaking", "zari-speaking"])
        {
            EventManager.TriggerEvent(speaks);
            Stage.Play(0.2f);
        }
        Stage.Play(1);
        Assert.Equal("Zari Zari Zari Zari", LookTargets);
        Assert.Equal(("Zari", "Middle"), (Stage.Find("Donald").Get<CharacterPointOfInterest>().poi.name, Stage.Find("Zari").Get<CharacterPointOfInterest>().poi.name));
        EventManager.TriggerEvent("ravida-looks-floor");
        EventManager.TriggerEvent("raverav-looks-ravida");
        Stage.Play(1.1f);
        // Only the two characters named in the events change their target, while Duvo and Vodizuv
        // keep looking at Zari.
        Assert.Equal("Head Floor Zari Zari", LookTargets);
        EventManager.TriggerEvent("nobody-speaking");
        EventManager.TriggerEvent("hotmk-ending-ended");
        Stage.Play(1.1f);
        Assert.Equal("free free free free", LookTargets);
    }

    [Fact]
    public void LimelightFollowsSpeaker()
    {
        EnterScene("Hotmk", AtTheFire);
        Stage.Play(1);
        var light = Stage.Find("Limelight");
        var beam = Stage.Find("Limelight/Beam").Get<Renderer>();
        Assert.False(beam.enabled);
        var conversation = DialogManager.main.Conversation(new TextAsset("Test", "<c><scene name='intro'><line>a</line></scene></c>"), true);
        foreach (string speaks in (string[])["Donald", "Zari", "Raverav"])
        {
            // Sets the speaker directly, so the light can be tested without playing real lines.
            conversation.lastSpeakerNameInvariant = speaks;
            Stage.Play(2);
            Assert.True(beam.enabled);
            // Only x is compared, because the light need not share the speaker's height or depth.
            Assert.Equal(Stage.Find(speaks).Position.X, light.Position.X, 0.1f);
        }
        DialogManager.main.RemoveConversation(conversation);
        Stage.Play(4);
        Assert.False(beam.enabled);
    }

    /// <summary>A new layer lowers the volume of the others, and an earlier layer can return. The last cue replaces all of them, and fades out.</summary>
    [Fact]
    public void FinalCueReplacesMusicLayers()
    {
        EnterScene("Hotmk", "raverav-companion");
        Stage.Play(9);
        Assert.Equal(1, GetVolume("music-hum"), 0.01f);
        var music = HotmkMusic.main;
        music.PlayCue("music-wide", false);
        Stage.Play(9);
        Assert.Equal((0.25f, 1), (GetVolume("music-hum"), GetVolume("music-wide")));
        music.PlayCue("music-hum", false);
        Stage.Play(9);
        Assert.Equal((1, 0.25f), (GetVolume("music-hum"), GetVolume("music-wide")));
        music.PlayCue("music-arrival", true);
        // This cue comes after the final one and must be ignored, so it may not appear in the list
        // below.
        music.PlayCue("music-bow", false);
        Stage.Play(9);
        Assert.Equal("music-arrival", string.Join(' ', AudioEventManager.main.playingClips.Where(c => c.name.StartsWith("music")).Select(c => c.name)));
        // Leaves time for the last cue to play and fade out.
        Stage.Play(78);
        Assert.Equal(0, GetVolume("music-arrival"));
    }

    /// <summary>The band must not play behind a locked gate, and not twice.</summary>
    [Theory]
    [InlineData("", false)]
    [InlineData(AfterGateUnlocked, true)]
    [InlineData(AfterGateUnlocked + "+three:hotmk-band-appeared=true", false)]
    public void BandPlaysOnlyOnceAfterGateIsUnlocked(string variables, bool plays)
    {
        EnterScene("Hotmk", AtTheFire + variables);
        Stage.Play(1);
        var song = Stage.Find("Song").Get<SoundSource>();
        // Puts Raverav 3 metres from the gate, facing it, which brings the band on if the story
        // allows it.
        GetCharacter("Raverav").SnapTo(Stage.Find("Gate").Position + new Vector3(0, 0, 3), new Vector3(0, 0, -1));
        Stage.Play(18);
        Assert.Equal(plays, song.IsPlaying);
        var band = Stage.Find("HillsideRamblers").Find("Band");
        // While the band is away it is kept 1000 metres below the hall, so its height tells
        // whether it has appeared.
        Assert.Equal(plays ? 0 : -1000, band.Position.Y);
        if (!plays) return;
        // The clip stands still while the band plays, and has to run on later for the band to
        // leave.
        Assert.Equal(0, Stage.Find("HillsideRamblers").Get<ClipPlayer>()["HotmkHillsideRamblers"].Speed);
        // The song can be heard on both sides of the gate.
        foreach (string spot in (string[])["Landing stage/Spot", "Spots/Zaveri1"])
        {
            GetCharacter("Raverav").SnapTo(Stage.Find(spot));
            Stage.Play(6);
            Assert.InRange(song.volume, 0.7f, 1);
        }
        // Covers the rest of the song and the departure, after which the band is back below the
        // hall.
        Stage.Play(170 + 18);
        Assert.Equal((-1000, false), (band.Position.Y, song.IsPlaying));
    }
}
