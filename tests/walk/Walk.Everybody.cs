using System.Text.RegularExpressions;
using Clv;

namespace Walks;

// Speaks with whoever is there, without a plan.
public sealed partial class Walk
{
    const float LongestTalk = 600, LongestWay = 25, Moment = 10, Edge = 0.04f;

    /// <summary>How often each answer was given.</summary>
    readonly Dictionary<string, int> given = [];

    /// <summary>Doors and things are tried where nobody is left to talk to, as others may be behind them; what leads away is taken last, and ends it.</summary>
    void SpeakWithEverybody(int times)
    {
        string scene = Stage.SceneName;
        var done = new Dictionary<ActorAction, int>();
        for (var missed = new HashSet<ActorAction>(); ;)
        {
            HearOut();
            if (Stage.SceneName != scene || troubles.Count > 0) return;
            var next = Stage.All<Actor>().SelectMany(Offers).Where(offer => done.GetValueOrDefault(offer) < times && !missed.Contains(offer))
                .OrderBy(Turn).ThenBy(offer => IsThere(offer) ? 0 : 1).ThenBy(offer => done.GetValueOrDefault(offer)).ThenBy(Distance).FirstOrDefault();
            if (next == null) return;
            if (!GoTo(next))
            {
                missed.Add(next);
                continue;
            }
            missed.Clear();
            done[next] = done.GetValueOrDefault(next) + 1;
            Reach(() => Sight.OfSign(next.actor, next.symbol));
            Stage.Play(1);
        }
    }

    static IEnumerable<ActorAction> Offers(Actor who) => who.suppress || who.track is { ActiveInScene: false } ? []
        : who.node.GetAll<ActorAction>().Where(offer => offer.IsActive && offer is not (LeavingAction or TravelAction or TravelToSceneAction));

    static int Turn(ActorAction offer) => offer.symbol is "Travel" or "Exit" ? 2 : offer is DialogAction ? 0 : 1;

    static bool IsThere(ActorAction offer) => offer.actor.tab?.GetVisibleState() == true && Sight.OfSign(offer.actor, offer.symbol) != null;

    static float Distance(ActorAction offer) => Marker.main.Alive()?.follower.Alive() is { } player ? Vector3.Distance(player.node.Position, offer.node.Position) : 0;

    /// <summary>Taps on somebody, or on the ground before him, until his sign is there.</summary>
    bool GoTo(ActorAction offer)
    {
        foreach (var goal in new[] { offer.actor.GetPosition(), (offer.playerPosition.Alive() ?? offer.node).Position, offer.node.Position with { Y = Marker.main.Alive()?.followerPosition.Y ?? 0 } })
        {
            if (IsThere(offer)) break;
            if (!IsFree || !Marker.main.Exists()) return false;
            for (int steps = 0; steps < 4 && IsFree && !IsThere(offer); steps++)
            {
                var seen = Camera.Main.WorldToViewport(goal);
                var place = Vector2.Clamp(new Vector2(seen.X, seen.Y), new Vector2(Edge), new Vector2(1 - Edge));
                Tap(() => place * new Vector2(Devices.Display.Width, Devices.Display.Height));
                var before = Marker.main.followerPosition;
                for (float gone = 0; gone < LongestWay && !IsThere(offer) && IsFree && (gone < 1 || Marker.main.remainingDistance > 0.1f); gone += 0.5f) Stage.Play(0.5f);
                if (Vector3.Distance(before, Marker.main.followerPosition) < 0.5f) break;
            }
        }
        if (!IsThere(offer)) return false;
        // Signs find their place when one has arrived.
        Stage.Play(1);
        return IsThere(offer);
    }

    /// <summary>Reads and answers until the player is free again.</summary>
    void HearOut()
    {
        string scene = Stage.SceneName;
        for (double begun = Clock.Time; Stage.SceneName == scene && troubles.Count == 0;)
        {
            if (Clock.Time - begun > LongestTalk) throw new TimeoutException(IsTalking ? "The talk does not end." : "The player is held.");
            if (!IsTalking)
            {
                if (IsFree || IsOfferedSomething) break;
                if (Clock.Time - begun > Moment) PressSomething();
                Stage.Play(1);
                continue;
            }
            LetItBeTyped();
            if (Sight.Letters().Select(text => ProgramText().Match(text)).FirstOrDefault(found => found.Success) is { } found)
                throw new InvalidOperationException($"One reads \"{found.Value}\".");
            if (Answers().Count == 0) ReadOn();
            Stage.Play(0.5f);
            if (Answers().MinBy(words => given.GetValueOrDefault(words)) is not { } answer) continue;
            given[answer] = given.GetValueOrDefault(answer) + 1;
            Reach(() => Sight.OfAnswer(answer));
        }
        Stage.Play(0.5f);
    }

    /// <summary>Somebody may wait for whoever is neither free nor spoken to: he taps what he reads, the least first.</summary>
    void PressSomething()
    {
        var words = Sight.Texts().Where(text => text != Symbol.lookup["MainMenu"] && Sight.OfText(text) != null).ToList();
        if (words.Count == 0) Tap("0.5 0.5");
        if (words.MinBy(text => given.GetValueOrDefault(text)) is not { } next) return;
        given[next] = given.GetValueOrDefault(next) + 1;
        Reach(() => Sight.OfText(next));
    }

    /// <summary>What closes under his hand is pressed where it was.</summary>
    void Reach(Func<Vector2?> target)
    {
        if (target() is { } last) Tap(() => last = target() ?? last);
    }

    static List<string> Answers() => DialogManager.main.activeConversations.Where(talk => !talk.done && talk.currentScene != null)
        .SelectMany(talk => talk.currentScene.options.Where(option => option.IsValid).Select(option => Markup().Replace(talk.FormatOption(option), "")))
        .Where(words => Sight.OfAnswer(words) != null).ToList();

    [GeneratedRegex("<.*?>")]
    private static partial Regex Markup();

    /// <summary>Without blanks: elements, variables, identifiers, conditions.</summary>
    [GeneratedRegex(@"</?\w.{0,40}|\{.{0,40}|\$\w.{0,20}|.{0,20}\|\d+|&\w+;|\w+\.(xml|json)|temp:.{0,20}|\w+=(true|false)")]
    private static partial Regex ProgramText();
}
