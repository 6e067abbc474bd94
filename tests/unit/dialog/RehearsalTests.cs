/*
 * Plays one scripted scene to its end with a fake conversation that logs its output and takes
 * queued answers, then checks the log, the chosen options, a variable, the event log and where
 * Ravida stands. The factory and the fake's log, answers and reading time are static, so they must
 * be set before the scene is entered. Dispose puts the factory and the reading time back, because
 * later tests share them.
 */
using Clv;

namespace Tests.Dialog;

/// <summary>Plays the scene "Rehearsal", which uses many features of scripts and conversations.</summary>
public class RehearsalTests : ConversationStage
{
    /// <summary>
    /// Read when the test object is created, before the test replaces the factory, so Dispose can
    /// return the same delegate.
    /// </summary>
    readonly Func<bool, BaseConversation> originalFactory = DialogManager.ConversationFactory;

    [Fact]
    public void RehearsalPlaysToItsEnd()
    {
        DialogManager.ConversationFactory = _ => new FakeConversation();
        FakeConversation.Log.Clear();
        FakeConversation.ReadingTime = 5;
        foreach (string answer in new[] { "weather", "wrong door", "painted" }) FakeConversation.Answers.Enqueue(answer);
        Assert.True(Stage.Enter("Rehearsal"));
        Stage.Play(90, 0.05f);

        string shown = FakeConversation.TakeLog();
        Assert.Matches(@"PROMPTER: </b>Page \d \d\. (Breathe where|Don't look).*\. And louder, For The Back Row\.", shown);
        Assert.Contains("chose <b>RAVIDA: </b>What is the weather", shown);
        Assert.Contains("chose <b>RAVIDA: </b>I'm looking for the way out.", shown);
        Assert.Contains("Good. The same time tomorrow, if there is one.\n\nBring an umbrella. > End; end: Leave by the front; closes", shown);
        Assert.DoesNotContain("horse", shown);
        Assert.Equal("2", GameStateManager.GetGameVar("temp:rehearsal-nights").ToString());
        Assert.StartsWith("Room/Chair goes &0.3,0,0; the bell is on its own; the prompter turns a page;", string.Join("; ", logged));
        // As the last entry, it also shows that nothing was logged after the end.
        Assert.StartsWith("the rehearsal is over @ ", logged[^1]);
        // Ravida has walked to his mark, and the player can move him again.
        Assert.True(Vector3.Distance(Stage.Find("Marks/Front").Position, Stage.Find("Ravida").Position) < 0.6f, $"{Stage.Find("Ravida").Position}");
        Assert.True(Marker.main.unlocked);
    }

    public override void Dispose()
    {
        DialogManager.ConversationFactory = originalFactory;
        FakeConversation.ReadingTime = 0;
        base.Dispose();
        GC.SuppressFinalize(this);
    }
}
