using System.Text.RegularExpressions;
using Clv;

namespace Walks;

// The command "actions".
public sealed partial class Walk
{
    const float ConversationTimeout = 600, WalkTimeout = 40, ActionDuration = 10, ScreenMargin = 0.04f;

    /// <summary>How often each option or other text was chosen.</summary>
    readonly Dictionary<string, int> choiceCounts = [];

    /// <summary>Performs each reachable action this many times, except those that only travel. Conversations come first, then doors and objects, because there may be more characters behind them, and what has the symbol "Travel" or "Exit" comes last. Ends when the scene does.</summary>
    void PerformAllActions(int times)
    {
        // Tells whether the scene has ended, even if the same one was started again.
        var dialogManager = DialogManager.main;
        var performed = new Dictionary<ActorAction, int>();
        var unreachable = new HashSet<ActorAction>();
        for (bool hasProgress = false, hasListened = false; ;)
        {
            FinishConversations();
            if (DialogManager.main != dialogManager || errors.Count > 0) return;
            var next = Stage.FindAll<Actor>().SelectMany(GetActions).Where(action => performed.GetValueOrDefault(action) < times && !unreachable.Contains(action))
                .OrderBy(GetPriority).ThenBy(action => IsSymbolVisible(action) ? 0 : 1).ThenBy(action => performed.GetValueOrDefault(action)).ThenBy(GetDistance).FirstOrDefault();
            if (next == null && performed.Count == 0 && !hasListened)
            {
                // Some characters start a conversation themselves.
                WaitUntil(() => IsTalking || DialogManager.main != dialogManager, "No conversation has started");
                hasListened = true;
                continue;
            }
            if (next == null && !hasProgress) return;
            // Characters that were out of reach may be reachable by now.
            if (next == null)
            {
                unreachable.Clear();
                hasProgress = false;
                continue;
            }
            if (!WalkTo(next))
            {
                unreachable.Add(next);
                continue;
            }
            hasProgress = true;
            if (next is not DialogAction) unreachable.Clear();
            performed[next] = performed.GetValueOrDefault(next) + 1;
            TapTarget(() => ScreenContent.FindSymbol(next.actor, next.symbol));
            // Some actions take a while.
            Stage.Play(next is DialogAction ? 1 : ActionDuration);
        }
    }

    static IEnumerable<ActorAction> GetActions(Actor actor) => actor.suppress || actor.track is { IsActiveInScene: false } ? []
        : actor.node.GetAll<ActorAction>().Where(action => action.IsActive && action is not (LeavingAction or TravelAction or TravelToSceneAction));

    static int GetPriority(ActorAction action) => action.symbol is "Travel" or "Exit" ? 2 : action is DialogAction ? 0 : 1;

    static bool IsSymbolVisible(ActorAction action) => action.actor.tab?.GetVisibleState() == true && ScreenContent.FindSymbol(action.actor, action.symbol) != null;

    static Vector3? PlayerPosition => Marker.main.OrNull()?.follower.OrNull()?.node.Position;

    static float GetDistance(ActorAction action) => PlayerPosition is { } position ? Vector3.Distance(position, action.node.Position) : 0;

    /// <summary>Taps the actor, or the ground in front of it, until the action's symbol is visible. Returns whether it is.</summary>
    bool WalkTo(ActorAction action)
    {
        double startTime = Clock.Time;
        foreach (var destination in new[] { action.actor.GetPosition(), (action.playerPosition.OrNull() ?? action.node).Position, action.node.Position with { Y = PlayerPosition?.Y ?? 0 } })
            for (bool isApproaching = true; isApproaching && CanContinue();)
            {
                var viewportPosition = Camera.Main.WorldToViewport(destination);
                var tapPosition = Vector2.Clamp(new Vector2(viewportPosition.X, viewportPosition.Y), new Vector2(ScreenMargin), new Vector2(1 - ScreenMargin));
                Tap(() => tapPosition * new Vector2(Devices.Display.Width, Devices.Display.Height));
                var previousPosition = PlayerPosition;
                do Stage.Play(0.5f);
                while (CanContinue() && !(Marker.main.OrNull()?.remainingDistance <= 0.1f));
                isApproaching = previousPosition is { } start && Vector3.Distance(start, PlayerPosition ?? start) > 0.5f;
            }
        // The tab may still be appearing.
        Stage.Play(1);
        return IsSymbolVisible(action);

        bool CanContinue() => IsFree && !IsSymbolVisible(action) && Clock.Time - startTime < WalkTimeout;
    }

    /// <summary>Reads conversations and chooses options until the player is free again or is offered actions.</summary>
    void FinishConversations()
    {
        string scene = Stage.SceneName;
        for (double startTime = Clock.Time, lastConversationTime = startTime; Stage.SceneName == scene && errors.Count == 0;)
        {
            if (Clock.Time - startTime > ConversationTimeout) throw new TimeoutException(IsTalking ? "The conversation does not end." : "The player is still locked.");
            if (!IsTalking)
            {
                if (IsFree || HasActions) break;
                if (Clock.Time - lastConversationTime > ActionDuration) PressLeastUsedText();
                Stage.Play(1);
                continue;
            }
            lastConversationTime = Clock.Time;
            WaitUntilTyped();
            if (ScreenContent.GetLetters().Select(text => ProgramText().Match(text)).FirstOrDefault(found => found.Success) is { } found)
                throw new InvalidOperationException($"The screen shows \"{found.Value}\".");
            if (GetOptions().Count == 0)
            {
                ReadNext();
                Stage.Play(0.4f);
                continue;
            }
            // Options that have just appeared cannot be chosen yet.
            Stage.Play(0.5f);
            WaitUntilTyped();
            if (GetOptions().MinBy(words => choiceCounts.GetValueOrDefault(words)) is not { } answer) continue;
            choiceCounts[answer] = choiceCounts.GetValueOrDefault(answer) + 1;
            TapTarget(() => ScreenContent.FindOption(answer));
        }
        Stage.Play(0.5f);
    }

    /// <summary>Taps the text that has been chosen least often, or the middle of the screen if there is none.</summary>
    void PressLeastUsedText()
    {
        var words = ScreenContent.GetTexts().Where(text => text != Symbol.lookup["MainMenu"] && ScreenContent.FindText(text) != null).ToList();
        if (words.Count == 0) Tap("0.5 0.5");
        if (words.MinBy(text => choiceCounts.GetValueOrDefault(text)) is not { } next) return;
        choiceCounts[next] = choiceCounts.GetValueOrDefault(next) + 1;
        TapTarget(() => ScreenContent.FindText(next));
    }

    /// <summary>A target that disappears during the press is pressed where it was last.</summary>
    void TapTarget(Func<Vector2?> target)
    {
        if (target() is { } last) Tap(() => last = target() ?? last);
    }

    static List<string> GetOptions() => DialogManager.main.activeConversations.Where(conversation => !conversation.done && conversation.currentScene != null)
        .SelectMany(conversation => conversation.currentScene.options.Where(option => option.IsValid).Select(option => Markup().Replace(conversation.FormatOption(option), "")))
        .Where(words => ScreenContent.FindOption(words) != null).ToList();

    [GeneratedRegex("<.*?>")]
    private static partial Regex Markup();

    /// <summary>Matches markup, variables, identifiers and conditions that players must not see. The text has no spaces.</summary>
    [GeneratedRegex(@"</?\w.{0,40}|\{.{0,40}|\$\w.{0,20}|.{0,20}\|\d+|&\w+;|\w+\.(xml|json)|temp:.{0,20}|\w+=(true|false)")]
    private static partial Regex ProgramText();
}
