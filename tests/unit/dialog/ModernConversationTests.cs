/*
 * Plays whole conversations through the Modern window using simulated input devices.
 * StartConversation builds the stage, opens a conversation from an XML text and waits until it
 * accepts input. A test then presses with Click, Tap or a gamepad button, lets time pass, and
 * compares Texts, the contents of the text stack from top to bottom. The devices and DialogManager
 * are static, so the helpers look up the current conversation anew instead of keeping a reference.
 */
using Clv;
using Clv.UI.Modern;
using Walks;

namespace Tests.Dialog;

/// <summary>Conversations in the Modern style, with a mouse, a finger or a gamepad.</summary>
public class ModernConversationTests : ConversationStage
{
    /// <summary>
    /// Null once no conversation is active. Texts and FindElement would then throw, so tests check
    /// dialogRunning after the end.
    /// </summary>
    static ModernConversation Conversation => (ModernConversation)DialogManager.main.activeConversations.FirstOrDefault();
    static IEnumerable<string> Texts => Conversation.textStack.elements.Select(element => element.inputText);
    /// <summary>
    /// Finds the first element containing the text, with case respected, so "There" does not match
    /// "Here.". It throws if nothing matches.
    /// </summary>
    static TextStackElement FindElement(string text) => Conversation.textStack.elements.First(element => element.inputText.Contains(text));

    void StartConversation(string document, Action<FocalPoint> setFocalPoint = null)
    {
        BeginConversation(null, () =>
        {
            new Node("Camera") { tag = "MainCamera" }.Add<Camera>();
            new Node("Input").Add<InputManager>();
        });
        // The mouse is parked in a corner and the stage runs briefly, so the pointer rests on no
        // option when the window opens.
        Devices.Mouse.Position = new Vector2(5, 5);
        Stage.Play(0.1f);
        var config = new DialogWindowConfig();
        // The focal point must be filled in before ConfigureWindow receives the config.
        setFocalPoint?.Invoke(config.modern.focalPoint);
        DialogManager.main.Conversation(new TextAsset("Test", document)).ConfigureWindow(config);
        WaitUntilReady();
    }

    static void WaitUntilReady()
    {
        // Stops after 600 frames so that a stuck conversation cannot hang the test; the assertion
        // that follows then fails instead. If the conversation has ended, the comparison of null
        // with false is false and the loop ends at once.
        for (int frame = 0; frame < 600 && Conversation?.readyForUserInput == false; frame++) Stage.Step();
    }

    /// <summary>Presses the mouse button, waits, moves the mouse, and releases the button.</summary>
    static void Click(Vector2 pixel, float seconds = 0.1f, float move = 0)
    {
        // The pointer gets a frame at its new place before the button goes down, so the press
        // begins there. Movement happens while the button is held, which makes it a drag. The
        // frames after the release let the window handle it.
        Devices.Mouse.Position = pixel;
        Stage.Step();
        Devices.Mouse.Left.Set(true);
        Stage.Play(seconds);
        Devices.Mouse.Position += new Vector2(move, 0);
        Stage.Step();
        Devices.Mouse.Left.Set(false);
        Stage.Step();
        Stage.Step();
    }

    static void Tap(Vector2 pixel)
    {
        Devices.TouchDown(1, pixel);
        Stage.Play(0.1f);
        Devices.TouchUp(1);
        Stage.Play(0.1f);
    }

    static Vector2 GetCentre(TextStackElement element)
    {
        // Corners 0 and 2 lie diagonally opposite, so their mean is the centre: (0, 0) and (200,
        // 100) give (100, 50). The result is converted to pixels because the devices work in
        // those.
        var corners = element.rectTransform.WorldCorners;
        return Canvas.ToPixel(Clv.Vector.ToVector2((corners[0] + corners[2]) / 2));
    }

