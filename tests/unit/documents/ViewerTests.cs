/*
 * Tests the documents viewer in its Modern style, and below it the die and the map of the mine on
 * their own. The viewer tests enter a scene, replace the notes, open a document and send mouse or
 * touch input, then look at the state of the book, the camera or the texts on the screen. Game
 * time advances only through Stage, so each wait decides whether the next input meets a resting or
 * a moving page. The die and the map are created from templates and driven by variables and direct
 * calls.
 */
using Clv;
using Clv.UI;
using Clv.UI.Modern;
using Walks;
using Ziruvodo;
using Ziruvodo.Data;
using Ziruvodo.Modern;

namespace Tests.Documents;

public class ViewerTests : PlayerStage
{
    /// <summary>
    /// Ids of the notes in OpenNotebook, which takes the first ones of them, so it can create five
    /// at most.
    /// </summary>
    static readonly string[] variables = ["lens", "harbour", "die", "chairs", "airplane"];

    static ZiruvodoViewer Viewer => ZiruvodoViewer.main;
    static Book Notebook => (Book)Viewer.documentsByName["notebook"];

    /// <summary>Opens the notebook with this number of notes.</summary>
    static void OpenNotebook(int notes, string language = "english")
    {
        // Set before the scene is entered and the book is opened, so that the pages are laid out
        // for this language.
        GameSettings.main.language = language;
        Assert.True(Stage.Enter("TabGallery"));
        ZiruvodoData.main = ZiruvodoData.Parse(new TextAsset("Notes",
            $"<notes>{string.Concat(variables.Take(notes).Select((v, i) => $"<note id='{v}' gamevar='none:note-{v}' condition='!none:nil'><text>Number {i + 1}.</text></note>"))}</notes>"));
        Stage.Play(0.5f);
        ZiruvodoUtility.viewer.ViewDocument("notebook");
        Stage.Play(1.5f);
    }

    /// <summary>From the first page to the last, each note appears once, in the reading direction of the language.</summary>
    [Theory]
    [InlineData("english")]
    [InlineData("arabic")]
    public void EveryNoteAppearsOnceInReadingOrder(string language)
    {
        // Starts at 0: a notebook without notes must also have a first and a last folio, or the
        // loops below would not end.
        for (int count = 0; count <= variables.Length; count++)
        {
            OpenNotebook(count, language);
            while (!Notebook.folioCurrent.isFirst) Turn(Notebook.Previous);
            var read = new List<int>();
            while (true)
            {
                // A text that isn't on the screen has no position and is left out, so only the
                // open pages are read.
                var visibleTexts = Enumerable.Range(1, variables.Length).Select(n => (n, position: ScreenContent.FindText($"Number {n}."))).Where(s => s.position != null);
                // Arabic is read from right to left, so the sign of the position is reversed. Of
                // two texts at 300 and 700, the one at 700 comes first.
                read.AddRange(visibleTexts.OrderBy(s => language == "arabic" ? -s.position.Value.X : s.position.Value.X).Select(s => s.n));
                // Checked after reading, so that the last folio is read as well.
                if (Notebook.folioCurrent.isLast) break;
                Turn(Notebook.Next);
            }
            // Equal to 1, 2 and so on up to the count, the list can have no gap, no repetition and
            // no wrong order.
            Assert.Equal(Enumerable.Range(1, count), read);
        }

        static void Turn(Action page)
        {
            page();
            Stage.Play(0.4f);
        }
    }

    [Fact]
    public void TapBesideBookClosesBookWhilePageTurns()
    {
        OpenNotebook(5);
        Tap(new Vector2(0.3f, 0.5f) * Screen);
        // No time is played after the tap, so the page is still turning when the next tap follows.
        Assert.True(Notebook.isFlipInProgress);
        Tap(new Vector2(0.95f, 0.5f) * Screen);
        Stage.Play(1);
        // The first tap beside the book only puts it down, closed at its cover. It takes another
        // one to close the viewer.
        Assert.True(Notebook.folioCurrent.isCover && !Viewer.isInspectingDocument && Viewer.isOpened);
        Tap(new Vector2(0.95f, 0.95f) * Screen);
        Stage.Play(1);
        Assert.False(Viewer.isOpened || GameStateManager.paused || Viewer.contentObject.IsActive);
    }

