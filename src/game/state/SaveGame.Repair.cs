/*
 * Fills in missing title data and flags by deducing them from the progress variables that a save
 * does contain. DoSaveDataMigrations first lets RepairTitle find the furthest act reached, then
 * adds flags for acts two and four, and commits if anything changed. Conditions are checked
 * against the active game state, so the save must be the active one when this runs.
 */
using static Clv.GameStateManager;

namespace Clv;

// Repairs saves of older versions, which lack the data for their title and some variables that were added later.
public partial class SaveGame
{
    /// <summary>
    /// Each condition is paired with the suffix of the four:riverworld-show-log- flag that it
    /// justifies. The research lab and the grove have separate entries for aboard and disembarked.
    /// </summary>
    static readonly (string condition, string variable)[] riverLog =
    [
        ("!(four:riverworld-floating-gas-station=uncharted)", "floating-gas-station"),
        ("four:riverworld-palm-colony=disembarked", "palm-colony"),
        ("!(four:riverworld-phone-room=uncharted)", "phone-room"),
        ("four:riverworld-research-lab=aboard", "research-lab-aboard"),
        ("four:riverworld-research-lab=disembarked", "research-lab-disembarked"),
        ("four:riverworld-grove=disembarked", "grove-disembarked"),
        ("four:riverworld-grove=aboard", "grove-aboard"),
        ("!(four:riverworld-exchange=uncharted)", "exchange"),
        ("!(four:riverworld-restaurant=uncharted)", "restaurant"),
        ("!(four:riverworld-dockyard=uncharted)", "dockyard"),
    ];

    /// <summary>For the active slot. Repairs are committed, so that they survive the next change of scene.</summary>
    public void DoSaveDataMigrations()
    {
        // Only a save that is blank or has no act number goes on. RepairTitle sets both values, so
        // a repaired save stops here next time.
        if (!CheckCondition("none:blank") && !GetGameVar("none:save-act-number").Empty) return;
        bool changed = RepairTitle();
        if (CheckCondition("two:act-two-finished")
            || CheckCondition("two:act-two-started") && GetGameVar("two:current-scene-name").stringValue is "Forest" or "RozozeOverworld" or "ForestKitchen")
            changed |= SetIfMissing("two:museum-got-forest-directions");
        if (CheckCondition("four:act-four-finished"))
            foreach (var (condition, variable) in riverLog)
                if (CheckCondition(condition)) changed |= SetIfMissing("four:riverworld-show-log-" + variable);
        if (changed) Commit();
    }

    /// <summary>
    /// Returns true only if it set the variable, so that an unchanged save is not committed.
    /// </summary>
    static bool SetIfMissing(string variable)
    {
        if (CheckCondition(variable)) return false;
        SetGameVar(variable, true);
        return true;
    }

    /// <summary>
    /// The first match wins, so the checks run from the latest progress to the earliest. A save
    /// with act three finished and act four started gets number 4, not 8. Finished acts one to four
    /// map to 6 to 9. A save without progress returns false and stays blank.
    /// </summary>
    bool RepairTitle()
    {
        if (CheckCondition("four:act-four-finished")) MigrateSaveTitleDataBeforeAct(9, "va-zuzivo-ze-zazi");
        else if (CheckCondition("four:act-four-started")) MigrateSaveTitleDataMidAct(4, "four");
        else if (CheckCondition("three:act-three-finished")) MigrateSaveTitleDataBeforeAct(8, "calls-from-the-river");
        else if (CheckCondition("three:act-three-started")) MigrateSaveTitleDataMidAct(3, "three");
        else if (CheckCondition("two:act-two-finished")) MigrateSaveTitleDataBeforeAct(7, "closing-time");
        else if (CheckCondition("two:act-two-started")) MigrateSaveTitleDataMidAct(2, "two");
        else if (CheckCondition("one:act-one-finished")) MigrateSaveTitleDataBeforeAct(6, "gallery-hours");
        else if (CheckCondition("one:act-one-started")) MigrateSaveTitleDataMidAct(1, "one");
        else return false;
        SetGameVar("none:save-timestamp", GetTimestamp());
        SetGameVar("none:blank", false);
        return true;
    }

    /// <summary>An act was finished: the interlude after it is offered.</summary>
    void MigrateSaveTitleDataBeforeAct(int actNumber, string actName)
    {
        SetGameVar("none:compass-section", actName);
        SetGameVar("none:save-act-number", actNumber);
        // Clears the scene number, since no scene of an act is in progress.
        SetGameVar("none:save-scene-number", "");
    }

    /// <summary>The act was in progress.</summary>
    void MigrateSaveTitleDataMidAct(int actNumber, string actName)
    {
        SetGameVar("none:compass-section", actName);
        SetGameVar("none:save-act-number", actNumber);
        // Scene number and name come from the act's own variables, such as two:scene-number for
        // act two.
        SetGameVar("none:save-scene-number", GetGameVar(actName + ":scene-number").stringValue);
        SetGameVar("none:save-scene-name", GetGameVar(actName + ":current-scene-name").stringValue);
    }
}