    [Fact]
    public void OnlyShortClickWithoutMovementContinues()
    {
        StartConversation("<c><scene name='intro' nextScene='end'><line speaker='Joseph'>One.</line><line>Two.</line></scene></c>");
        Assert.Equal(["<b>JOSEPH: </b>One.", Dingbats.WithFontTag(Dingbats.More)], Texts);
        // A drag of 30 pixels and then a hold of 0.8 seconds must both leave the conversation
        // waiting. The third click, with the default 0.1 seconds and no movement, is accepted.
        Click(new Vector2(9, 9), move: 30);
        Assert.True(Conversation.readyForUserInput);
        Click(new Vector2(9, 9), seconds: 0.8f);
        Assert.True(Conversation.readyForUserInput);
        Click(new Vector2(9, 9));
        Assert.False(Conversation.readyForUserInput);
        WaitUntilReady();
        Assert.Equal(["<b>JOSEPH: </b>One.", "Two.", Dingbats.WithFontTag(Dingbats.Dismiss)], Texts);
        // A line already read is dimmed once the next one appears.
        Assert.True(FindElement("One").alpha < 1);
        Click(new Vector2(9, 9));
        // Gives the closing time to finish, since the window and its layer must be gone too.
        Stage.Play(3);
        Assert.False(DialogManager.main.dialogRunning);
        Assert.Null(DialogWindow.GetInstance());
        Assert.False(Clv.UI.Layer.IsPresent(Clv.UI.Layer.Dialog));
    }

    [Fact]
    public void ChosenOptionStaysAndOthersDisappear()
    {
        StartConversation("""
            <c><scene name="intro"><line>Well?</line>
              <option goto="a" variableChange="lamp-given=true">Take the lamp.</option>
              <option goto="a">Leave it.<insertedText>You leave it.</insertedText></option></scene>
            <scene name="a" nextScene="end"><line>So be it.</line></scene></c>
            """);
        Assert.Equal(["Well?", "Take the lamp.", "Leave it."], Texts);
        // The unchosen option leaves the stack, while the chosen one stays above the next line.
        Click(GetCentre(FindElement("Take")));
        WaitUntilReady();
        Assert.Equal(["Well?", "Take the lamp.", "So be it.", Dingbats.WithFontTag(Dingbats.Dismiss)], Texts);
        Assert.True(GameStateManager.GetGameVar("lamp-given").ToBoolean());
    }

    [Fact]
    public void ChosenOptionKeepsOfferedText()
    {
        StartConversation("""
            <c><scene name="intro"><line>Well?</line>
              <option goto="a" variableChange="d20-side=+1"><center>Throw ${d20-side}{if}[!lamp-given] in the dark{end}.</center></option></scene>
            <scene name="a" nextScene="end"><line>So be it.</line></scene></c>
            """);
        // Must be read before the click, because choosing adds 1 to d20-side. If the stack
        // evaluated the text again, the number would be one higher than the one offered.
        string offered = $"<align=center>Throw {GameStateManager.GetGameVar("d20-side")} in the dark.</align>";
        Assert.Contains(offered, Texts);
        Click(GetCentre(FindElement("Throw")));
        WaitUntilReady();
        Assert.Equal(["Well?", offered, "So be it.", Dingbats.WithFontTag(Dingbats.Dismiss)], Texts);
    }

