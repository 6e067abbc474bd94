using System.Text.RegularExpressions;
using Clv;

namespace Walks;

// Talks to all characters, without a plan.
public sealed partial class Walk
{
    const float LongestTalk = 600, LongestWay = 40, Moment = 10, Edge = 0.04f;

    /// <summary>How often each option was chosen.</summary>
    readonly Dictionary<string, int> given = [];

    /// <summary>Tries doors and objects when no conversations are left, because there may be more characters behind them. What leads out of the scene comes last, and ends it.</summary>
    void SpeakWithEverybody(int times)
    {
        // The scene may also be started again.
        var place = DialogManager.main;
        var done = new Dictionary<ActorAction, int>();
        var missed = new HashSet<ActorAction>();
        for (bool news = false, heard = false; ;)
        {
            HearOut();
            if (DialogManager.main != place || troubles.Count > 0) return;
            var next = Stage.All<Actor>().SelectMany(Offers).Where(offer => done.GetValueOrDefault(offer) < times && !missed.Contains(offer))
                .OrderBy(Turn).ThenBy(offer => IsThere(offer) ? 0 : 1).ThenBy(offer => done.GetValueOrDefault(offer)).ThenBy(Distance).FirstOrDefault();
            if (next == null && done.Count == 0 && !heard)
            {
                // Some characters start a conversation themselves.
                Await(() => IsTalking || DialogManager.main != place, "No conversation has started");
                heard = true;
                continue;
            }
            if (next == null && !news) return;
            // Characters that were out of reach may be reachable by now.
            if (next == null)
            {
                missed.Clear();
                news = false;
                continue;
            }
            if (!GoTo(next))
            {
                missed.Add(next);
                continue;
            }
            news = true;
            if (next is not DialogAction) missed.Clear();
            done[next] = done.GetValueOrDefault(next) + 1;
            Reach(() => ScreenContent.FindSymbol(next.actor, next.symbol));
            // Some actions take a while.
            Stage.Play(next is DialogAction ? 1 : Moment);
        }
    }

    static IEnumerable<ActorAction> Offers(Actor who) => who.suppress || who.track is { ActiveInScene: false } ? []
        : who.node.GetAll<ActorAction>().Where(offer => offer.IsActive && offer is not (LeavingAction or TravelAction or TravelToSceneAction));

    static int Turn(ActorAction offer) => offer.symbol is "Travel" or "Exit" ? 2 : offer is DialogAction ? 0 : 1;

    static bool IsThere(ActorAction offer) => offer.actor.tab?.GetVisibleState() == true && ScreenContent.FindSymbol(offer.actor, offer.symbol) != null;

    static Vector3? Here => Marker.main.OrNull()?.follower.OrNull()?.node.Position;

    static float Distance(ActorAction offer) => Here is { } place ? Vector3.Distance(place, offer.node.Position) : 0;

    /// <summary>Taps the actor, or the ground in front of it, until its tab is visible. Returns whether it is.</summary>
    bool GoTo(ActorAction offer)
    {
        double begun = Clock.Time;
        foreach (var goal in new[] { offer.actor.GetPosition(), (offer.playerPosition.OrNull() ?? offer.node).Position, offer.node.Position with { Y = Here?.Y ?? 0 } })
            for (bool nearer = true; nearer && IsGoing();)
            {
                var seen = Camera.Main.WorldToViewport(goal);
                var place = Vector2.Clamp(new Vector2(seen.X, seen.Y), new Vector2(Edge), new Vector2(1 - Edge));
                Tap(() => place * new Vector2(Devices.Display.Width, Devices.Display.Height));
                var before = Here;
                do Stage.Play(0.5f);
                while (IsGoing() && !(Marker.main.OrNull()?.remainingDistance <= 0.1f));
                nearer = before is { } start && Vector3.Distance(start, Here ?? start) > 0.5f;
            }
        // Tabs are placed once the player character has arrived.
        Stage.Play(1);
        return IsThere(offer);

        bool IsGoing() => IsFree && !IsThere(offer) && Clock.Time - begun < LongestWay;
    }

    /// <summary>Reads conversations and chooses options until the player is free again.</summary>
    void HearOut()
    {
        string scene = Stage.SceneName;
        for (double begun = Clock.Time, heard = begun; Stage.SceneName == scene && troubles.Count == 0;)
        {
            if (Clock.Time - begun > LongestTalk) throw new TimeoutException(IsTalking ? "The conversation does not end." : "The player is still locked.");
            if (!IsTalking)
            {
                if (IsFree || IsOfferedSomething) break;
                if (Clock.Time - heard > Moment) PressSomething();
                Stage.Play(1);
                continue;
            }
            heard = Clock.Time;
            LetItBeTyped();
            if (ScreenContent.Letters().Select(text => ProgramText().Match(text)).FirstOrDefault(found => found.Success) is { } found)
                throw new InvalidOperationException($"The screen shows \"{found.Value}\".");
            if (Answers().Count == 0)
            {
                ReadOn();
                Stage.Play(0.4f);
                continue;
            }
            // Options that have just appeared cannot be chosen yet.
            Stage.Play(0.5f);
            LetItBeTyped();
            if (Answers().MinBy(words => given.GetValueOrDefault(words)) is not { } answer) continue;
            given[answer] = given.GetValueOrDefault(answer) + 1;
            Reach(() => ScreenContent.FindOption(answer));
        }
        Stage.Play(0.5f);
    }

    /// <summary>If the player is neither free nor in a conversation, the game may be waiting for a press. Taps the text that has been chosen least often.</summary>
    void PressSomething()
    {
        var words = ScreenContent.Texts().Where(text => text != Symbol.lookup["MainMenu"] && ScreenContent.FindText(text) != null).ToList();
        if (words.Count == 0) Tap("0.5 0.5");
        if (words.MinBy(text => given.GetValueOrDefault(text)) is not { } next) return;
        given[next] = given.GetValueOrDefault(next) + 1;
        Reach(() => ScreenContent.FindText(next));
    }

    /// <summary>A target that disappears during the press is pressed where it was last.</summary>
    void Reach(Func<Vector2?> target)
    {
        if (target() is { } last) Tap(() => last = target() ?? last);
    }

    static List<string> Answers() => DialogManager.main.activeConversations.Where(talk => !talk.done && talk.currentScene != null)
        .SelectMany(talk => talk.currentScene.options.Where(option => option.IsValid).Select(option => Markup().Replace(talk.FormatOption(option), "")))
        .Where(words => ScreenContent.FindOption(words) != null).ToList();

    [GeneratedRegex("<.*?>")]
    private static partial Regex Markup();

    /// <summary>Matches markup, variables, identifiers and conditions that players must not see. The text has no spaces.</summary>
    [GeneratedRegex(@"</?\w.{0,40}|\{.{0,40}|\$\w.{0,20}|.{0,20}\|\d+|&\w+;|\w+\.(xml|json)|temp:.{0,20}|\w+=(true|false)")]
    private static partial Regex ProgramText();
}