    [Fact]
    public void ClosingViewerEndsPageDrag()
    {
        OpenNotebook(5);
        int initialFolio = Notebook.folioCurrent.index;
        Devices.Mouse.Position = new Vector2(0.3f, 0.5f) * Screen;
        Stage.Step();
        Devices.Mouse.Left.Set(true);
        Stage.Play(0.3f);
        // The fake mouse keeps movement and position apart, so both are set by hand and have to
        // agree.
        Devices.Mouse.Delta = new Vector2(0.2f, 0) * Screen;
        Devices.Mouse.Position += Devices.Mouse.Delta;
        Stage.Play(0.5f);
        // The page must be somewhere between its two ends, or closing the viewer would not
        // interrupt anything.
        Assert.InRange(Notebook.flipProgressCurrent, 0.1f, 0.9f);
        Viewer.Close();
        Stage.Play(0.5f);
        // Released while the viewer is closed, so the end of the drag has to come from closing and
        // not from the button.
        Devices.Mouse.Left.Set(false);
        Stage.Play(0.5f);
        Viewer.Open();
        // Too short for a page to finish turning, so a turn that had survived would still be
        // noticed.
        Stage.Play(0.1f);
        Assert.False(Notebook.isFlipInProgress);
        Assert.Equal(initialFolio, Notebook.folioCurrent.index);
    }

    [Fact]
    public void NewNoteAppearsWhenBookIsOpenedAgain()
    {
        OpenNotebook(1);
        Viewer.Close();
        Stage.Play(0.5f);
        // The viewer already exists and has shown the notebook without this note, so it has to lay
        // out the pages again.
        ZiruvodoData.main.notes.AddRange(ZiruvodoData.Parse(new TextAsset("More", "<notes><note id='new' gamevar='none:note-dog' condition='one:dog-asked'><text>New.</text></note></notes>")).notes);
        GameStateManager.SetGameVar("one:dog-asked", true);
        // The note is available now, but nothing may show it before the book is opened.
        Assert.Null(ScreenContent.FindText("New."));
        Viewer.ViewNote("new");
        Stage.Play(1.5f);
        Assert.NotNull(ScreenContent.FindText("New."));
    }

    /// <summary>A heavier font weight while the book is at a distance would need more lines, and move the last note to another page.</summary>
    [Fact]
    public void BookOpensAtPageOfLastNote()
    {
        Assert.True(Stage.Enter("TabGallery"));
        string CreateNote(string id, string text) => $"<note id='{id}' gamevar='none:note-{id}' condition='!none:nil'><text>{text}</text></note>";
        // The first four notes have 60 to 63 repetitions of two words and fill several lines each.
        // "lens" is left out of them with [1..] and used for the last note, so no id appears
        // twice.
        ZiruvodoData.main = ZiruvodoData.Parse(new TextAsset("Notes",
            $"<notes>{string.Concat(variables[1..].Select((v, i) => CreateNote(v, string.Join(' ', Enumerable.Repeat("and round", 60 + i)))))}{CreateNote("lens", "The last one.")}</notes>"));
        Stage.Play(0.5f);
        ZiruvodoUtility.viewer.ViewDocument("notebook");
        Stage.Play(1.5f);
        Assert.NotNull(ScreenContent.FindText("The last one."));
    }

    [Fact]
    public void ListsKeepIndentWhenTextEffectsChange()
    {
        Assert.True(Stage.Enter("TabGallery"));
        ZiruvodoData.main = ZiruvodoData.Parse(new TextAsset("Notes", "<notes><note id='signs' document='workbook' gamevar='none:note-signs' condition='!none:nil'><text>Tick:\n- one\n- two</text></note></notes>"));
        var workbook = (Book)((ZiruvodoViewer)ZiruvodoUtility.viewer).documentsByName["workbook"];
        string initialText = workbook.fullText.ToString();
        // Splitting at two tags gives three parts, so the count is the number of parts minus one:
        // one indent for each list item.
        Assert.Equal(2, initialText.Split("<indent=").Length - 1);
        // Both changes make the texts adapt to the setting. The list must come out as before, with
        // its indents neither lost nor added twice.
        TextEffectSettings.effectsEnabled = false;
        TextEffectSettings.effectsEnabled = true;
        Assert.Equal(initialText, workbook.fullText.ToString());
    }