    [Fact]
    public void TouchContinuesAndChoosesOptionsAndLinks()
    {
        StartConversation("""
            <c><scene name="intro"><line>One.</line><line>Well?</line><option goto="a">Here.</option><option goto="b">There.</option></scene>
            <scene name="a"><line>Not here.</line></scene><scene name="b"><line><hyperlink scene="c">There it is.</hyperlink></line></scene>
            <scene name="c" nextScene="end"><line>Good.</line></scene></c>
            """);
        Tap(new Vector2(9, 9));
        WaitUntilReady();
        Tap(GetCentre(FindElement("There")));
        WaitUntilReady();
        // The link is only part of an element, so its place is looked up by its text on the
        // screen. Value throws if that text is not visible.
        Tap(ScreenContent.FindText("There it is.").Value);
        WaitUntilReady();
        Assert.Contains("Good.", Texts);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void RepeatedPressesChooseNoUnreadOption(bool byFinger)
    {
        StartConversation("""
            <c><scene name="intro"><line>One.</line><line>Well?</line><option goto="a">Here.</option><option goto="a">There.</option></scene>
            <scene name="a"><line>So be it.</line></scene></c>
            """);
        // The position is kept because the button vanishes after the first press. Later presses
        // land on the same pixel, where an option may have appeared.
        var prompt = GetCentre(FindElement(Dingbats.More));
        Press();
        WaitUntilReady();
        // Two presses directly after the options become ready must be ignored, so the stack is
        // unchanged a second later.
        Press();
        Press();
        Stage.Play(1);
        Assert.Equal(["One.", "Well?", "Here.", "There."], Texts);
        // By now the player has had time to read the option that appeared there.
        Press();
        WaitUntilReady();
        Assert.Contains("So be it.", Texts);

        void Press()
        {
            if (byFinger) Tap(prompt);
            else Click(prompt);
        }
    }

    [Fact]
    public void InsertedTextReplacesChosenOption()
    {
        StartConversation("""
            <c><scene name="intro"><line>Well?</line><option goto="a">Take it.</option>
              <option goto="a">Leave it.<insertedText>You leave it.</insertedText></option></scene>
            <scene name="a" nextScene="end"><line>So be it.</line></scene></c>
            """);
        Click(GetCentre(FindElement("Leave")));
        WaitUntilReady();
        // The inserted text takes the place of "Leave it.", and the other option is gone.
        Assert.Equal(["Well?", "You leave it.", "So be it.", Dingbats.WithFontTag(Dingbats.Dismiss)], Texts);
    }

    [Fact]
    public void GamepadContinuesButNeedsSelectionToChoose()
    {
        StartConversation("""
            <c><scene name="intro"><line>One.</line><line>Two.</line>
              <option goto="a">Here.</option><option goto="a">There.</option></scene>
            <scene name="a"><line>It is <hyperlink scene="end">left</hyperlink> or <hyperlink scene="b">right</hyperlink>.</line></scene>
            <scene name="b" nextScene="end"><line>Right.</line></scene></c>
            """);
        // Connected after the start, so the conversation has to accept a gamepad that appears
        // midway. Dispose removes it again.
        Devices.Gamepad = new GamepadState();
        Press(GamepadButton.South);
        // The last line and its options come together, with no "More" button between them.
        Assert.Equal(["One.", "Two.", "Here.", "There."], Texts);
        // Nothing has been selected yet, so this press must choose nothing and "Here." stays.
        Press(GamepadButton.South);
        Assert.Contains("Here.", Texts);
        Press(GamepadButton.Down);
        Press(GamepadButton.South);
        // Index 2 held "Here." until now. Finding "There." there shows both that the second option
        // was chosen and that the first was removed.
        Assert.Equal("There.", Conversation.textStack.elements[2].inputText);
        // Two steps to the right reach the second link, which leads to scene b. The first link
        // would have ended the conversation.
        Press(GamepadButton.Right);
        Press(GamepadButton.Right);
        Press(GamepadButton.South);
        Assert.Contains("Right.", Texts);
        Press(GamepadButton.South);
        Assert.False(DialogManager.main.dialogRunning);

        static void Press(GamepadButton button)
        {
            Devices.Gamepad[button].Set(true);
            Stage.Step();
            Devices.Gamepad[button].Set(false);
            // Two seconds cover the change to the next text as well as any delay before input is
            // accepted.
            Stage.Play(2);
        }
    }

    // Waiting for a link that is not shown would block the conversation.
    [Theory]
    [InlineData("a <if condition='nil'><hyperlink scene='b'>door</hyperlink></if>.", null)]
    [InlineData("a <hyperlink scene='b'><if condition='nil'>door</if></hyperlink>.", null)]
    [InlineData("a <hyperlink scene='b'>green\ndoor</hyperlink>.", "b")]
    [InlineData("a <hyperlink kind='exit' scene='b' lit='yes'><i>door</i></hyperlink>.", "b")]
    public void ConversationWaitsOnlyForVisibleLinks(string line, string expectedLink)
    {
        StartConversation($"<c><scene name='intro' nextScene='b'><line>{line}</line></scene><scene name='b' nextScene='end'><line>b</line></scene></c>");
        // Where the condition hides the link or its whole text, no link manager may exist, so the
        // expression gives null. A line break or formatting within the link, or extra attributes
        // on it, must not hide it.
        Assert.Equal(expectedLink, Conversation.textStack.elements[0].linkManager?.links[0].linkId);
        // The two ways to go on exclude each other: a visible link replaces the "More" button, and
        // without one the button must be there.
        Assert.Equal(expectedLink == null, Texts.Contains(Dingbats.WithFontTag(Dingbats.More)));
    }

    [Fact]
    public void WindowGrowsWithinOneSecond()
    {
        StartConversation("<c><scene name='intro' nextScene='end'><line>One.</line><line>Two,\nwhich\ntakes\nmore\nroom\nthan\nthe\nfirst.</line></scene></c>");
        // Measured before the click, as the panel grows for the second text. Eight lines instead
        // of one must add over 100 units, and the animation must be over after one second.
        float height = Conversation.window.panelSize.Y;
        Click(new Vector2(9, 9));
        Stage.Play(1);
        Assert.False(Conversation.window.animateLayoutChange);
        Assert.True(Conversation.window.panelSize.Y > height + 100);
    }

    [Fact]
    public void ConversationCanContinueDuringZoom()
    {
        StartConversation("<c><scene name='intro' nextScene='end'><line>One.</line><line>Two,\nwhich\ntakes\nmore\nroom.</line></scene></c>", point => point.target = CreatePerson(0, 1.2f));
        // Holding the right button over text does not zoom, but holding it away from the text
        // halves the scale, which brings the view closer.
        Look(GetCentre(FindElement("One.")));
        Assert.Equal(1, Viewbox.main.scale);
        Look(new Vector2(9, 9));
        // The last argument is a number of decimal places here, not a tolerance.
        Assert.Equal(0.5f, Viewbox.main.scale, 2);
        Click(new Vector2(9, 9));
        // Look left the right button down, so the zoom must outlast both the click and the arrival
        // of the next text.
        Stage.Play(4);
        Assert.Contains(Texts, text => text.StartsWith("Two"));
        Assert.Equal(0.5f, Viewbox.main.scale, 2);
        Devices.Mouse.Right.Set(false);
        Stage.Play(4);
        Assert.Equal(1, Viewbox.main.scale);
        // Nothing of the closer view's offset is left.
        Assert.Equal(Vector2.Zero, Viewbox.main.offset);

        // Releases the button first so that the press counts as a new one at the new place, and
        // leaves it held on return.
        static void Look(Vector2 pixel)
        {
            Devices.Mouse.Right.Set(false);
            Devices.Mouse.Position = pixel;
            Stage.Step();
            Devices.Mouse.Right.Set(true);
            Stage.Play(1.5f);
        }
    }

    [Fact]
    public void PinchBesideWindowZooms()
    {
        StartConversation("<c><scene name='intro' nextScene='end'><line>One.</line></scene></c>");
        Devices.TouchDown(1, new Vector2(60, 60));
        Stage.Step();
        Devices.TouchDown(2, new Vector2(90, 60));
        // The first finger stays at x = 60 while the second moves from 90 to 230, so their
        // distance grows from 30 to 170 pixels in small steps. Spreading the fingers lowers the
        // scale.
        for (int x = 90; x < 240; x += 10)
        {
            Devices.TouchMove(2, new Vector2(x, 60));
            Stage.Step();
        }
        Assert.InRange(Viewbox.main.scale, 0.3f, 0.95f);
        Devices.TouchUp(1);
        Devices.TouchUp(2);
        Stage.Play(4);
        Assert.Equal(1, Viewbox.main.scale);
        // A pinch must not count as a tap, which would have dismissed this single line.
        Assert.Contains("One.", Texts);
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(720, 1280)]
    public void LongOptionsCoverNeitherSpeaker(int width, int height)
    {
        Devices.Display.Resize(width, height);
        // Three options of five sentences make the window tall enough to threaten the people in
        // view.
        string answer = $"<option goto='a'>{string.Concat(Enumerable.Repeat("It is a long way to the lake. ", 5))}</option>";
        FocalPoint focus = null;
        StartConversation($"<c><scene name='intro'><line>Well?</line>{answer}{answer}{answer}</scene></c>", point =>
        {
            point.target = CreatePerson(-0.5f, 1.2f);
            point.alsoInView = CreatePerson(0.5f, 1.8f);
            // Keeps the focal point that the config uses, so its two people can be measured after
            // the view has settled.
            focus = point;
        });
        Stage.Play(4);
        // The top of each person must lie between 100 and the panel's edge, with one unit allowed
        // for rounding.
        foreach (var person in (Node[])[focus.target, focus.alsoInView]) Assert.InRange(Frame.GetOrCreate(person).GetCanvasRect().Top, 100, Conversation.window.panelRect.Y + 1);
    }

    static Node CreatePerson(float x, float height)
    {
        // Places people of any height on the same floor at y = -1: a height of 1.2 gives a centre
        // of -0.4, and 1.8 gives -0.1. The collider gives the person a size that can be framed.
        var person = new Node("Person") { LocalPosition = new Vector3(x, height / 2 - 1, 8) };
        ((BoxCollider)person.Add<BoxCollider>()).size = new Vector3(0.5f, height, 0.3f);
        return person;
    }

    public override void Dispose()
    {
        // The device is static and would otherwise stay connected for later tests. It is removed
        // before gamepad control is switched off and the stage is taken down.
        Devices.Gamepad = null;
        if (Gamepad.enabled) Gamepad.Disable();
        base.Dispose();
        GC.SuppressFinalize(this);
    }
}
