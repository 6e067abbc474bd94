/*
 * Tests the documents viewer in its Classic style: how notes are laid out on the pages of the
 * notebook, how pages turn, how documents are selected, and whether the game goes on after random
 * input. A test usually enters a scene, replaces the notes with its own, opens the viewer through
 * ZiruvodoUtility and lets game time pass before it looks at the result. Viewer, notes and input
 * devices are shared static state, so the order of input and waiting matters. Waits let a movement
 * finish, and shorter ones leave it unfinished on purpose.
 */
using Clv;
using Clv.UI;
using Ziruvodo;
using Ziruvodo.Classic;
using Ziruvodo.Data;

namespace Tests.Documents;

/// <summary>The documents viewer in the Classic style.</summary>
public class ClassicViewerTests : PlayerStage
{
    /// <summary>
    /// Ids of the notes that OpenNotebook creates, numbered from 1 in this order.
    /// RandomInputLeavesOneFolioOpen picks an index below 5, so there must be at least five.
    /// </summary>
    static readonly string[] variables = ["lens", "harbour", "die", "chairs", "airplane"];

    /// <summary>
    /// The style is chosen before a test enters its scene, so the viewer that appears there is the
    /// Classic one.
    /// </summary>
    public ClassicViewerTests() => GameSettings.main.epoch = Epoch.Classic;

