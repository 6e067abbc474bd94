/*
 * Runs a TextArea frame by frame on the test stage and compares its line text, the link under each
 * column and the chosen answers with expected values. Open has to come first in a test, because it
 * creates the area and the camera, screen manager and input nodes. A test then writes or queues
 * text, steps or plays the stage so that the area updates, and reads the result. Pointer, gamepad,
 * layer and text size settings are static, so some tests put them back at the end.
 */
using Clv;

namespace Tests.UI;

/// <summary>Typing, committing, removing and wrapping a column of text, and choosing its links.</summary>
public class TextAreaTests : ConversationStage
{
    TextArea area;

    /// <summary>
    /// Width counts columns and height counts lines. Both are set before Empty, and one frame is
    /// run so that a test starts from an updated area.
    /// </summary>
    void Open(int width = 10, int height = 4)
    {
        BeginConversation(addComponents: () =>
        {
            new Node("Camera") { tag = "MainCamera" }.Add<Camera>();
            // The index counts from the end of the stage's nodes and is read just after the camera
            // node is made. Creating another node before this line would put the ScreenManager
            // elsewhere.
            Stage.Nodes[^2].Add<ScreenManager>();
            new Node("Input").Add<InputManager>();
        });
        area = new Node("Text") { LocalPosition = new Vector3(0.25f, 0.25f, 0) }.Add<TextArea>();
        (area.width, area.height) = (width, height);
        area.Empty();
        Stage.Step();
    }

    /// <summary>
    /// A slash in an expected string is a line break. Tags stay in the text, so a link split by
    /// wrapping shows its tags on both lines.
    /// </summary>
    string Lines => string.Join("/", area.lines.Select(l => l.text));
    /// <summary>
    /// Gives one character per column: the last one of the link's attribute, or a dot where there
    /// is no link. Both "b" and "*b" therefore read as b.
    /// </summary>
    static string GetLinksPerColumn(TextArea.Line line) => string.Concat(line.attrs.Select(a => a?[^1] ?? '.'));

    void FinishTyping()
    {
        // The limit of 2000 frames lets a text that never finishes fail at a later assertion
        // instead of hanging the run.
        for (int frame = 0; frame < 2000 && area.busy; frame++) Stage.Step();
        Stage.Play(1);
    }

    /// <summary>
    /// In the first case two wide letters fill four columns, x takes one without a link, and the
    /// last wide letter takes two, which leaves three of the ten. In the Thai case the vowel and
    /// tone marks add no column, so two consonants give "aa" and the third gives "b".
    /// </summary>
    [Theory]
    [InlineData("<link=a>日本</link>x<link=b>語</link>", "aaaa.bb...")]
    [InlineData("<link=a>ที่นี่</link><link=b>ค</link>", "aab.......")]
    public void WideLettersTakeTwoColumnsAndMarksNone(string text, string expectedLinks)
    {
        Open();
        area.Write(text);
        Stage.Step();
        Assert.Equal(expectedLinks, GetLinksPerColumn(area.lines[0]));
        // The last glyph is drawn in a cell of its link.
        var mesh = area.meta.mesh;
        // Finds the rightmost glyph start and converts it to columns. The cast below drops the
        // fraction, so any position inside a cell counts as that cell, such as column 5 in the
        // first case.
        float left = mesh.Glyphs.Max(l => mesh.mesh.Positions[l.Vertex].X) * 10 / area.glyph.X;
        Assert.Equal('b', expectedLinks[(int)left]);
    }

