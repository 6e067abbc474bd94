/*
 * Plays a scene through mouse input alone: 500 seeded random taps, then a walk, a conversation and
 * the way out through the door. Tap and WaitFor drive the stage frame by frame, Words finds what
 * can be tapped, and HearOut combines them to finish a dialog. The later steps build on each
 * other, since each needs the player to be free again.
 */
using System.Text.RegularExpressions;
using Clv;
using Tests.State;
using Walks;

namespace Tests.Interaction;

/// <summary>Plays the waiting room with a mouse.</summary>
public class RoomTests : StoryStage
{
    static Vector2 Screen => new(Devices.Display.Width, Devices.Display.Height);

    static void Tap(Vector2 pixel)
    {
        // The delta needs the old position, so it is set before the position is overwritten. The
        // step after it lets the pointer arrive before the button goes down.
        Devices.Mouse.delta = pixel - Devices.Mouse.position;
        Devices.Mouse.position = pixel;
        Stage.Step();
        Devices.Mouse.left.Set(true);
        Stage.Play(0.05f);
        Devices.Mouse.left.Set(false);
        Stage.Step();
    }

    static bool WaitFor(Func<bool> done, float seconds)
    {
        // The condition is checked before each step and once more after the last, so success in
        // the final frame still counts.
        for (float waited = 0; waited < seconds && !done(); waited += 1f / 60) Stage.Step();
        return done();
    }

    /// <summary>Places of everything that can be read, the last words last.</summary>
    static List<Vector2> Words() =>
        Sight.Texts().Select(t => Regex.Replace(t, "<.*?>", "")).Where(t => t != "").Select(t => Sight.OfText(t)).OfType<Vector2>().ToList();

    /// <summary>Reads to the end and taps the last words, until nobody talks any more.</summary>
    static void HearOut()
    {
        // The limit of 60 rounds ends the loop even if a dialog hangs; callers check the outcome
        // themselves.
        for (int i = 0; i < 60 && DialogManager.main.dialogRunning; i++)
        {
            Devices.Mouse.scroll = new Vector2(0, -3);
            Stage.Play(1);
            // The dialog may have ended during the second of play, so it is asked again. Without
            // any words the tap goes to the middle of the screen.
            if (DialogManager.main.dialogRunning) Tap(Words() is [.., var last] ? last : Screen / 2);
        }
    }

    [Fact]
    public void After500TapsThePlayerCanStillWalkTalkAndLeave()
    {
        const int seed = 3;
        var random = new Random(seed);
        Chance.Seed(seed);
        Stage.Enter("Room");
        Stage.Play(0.5f);
        for (int i = 0; i < 500; i++)
        {
            var words = Words();
            bool reads = words.Count > 0 && random.Next(3) == 0;
            Tap(reads ? words[random.Next(words.Count)] : new Vector2(random.NextSingle(), random.NextSingle()) * Screen);
            // The product of two random numbers favours short pauses, a quarter of a second on
            // average.
            Stage.Play(random.NextSingle() * random.NextSingle());
            // A tap may have led out of the room, and the remaining taps belong in it.
            if (Stage.SceneName != "Room") Stage.Enter("Room");
        }

        HearOut();
        Assert.True(WaitFor(() => Actor.current == null && Marker.main.unlocked, 20), $"{Actor.current} keeps the player; talking {DialogManager.main.dialogRunning}; paused {GameStateManager.paused}; locks {Marker.main.lockCount}; {string.Join(" / ", Sight.Texts())}");
        Stage.Play(2);
        var player = Stage.Find("Ravida");
        foreach (float x in (float[])[4, -1])
        {
            // Turns a spot on the floor into fractions of the screen, which Tap needs as pixels.
            var seen = Camera.Main.WorldToViewport(new Vector3(x, 0, -1.5f));
            Tap(new Vector2(seen.X, seen.Y) * Screen);
            Assert.True(WaitFor(() => MathF.Abs(player.Position.X - x) < 1, 10), $"{player.Position} instead of {x}");
        }

        Tap(Sight.OfNode("Oda").Value);
        Assert.True(WaitFor(() => Sight.OfText("Oda") != null, 10), "Oda offers nothing");
        Stage.Play(0.5f);
        Tap(Sight.OfText("Oda").Value);
        Assert.True(WaitFor(() => DialogManager.main.dialogRunning, 5), "Oda does not talk");
        HearOut();
        Assert.True(WaitFor(() => Actor.current == null, 5));
        Stage.Play(2);

        Tap(Sight.OfNode("Door").Value);
        Assert.True(WaitFor(() => Sight.OfText("Out") != null, 15), "The door offers nothing");
        Stage.Play(0.5f);
        Tap(Sight.OfText("Out").Value);
        Assert.True(WaitFor(() => Stage.SceneName != "Room", 15), "The door leads nowhere");
    }
}