    public override void Dispose()
    {
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Properties instead of fields, so each use reads the present viewer. They work only after a
    /// scene with the viewer was entered.
    /// </summary>
    static ZiruvodoViewer Viewer => ZiruvodoViewer.main;
    static Book Notebook => (Book)Viewer.lookup["notebook"];

    static void Enter(string notes)
    {
        // The scene comes first and the notes second, so that the test's notes replace those that
        // were in use before. The argument is inserted as it is, and must be well-formed XML.
        Assert.True(Stage.Enter("TabGallery"));
        ZiruvodoData.main = ZiruvodoData.Parse(new TextAsset("Notes", $"<notes>{notes}</notes>"));
        Stage.Play(0.5f);
    }

    /// <summary>Opens the notebook with five notes on three folios. The first note is behind the cover.</summary>
    static void OpenNotebook()
    {
        // The condition negates a variable that is not set here, so all five notes are available
        // at once.
        Enter(string.Concat(variables.Select((v, i) => $"<note id='{v}' gamevar='none:note-{v}' condition='!none:nil'><text>Number {i + 1}.</text></note>")));
        ZiruvodoUtility.viewer.ViewDocument("notebook");
        Stage.Play(2);
    }

    // ---- note layout

    static string CreateLines(int count) => string.Join('\n', Enumerable.Repeat("x", count));

    /// <summary>Returns the first letter and line of each text on the pages: "|a0 b2 / c0|" are two folios.</summary>
    static string DescribePages()
    {
        // Folios without notes are left out. An empty side of the others gives an empty string, as
        // in "d0|".
        var folios = Notebook.folios.Where(f => f.notes.Count > 0);
        return string.Join(" / ", folios.Select(f => $"{DescribeSide(f.left, f.textLeft)}|{DescribeSide(f.right, f.textRight)}"));

        // Leaves out the side's own basis text and blank texts. The line is the number of line
        // breaks before the first letter: "\n\n\nb" becomes "b3". The results are sorted as
        // strings, so their order doesn't depend on the order of the nodes.
        static string DescribeSide(Node side, TextMeta basis) => string.Join(' ', side.GetAllInChildren<BitmapText>()
            .Where(t => t != basis.render && t.text.Trim() != "").Select(t => $"{t.text.Trim()[0]}{t.text.TakeWhile(c => c == '\n').Count()}").Order());
    }

    [Theory]
    // one page for each note, starting behind the cover
    [InlineData("<text>a</text>", "<text>b</text>", "<text>c</text>", "|a0 / b0|c0")]
    // blocks of a note follow each other
    [InlineData("<text>a\na</text><text>b</text><text>c</text>", "", "", "|a0 b3 c5")]
    // blocks with a vertical position, a caret or a side
    [InlineData("<text vertical='middle'>a\na\na\na</text>", "<text vertical='bottom'>b\nb</text>", "<text caret='4,2'>c</text>", "|a10 / b22|c2")]
    [InlineData("<text>a</text>", "<text side='right'>b</text><text side='left'>c</text>", "<text>d</text>", "|a0 / c0|b0 / d0|")]
    // blocks that don't fit are on the next page
    [InlineData("<text>{20}</text><text>b\nb\nb\nb</text><text>{23}</text><text>c</text>", "", "", "|x0 / b0|x0 / c0|")]
    public void NoteBlocksAppearOnExpectedPagesAndLines(string first, string second, string third, string pages)
    {
        // Attributes accept only constants, so {20} and {23} stand for that many lines and are
        // replaced here. Empty texts create no note at all, as an empty note could take up a page.
        string CreateNote(string id, string texts) => texts == "" ? "" : $"<note id='{id}' gamevar='none:note-{id}' condition='!none:nil'>{texts.Replace("{20}", CreateLines(20)).Replace("{23}", CreateLines(23))}</note>";
        Enter(CreateNote("lens", first) + CreateNote("die", second) + CreateNote("chairs", third));
        ZiruvodoUtility.viewer.Open();
        Stage.Play(0.5f);
        // The expected lines depend on this height. Checked first, a different page height is
        // reported as such and not as a wrong layout.
        Assert.Equal(24, Notebook.maxLines);
        Assert.Equal(pages, DescribePages());
    }

    /// <summary>Only the line breaks change. The notes stay the same, and the book stays open at the same one.</summary>
    [Fact]
    public void NarrowerScreenWrapsNotesIntoShorterLines()
    {
        // The first note takes the page behind the cover, so the long one is on the left side of
        // the next folio, where Read looks for it.
        Enter("<note id='lens' gamevar='none:note-lens' condition='!none:nil'><text>a</text></note><note id='die' gamevar='none:note-die' condition='!none:nil'><text>It was on the floor for a winter, showing a number to nobody, or to the cat, who had other things to count.</text></note>");
        ZiruvodoUtility.viewer.ViewNote("die");
        Stage.Play(2);
        // Single throws if no text or more than one begins with "It", so both readings are surely
        // of this note.
        string Read() => Notebook.current.left.GetAllInChildren<BitmapText>().Select(t => t.text).Single(t => t.StartsWith("It"));
        string wide = Read();
        Devices.Display.Resize(400, 900);
        Stage.Play(1);
        string narrow = Read();
        Assert.True(narrow.Split('\n').Length > wide.Split('\n').Length, narrow);
        // Without line breaks both texts must be equal, so no word or space is lost or doubled by
        // wrapping.
        Assert.Equal(wide.Replace("\n", ""), narrow.Replace("\n", ""));
        Assert.Equal(["lens", "die"], Notebook.folios.SelectMany(f => f.notes).Select(n => n.id));
    }

    /// <summary>These pages contain the end of one note and the start of the next. They stay open after a change of the screen size, and after the book was closed.</summary>
    [Fact]
    public void BookKeepsPageSharedByTwoNotes()
    {
        // The first block has 20 lines, and with an empty line and 9 more it would need 30 of the
        // 24. So the second block moves to the left page of the next folio, and the second note
        // starts on the right page beside it.
        Enter($"<note id='lens' gamevar='none:note-lens' condition='!none:nil'><text>{CreateLines(20)}</text><text>{CreateLines(9)}</text></note><note id='die' gamevar='none:note-die' condition='!none:nil'><text>Number 2.</text></note>");
        ZiruvodoUtility.viewer.ViewNote("die");
        Stage.Play(2);
        Assert.Equal(["lens", "die"], Notebook.current.notes.Select(note => note.id));
        Devices.Display.Resize(1000, 720);
        Stage.Play(1);
        // The new size may divide the notes differently, so only the note that was asked for has
        // to be on the open pages.
        Assert.Contains("die", Notebook.current.notes.Select(note => note.id));
        Viewer.Hide();
        Stage.Play(0.5f);
        ZiruvodoUtility.viewer.ViewDocument("notebook");
        Stage.Play(2);
        Assert.Contains("die", Notebook.current.notes.Select(note => note.id));
    }

    // ---- turning pages

    static void DragFinger(Vector2 from, Vector2 to, float seconds, bool settles = true)
    {
        // Positions are fractions of the screen. With equal positions this is a tap, held for the
        // given time.
        Devices.TouchDown(1, from * Screen);
        Stage.Step();
        for (float t = 0; t < seconds; t += Clock.RealDelta)
        {
            Devices.TouchMove(1, Vector2.Lerp(from, to, t / seconds) * Screen);
            Stage.Step();
        }
        // The loop ends before or at the full time, so the finger is put on its exact end point
        // and gets one step there before it is lifted.
        Devices.TouchMove(1, to * Screen);
        Stage.Step();
        Devices.TouchUp(1);
        // Without settling, only 0.02 seconds pass, so the next input arrives while the page is
        // still moving.
        Stage.Play(settles ? 1 : 0.02f);
    }

    /// <summary>A tap turns the page, and so does a drag to the other side. After a drag that is too short, the page stays.</summary>
    [Theory]
    [InlineData(0.4f, 0.4f, 0.03f, -1)]
    [InlineData(0.4f, 0.4f, 0.15f, -1)]
    [InlineData(0.35f, 0.65f, 0.5f, -1)]
    [InlineData(0.65f, 0.4f, 0.5f, 1)]
    [InlineData(0.35f, 0.36f, 0.8f, 0)]
    public void TouchTurnsPageUnlessDragIsTooShort(float from, float to, float seconds, int expectedStep)
    {
        OpenNotebook();
        // This folio has a neighbour on both sides, which the expected steps need: from 0.65 to
        // 0.4 leads forwards to 3, and a tap at 0.4 back to 1. Moving by only 0.01 in 0.8 seconds
        // counts neither as a tap nor as a turn, and stays at 2.
        Notebook.GotoFolioAtIndex(2);
        Stage.Play(1);
        // The first touch only switches from the mouse to touch input.
        DragFinger(new(0.5f, 0.99f), new(0.5f, 0.98f), 0.5f);
        Assert.True(Viewer.viewing);
        DragFinger(new(from, 0.5f), new(to, 0.5f), seconds);
        // State 0 means that no page is moving. Cursor and current folio are compared separately,
        // since both have to follow the turn.
        Assert.Equal((2 + expectedStep, 0), (Notebook.cursor, Notebook.state));
        Assert.Equal(Notebook.folios[2 + expectedStep], Notebook.current);
    }

    /// <summary>The viewer closes during a drag. When it opens again, no page is turning.</summary>
    [Fact]
    public void ClosingViewerEndsPageDrag()
    {
        OpenNotebook();
        DragFinger(new(0.5f, 0.99f), new(0.5f, 0.98f), 0.5f);
        Devices.TouchDown(1, new Vector2(0.65f, 0.5f) * Screen);
        Stage.Play(0.2f);
        Devices.TouchMove(1, new Vector2(0.6f, 0.5f) * Screen);
        Stage.Play(0.2f);
        // Makes sure that a page is really turning. Otherwise the viewer would close on a resting
        // book, and the test would prove nothing.
        Assert.NotEqual(0, Notebook.state);
        Viewer.Hide();
        Stage.Step();
        // The finger is lifted while the viewer is hidden, so the book can't count on seeing the
        // release to end its drag.
        Devices.TouchUp(1);
        Stage.Play(0.5f);
        ZiruvodoUtility.viewer.Open();
        Stage.Play(1);
        Assert.Equal((0, false), (Notebook.state, Notebook.drag));
    }

    [Fact]
    public void TouchSelectsOpensAndScrollsDocuments()
    {
        OpenNotebook();
        GameStateManager.SetGameVar("one:left-gas-station", true);
        Viewer.Escape();
        Viewer.Escape();
        Stage.Play(1);
        ZiruvodoUtility.viewer.Open();
        Stage.Play(1);
        DragFinger(new(0.5f, 0.99f), new(0.5f, 0.98f), 0.5f);
        DragFinger(new(0.9f, 0.5f), new(0.9f, 0.5f), 0.03f);
        Assert.Equal("pamphlet", Viewer.current.id);
        DragFinger(new(0.5f, 0.5f), new(0.5f, 0.5f), 0.03f);
        Assert.True(Viewer.viewing);
        DragFinger(new(0.02f, 0.5f), new(0.02f, 0.5f), 0.03f);
        // A document can be put down while the viewer stays: a tap at the left edge ends viewing,
        // and the documents remain visible.
        Assert.True(!Viewer.viewing && Viewer.visible);
        // A drag to the right goes back by one document, from the pamphlet to the notebook.
        DragFinger(new(0.3f, 0.9f), new(0.6f, 0.9f), 0.15f);
        Assert.Equal("notebook", Viewer.current.id);
        DragFinger(new(0.5f, 0.95f), new(0.5f, 0.95f), 0.03f);
        Stage.Play(0.5f);
        // Closing must also end the pause, or the game would stand still without a window.
        Assert.False(Viewer.visible || GameStateManager.paused);
    }

    /// <summary>Gives random input, often before the previous movement has ended. At the end one folio is open, and it is the current one.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void RandomInputLeavesOneFolioOpen(int seed)
    {
        OpenNotebook();
        // The seed fixes the whole sequence of inputs and waits, so a failure can be repeated with
        // the same number.
        var random = new Random(seed);
        for (int i = 0; i < 400; i++)
        {
            switch (random.Next(10))
            {
                case 0: Notebook.Next(); break;
                case 1: Notebook.Prev(); break;
                // Next(2) is 0 or 1, so the direction is -1 or 1 and never 0.
                case 2: Notebook.FlipStart(random.Next(2) * 2 - 1); break;
                case 3: Notebook.FlipCommit(); break;
                case 4: Notebook.FlipRevert(); break;
                case 5: Viewer.Escape(); break;
                case 6: ZiruvodoUtility.viewer.ViewNote(variables[random.Next(5)]); break;
                case 7: Viewer.Inspect(); break;
                case 8: ZiruvodoUtility.viewer.Toggle(); break;
                default: DragFinger(new(random.NextSingle(), 0.5f), new(random.NextSingle(), 0.5f), random.NextSingle() / 4, false); break;
            }
            // The product of two random numbers favours short waits: on average 0.25 * 0.6 = 0.15
            // seconds, always below 0.6. Many inputs therefore meet a page that is still moving.
            Stage.Play(random.NextSingle() * random.NextSingle() * 0.6f);
        }
        // The last inputs may have closed the viewer or left a page half turned. Both are settled
        // before the book is judged.
        if (!Viewer.visible) ZiruvodoUtility.viewer.Open();
        Notebook.FlipRevert();
        Stage.Play(2);
        Assert.Equal((0, Notebook.folios[Notebook.cursor]), (Notebook.state, Notebook.current));
        // An open folio lies at depth 0. The list must contain the current folio and no second
        // one, which a turn that was interrupted could leave behind.
        Assert.Equal([Notebook.current], Notebook.folios.Where(f => f.node.LocalPosition.Z == 0));
        ZiruvodoUtility.viewer.Close();
        Stage.Play(1);
        // Closing has to release everything the viewer held: pause, stick, escape key and its own
        // nodes.
        Assert.False(GameStateManager.paused || Stick.locked || InputManager.main.escaped || Viewer.allTransform.IsActive);
    }

    [Fact]
    public void BookWithOnlyCoverIgnoresPageTurns()
    {
        OpenNotebook();
        // Puts the notebook down first, so it isn't open at one of the folios that are removed
        // next.
        Viewer.Escape();
        Stage.Play(1);
        // Only the cover at index 0 remains, so there is no folio to turn to in either direction.
        Notebook.folios.RemoveRange(1, Notebook.folios.Count - 1);
        Notebook.Next();
        Notebook.Prev();
        Stage.Play(1);
        Assert.Equal((Notebook.cover, 0), (Notebook.current, Notebook.state));
        Assert.Equal(0, Notebook.progress, 0.001f);
    }

    // ---- selection

    /// <summary>The save contains no document, an unknown one, or one that is not available.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("moon")]
    [InlineData("die")]
    public void FirstDocumentIsSelectedIfSavedDocumentIsUnavailable(string savedDocument)
    {
        Enter("");
        GameStateManager.SetGameVar("none:ephemera", savedDocument);
        // Toggle returns whether the viewer is open afterwards: true here, and false for the
        // second call below.
        Assert.True(ZiruvodoUtility.viewer.Toggle());
        Stage.Play(1);
        Assert.Equal("card", Viewer.current.id);
        Assert.Equal(0.5f, Viewer.current.node.Position.X, 0.01f);
        Assert.False(ZiruvodoUtility.viewer.Toggle());
        Stage.Play(1);
        Assert.False(GameStateManager.paused);
    }

    [Fact]
    public void BothStylesHaveSameDocuments()
    {
        Enter("");
        var classic = Templates.Create("_Ziruvodo_Classic").GetAllInChildren<Ephemeron>().Select(d => (d.id, d.condition));
        // A missing condition is null in the Modern documents and an empty string in the Classic
        // ones, so null is converted before the comparison. The order of the documents has to be
        // the same too.
        var modern = Templates.Create("_Ziruvodo_Modern").GetAllInChildren<Ziruvodo.Modern.ZiruvodoDocument>().Select(d => (d.documentName, d.documentCondition ?? ""));
        Assert.Equal(modern, classic);
    }

    [Fact]
    public void TapRollsDieOnce()
    {
        Enter("");
        // Makes the die available. Without this variable, the test above treats "die" as a
        // document that can't be selected.
        GameStateManager.SetGameVar("one:picked-up-d20", true);
        ZiruvodoUtility.viewer.ViewDocument("die");
        Stage.Play(2);
        Assert.True(Viewer.viewing);
        var die = Viewer.current.node.GetInChildren<D20>();
        var rolls = new List<int>();
        for (int i = 0; i < 3; i++)
        {
            // Equal seeds give equal numbers. The test draws the first number itself, then seeds
            // again, so the tap must draw the same one. If one tap rolled twice, the die would
            // show the second number, and the difference would usually not be 0. Three seeds make
            // a coincidence unlikely.
            SharedRandom.Seed(i);
            int first = SharedRandom.Range(0, 20);
            SharedRandom.Seed(i);
            Tap(Screen / 2);
            rolls.Add(die.currentSide - first);
            Stage.Play(0.5f);
        }
        Assert.Equal([0, 0, 0], rolls);
    }

    /// <summary>500 presses and keys on the road map, with documents and radio. Afterwards, all windows can be closed, and the player can move.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(6)]
    public void GameContinuesAfter500RandomInputs(int seed)
    {
        Assert.True(Stage.Enter("Overworld"));
        ZiruvodoUtility.debug = true;
        Stage.Play(0.5f);
        var random = new Random(seed);
        SharedRandom.Seed(seed);
        for (int i = 0; i < 500; i++)
        {
            switch (random.Next(12))
            {
                case 0: Press(Key.Space); break;
                case 1: Press(Key.Escape); break;
                case 2: Radio.main.ToggleWindow(); break;
                // While there is no viewer yet, the notebook is asked for, and no random number is
                // drawn. Otherwise there must be at least six documents.
                case 3: ZiruvodoUtility.viewer.ViewDocument(Viewer?.all[random.Next(6)].id ?? "notebook"); break;
                // Numbers 4 to 7 tap on a visible text, which hits buttons and links far more
                // often than a random point does. If there is no text, they go on to the default
                // case.
                case < 8 when GetTextPositions() is { Count: > 0 } words: Tap(words[random.Next(words.Count)]); break;
                default: Tap(new Vector2(random.NextSingle(), random.NextSingle()) * Screen); break;
            }
            Stage.Play(random.NextSingle() * random.NextSingle());
            // An input may have led to another scene. The remaining ones should act on the road
            // map again.
            if (Stage.SceneName != "Overworld") Stage.Enter("Overworld");
        }
        // Several windows can be open, so Escape is pressed again until none is left, but no more
        // than five times, so a window that refuses to close makes the test fail and not hang.
        for (int i = 0; i < 5 && (GameStateManager.paused || Radio.main.isWindowOpened); i++)
        {
            Press(Key.Escape);
            Stage.Play(1);
        }
        // The mask is reduced to the two layers of windows, so 0 means that neither of them is
        // present.
        Assert.Equal((0, false, false, false), (Layer.mask & (Layer.Ziruvodo | Layer.Widgets), Stick.locked, Radio.main.isWindowOpened, Viewer.visible));
        FinishConversation();
        ExpectPlayerCanMove();

        static void Press(Key key)
        {
            // The key is held for a moment, and the step after its release lets the game notice it
            // before the next press.
            Devices.GetKey(key).Set(true);
            Stage.Play(0.05f);
            Devices.GetKey(key).Set(false);
            Stage.Step();
        }
    }
}