    [Fact]
    public void TextIsTypedLetterByLetterAndFasterWhilePressed()
    {
        Open(30);
        area.Queue("Hi. There it is, and so on.");
        Stage.Step();
        Assert.Equal("H", Lines);
        Stage.Play(0.1f);
        Assert.Equal("Hi.", Lines);
        // The pause after a full stop outlasts these 0.2 seconds, so no letter is added until the
        // next step.
        Stage.Play(0.2f);
        Assert.Equal("Hi.", Lines);
        Stage.Play(0.1f);
        Assert.StartsWith("Hi. T", Lines);
        // An enabled SystemUI layer halts typing: a whole second adds nothing. It has to be
        // disabled again before the pressed part below can type.
        Clv.UI.Layer.Enable(Clv.UI.Layer.SystemUI);
        string typedBefore = Lines;
        Stage.Play(1);
        Assert.Equal(typedBefore, Lines);
        Clv.UI.Layer.Disable(Clv.UI.Layer.SystemUI);
        // While pressed, the rest of the sentence appears within 0.15 seconds, pause at the comma
        // included.
        area.press = true;
        Stage.Play(0.15f);
        Assert.Equal("Hi. There it is, and so on.", Lines);
        Assert.Equal(1 * area.glyph.Y / View.height, area.size.Y, 1e-5f);
    }

    [Fact]
    public void ClearRemovesOnlyUncommittedText()
    {
        Open();
        area.Queue("<b>Joseph:</b> Well?");
        FinishTyping();
        area.Commit();
        Assert.Equal("<b>Joseph:</b> /Well?", Lines);
        // Writing and clearing the same text repeatedly shows that Clear restores lines, links and
        // offset completely, since leftovers would change the next round.
        for (int i = 0; i < 3; i++)
        {
            area.Write(" <link=a>Yes</link>, no, <link=*b>who asks?</link>");
            // "Well? Yes," fills exactly ten columns, so the space after the comma hangs past the
            // last one. Replace turns that space into a bar to make it visible in the expected
            // text.
            Assert.Equal("<b>Joseph:</b> /Well? <link=a>Yes</link>,|/no, <link=*b>who </link>/<link=*b>asks?</link>", Lines.Replace(", /", ",|/"));
            // An attribute that starts with an asterisk claims whole lines. Its words begin at
            // column 4 of the third line, yet all ten columns there and on the next line belong to
            // it, while the plain link covers just its three letters.
            Assert.Equal(["..........", "......aaa.", "bbbbbbbbbb", "bbbbbbbbbb"], area.lines.Select(GetLinksPerColumn));
            area.Clear();
            // The offset is 5 because the committed "Well?" ends after five columns, where the
            // next text continues.
            Assert.Equal(("<b>Joseph:</b> /Well?", 0, 5), (Lines, area.links.Count, area.offset));
        }
        area.Commit();
        area.Write("!");
        Assert.Equal("<b>Joseph:</b> /Well?!", Lines);
        // A long word may exceed the last column.
        area.Write("\nUnaccustomed");
        // The word has 12 letters in a width of 10 and stays in one piece. Committing it puts the
        // offset beyond the last column, and Clear must still return to that point.
        area.Commit();
        area.Write("<link=a>?</link>");
        area.Clear();
        Assert.EndsWith("/Unaccustomed", Lines);
    }

    [Fact]
    public void MixedScriptsAlignToColumns()
    {
        Open();
        area.Write("<link=a>กี่</link>.<link=b>語x</link>.<link=c>e\u0301</link>");
        Assert.Equal("a.bbb.c...", GetLinksPerColumn(area.line));
        // The drawn width has to equal the seven counted columns, or presses would miss the
        // letters they point at.
        Assert.Equal(new Vector2(7, 1) * area.glyph, area.meta.mesh.Measure(TextUtils.StripAllTags(area.line.text)));
    }

