/*
 * Starts a tape together with a movement and stops it when the movement ends. Two game variables
 * choose the recording and the gesture that alters its playback. currentGesture doubles as the
 * sign that a tape is running: it is null before, after and without one.
 */
namespace Clv;

// The tapes that Duvo plays along with a movement.
public partial class DockyardClara
{
    const float FadeSpeed = 8;

    /// <summary>
    /// Keyed by tape name without the "tape-" prefix of the sounds. A tape with no entry plays
    /// without a caption.
    /// </summary>
    static readonly Dictionary<string, (float Delay, string Text, string Tid)[]> captions = new()
    {
        ["tape"] = [(0, "[tape recorder starts playing]", "Captions.json|23"), (3, "[Will snores softly]", "Captions.json|117")],
        ["mammoth"] = [(2, "[tape recording of animatronic mammoth]", "Captions.json|74")],
        ["river"] = [(2, "[tape recording of river]", "Captions.json|75")],
        ["tv"] = [(2, "[tape recording of tv cooking show]", "Captions.json|76")],
        ["pots"] = [(2, "[tape recording of kitchen pots clattering softly]", "Captions.json|77")],
        ["stew"] = [(2, "[tape recording of stew bubbling]", "Captions.json|78")],
        ["diesel-tank"] = [(2, "[tape recording of diesel tank groaning and bubbling]", "Captions.json|79")],
        ["kombucha"] = [(2, "[tape recording of kombucha bubbling]", "Captions.json|80")],
        ["cat"] = [(2, "[tape recording of cat purring]", "Captions.json|81")],
    };

    public string currentTapeName = "";
    public DockyardDuvoTapeGesture currentGesture;

    /// <summary>
    /// The number is the suffix of both variables: "2" reads "dockyard-duvo-tape-2" and
    /// "dockyard-duvo-gesture-2".
    /// </summary>
    public void PlayTapeForMovement(string number)
    {
        currentTapeName = GameStateManager.GetGameVar("dockyard-duvo-tape-" + number).ToString();
        currentGesture = null;
        if (currentTapeName == "none") return;
        currentGesture = GameStateManager.GetGameVar("dockyard-duvo-gesture-" + number).ToString() switch
        {
            "slow-speed-up" => new TapeGestures.SlowSpeedUp(),
            "restless-volume" => new TapeGestures.RestlessVolume(),
            "slow-backwards" => new TapeGestures.SlowBackwards(),
            "rhythmic-volume" => new TapeGestures.RhythmicVolume(),
            _ => new TapeGestures.JustPlay(),
        };
        var sounds = AudioEventManager.main;
        sounds.Play("tape-start", 1);
        sounds.Play("tape-running", 1);
        string tape = "tape-" + currentTapeName;
        sounds.FadeIn(tape, FadeSpeed);
        foreach (var (delay, text, tid) in captions.GetValueOrDefault(currentTapeName, []))
            if (delay == 0) Subtitler.main.LocAndShowCaption(text, tid);
            else Subtitler.main.LocAndShowCaptionAfterDelay(delay, text, tid);
        // Looked up after FadeIn, so that the new clip can be in the list; the last match is the
        // newest if an earlier one of that name remains. It must be set before Start, where
        // SlowBackwards already changes the pitch.
        currentGesture.playingClip = sounds.playingClips.FindLast(playing => playing.name == tape);
        currentGesture.Start();
    }

    /// <summary>
    /// Does nothing without a running tape, so a movement whose tape is "none" makes no stop sound.
    /// </summary>
    void EndTape()
    {
        if (currentGesture == null) return;
        var sounds = AudioEventManager.main;
        sounds.Play("tape-stop", 1);
        sounds.FadeOut("tape-running", FadeSpeed);
        sounds.FadeOut("tape-" + currentTapeName, FadeSpeed, true);
        currentGesture.End();
        currentGesture = null;
    }
}
