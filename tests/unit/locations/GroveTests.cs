/*
 * Tests the grove, where two conversations run side by side and one of them has the focus, along
 * with its music and its lantern. StartTwoConversations builds a stage with a modern window for
 * each side, and the focus tests then act through events, mouse clicks or gamepad calls and read
 * the result from Focused. The classic look is tested in the real scene, because its cards and
 * texts have to fit together there. The music and lantern tests need no dialog and only place
 * their own component on the stage.
 */
using Clv;
using Clv.UI.Modern;

namespace Tests.Locations;

public class GroveTests : ConversationStage
{
    /// <summary>
    /// Filled in with "Left" or "Right", so the texts on the two sides can be told apart. The two
    /// lines give a click something to continue to.
    /// </summary>
    const string ConversationXml = "<c><scene name='intro'><line>{0} one.</line><line>{0} two.</line><option goto='end'>{0} three.</option></scene></c>";

    static GroveDialogManager Grove => GroveDialogManager.main;
    static ModernGroveConversation Left => (ModernGroveConversation)Grove.leftConversation;
    static ModernGroveConversation Right => (ModernGroveConversation)Grove.rightConversation;
    /// <summary>
    /// Names the impossible case "both" as well, so that a failed comparison shows what went wrong.
    /// </summary>
    static string Focused => (Left.IsFocused, Right.IsFocused) switch { (true, false) => "left", (false, true) => "right", (false, false) => "nobody", _ => "both" };

    void StartTwoConversations()
    {
        BeginConversation(null, () =>
        {
            // The last node on the stage is the one with the state manager only until another node
            // is created, so this has to come first.
            Stage.Nodes[^1].Get<GameStateManager>().currentAct = GameStateManager.Act.ActFour;
            new Node("Camera") { tag = "MainCamera" }.Add<Camera>();
            new Node("Input").Add<InputManager>();
            var conversations = new Node("Talks");
            var windows = new Node("Windows", conversations).Add<GroveUI_Modern>();
            conversations.Add(new GroveDialogManager
            {
                leftConversationXml = new TextAsset("Left", string.Format(ConversationXml, "Left")), rightConversationXml = new TextAsset("Right", string.Format(ConversationXml, "Right")), uiModern = windows,
            });
        });
        // Has to be set before BeginDialog, which starts both conversations at once.
        DialogManager.main.allowSimultaneousConversations = true;
        Stage.Play(0.1f);
        Grove.BeginDialog();
        Stage.Play(4);
    }

    /// <summary>
    /// End is a coroutine, so this returns before the conversation is over, and callers must let
    /// time pass.
    /// </summary>
    static void EndConversation(BaseConversation conversation) => conversation.StartCoroutine(conversation.End(false));

    /// <summary>"left" and "right" end that conversation. Everything else is an event, which takes effect after half a second.</summary>
    [Theory]
    [InlineData("", "left")]
    [InlineData("disable-focus-left", "right")]
    [InlineData("disable-focus-right", "left")]
    [InlineData("disable-focus-left enable-focus-left", "right")]
    [InlineData("disable-focus-left disable-focus-right", "right")]
    [InlineData("left", "right")]
    [InlineData("disable-focus-right left", "right")]
    [InlineData("right disable-focus-left", "left")]
    [InlineData("left disable-focus-right", "right")]
    [InlineData("left right", "nobody")]
    [InlineData("disable-focus-right left right enable-focus-left", "nobody")]
    public void OneConversationHasFocusUntilBothEnd(string steps, string focused)
    {
        StartTwoConversations();
        // Removing empty entries turns "" into no steps at all, which checks the focus at the
        // start.
        foreach (string step in steps.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (step is "left" or "right") EndConversation(step == "left" ? Left : Right);
            else
            {
                // An event must change nothing within 0.4 seconds. Together with the 0.3 seconds
                // below, 0.7 have passed before the next step, so the delay of half a second is
                // over by then.
                string previousFocus = Focused;
                EventManager.TriggerEvent(step);
                Stage.Play(0.4f);
                Assert.Equal(previousFocus, Focused);
            }
            Stage.Play(0.3f);
        }
        // A disabled side loses the focus only if the other can take it. After "disable-focus-left
        // disable-focus-right" the focus has moved right and stays there, and after
        // "disable-focus-right left" the right side gets it although it is disabled, as the only
        // one left. Enabling a side again does not bring the focus back.
        Assert.Equal(focused, Focused);
    }

