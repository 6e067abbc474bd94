/*
 * Checks the song in the bar: the timing of its clips, the player's choices, the lyrics, recovery
 * from failures and the scene around it. Most tests start the song through StartSong or the "Song"
 * block and then advance the stage with Record or RecordUntil, which note each clip in played as
 * it appears. Choices are made by tapping a hint or by setting selectedOption. The controller is
 * reached through the static Song, which needs the Bar scene to be entered first.
 */
using Clv;
using Clv.UI;
using Walks;

namespace Tests.Locations;

public class BarTests : PlayerStage
{
    static VodizuvMusicController Song => VodizuvMusicController.main;
    /// <summary>
    /// The options stay visible for a while after a choice, so visibility alone is not enough.
    /// </summary>
    static bool IsAwaitingChoice => Song.optionsVisible && Song.selectedOption == null;

    /// <summary>The clips in the order in which they started, with their start times.</summary>
    readonly List<(string name, double startTime)> played = [];

    /// <summary>
    /// The name of the method is sent to the node, so a test can start the song at another part.
    /// </summary>
    void StartSong(string method = nameof(VodizuvMusicController.StartSong))
    {
        EnterScene("Bar");
        Stage.Play(0.5f);
        Song.node.Send(method);
    }

    /// <summary>
    /// The condition never holds, so the full time passes.
    /// </summary>
    void Record(float seconds) => RecordUntil(() => false, seconds);

    /// <summary>
    /// Recording is done inside the condition, which WaitFor keeps asking as the stage advances.
    /// </summary>
    bool RecordUntil(Func<bool> isDone, float seconds) => WaitFor(() =>
    {
        // Compares start times, not names, so the same loop played twice gives two entries. On an
        // empty list the last start time is 0.
        if (Song.ev is { } current && played.LastOrDefault().startTime != current.realStartTime) played.Add((current.music.name, current.realStartTime));
        return isDone();
    }, seconds);

    /// <summary>
    /// Looks up the hint of the option across all verses and taps it. It throws if the hint is not
    /// on the screen.
    /// </summary>
    static void TapOption(string option) => Tap(ScreenContent.FindText(Song.verses.SelectMany(v => v.options).First(o => o.name == option).hint).Value);

    /// <summary>The intro lasts 13.5 seconds, a loop 6.75. Each clip is scheduled some time before it starts.</summary>
    [Theory]
    [InlineData(1, 13.5, "intro verse-1-2")]
    [InlineData(5.6, 13.5, "intro verse-1-2")]
    [InlineData(9, 20.25, "intro hold verse-1-2")]
    [InlineData(17, 27, "intro hold hold verse-1-2")]
    public void ChosenVerseStartsOnBeat(float hesitation, double expectedDelay, string expectedClips)
    {
        StartSong();
        Assert.True(RecordUntil(() => IsAwaitingChoice, 20));
        // The hesitation counts from the moment the options appear, not from the start of the
        // song.
        Record(hesitation);
        TapOption("verse-1-2");
        Assert.True(RecordUntil(() => played[^1].name == "verse-1-2", 15));
        // Which of the loops was played does not matter, so their names are shortened.
        Assert.Equal(expectedClips, string.Join(' ', played.Select(p => p.name.StartsWith("hold") ? "hold" : p.name)));
        // A verse may begin only where a clip ends: after one loop at 13.5 + 6.75 = 20.25, after
        // two at 27.
        Assert.Equal(expectedDelay, played[^1].startTime - played[0].startTime, 0.001);
        Assert.Equal("2", GameStateManager.GetGameVar("lower-room-song-verse-1").ToString());
    }

    [Fact]
    public void ClassicStyleHighlightsAndSelectsOneOption()
    {
        GameSettings.main.epoch = Epoch.Classic;
        StartSong();
        // Keeps the pointer in a corner, away from the options, so that it does not choose the
        // highlight.
        Devices.Mouse.Position = new Vector2(5, 5);
        Devices.Mouse.Delta = new Vector2(1, 0);
        Assert.True(RecordUntil(() => IsAwaitingChoice, 20));
        Record(1);
        // Keeps the list itself, not a copy, because the end of the test expects it to have been
        // emptied.
        var buttons = Stage.FindAll<VodizuvLyricsClassic>()[0].optionButtons;
        bool[] GetHighlighted() => [.. buttons.Select(b => b.text.colour == ColorTheme.focus)];
        Assert.Equal([true, false, false], GetHighlighted());
        Song.OnGamepadCycle(1);
        Stage.Step();
        Assert.Equal([false, true, false], GetHighlighted());
        // The tap must win over the second option, which is highlighted at this point.
        TapOption("verse-1-3");
        Assert.Equal("verse-1-3", Song.selectedOption);
        Record(1);
        Assert.False(buttons.Count > 0 || Hint.current.Exists());
    }