    [Fact]
    public void ReflowContinuesTyping()
    {
        const string CommittedText = "It <i>gets dark</i> early.\n", TypedText = "<b>And nobody</b> drives <link=road>down that road</link> x";
        Open(40);
        area.Queue(CommittedText + TypedText);
        FinishTyping();
        string whole = Lines;
        // Typing is interrupted after 0, 3, 6 and so on up to 39 frames, so that the reflow falls
        // inside plain words, tags and the link.
        for (int letters = 0; letters < 40; letters += 3)
        {
            area.width = 11;
            area.Empty();
            area.Queue(CommittedText);
            FinishTyping();
            area.Commit();
            area.Queue(TypedText);
            for (int i = 0; i < letters; i++) Stage.Step();
            // Line breaks are removed because those made at width 11 vanish at width 40, where the
            // 34 letters of TypedText fit on one line.
            var (typed, links) = (area.printer.ToString().Replace("\n", ""), area.links.Count);
            area.width = 40;
            area.reflow = true;
            // A known wait is set just before the reflow. Finding less than 1 after the frame
            // shows that the countdown went on and was not started afresh.
            float wait = area.printer.wait = 1;
            Stage.Step();
            Assert.StartsWith(TextUtils.StripAllTags(typed), TextUtils.StripAllTags(area.printer.ToString()));
            Assert.Equal(links, area.links.Count);
            Assert.True(area.printer.wait < wait);
            FinishTyping();
            Assert.Equal(whole, Lines);
        }
        // With a larger text size, the lines still break at the same places.
        TextSettings.Rescale(0);
        Stage.Step();
        var initialGlyphSize = area.glyph;
        TextSettings.Rescale(2);
        Stage.Step();
        // The area must now be wider than 40 columns of the old glyph size: it grows with the
        // letters and keeps its number of columns.
        Assert.True(area.glyph.X > initialGlyphSize.X && area.size.X > initialGlyphSize.X * 40 / View.width);
        Assert.Equal(whole, Lines);
        TextSettings.Rescale(0);
    }

    // ---- links

    Vector2 GetCellPosition(int column, int line) => new(
        Devices.Display.Width * area.node.Position.X + area.glyph.X * (column + 0.5f),
        Devices.Display.Height * area.node.Position.Y + area.glyph.Y * (area.scroll + area.height - line - 0.5f));

    /// <summary>
    /// Presses at one point and releases at another. Delta is set by hand with each move, because
    /// assigning Position alone does not report a movement.
    /// </summary>
    static void Click(Vector2 from, Vector2 to)
    {
        Devices.Mouse.Position = from;
        Devices.Mouse.Delta = Vector2.One;
        Stage.Step();
        Stage.Step();
        Devices.Mouse.Left.Set(true);
        Stage.Step();
        Stage.Step();
        Devices.Mouse.Position = to;
        Devices.Mouse.Delta = Vector2.One;
        Stage.Step();
        Devices.Mouse.Left.Set(false);
        Stage.Step();
    }

    [Fact]
    public void LinkIsChosenWhenPressedAndReleasedOnIt()
    {
        Open(20, 6);
        area.Queue("<link=*0>Yes.</link>\n<link=*1>I have to think about it.</link>\n<link=a>A</link> or <link=b>B</link>");
        FinishTyping();
        Assert.Equal(["*0", "*1", "a", "b"], area.links.Select(l => l.attr));
        // The press is on the first option and the release on the second, so neither is chosen.
        Click(GetCellPosition(2, 0), GetCellPosition(2, 1));
        Assert.Null(area.Response());
        // Options accept presses on their whole lines, and a single letter at the very end can be pressed as well.
        foreach (var (column, line, answer) in new[] { (18, 0, "*0"), (19, 1, "*1"), (19, 2, "*1"), (0, 3, "a"), (2, 3, null), (5, 3, "b"), (6, 3, null) })
        {
            Click(GetCellPosition(column, line), GetCellPosition(column, line));
            // Reading the answer also consumes it, so the second call returns null.
            Assert.Equal(answer, area.Response());
            Assert.Null(area.Response());
        }
        // An answer that was not read yet must disappear together with the cleared text.
        Click(GetCellPosition(5, 3), GetCellPosition(5, 3));
        area.Clear();
        Assert.Null(area.Response());
    }

