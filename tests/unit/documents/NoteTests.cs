/*
 * Tests when notes become available, which number they get, and how this survives saving, loading
 * and a change of the act. Some tests use three small notes defined here, others the game's own
 * through ZiruvodoData.Load. The state of a note is kept in its game variable, so a test begins an
 * act, sets variables and then asks for new or all notes. GetNewNotes hands out the numbers, while
 * GetAllNotes shows what is known by then.
 */
using System.Text.RegularExpressions;
using Clv;
using Ziruvodo;
using Ziruvodo.Data;
using static Clv.GameStateManager;

namespace Tests.Documents;

public class NoteTests : State.StoryStage
{
    /// <summary>
    /// The index 9 in the first note must not survive: the tests expect the next free number
    /// instead. Notes without a document belong to the notebook, and the second one is hidden
    /// before the third act.
    /// </summary>
    const string Notes = """
        <notes>
          <note id="first" index="9" gamevar="none:note-lens" condition="one:met-joseph"/>
          <note id="late" gamevar="none:note-die" condition="!none:nil" minact="3"/>
          <note id="second" document="pamphlet" gamevar="none:note-sights" condition="one:met-gamers"><text caret="4,2">a_b</text></note>
        </notes>
        """;

    /// <summary>
    /// Gives "second=pamphlet:1" for the note "second", which is number 1 and belongs to the
    /// pamphlet.
    /// </summary>
    static string DescribeNotes(IEnumerable<Note> notes) => string.Join(" ", notes.Select(note => $"{note.id}={note.document}:{note.index}"));

    /// <summary>Returns the notes as they are after a save slot was loaded.</summary>
    static ZiruvodoData LoadNotes(Act act)
    {
        // Parsing again creates new notes, so a number that is still there afterwards comes from
        // the saved variables.
        Begin(act);
        return ZiruvodoData.Parse(new TextAsset("Notes", Notes));
    }

    [Fact]
    public void NewNotesGetNextNumberAndKeepIt()
    {
        var notes = LoadNotes(Act.ActOne);
        Assert.Equal("", DescribeNotes(notes.GetAllNotes()));
        SetGameVar("met-gamers", true);
        // Numbers follow the order of discovery and not of the document: "second" is found first
        // and gets 1, then "first" gets 2. Asked once more, there is nothing new.
        Assert.Equal("second=pamphlet:1", DescribeNotes(notes.GetNewNotes()));
        SetGameVar("met-joseph", true);
        Assert.Equal("first=notebook:2", DescribeNotes(notes.GetNewNotes()));
        Assert.Equal("", DescribeNotes(notes.GetNewNotes()));
        // Saved before LoadNotes begins the act again, since the numbers are expected to come back
        // from the save.
        GlobalPersistentState.saveGame.Commit();
        Assert.Equal("second=pamphlet:1 first=notebook:2", DescribeNotes(LoadNotes(Act.ActOne).GetAllNotes()));
    }

    [Fact]
    public void InvalidNoteNumberIsReplaced()
    {
        var notes = LoadNotes(Act.ActOne);
        SetGameVar("none:note-lens", "notebook:many");
        // The stored value has no readable number, so the note counts as new and gets the one
        // after the last, 6 + 1 = 7.
        SetGameVar("none:note-last", 6);
        Assert.Equal("first=notebook:7", DescribeNotes(notes.GetNewNotes()));
    }

    [Fact]
    public void NotesOfLaterActsAreHiddenInEarlierActs()
    {
        var notes = LoadNotes(Act.CallsFromTheRiver);
        Assert.Equal("late=notebook:1", DescribeNotes(notes.GetNewNotes()));
        GameStateManager.main.currentAct = Act.ActTwo;
        // The note was already found, but its minimum act now lies ahead, so it is in neither
        // list.
        Assert.Equal("", DescribeNotes(notes.GetAllNotes()) + DescribeNotes(notes.GetNewNotes()));
    }

    [Fact]
    public void RestartingActForgetsOnlyItsOwnNotes()
    {
        Begin(Act.ActTwo);
        ZiruvodoData.Load(true);
        ApplyVariableChange("one:picked-up-d20=true,two:met-tove=true");
        static IEnumerable<string> GetNoteIds() => ZiruvodoData.main.GetAllNotes().Select(note => note.id);
        Assert.Equal(["lens", "die", "minute"], GetNoteIds());
        // The variable is reset before the act is cleared, so the note about the die can't be
        // found again at once.
        SetGameVar("one:picked-up-d20", false);
        ZiruvodoData.ClearAct("one");
        Assert.Equal(["lens", "minute"], GetNoteIds());
    }

    [Theory]
    [InlineData(Act.ActOne, "two|three|four")]
    [InlineData(Act.ActTwo, "three|four")]
    [InlineData(Act.ActThree, "four")]
    public void RestartedActHidesNotesOfLaterActs(Act act, string laterActs)
    {
        Begin(act);
        ZiruvodoData.Load(true);
        // Selects the notes whose condition names a variable of a later act, such as "three:".
        var laterNotes = ZiruvodoData.main.notes.FindAll(note => Regex.IsMatch(note.condition, $@"\b({laterActs}):"));
        // Without any such note, the last check would pass without testing anything.
        Assert.NotEmpty(laterNotes);
        // Marks the notes as found, as if the player had been in the later acts before the
        // restart.
        foreach (var note in laterNotes) SetGameVar(note.gamevar, "notebook:1");
        Assert.Equal("", DescribeNotes(ZiruvodoData.main.GetAllNotes().Intersect(laterNotes)));
    }

    [Theory]
    [InlineData(Act.ActTwo, "two:bureau-shown-up", "two:met-duvo", "ferry-road")]
    [InlineData(Act.ActThree, "three:lower-room-ruvod-gave-vexel-directions", "three:underworld-visited", "underneath")]
    public void DirectionsAreNotAddedAfterVisit(Act act, string directionsVariable, string visitedVariable, string noteId)
    {
        // Begins the act anew on each call, so the two checks below don't influence each other.
        // The second shows that the directions alone are enough, and that it is the visit which
        // hides the note.
        bool Finds(params string[] happened)
        {
            Begin(act);
            ZiruvodoData.Load(true);
            foreach (string variable in happened) SetGameVar(variable, true);
            return ZiruvodoData.main.GetAllNotes().Exists(note => note.id == noteId);
        }
        Assert.False(Finds(directionsVariable, visitedVariable));
        Assert.True(Finds(directionsVariable));
    }

    [Fact]
    public void AllNotesAppearInDebugMode()
    {
        Begin();
        ZiruvodoData.Load(true);
        ZiruvodoUtility.debug = true;
        // In this mode neither condition nor act matters. The switch is static, so it is turned
        // off again for other tests.
        Assert.Equal(ZiruvodoData.main.notes.Count, ZiruvodoData.main.GetNewNotes().Count);
        ZiruvodoUtility.debug = false;
    }
}