    /// <summary>Touches of different duration open the notebook, turn pages, zoom in and close it. The first of them follows mouse input.</summary>
    [Theory]
    [InlineData(0.02f)]
    [InlineData(0.08f)]
    [InlineData(0.2f)]
    public void TouchOpensTurnsZoomsAndClosesNotebook(float seconds)
    {
        OpenNotebook(5);
        // A mouse tap beside the book puts it down, so the first touch has to open it and also
        // take over from the mouse.
        Tap(new Vector2(0.97f, 0.5f) * Screen);
        Stage.Play(1);
        DragFinger(new(0.5f, 0.5f), new(0.5f, 0.5f));
        Assert.True(Viewer.isInspectingDocument);
        int folio = Notebook.folioCurrent.index;
        // A touch on the left page goes back by one folio, and the drag from right to left returns
        // to where the test began.
        DragFinger(new(0.3f, 0.5f), new(0.3f, 0.5f));
        Assert.Equal(folio - 1, Notebook.folioCurrent.index);
        DragFinger(new(0.7f, 0.5f), new(0.3f, 0.5f));
        Assert.Equal(folio, Notebook.folioCurrent.index);

        float size = Viewer.viewerCamera.size;
        Devices.TouchDown(1, new Vector2(0.45f, 0.5f) * Screen);
        Devices.TouchDown(2, new Vector2(0.55f, 0.5f) * Screen);
        // Two fingers move apart from 0.1 of the screen width to 0.48, at 0.26 and 0.74 in the
        // last step. A smaller camera size means a closer view.
        for (int i = 0; i < 20; i++)
        {
            Stage.Step();
            Devices.TouchMove(1, new Vector2(0.45f - i * 0.01f, 0.5f) * Screen);
            Devices.TouchMove(2, new Vector2(0.55f + i * 0.01f, 0.5f) * Screen);
        }
        Stage.Play(0.3f);
        Assert.True(Viewer.viewerCamera.size < size / 2);
        Devices.TouchUp(1);
        Devices.TouchUp(2);
        Stage.Play(2);
        // The zoom lasts only as long as the fingers are down. Neither of them may have turned a
        // page.
        Assert.Equal(size, Viewer.viewerCamera.size, 0.01f);
        Assert.Equal(folio, Notebook.folioCurrent.index);

        DragFinger(new(0.97f, 0.5f), new(0.97f, 0.5f));
        // The touch before this one put the book down, and this one below the documents closes the
        // viewer.
        DragFinger(new(0.5f, 0.97f), new(0.5f, 0.97f));
        Assert.False(Viewer.isOpened);

        void DragFinger(Vector2 from, Vector2 to)
        {
            Devices.TouchDown(1, from * Screen);
            Stage.Step();
            for (float t = 0; t < seconds; t += Clock.RealDelta)
            {
                Devices.TouchMove(1, Vector2.Lerp(from, to, t / seconds) * Screen);
                Stage.Step();
            }
            // The last movement and the release come without a step between them, so the game sees
            // both at once.
            Devices.TouchMove(1, to * Screen);
            Devices.TouchUp(1);
            Stage.Play(1);
        }
    }

    /// <summary>The point below the pointer stays in place during the zoom.</summary>
    [Fact]
    public void RightMouseButtonZoomsInAtPointer()
    {
        OpenNotebook(5);
        // Away from the centre, because a zoom towards the centre would move this point, while the
        // centre itself would stay in either case.
        var corner = new Vector2(0.65f, 0.75f);
        // Without a distance, Drag puts the pointer on this point and clicks there.
        Drag(corner, corner);
        Stage.Play(1);
        // Remembers the point in the world below the pointer, at a depth of 3, and the camera size
        // before the zoom.
        var (pointBelowPointer, size) = (Viewer.viewerCamera.ViewportToWorld(new Vector3(corner, 3)), Viewer.viewerCamera.size);
        Devices.Mouse.Right.Set(true);
        Stage.Play(1);
        Assert.Equal(size / 2, Viewer.viewerCamera.size, 0.01f);
        Assert.True(Vector3.Distance(pointBelowPointer, Viewer.viewerCamera.ViewportToWorld(new Vector3(corner, 3))) < 0.02f);
        Devices.Mouse.Right.Set(false);
        Stage.Play(2);
        Assert.True(Vector3.Distance(pointBelowPointer, Viewer.viewerCamera.ViewportToWorld(new Vector3(corner, 3))) < 0.02f);
    }