    [Fact]
    public void GamepadSelectsLinksAndScrollsText()
    {
        Open(20, 3);
        Devices.Gamepad = new GamepadState();
        InputManager.device = InputManager.Device.Gamepad;
        Stage.Step();
        Gamepad.Add(area);
        area.Queue(string.Join('\n', Enumerable.Range(0, 5).Select(i => $"<link=a{i}>Answer {i}</link> <link=b{i}>B</link>")));
        area.OnGamepadAction();
        FinishTyping();
        string GetSelectedLink() => area.selected?.attr;
        string MoveSelection(float x, float y)
        {
            area.OnGamepadSelect(new Vector2(x, y));
            Stage.Step();
            return GetSelectedLink();
        }
        // Five lines in three rows leave answers 2 to 4 in view, and the selection starts at the
        // first link of the top visible line.
        Assert.Equal("a2", GetSelectedLink());
        // The moves run from left to right and each starts where the last one ended. Going up from
        // a2 reaches b1, the last link of the line above, and going up again reaches a1.
        Assert.Equal(["b2", "a2", "b1", "a1"], [MoveSelection(1, 0), MoveSelection(-1, 0), MoveSelection(0, 1), MoveSelection(0, 1)]);
        Stage.Play(0.5f);
        Assert.Equal((1, 1f), (area.scroll, area.scroll_f));
        area.Reflow();
        Stage.Play(0.5f);
        // The step from a1 to b1 also shows that the selection survived the reflow.
        area.OnGamepadCycle(1);
        Assert.Equal("b1", GetSelectedLink());
        // The hint follows the selection. It disappears when the text loses the gamepad.
        Assert.True(Hint.current.Exists());
        area.OnGamepadAction();
        Assert.Equal("b1", area.Response());
        // A player who has scrolled back far has to scroll down to the links first.
        area.Write(string.Concat(Enumerable.Repeat("\n", 9)) + "<link=end>End</link>");
        Stage.Play(1);
        for (int i = 0; i < 9; i++) area.OnGamepadScroll(Vector2.UnitY);
        // At this scroll position the new link is outside the three visible rows, so moving down
        // selects nothing.
        area.scroll = 6;
        Stage.Play(1);
        Assert.Null(MoveSelection(0, -1));
        // Down scrolls and returns false once it can go no further, so the body stays empty.
        while (area.Down()) { }
        Stage.Play(1);
        Assert.Equal("end", MoveSelection(0, -1));
        Gamepad.Remove(area);
        Assert.False(Hint.current.Exists());
    }

    [Theory]
    [InlineData("<link=*0>Yes.</link>\n<link=*1>No.</link>", null, "*0")]
    [InlineData("<link=*more>...</link>", "*more", null)]
    public void FirstGamepadPressChoosesLinkOnlyIfThereIsNoOther(string text, string firstAnswer, string secondAnswer)
    {
        Open(20, 3);
        var pad = Devices.Gamepad = new GamepadState();
        Gamepad.Add(area);
        area.Write(text);
        Devices.Mouse.Delta = Vector2.One;
        Stage.Play(1);
        // Array elements are evaluated in order, so the first entry is the first press. With two
        // options that press answers nothing and the second returns "*0". A lone link answers at
        // once.
        Assert.Equal([firstAnswer, secondAnswer], [Press(), Press()]);

        // Holds the button for one frame, waits a second and reads the answer. Clearing after an
        // answer leaves no link for the next press.
        string Press()
        {
            pad[GamepadButton.South].Set(true);
            Stage.Step();
            pad[GamepadButton.South].Set(false);
            Stage.Play(1);
            string answer = area.Response();
            if (answer != null) area.Clear();
            return answer;
        }
    }

    /// <summary>A button that is still held when the player takes the mouse must not speed up the text for ever.</summary>
    [Fact]
    public void FastTypingEndsWhenMouseReplacesGamepad()
    {
        Open(20, 3);
        var pad = Devices.Gamepad = new GamepadState();
        // The button is already down when the area receives the gamepad, so it is released and
        // pressed again to give the area a press of its own.
        pad[GamepadButton.East].Set(true);
        Stage.Step();
        Gamepad.Add(area);
        area.Queue("It gets dark early, and nobody drives.");
        Stage.Step();
        pad[GamepadButton.East].Set(false);
        Stage.Step();
        pad[GamepadButton.East].Set(true);
        Stage.Step();
        Assert.True(area.press);
        Devices.Mouse.Delta = Vector2.One;
        Stage.Step();
        // The button goes up only after the mouse has moved, when the gamepad is no longer the
        // device in use.
        pad[GamepadButton.East].Set(false);
        Stage.Play(0.1f);
        Assert.False(area.press);
        Devices.Gamepad = null;
    }
}