    [Fact]
    public void ChoiceJustBeforeLoopEndDelaysVerseWithoutAnotherLoop()
    {
        StartSong();
        Assert.True(RecordUntil(() => IsAwaitingChoice, 20));
        // Waits until 13.3 seconds after the start of the intro, 0.2 before its end.
        Record((float)(played[0].startTime + 13.3 - Mixer.Time));
        TapOption("verse-1-3");
        Assert.True(RecordUntil(() => played[^1].name == "verse-1-3", 15));
        // No loop in between.
        Assert.Equal(2, played.Count);
        // The verse misses the beat at 13.5 but comes well before 20.25, where another loop would
        // have ended.
        Assert.InRange(played[1].startTime - played[0].startTime, 13.6, 13.5 + 1);
    }

    [Fact]
    public void HiddenLoopPlaysOnceIfPlayerNeverChooses()
    {
        StartSong();
        // With the usual loops this would take several minutes.
        foreach (var clip in Song.musicClips.Where(c => c.name.StartsWith("hold"))) clip.length = 2.1f;
        // Time for the intro and about 82 loops, twice as many as the hidden one needs to appear.
        Record(16 + 2.1f * 82);
        // Index 0 is the intro, so the hidden loop is the 40th loop.
        Assert.Equal(40, played.FindIndex(p => p.name == "hold-hidden"));
        Assert.Single(played, p => p.name == "hold-hidden");
        // The intro is skipped because the distance to the clip after it is its own length. The
        // hidden loop was shortened too and keeps the same distance.
        Assert.All(played.Skip(1).Zip(played.Skip(2)), pair => Assert.Equal(2.1, pair.Second.startTime - pair.First.startTime, 0.001));
        Assert.True(IsAwaitingChoice);
    }

    [Theory]
    [InlineData(nameof(VodizuvMusicController.StartSongFromVerse), "verse-1-1 chorus-1", "")]
    [InlineData(nameof(VodizuvMusicController.StartSongFromChoice), "verse-1-1 chorus-1", "1")]
    [InlineData(nameof(VodizuvMusicController.StartSongFromChorus), "chorus-1 verse-2-1", "")]
    [InlineData(nameof(VodizuvMusicController.StartSongFromEnd), "chorus-3", "")]
    public void SongStartsFromRequestedPart(string method, string expectedClips, string firstChoice)
    {
        StartSong(method);
        // Takes the first option whenever a choice is open, and returns false so that all 34
        // seconds are recorded.
        RecordUntil(() =>
        {
            if (IsAwaitingChoice) Song.selectedOption = Song.verse.options[0].name;
            return false;
        }, 34);
        Assert.Equal(expectedClips, string.Join(' ', played.Select(p => p.name)));
        // The variable is set by a choice, not by the verse: starting from the verse plays
        // verse-1-1 but leaves it empty.
        Assert.Equal(firstChoice, GameStateManager.GetGameVar("lower-room-song-verse-1").ToString());
    }

    /// <summary>
    /// The actions run only inside the test, after the scene has been entered, because Song is not
    /// available when this data is built. Most of them damage verse-1-1, the first option and so
    /// the one the test chooses.
    /// </summary>
    public static TheoryData<string, Action> Failures => new()
    {
        { "no piece", () => Song.musicClips.RemoveAll(c => c.name == "verse-1-1") },
        { "no text", () => Song.verses.RemoveAll(v => v.name == "verse-1-1") },
        { "no timing", () => Song.lyricsTiming.Remove("verse-1-1") },
        { "no sound", () => Song.GetMusicClip("verse-1-1").clip = null },
        { "ends too early", () => Song.GetMusicClip("chorus-3").clip = new Sound { samples = new float[48000] } },
    };

    [Theory]
    [MemberData(nameof(Failures))]
    public void FailingSongStillReturnsControlToPlayer(string failure, Action causeFailure)
    {
        EnterScene("Bar");
        Stage.Play(0.5f);
        // Short clips let the whole song pass quickly. This comes before the failure, which may
        // remove a clip or replace its sound.
        foreach (var clip in Song.musicClips) (clip.length, clip.readyForOptionsTime) = (3, 1);
        causeFailure();
        BlockingManager.main.Exec("Song");
        Assert.True(WaitFor(() => Song.singing, 20));
        // Keeps choosing until the singing stops, so that only the failure can hold the song up.
        Assert.True(WaitFor(() =>
        {
            if (IsAwaitingChoice) Song.selectedOption = Song.verse.options[0].name;
            return !Song.singing;
        }, 300), failure);
        // The song counts as heard even though part of it failed.
        Assert.True(GameStateManager.CheckCondition("three:lower-room-heard-song"));
        Assert.False(Layer.IsPresent(Layer.Dialog) || MainMenu.IsSongPlaying);
        Stage.Play(6);
        ExpectPlayerCanMove();
        // The failures are expected to report errors, so these are removed.
        errors.Clear();
    }