    /// <summary>After a flick, the strip stops at the next document, and does not go beyond the last one.</summary>
    [Fact]
    public void FlickSelectsNextDocumentUntilLast()
    {
        Assert.True(Stage.Enter("TabGallery"));
        GameStateManager.SetGameVar("one:left-gas-station", true);
        GameStateManager.SetGameVar("one:picked-up-d20", true);
        Stage.Play(0.5f);
        ZiruvodoUtility.viewer.Toggle();
        Stage.Play(1);
        var documentNames = new List<string>();
        // The name is noted before each flick. With three documents, the third flick finds nothing
        // beyond the die, so the fourth name is the same as the third.
        for (int i = 0; i < 4; i++)
        {
            documentNames.Add(Viewer.currentDocument.documentName);
            Drag(new Vector2(0.6f, 0.05f), new Vector2(0.45f, 0.05f), 30);
            Stage.Play(2.5f);
        }
        Assert.Equal("notebook pamphlet die die", string.Join(' ', documentNames));
        // The strip must rest exactly at the document and not between two of them.
        Assert.Equal(Viewer.currentDocument.horizontalOrigin, Viewer.horizontalTransform.LocalPosition.X, 0.01f);
        Assert.True(Viewer.isOpened && !Viewer.isInspectingDocument);
    }

    static void Drag(Vector2 from, Vector2 to, int steps = 8)
    {
        // Step -1 moves the pointer to the start with the button up, so the way there isn't part
        // of the drag. Step 0 presses at the same place, and the following ones move in equal
        // parts: with 8 steps, the fourth is halfway.
        for (int i = -1; i <= steps; i++)
        {
            var pixel = Vector2.Lerp(from, to, Math.Max(i, 0) / (float)steps) * Screen;
            // Calculated before the position changes, because it is the distance from the previous
            // one.
            Devices.Mouse.Delta = pixel - Devices.Mouse.Position;
            Devices.Mouse.Position = pixel;
            Devices.Mouse.Left.Set(i >= 0);
            Stage.Step();
        }
        Devices.Mouse.Left.Set(false);
        Stage.Step();
    }

    /// <summary>500 presses and drags on the documents and beside them. Afterwards, the viewer can be closed, and the player can move.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(6)]
    public void ViewerClosesAfter500RandomInputs(int seed)
    {
        Assert.True(Stage.Enter("Overworld"));
        ZiruvodoUtility.debug = true;
        Stage.Play(0.5f);
        var random = new Random(seed);
        SharedRandom.Seed(seed);
        for (int i = 0; i < 500; i++)
        {
            var words = GetTextPositions();
            Vector2 GetRandomPoint() => new(random.NextSingle(), random.NextSingle());
            // An earlier tap may have closed the viewer. It is opened again, so the inputs keep
            // reaching the documents.
            if (!ZiruvodoUtility.isOpened) ZiruvodoUtility.viewer.Open();
            switch (random.Next(5))
            {
                case 0: Drag(GetRandomPoint(), GetRandomPoint()); break;
                // Without visible texts this case doesn't apply, and a random point is tapped
                // instead.
                case 1 when words.Count > 0: Tap(words[random.Next(words.Count)]); break;
                default: Tap(GetRandomPoint() * Screen); break;
            }
            Stage.Play(random.NextSingle() * random.NextSingle());
            // Leaving the road map is possible too, so the scene is entered again for the next
            // input.
            if (Stage.SceneName != "Overworld") Stage.Enter("Overworld");
        }
        Viewer.Close();
        Stage.Play(1);
        // Checks the layer and not only the viewer's own state, since a layer left behind could
        // keep input from the player.
        Assert.False(Layer.IsPresent(Layer.Ziruvodo));
        FinishConversation();
        ExpectPlayerCanMove();
    }
}