    [Fact]
    public void DialogEndsWhenBothConversationsHaveEnded()
    {
        StartTwoConversations();
        int completed = 0;
        EventManager.AddEventListener("grove-conversation-complete", () => completed++);
        EndConversation(Right);
        Stage.Play(2);
        // One ended conversation is not enough: the dialog keeps running, both windows stay, and
        // the event has not been sent.
        Assert.Equal((0, true, 2), (completed, Grove.running, DialogWindow.GetAllInstances().Count));
        EndConversation(Left);
        Stage.Play(2);
        Assert.Equal((1, false, 0), (completed, Grove.running, DialogWindow.GetAllInstances().Count));
        Assert.False(DialogManager.main.dialogRunning);
        Assert.True(GameStateManager.CheckCondition("four:riverworld-show-log-grove-disembarked"));
    }

    /// <summary>A click on the conversation without focus moves the focus there, but does not continue the conversation.</summary>
    [Fact]
    public void ClickOnOtherWindowOnlyMovesFocus()
    {
        StartTwoConversations();
        int initialCount = Right.textStack.elements.Count;
        Click(0.75f);
        Assert.Equal(("right", initialCount), (Focused, Right.textStack.elements.Count));
        // The later sibling is drawn on top, so the focused window has to come last.
        Assert.True(Left.window.node.SiblingIndex < Right.window.node.SiblingIndex);
        Assert.True(Left.textStack.canvasGroup.alpha < 0.3f && Right.textStack.canvasGroup.alpha == 1);
        Click(0.75f);
        // The first text fades once a newer one follows, which shows that the conversation has
        // moved on.
        Assert.True(Right.textStack.elements[0].alpha < 1, "A click on the focused conversation does not continue it");
        Click(0.25f);
        Assert.Equal("left", Focused);
        // The click on the left only moved the focus, so the first text there is still at full
        // strength.
        Assert.Equal(1, Left.textStack.elements[0].alpha);

        static void Click(float x)
        {
            Devices.Mouse.Position = new Vector2(x, 0.8f) * new Vector2(Devices.Display.Width, Devices.Display.Height);
            // One step with the pointer in place but the button up, so that the press is seen at
            // the new position.
            Stage.Step();
            Devices.Mouse.Left.Set(true);
            Stage.Play(0.1f);
            Devices.Mouse.Left.Set(false);
            Stage.Play(2);
        }
    }

    [Fact]
    public void GamepadControlsFocusedConversation()
    {
        StartTwoConversations();
        Assert.Same(Grove.uiModern, Gamepad.context);
        // Calls the handlers directly instead of using a device. The direction is slightly
        // slanted, and its horizontal part has to decide.
        Grove.uiModern.OnGamepadSelect(new Vector2(1, 0.2f));
        Assert.Equal("right", Focused);
        Stage.Play(1);
        Grove.uiModern.OnGamepadAction();
        Stage.Play(2);
        Assert.True(Right.textStack.elements[0].alpha < 1);
        Assert.Equal(1, Left.textStack.elements[0].alpha);
        Grove.uiModern.OnGamepadSelect(new Vector2(-1, 0));
        Assert.Equal("left", Focused);
    }

