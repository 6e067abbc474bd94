namespace Clv;

/// <summary>Chooses which of his recordings Duvo can play next. Unplayed tapes come first. The random seed depends on the story, so that a save always offers the same tapes.</summary>
public class DockyardMusic : VexelBehavior
{
    const string SeedVariable = "temp:tape-seed";

    public static readonly IReadOnlyList<string> tapes = ["cat", "kombucha", "diesel-tank", "stew", "pots", "tv", "river", "mammoth", "tape"];
    public const int maxTapes = 4;

    protected override void Start()
    {
        EventManager.AddEventListener("calculate-duvo-options", () => OnCalculateDuvoOptions(false));
        EventManager.AddEventListener("calculate-duvo-choice", () => OnCalculateDuvoOptions(true));
        GameStateManager.SetGameVar("temp:tape-count", tapes.Count(tape => TapeCanBePlayed(tape, false)));
        GameStateManager.SetGameVar(SeedVariable, ChaosManager.GetGroupInt("duvo-tapes", ChaosRecipe.ConditionsToBinaryLarge));
    }

    public bool TapeCanBePlayed(string tape, bool unplayedOnly) => GameStateManager.CheckCondition("tugboat-duvo-recorded-" + tape)
        && (!unplayedOnly || GameStateManager.CheckCondition($"!(dockyard-duvo-tape-1={tape}|dockyard-duvo-tape-2={tape}|dockyard-duvo-tape-3={tape}|dockyard-duvo-tape-4={tape})"));

    /// <summary>Offers up to <see cref="maxTapes"/> tapes to the conversation. With <paramref name="selectFirst"/>, also chooses the first of them, to be played unchanged.</summary>
    public void OnCalculateDuvoOptions(bool selectFirst)
    {
        GameStateManager.SetGameVar(SeedVariable, "+1");
        CLVRandom.seed = GameStateManager.GetGameVar(SeedVariable).ToInteger();
        foreach (string tape in tapes) GameStateManager.SetGameVar("temp:tape-" + tape, false);
        GameStateManager.SetGameVar("temp:skip-tape-selection", false);

        var offeredTapes = tapes.Where(tape => TapeCanBePlayed(tape, true)).ToList();
        if (offeredTapes.Count < maxTapes) offeredTapes.AddRange(CLVRandom.ShuffleList(tapes.Where(tape => !offeredTapes.Contains(tape) && TapeCanBePlayed(tape, false))).Take(maxTapes - offeredTapes.Count));
        if (offeredTapes.Count > maxTapes) offeredTapes = CLVRandom.ShuffleList(offeredTapes)[..maxTapes];

        string nextMovement = GameStateManager.GetGameVar("temp:next-movement").ToString();
        if (GameStateManager.CheckCondition("!duvo-has-recordings-to-play")) GameStateManager.SetGameVar("dockyard-duvo-tape-" + nextMovement, "none");
        else if (selectFirst) GameStateManager.SetGameVar("dockyard-duvo-tape-" + nextMovement, offeredTapes[0]);
        foreach (string tape in offeredTapes) GameStateManager.SetGameVar("temp:tape-" + tape, true);
        if (selectFirst) GameStateManager.SetGameVar("dockyard-duvo-gesture-" + nextMovement, "just-play");
    }
}