/// <summary>
/// Die and map run here without the viewer, so the tests themselves make the calls that set them up
/// and keep them moving.
/// </summary>
public class DieAndMineMapTests : State.StoryStage
{
    static D20 CreateDie(string side)
    {
        Begin(addComponents: () => Stage.Find("_Managers", true).Add<InputManager>());
        // The side is stored before Init, which has to turn the die to it.
        GameStateManager.SetGameVar("one:d20-side", side);
        var die = Templates.Create("Die").GetInChildren<D20>();
        die.Init();
        return die;
    }

    /// <summary>The camera looks forwards, so the visible side faces backwards.</summary>
    static Node FindVisibleSide(D20 die) => die.sides.MinBy(side => Vector3.Dot(side.Forward, Axis.Forward));

    [Fact]
    public void DieShowsSavedSide()
    {
        // The names of the sides have three digits, so 7 is "Side_007".
        for (int side = 1; side <= 20; side++) Assert.Equal($"Side_{side:000}", FindVisibleSide(CreateDie(side.ToString())).name);
    }

    [Theory]
    [InlineData("")]
    [InlineData("0")]
    [InlineData("21")]
    [InlineData("seventeen")]
    public void InvalidSavedSideIsReplacedByShownSide(string side)
    {
        var die = CreateDie(side);
        // The variable is read again after Init: whatever side the die chose, the stored number
        // has to be the visible one.
        Assert.Equal($"Side_{GameStateManager.GetGameVar("one:d20-side").ToInteger():000}", FindVisibleSide(die).name);
    }

    [Fact]
    public void RolledDieStopsOnSavedSide()
    {
        var die = CreateDie("3");
        // Ten rolls in a row, so that each but the first starts from the side where the last one
        // ended.
        for (int roll = 0; roll < 10; roll++)
        {
            die.RollDie();
            // Long enough for the die to come to rest. UpdateWhileVisible is called by hand in
            // each step to move it.
            for (int i = 0; i < 600; i++)
            {
                Stage.Step();
                die.UpdateWhileVisible();
            }
            Assert.Equal($"Side_{GameStateManager.GetGameVar("one:d20-side").ToInteger():000}", FindVisibleSide(die).name);
        }
    }

    [Fact]
    public void MineMapShowsTramAndExploredParts()
    {
        Begin();
        var map = Templates.Create("Slip").GetInChildren<DavivurMap>();
        // The rows build on each other, because the map keeps its last location if it can't tell
        // the new one. On the turntable the rail decides, so "cd" leads to CD. Without a rail, or
        // in the unknown section "moon", the cursor stays at CD.
        foreach (var (section, rail, expectedLocation) in (ReadOnlySpan<(string, string, string)>)[("e", "", "E"), ("turntable", "cd", "CD"), ("cd", "", "CD"), ("turntable", "", "CD"), ("moon", "", "CD")])
        {
            // At most one rail is true. With an empty rail all three become false, so nothing
            // remains from the row before.
            foreach (string other in (string[])["ab", "cd", "ef"]) GameStateManager.SetGameVar($"one:davivur-mine-rail-{other}", other == rail);
            GameStateManager.SetGameVar("one:davivur-mine-section", section);
            map.Layout();
            // The cursor must have both the place and the direction of the marker for this
            // location.
            Assert.Equal(map.Find($"Cursor/Locations/{expectedLocation}").LocalPosition, map.Find("Cursor/Circlip").LocalPosition);
            Assert.Equal(map.Find($"Cursor/Locations/{expectedLocation}").LocalRotation, map.Find("Cursor/Circlip").LocalRotation);
        }
        // Checked before and after the variable is set, so it is surely the discovery that reveals
        // the spoke. Spoke_D stays hidden, which shows that only the explored part appears.
        Assert.False(map.Find("Spoke_C").IsActive);
        GameStateManager.SetGameVar("one:davivur-mine-found-recording-stage", true);
        map.Layout();
        Assert.True(map.Find("Spoke_C").IsActive && map.Find("Turntable_CD").IsActive && !map.Find("Spoke_D").IsActive);
    }
}