    /// <summary>The last size is the first one again, so the number of columns has to return.</summary>
    [Fact]
    public void ClassicTextsStayOnTheirCardsAfterResolutionChanges()
    {
        GameSettings.main.epoch = Epoch.Classic;
        // The settings object is shared beyond this test, so the epoch must return to modern even
        // if an assertion fails.
        try
        {
            Assert.True(Stage.Enter("Grove"));
            // The pointer is on the left, so the left conversation has the focus.
            Cursor.position = Touches.position = default;
            Stage.Play(5);
            int columns = Grove.uiClassic.columns;
            foreach (var (width, height) in new[] { (1280, 720), (720, 1280), (1920, 1080), (1280, 720) })
            {
                Devices.Display.Resize(width, height);
                GraphicsManager.PostResolutionChange();
                Stage.Play(2);
                var (left, right) = (GetCardBounds("Left"), GetCardBounds("Right"));
                var (first, second) = (GetTextBounds(Grove.leftConversation), GetTextBounds(Grove.rightConversation));
                // Both texts must lie within their cards, and everything within 0 and 1
                // horizontally. The cards themselves may overlap, since the left edge of the right
                // card is not compared with the left card, but the right text has to stay clear of
                // the left card.
                Assert.True(0 <= left.X && left.X < first.X && first.Right < left.Right && left.Right < second.X && right.X < second.X && second.Right < right.Right && right.Right <= 1, $"{width}: {left} {first}, {right} {second}");
                Assert.True(left.Y < first.Y && first.Top < left.Top && left.Top < 1 && right.Y < second.Y && second.Top < right.Top && right.Top < 1, $"{height}: {left} {first}, {right} {second}");
                // The focused card lies a little higher.
                Assert.True(left.Top > right.Top);
                Assert.Equal((1, 0.5f), (GetTextArea(Grove.leftConversation).secondaryOpacityFactor, GetTextArea(Grove.rightConversation).secondaryOpacityFactor));
            }
            // Compared only after the loop, because the sizes in between may lead to a different
            // number of columns.
            Assert.Equal(columns, Grove.uiClassic.columns);
        }
        finally
        {
            GameSettings.main.epoch = Epoch.Modern;
        }

        static Rect GetCardBounds(string side)
        {
            var box = Grove.uiClassic.node.Find($"Aspect/{side}/{side}Box").Get<Renderer>().Bounds;
            // Drops the depth, since only the place on the screen plane matters here.
            return Rect.Between(new Vector2(box.Min.X, box.Min.Y), new Vector2(box.Max.X, box.Max.Y));
        }
        static TextArea GetTextArea(BaseConversation conversation) => ((ClassicGroveConversation)conversation).area;
        static Rect GetTextBounds(BaseConversation conversation) => new(GetTextArea(conversation).node.Position.X, GetTextArea(conversation).node.Position.Y, GetTextArea(conversation).size.X, GetTextArea(conversation).size.Y);
    }

    /// <summary>Volumes of the tracks in this order: Duvo's past and present, Cate's past and present.</summary>
    [Theory]
    [InlineData("play-music", "0 0 0 1")]
    [InlineData("play-music duvo-music-then", "1 0.13 0.13 1")]
    [InlineData("play-music duvo-music-then duvo-music-now", "0.13 1 0.13 1")]
    [InlineData("play-music cate-music-then", "0.13 1 1 0.13")]
    [InlineData("play-music duvo-music-then end-music", "0 0 0 0")]
    public void MusicEventsSetTrackVolumes(string events, string volumes)
    {
        BeginConversation(null, () =>
        {
            new Node("Audio").Add<AudioManager>();
            new Node("Music").Add<GroveMusic>();
        });
        Stage.Step();
        foreach (string name in events.Split(' '))
        {
            EventManager.TriggerEvent(name);
            Stage.Play(5);
        }
        // The final fade takes far longer than the changes between tracks, so the 5 seconds above
        // do not cover it.
        if (events.EndsWith("end-music")) Stage.Play(46);
        var music = GroveMusic.main;
        // After the first change, one track of each character is at 1 and the other at 0.13. With
        // "play-music cate-music-then" Cate's past rises to 1 and her present falls to 0.13, while
        // Duvo's present is heard at 1. The invariant format keeps the decimal point whatever the
        // culture of the machine.
        Assert.Equal(volumes, FormattableString.Invariant($"{music.duvoThen.volume:0.##} {music.duvoNow.volume:0.##} {music.cateThen.volume:0.##} {music.cateNow.volume:0.##}"));
    }

    /// <summary>At rest the lantern hangs straight; while the hand moves, it lags behind.</summary>
    [Fact]
    public void LampLagsBehindMovingHand()
    {
        Node hand = null, node = null;
        BeginConversation(null, () =>
        {
            hand = new Node("Hand") { Position = new Vector3(0, 1, 0) };
            node = new Node("Lamp");
            var wobble = new Node("Wobble", node);
            // The character is disabled, so it serves as a reference only and leaves the hand to
            // the test.
            node.Add(new GroveLamp { character = (CharacterManager)hand.Add(new CharacterManager { enabled = false }), wrist = hand, wobble = wobble, root = new Node("Root", wobble) });
        });
        Stage.Play(1);
        Assert.Equal(1, node.Up.Y, 0.001f);
        // Moves the hand by 1 metre in 20 steps, as a single jump would not show the lag during a
        // movement.
        for (int i = 0; i < 20; i++)
        {
            hand.Position += new Vector3(0.05f, 0, 0);
            Stage.Step();
        }
        // The top leans in the direction of the movement, so the lantern below trails behind the
        // hand.
        Assert.True(node.Up.X > 0.1f, $"{node.Up}");
        Stage.Play(6);
        Assert.Equal(1, node.Up.Y, 0.001f);
    }
}
