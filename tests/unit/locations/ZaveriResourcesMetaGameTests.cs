/*
 * Checks the management game at Zaveri, in which assistants are hired and given work, and each day
 * changes the scores for realism, romance and mold. The tests drive it through events and read the
 * results from game variables with a common prefix. Two of them compute exact scores and counts,
 * and the third plays the whole dialog with random answers. The random numbers come from
 * SharedRandom, so the order of seeding and drawing matters.
 */
using Clv;
using Tests.Dialog;

namespace Tests.Locations;

public class ZaveriResourcesMetaGameTests : PlayerStage
{
    static ZaveriResourcesMetaGame MetaGame => Stage.FindAll<ZaveriResourcesMetaGame>()[0];
    static string GetVariable(string name) => GameStateManager.GetGameVar("three:zaveri-resources-" + name).ToString();

    static void RaiseEvents(params string[] events) => Array.ForEach(events, EventManager.TriggerEvent);

    /// <summary>
    /// The event is raised twice a round, but only one hire a day counts: Hire(4) has to give 4
    /// assistants, not 8. Resetting the flag then allows the next hire without advancing the day.
    /// </summary>
    static void Hire(int count)
    {
        for (int i = 0; i < count; i++)
        {
            RaiseEvents("zaveri-new-hire", "zaveri-new-hire");
            GameStateManager.SetGameVar("three:zaveri-resources-hired-today", "false");
        }
    }

    /// <summary>Enters with scores from an earlier visit, with assistants who have left since then, and with standard texts as the only results.</summary>
    static void EnterWithScores(int realism, int romance, int mold)
    {
        EnterScene("Zaveri", $"three:zaveri-resources-realism={realism}+three:zaveri-resources-romance={romance}+three:zaveri-resources-mold={mold}"
            + "+three:zaveri-resources-assistants=3+three:zaveri-resources-today-available-assistants=3+three:zaveri-resources-hired-weaver=true");
        foreach (var results in MetaGame.researchResults.Values) results.Clear();
    }

    [Fact]
    public void AdvancingDayWritesReportsAndScores()
    {
        EnterWithScores(50, 50, 33);
        Assert.Equal(("0", "0", "false"), (GetVariable("assistants"), GetVariable("today-available-assistants"), GetVariable("hired-weaver")));
        Hire(4);
        // Seven can be hired in all, so 3 are left after 4.
        Assert.Equal(("4", "true", "3"), (GetVariable("assistants"), GetVariable("hired-weaver"), GetVariable("assistants-hireable")));

        // Both placeholders must receive the same name, which the back reference in the pattern
        // below checks.
        MetaGame.researchResults["debugging"].Add(new ZaveriResearchResult { body = "$assistant found $assistant.", realismAdjustment = 7, romanceAdjustment = 1 });
        RaiseEvents("zaveri-assign-debugging-3", "zaveri-assign-speculation-2");
        // Five are asked for and only four exist. Three go to debugging, one to speculation, and
        // the count stops at 0.
        Assert.Equal("0", GetVariable("today-available-assistants"));

        // The random numbers that follow the shuffling of the assistants: two for each standard report, then mould, romance and realism.
        SharedRandom.Seed(4);
        // Shuffling an array of the same length uses up the same random numbers as the game does
        // for its four assistants. The nine numbers after it are then the ones the game will draw
        // once the seed is set again.
        ListUtils.Shuffle(new int[4]);
        int[] variations = Enumerable.Range(0, 9).Select(_ => SharedRandom.Range(-2, 2)).ToArray();
        SharedRandom.Seed(4);
        RaiseEvents("zaveri-advance-day");
        string[] reports = Enumerable.Range(1, 4).Select(i => GetVariable("message-" + i)).ToArray();
        Assert.Equal("4", GetVariable("message-count"));
        Assert.Matches(@"^(.+) found \1\.$", reports[0]);
        Assert.All(reports[1..3], text => Assert.EndsWith(" fixed bugs.", text));
        Assert.EndsWith(" had ideas.", reports[3]);
        // "Mary Ann" is shortened because only the first word is compared. Four different words
        // mean that nobody reports twice.
        Assert.Equal(4, reports.Select(text => text.Replace("Mary Ann", "Mary").Split(' ')[0]).Distinct().Count());

        int mold = 43 + variations[6];
        Assert.Equal(mold.ToString(), GetVariable("mold"));
        // With all variations at 0, realism is 50 + 7 for the custom report, + 20 for two standard
        // debugging reports, - 10 for speculation and - 10 for the day, so 57. Romance comes to 50
        // + 1 - 20 + 10 + 10 = 51, and mold to 33 + 10 = 43.
        Assert.Equal((50 + 7 + 10 + variations[0] + 10 + variations[2] - 10 - variations[4] - (10 + variations[8])).ToString(), GetVariable("realism"));
        Assert.Equal((50 + 1 - 10 - variations[1] - 10 - variations[3] + 10 + variations[5] + (10 + variations[7])).ToString(), GetVariable("romance"));
        Assert.Equal(("1", "4", "false"), (GetVariable("time"), GetVariable("today-available-assistants"), GetVariable("hired-today")));
    }