    /// <summary>All clips have the same constant level, so a gap or an overlap changes the level of the song.</summary>
    [Fact]
    public void ConsecutiveClipsLeaveNoGapOrOverlap()
    {
        EnterScene("Bar");
        Stage.Play(0.5f);
        foreach (var clip in Song.musicClips)
        {
            (clip.length, clip.readyForOptionsTime) = (4.5f, 0.5f);
            // The samples fill the length exactly; a shorter sound would itself leave a gap.
            clip.clip = new Sound { samples = [.. Enumerable.Repeat(0.1f, (int)(clip.length * Sound.Rate))] };
        }
        // Only the band: other sounds of the room start at random.
        void MuteOtherSources()
        {
            foreach (var source in Stage.FindAll<SoundSource>()) source.mute = !Song.sources.Contains(source);
        }
        MuteOtherSources();
        // One frame of sound at 60 frames a second, with two interleaved channels.
        var samples = new float[Sound.Rate / 60 * 2];
        var levels = new List<float>();
        Mixer.HasDevice = true;
        try
        {
            // Until earlier sounds have faded out.
            for (int i = 0; i < 10 || i < 1200 && samples.Any(l => MathF.Abs(l) > 0.001f); i++) Mixer.Fill(samples);
            Song.StartSong();
            // The intro, a verse, a chorus, and two loops without a choice.
            for (int frame = 0; frame < 60 * 22; frame++)
            {
                // Chosen after 3 seconds, while the intro of 4.5 is still playing. Five clips make
                // 22.5 seconds, so the recording of 22 ends within the last loop.
                if (frame == 60 * 3) Song.selectedOption = "verse-1-1";
                Stage.Step();
                // Repeated after each step, so that a source which has appeared since is muted
                // before the sound is mixed.
                MuteOtherSources();
                Mixer.Fill(samples);
                // Keeps one of the two channels.
                levels.AddRange(samples.Where((_, i) => i % 2 == 0));
            }
        }
        finally
        {
            // HasDevice is static and would otherwise stay on for later tests, even after a
            // failure.
            Mixer.HasDevice = false;
        }
        // Starts 2400 samples after the first audible one, and the next line drops as many at the
        // end, so fades at the edges do not count.
        int start = levels.FindIndex(l => l > 0.05f) + 2400;
        var song = levels[start..^2400];
        // Guards against a song that starts late or is never found, for which the level checks
        // would mean little.
        Assert.InRange(song.Count, Sound.Rate * 21, Sound.Rate * 22);
        // A gap would pull the minimum towards 0, and an overlap would lift the maximum above the
        // average.
        Assert.InRange(song.Min(), song.Average() * 0.98f, song.Average());
        Assert.InRange(song.Max(), song.Average(), song.Average() * 1.02f);
    }

    [Fact]
    public void SungWordIsColouredGlyphByGlyph()
    {
        StartSong(nameof(VodizuvMusicController.StartSongFromVerse));
        RecordUntil(() => played.Count > 0, 4);
        var text = Stage.FindAll<VodizuvLyricsModern>(true)[0].lyrics;
        string past = ColorUtils.ToHex(ColorTheme.kPast), current = ColorUtils.ToHex(ColorTheme.kCurrentWordPast), upcoming = ColorUtils.ToHex(ColorTheme.kUpcoming);
        // Splitting at the opening tag gives one piece more than there are tags.
        int CountSpans(string colour) => text.text.Split($"<color={colour}>").Length - 1;
        Assert.Equal((0, 0, 30), (CountSpans(past), CountSpans(current), CountSpans(upcoming)));

        var word = Song.lyricsTiming["verse-1-1"][4];
        Assert.Equal("ironing", word.word);
        // Waits until half of the word has been sung, by the position within the playing clip.
        RecordUntil(() => Song.sources[Song.flip].time >= word.startTime + (word.endTime - word.startTime) * 0.5f, 10);
        // The word has index 4, so 4 words are past and 25 of the 30 are still to come. Half of
        // its 7 letters is 3.5, and the fourth is already coloured.
        Assert.Equal((4, 4, 25), (CountSpans(past), CountSpans(current), CountSpans(upcoming)));
        // Plays on to second 26.6 of the clip, when the lyrics must be gone.
        Record(26.6f - Song.sources[Song.flip].time);
        Assert.False(Song.lyricsVisible);
    }

