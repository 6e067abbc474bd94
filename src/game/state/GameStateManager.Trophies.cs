/*
 * Awards trophies from story conditions and reports the current act as the player's presence.
 * Trophies are reached in two ways: AwardMissingTrophies goes through the whole table at once,
 * while ListenForTrophies ties some of them to events, so that they are awarded during play. Both
 * rely on CheckCondition, which needs main to be set. Start registers the listeners and then sets
 * the presence.
 */
using static Clv.Trophies.TrophyType;

namespace Clv;

public partial class GameStateManager
{
    /// <summary>The condition of the story for each trophy.</summary>
    static readonly (Trophies.TrophyType type, string condition)[] trophyConditions =
    [
        (PAPERCLIP_LABYRINTH, "two:bureau-runaround-counter>4"),
        (ORGAN_PERFORMANCE, "two:bureau-listened-to-organist"),
        (HEADPHONES, "four:restaurant-won-claw-game"),
        (MINE_HYPNOSIS, "one:davivur-mine-hypnosis"),
        (ORRIN_AND_MAEVE, "three:underworld-saw-orrin-tesks-van"),
        (PAPER_BOAT_MUSEUM, "three:museum-parking-completed-boat-watch"),
        (PAPER_BOAT_DISTILLERY, "three:distillery-saw-paper-boat"),
        (ZAVERI_DEATH, "three:zaveri-death-count>0"),
        (RESTAURANT_DISHES, "four:restaurant-dish-count>10"),
        (RERADORUVI, "one:met-reradoruvi"),
        (TIKI_PHONE, "four:tiki-call-received-joe|four:tiki-call-received-flooding|four:tiki-call-received-friend"),
        (JERKY, "one:josephs-jerky-fed-to-dog"),
        (MOUND_PATH, "five:walked-mound-path"),
        (FINISH_ACT_1, "one:act-one-finished"),
        (FINISH_ACT_2, "two:act-two-finished"),
        (FINISH_ACT_3, "three:act-three-finished"),
        (FINISH_ACT_4, "four:act-four-finished"),
        (FINISH_ACT_4_AGAIN, "none:act-4-complete-count>1"),
        (FINISH_ACT_5, "five:act-five-finished"),
        (FINISH_GH, "gallery-hours:interlude-finished"),
        (FINISH_CT, "closing-time:interlude-finished"),
        (FINISH_CFTR, "calls-from-the-river:interlude-finished"),
        (FINISH_VZZZ, "va-zuzivo-ze-zazi:interlude-finished"),
        (FINISH_ZAVAZ, "the-late-broadcast:interlude-finished"),
    ];

    /// <summary>Awards every trophy whose condition is met.</summary>
    public static void AwardMissingTrophies()
    {
        // Nothing here records earlier awards, so a trophy whose condition stays met is passed to
        // AwardTrophy on each call.
        foreach (var (type, condition) in trophyConditions)
            if (CheckCondition(condition)) Trophies.AwardTrophy(type);
    }

    static void ListenForTrophies()
    {
        Award("check-paperclip-labyrinth-trophy", PAPERCLIP_LABYRINTH, "two:bureau-runaround-counter>4");
        Award("orrin-tesks-van-trophy", ORRIN_AND_MAEVE);
        Award("zaveri-death-trophy", ZAVERI_DEATH);
        // This event tests a temporary counter, while the table tests the stored
        // restaurant-dish-count, so either one can lead to the trophy.
        Award("check-restaurant-dishes-trophy", RESTAURANT_DISHES, "temp:generated-dish-counter>3");
        Award("tiki-phone-call-trophy", TIKI_PHONE);
        Award("feed-jerky-to-dog-trophy", JERKY);

        static void Award(string eventName, Trophies.TrophyType type, string condition = null) => EventManager.AddEventListener(eventName, () =>
        {
            // Without a condition the text is null, and the default of true lets the event alone
            // award the trophy.
            if (CheckCondition(condition, true)) Trophies.AwardTrophy(type);
        });
    }

    /// <summary>In scenes that belong to no act or interlude, the presence stays as it was.</summary>
    public static void SetConsolePresence()
    {
        if (main.currentAct == Act.None) return;
        // Act lists the interludes after all acts, PresenceType lists each interlude after its act.
        int act = (int)main.currentAct;
        // Acts take the even values and interludes the odd ones: ActTwo is 1 and gives 2,
        // ClosingTime is 6 and gives (6 - 5) * 2 + 1 = 3. A change to the order of Act breaks
        // this.
        Presence.SetPresence((Presence.PresenceType)(act < 5 ? act * 2 : (act - 5) * 2 + 1));
    }
}