    [Fact]
    public void DepartedAssistantIsSubtractedOnce()
    {
        EnterWithScores(0, 0, 60);
        Hire(1);
        // The repeated event must not count again, or the single assistant would become -1.
        RaiseEvents("pdp-skeletons-appear", "assistant-follows-strangers", "assistant-follows-strangers");
        Assert.Equal(("0", "0"), (GetVariable("mold"), GetVariable("assistants")));
        Assert.NotEqual("", GetVariable("assistant-who-followed-strangers"));
        // One assistant too many is given work: the number of available ones must not become negative.
        RaiseEvents("zaveri-assign-debugging-1");
        Assert.Equal("0", GetVariable("today-available-assistants"));
        // Seven attempts give only six assistants, because the one who left still counts towards
        // the seven that can be hired.
        Hire(7);
        Assert.Equal(("6", "6", "0"), (GetVariable("assistants"), GetVariable("today-available-assistants"), GetVariable("assistants-hireable")));
    }

    /// <summary>Chooses options at random.</summary>
    sealed class HastyReader : FakeConversation
    {
        public override IEnumerator<Wait> ShowOptions(DialogOption[] options)
        {
            // Lets one step pass before choosing. The choice is drawn from SharedRandom, so a seed
            // gives the same answers again.
            yield return null;
            ChooseDialogOption(SharedRandom.Pick(options));
        }
    }

    [Fact]
    public void RandomChoicesAlwaysEndMetaGame()
    {
        // The factory is static and would outlast this test, so it is put back in the finally
        // block even when an assertion fails.
        var originalFactory = DialogManager.ConversationFactory;
        bool isEndedByMould = false;
        try
        {
            for (int seed = 0; seed < 14; seed++)
            {
                // Scores and ending are reset for each seed, so that no round is judged by the
                // result of the one before.
                EnterScene("Zaveri", "three:zaveri-next-scene=resources+three:zaveri-resources-realism=0+three:zaveri-resources-romance=0+three:zaveri-resources-mold=0+three:zaveri-days-ended=");
                DialogManager.ConversationFactory = _ => new HastyReader();
                SharedRandom.Seed(seed);
                DialogManager.main.Conversation(Resources.Find<TextAsset>("Resources"));
                Assert.True(WaitFor(() => !DialogManager.main.dialogRunning, 60), $"answers {seed}");
                Assert.Equal("hillside", GameStateManager.GetGameVar("three:zaveri-next-scene").ToString());
                string ended = GameStateManager.GetGameVar("three:zaveri-days-ended").ToString();
                Assert.NotEqual("", ended);
                // From this amount on, the restaurant in act 4 serves its largest dish.
                Assert.Equal(ended == "mould", GameStateManager.GetGameVar("three:zaveri-resources-mold").ToInteger() >= 67);
                isEndedByMould |= ended == "mould";
                Assert.InRange(GameStateManager.GetGameVar("three:zaveri-resources-time").ToInteger(), 3, 6);
            }
            // At least one seed must end by mould, or the comparison with 67 would have been
            // tested in one direction only.
            Assert.True(isEndedByMould);
        }
        finally
        {
            DialogManager.ConversationFactory = originalFactory;
        }
    }
}