    /// <summary>
    /// The result has three lines here: a single translation is repeated, and surplus ones are
    /// joined to the last with line breaks, shown as slashes.
    /// </summary>
    [Theory]
    [InlineData("a b c", "a b c")]
    [InlineData("a", "a a a")]
    [InlineData("a b c d e", "a b c/d/e")]
    public void EachSungLineGetsOneSubtitle(string translated, string expected) =>
        Assert.Equal(expected.Split(' '), VodizuvMusicController.PairLines(3, translated.Split(' ')).Select(line => line.Replace('\n', '/')));

    /// <summary>A held note has to belong to the chord that is played with it.</summary>
    [Theory]
    [InlineData("SongChorus3", 19, "B3", "C4")]
    [InlineData("SongChorus3", 66.3, "B3", "C4")]
    [InlineData("SongHoldHidden", 12.5, "F#4", "G4")]
    public void HeldNoteMatchesItsChord(string piece, double time, string expectedNote, string neighbourNote)
    {
        var sound = Resources.Find<Sound>(piece).WaitUntilReady();
        // Measures how strongly a note sounds by multiplying one second of the first channel with
        // a rotating tone of its frequency and adding up. The squared sine fades both ends, so
        // that neighbouring notes do not leak into the result. B3 and C4 are about 15 Hz apart,
        // far enough for one second to separate them.
        double GetMagnitude(string note)
        {
            // Semitones from A4 at 440 Hz: -10 gives about 247 Hz. G4 falls under the default, and
            // so would any new note, which needs its own case.
            int semitones = note switch { "B3" => -10, "C4" => -9, "F#4" => -3, _ => -2 };
            var sum = Complex.Zero;
            for (int i = 0; i < sound.rate; i++) sum += sound.samples[((int)(time * sound.rate) + i) * sound.Channels] * Complex.Exp(new(0, Math.Tau * 440 * Math.Pow(2, semitones / 12.0) * i / sound.rate)) * Math.Pow(Math.Sin(Math.PI * i / sound.rate), 2);
            return sum.Magnitude;
        }
        // The neighbour may have at most a quarter of the expected note's strength.
        Assert.InRange(GetMagnitude(neighbourNote), 0, GetMagnitude(expectedNote) / 4);
    }

    [Fact]
    public void VodizuvIsNeverVisibleTwice()
    {
        EnterScene("Bar");
        Stage.Play(3);
        string[] nodeNames = ["/Vodizuv", "/Staged/Vodizuv"];
        void CheckVisibility()
        {
            // Both nodes exist throughout; the one not in use is kept below the floor, at -1 or
            // lower.
            Assert.Single(nodeNames, name => Stage.Find(name).Position.Y > -1);
            // The night sky is hidden while the ceiling is closed.
            Assert.Equal(BarCeiling.main.time > 0, Stage.Find("/Sky") != null);
        }
        BarCeiling.main.Elevate();
        // Checks at once and then every half second, for 45 seconds, so the moment of the swap is
        // covered too.
        for (int i = 0; i < 90; i++, Stage.Play(0.5f)) CheckVisibility();
        Assert.True(BarCeiling.main.tiles.TrueForAll(t => t.node.LocalPosition.Z > 9.9f));
        BarCeiling.main.Lower();
        for (int i = 0; i < 90; i++, Stage.Play(0.5f)) CheckVisibility();
        // The tiles must return to exactly 0, not just near it.
        Assert.True(BarCeiling.main.tiles.TrueForAll(t => t.node.LocalPosition.Z == 0));
    }

    [Fact]
    public void RandomTapsDoNotInterruptSong()
    {
        void EnterAndStartSong()
        {
            EnterScene("Bar");
            BlockingManager.main.Exec("Song");
            WaitFor(() => Song.singing, 15);
        }
        EnterAndStartSong();
        // The same function serves as the callback, so that a new visit to the bar starts the song
        // again.
        TapRandomly(31, EnterAndStartSong);
        Assert.True(WaitFor(() =>
        {
            // The controller may be gone once the song is over, so its existence is checked before
            // its options. The static isRunning can be asked without it.
            if (Song.Exists() && IsAwaitingChoice) Song.selectedOption = Song.verse.options[0].name;
            return !VodizuvMusicController.isRunning;
        }, 300));
        Stage.Play(6);
        ExpectProgress();
    }
}
