/*
 * Checks the music at the dockyard: which recorded tapes are offered for a movement, how a
 * movement raises its events, how gestures bend a tape's pitch, and whether the theremin hand data
 * fits the melodies. Most tests call Enter first, which loads the scene with variables from
 * BuildVariables and interrupts the opening script. Choices are driven by events and read back
 * from game variables, while playback goes through Clara and AudioEventManager. The parsing test
 * needs no scene and builds its own node.
 */
using System.Globalization;
using Clv;

namespace Tests.Locations;

public class DockyardTests : PlayerStage
{
    /// <summary>
    /// Must match the variable names the game reads. With another prefix no tape would count as
    /// recorded.
    /// </summary>
    const string RecordedPrefix = "four:tugboat-duvo-recorded-";

    static DockyardClara Clara => DockyardClara.main;

    /// <summary>Enters the hall and stops its opening script.</summary>
    void Enter(string variables = "")
    {
        EnterScene("DockyardPort", variables);
        // Without the interruption the opening script would still hold control. The step after it
        // lets the scene settle before a test acts.
        BlockingManager.main.Interrupt();
        Stage.Step();
    }

    /// <summary>
    /// Turns two space-separated lists into a variable string. Recorded "cat stew" and played "cat"
    /// give recorded-cat=true and recorded-stew=true, each with the prefix, and
    /// dockyard-duvo-tape-1=cat; played tapes are numbered from 1 in list order. Empty entries are
    /// dropped, so two empty lists give an empty string.
    /// </summary>
    static string BuildVariables(string recorded, string played) => string.Join("+", recorded.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(tape => $"{RecordedPrefix}{tape}=true")
        .Concat(played.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select((tape, i) => $"four:dockyard-duvo-tape-{i + 1}={tape}")));

    /// <summary>
    /// Sets the seed and the movement number before raising the event, because the handler reads
    /// both. The offer is then collected from the temp:tape- flags, in the order of
    /// DockyardMusic.tapes, which makes two results comparable as sequences.
    /// </summary>
    static string[] GetOfferedTapes(int seed, bool selectFirst = false)
    {
        GameStateManager.SetGameVar("temp:tape-seed", seed);
        GameStateManager.SetGameVar("temp:next-movement", 4);
        EventManager.TriggerEvent(selectFirst ? "calculate-duvo-choice" : "calculate-duvo-options");
        return [.. DockyardMusic.tapes.Where(tape => GameStateManager.CheckCondition("temp:tape-" + tape))];
    }

    [Theory]
    [InlineData("cat river tape", "", "cat river tape")]
    [InlineData("cat stew river mammoth tape", "cat tape", "stew river mammoth +1")]
    [InlineData("cat kombucha stew pots tv river", "", "+4")]
    [InlineData("cat", "cat", "cat")]
    public void UnplayedTapesAreOfferedFirst(string recorded, string played, string expected)
    {
        Enter(BuildVariables(recorded, played));
        var offered = GetOfferedTapes(7);
        // The same seed must give the same offer, and flags left by the first call must not add to
        // the second.
        Assert.Equal(offered, GetOfferedTapes(7));
        var expectedTapes = expected.Split(' ').Where(tape => tape[0] != '+').ToArray();
        // A part such as "+1" stands for that many tapes picked at random. "stew river mammoth +1"
        // means three named tapes and one more, so four are expected; int.Parse accepts the plus
        // sign.
        int randomCount = expected.Split(' ').Where(tape => tape[0] == '+').Sum(int.Parse);
        Assert.Equal(expectedTapes.Length + randomCount, offered.Length);
        Assert.All(expectedTapes, tape => Assert.Contains(tape, offered));
        Assert.All(offered, tape => Assert.Contains(tape, recorded.Split(' ')));
        // Tries seeds 8 to 37 and needs at least one offer that differs from that of seed 7, which
        // shows that the seed really affects the random part.
        if (randomCount > 0) Assert.Contains(Enumerable.Range(8, 30), seed => !GetOfferedTapes(seed).SequenceEqual(offered));
        // While there is a choice, the tape for movement 4 must stay unset until the player picks
        // one.
        Assert.Equal("", GameStateManager.GetGameVar("dockyard-duvo-tape-4").ToString());
    }

    [Theory]
    [InlineData("tv river", "cat", true, "tv")]
    [InlineData("", "", true, "none")]
    [InlineData("", "", false, "none")]
    public void TapeIsSetIfPlayerHasNoChoice(string recorded, string played, bool selectFirst, string expected)
    {
        Enter(BuildVariables(recorded, played));
        GetOfferedTapes(1, selectFirst);
        Assert.Equal(expected, GameStateManager.GetGameVar("dockyard-duvo-tape-4").ToString());
        // A gesture is filled in along with the tape just when the first tape is selected for the
        // player. Calculating the options sets the tape to "none" but leaves the gesture empty.
        Assert.Equal(selectFirst ? "just-play" : "", GameStateManager.GetGameVar("dockyard-duvo-gesture-4").ToString());
    }

    /// <summary>The last row is longer than the music itself.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(30)]
    [InlineData(500)]
    public void MusicalMovementRaisesEachEventOnce(float duration)
    {
        Enter();
        List<string> events = [];
        foreach (string name in (string[])["start-movement", "ready-for-duvo", "end-movement"]) EventManager.AddEventListener(name, () => events.Add(name));
        float length = AudioEventManager.main.GetOriginalClipDuration("movement-two");
        // The duration has to be changed before PlayMovement starts the movement.
        Clara.movements.Find(movement => movement.name == "two").duration = duration;
        Clara.PlayMovement("two");
        // A movement ends with its duration or with the clip, whichever comes first. For 500
        // seconds the wait is therefore the clip's length plus one second.
        Stage.Play(MathF.Min(duration, length) + 1);
        Assert.Equal(["start-movement", "ready-for-duvo", "end-movement"], events);
        Assert.False(Clara.playingMusic);
        Assert.True(GameStateManager.CheckCondition("temp:movement-two-done"));
        // Three more seconds would expose an event that is raised again after the end.
        Stage.Play(3);
        Assert.Equal(3, events.Count);
    }

    [Theory]
    [InlineData("slow-backwards", -0.5f, -0.5f)]
    [InlineData("slow-speed-up", 0.125f, 0.6f)]
    [InlineData("wobble", 1, 1)]
    public void GestureControlsTapePitchUntilMusicEnds(string gesture, float earlyPitch, float latePitch)
    {
        Enter(BuildVariables("cat", "cat") + "+four:dockyard-duvo-gesture-1=" + gesture);
        float GetPitch() => AudioEventManager.main.GetPitch("tape-cat");
        Clara.PlayMovement("two");
        Clara.PlayTapeForMovement("1");
        Stage.Play(0.5f);
        Assert.Equal(earlyPitch, GetPitch(), 0.01f);
        // Half a second shows the pitch at the start of the gesture and 21.5 seconds its late
        // value: "slow-speed-up" climbs from 0.125 to about 0.6, while the other two gestures end
        // where they began.
        Stage.Play(21);
        Assert.Equal(latePitch, GetPitch(), 0.05f);
        Assert.True(AudioEventManager.main.ClipIsPlaying("tape-cat"));
        Stage.Play(22);
        Assert.False(AudioEventManager.main.ClipIsPlaying("tape-cat"));
    }

    /// <summary>The hand positions are stored in separate files. After a change to a melody, this test writes the new positions to a temporary file.</summary>
    [Fact]
    public void HandMovementsMatchMelody()
    {
        Enter();
        var raverav = Stage.FindAll<TugboatRaveravTheremin>(true).Single();
        // Single fails unless exactly one theremin player exists; its data is checked along with
        // that of Clara's movements.
        foreach (var hands in Clara.movements.Select(movement => movement.data).Append(raverav.movementData))
        {
            var sound = Resources.Find<Sound>(hands.Name);
            // The lowest note in Hz, and the number of semitones up to the highest.
            const float LowestPitch = 246.94f, SemitoneRange = 17;
            string FormatLine(int line)
            {
                var (hertz, loudness) = sound.EvaluateTheremin((line + 0.5) / 20);
                return string.Create(CultureInfo.InvariantCulture, $"{line / 20f:0.00} {Math.Clamp(12 * MathF.Log2(hertz / LowestPitch) / SemitoneRange, 0, 1):0.00} {loudness:0.00}\n");
            }
            string expectedText = string.Concat(Enumerable.Range(0, (int)(sound.length * 20)).Select(FormatLine));
            // The comparison is exact, so even a changed line ending or a missing last newline
            // counts as a mismatch.
            if (expectedText == hands.Text) continue;
            string path = Path.Combine(Path.GetTempPath(), hands.Name + ".txt");
            System.IO.File.WriteAllText(path, expectedText);
            Assert.Fail($"{hands.Path} does not match its melody. Replace it with {path}");
        }
    }

    [Fact]
    public void HandMovementDataIsParsedLineByLine()
    {
        // Mixes Windows and Unix line ends, a blank line, a comma and a semicolon. The columns are
        // time, pitch and volume: pitch -0.2 is raised to 0, whereas volume 1.5 is kept as it is.
        var player = new TugboatRaveravTheremin { movementData = new TextAsset("Hands", "0 -0.2 1.5\r\n\n0.05 0.4, 0.25;\n", "") };
        new Node("Player").Add(player);
        Assert.Equal([0, 0.4f], player.pitches);
        Assert.Equal([1.5f, 0.25f], player.volumes);
    }
}
