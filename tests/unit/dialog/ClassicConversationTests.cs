/*
 * Plays conversations in the classic text area and checks what a press or tap does while text is
 * being typed, after a line and on options. StartConversation builds a stage with camera and
 * input, starts the dialog and waits for its first text. The other helpers find words on screen,
 * simulate the mouse or a finger there, and wait again with FinishTyping. The conversation and its
 * area are looked up anew at each access, so they can be used only while a conversation is active.
 */
using Clv;

namespace Tests.Dialog;

/// <summary>Conversations in the Classic style, with a mouse or a finger.</summary>
public class ClassicConversationTests : ConversationStage
{
    /// <summary>
    /// This is null when no conversation is active, and Area then throws, so the end of a
    /// conversation is checked through dialogRunning instead.
    /// </summary>
    static ClassicConversation Conversation => (ClassicConversation)DialogManager.main.activeConversations.FirstOrDefault();
    static TextArea Area => Conversation.area;
    /// <summary>All lines of the text area, without tags.</summary>
    static string DisplayedText => TextUtils.StripAllTags(string.Join("/", Area.lines.Select(l => l.text))).Replace(" /", "/");

    void StartConversation(string scenes)
    {
        // The cast in Conversation needs the classic kind of conversation, so the epoch is set
        // before anything begins.
        GameSettings.main.epoch = Epoch.Classic;
        BeginConversation(null, () =>
        {
            new Node("Camera") { tag = "MainCamera" }.Add<Camera>();
            new Node("Input").Add<InputManager>();
            // Counted from the end, the camera and input nodes come first, so ^3 is the node
            // created just before them. Another node added in this callback would shift the index.
            Stage.Nodes[^3].Add<ScreenManager>();
        });
        Stage.Play(0.1f);
        DialogManager.main.Conversation(new TextAsset("Test", $"<c>{scenes}</c>"));
        FinishTyping();
    }

    /// <summary>
    /// After a fixed wait, this steps until the area has been idle for 12 frames in a row. A busy
    /// frame sets the count back to 0, so a short gap in the typing does not end the wait. A
    /// conversation that has already ended counts as idle.
    /// </summary>
    static void FinishTyping()
    {
        Stage.Play(0.7f);
        for (int idleFrames = 0; idleFrames < 12; idleFrames = Conversation?.area.busy == true ? 0 : idleFrames + 1) Stage.Step();
    }

    /// <summary>
    /// The button stays down for the given time, so a test can also check a long press. The steps
    /// after the release let the interface see it before anything is read.
    /// </summary>
    static void ClickAt(Vector2 pixel, float seconds = 0.05f)
    {
        Devices.Mouse.Position = pixel;
        Devices.Mouse.Delta = Vector2.One;
        Devices.Mouse.Left.Set(true);
        Stage.Play(seconds);
        Devices.Mouse.Left.Set(false);
        Stage.Step();
        Stage.Step();
    }

    /// <summary>
    /// The finger touches for a single step, and the short wait afterwards gives the tap time to
    /// take effect.
    /// </summary>
    static void TapAt(Vector2 pixel)
    {
        Devices.TouchDown(1, pixel);
        Stage.Step();
        Devices.TouchUp(1);
        Stage.Play(0.3f);
    }

    /// <summary>Presses the given words on screen, and waits until the text that follows is typed.</summary>
    static void PressWords(string words, Action<Vector2> press = null)
    {
        (press ?? (pixel => ClickAt(pixel)))(FindWords(words));
        FinishTyping();
    }

    /// <summary>
    /// Returns the pixel at the middle of the first character of the words. The last matching line
    /// is used, because the same words can also stand further up in the history. Tags are stripped
    /// so that the column counts visible characters. Words that are not on screen give index -1,
    /// and the lookup throws.
    /// </summary>
    static Vector2 FindWords(string words)
    {
        int line = Area.lines.FindLastIndex(l => TextUtils.StripAllTags(l.text).Contains(words));
        int column = TextUtils.StripAllTags(Area.lines[line].text).IndexOf(words, StringComparison.Ordinal);
        // The node position is a fraction of the view, so multiplying by the view size gives
        // pixels.
        var origin = new Vector2(Area.node.Position.X, Area.node.Position.Y) * new Vector2(View.width, View.height);
        return origin + Area.glyph * new Vector2(column + 0.5f, Area.scroll + Area.height - line - 0.5f);
    }

    [Fact]
    public void PressContinuesAfterLineIsComplete()
    {
        StartConversation("<scene name='intro' nextScene='end'><line speaker='Joseph'>One.</line><line speaker='Joseph'>Two of them, and another one, and one more.</line><line>It rains.</line></scene>");
        // Lines are joined with a slash, so a double slash stands for an empty line between two
        // paragraphs.
        Assert.StartsWith("JOSEPH: One.//", DisplayedText);
        Assert.EndsWith("...", DisplayedText);
        // One press does one thing: while it is held, it does not skip the next line as well.
        ClickAt(new Vector2(9, 9), 4);
        Assert.Contains("/Two of them, and another one, and one more.//", DisplayedText);
        Assert.EndsWith("...", DisplayedText);
        ClickAt(new Vector2(9, 9));
        FinishTyping();
        Assert.Matches("^JOSEPH: One.//Two of them, and another one, and one more.//It rains.// +———×———$", DisplayedText);
        PressWords("×");
        Stage.Play(1);
        Assert.False(DialogManager.main.dialogRunning);
    }

    [Fact]
    public void PressWhileTypingCompletesLine()
    {
        // The line has to be long enough to be still in typing 0.1 seconds after the press that
        // starts it.
        const string Line = "It gets dark early, and nobody drives down that road. Nobody has said why. Nobody has asked.";
        StartConversation($"<scene name='intro' nextScene='end'><line>One.</line><line>{Line}</line></scene>");
        ClickAt(new Vector2(9, 9));
        Stage.Play(0.1f);
        Assert.True(Area.busy);
        ClickAt(new Vector2(400, 9), 0.7f);
        Assert.False(Area.busy);
        // The serialized history has an empty line between entries: index 0 is "One.", 1 is empty
        // and 2 is the long line.
        Assert.Equal(Line, TextUtils.StripAllTags(Area.history.Serialize()).Split('\n')[2]);
    }

    [Fact]
    public void TouchContinuesAndChoosesOptions()
    {
        StartConversation("<scene name='intro'><line>One.</line><line>Two.</line><line>Three.</line><option goto='end'>Yes.</option><option goto='end'>No.</option></scene>");
        TapAt(new Vector2(9, 9));
        FinishTyping();
        Assert.Matches("^One.//Two.// +...$", DisplayedText);
        // On the prompt itself, one tap is enough as well.
        PressWords("...", TapAt);
        Assert.Equal("One.//Two.//Three.//Yes./No.", DisplayedText);
        // While options are shown, a tap beside them must not choose one or continue.
        TapAt(new Vector2(9, 9));
        Assert.EndsWith("No.", DisplayedText);
        PressWords("No.", TapAt);
        Assert.Matches("^One.//Two.//Three.//No.// +———×———$", DisplayedText);
    }

    [Fact]
    public void ChosenOptionReplacesAllOptions()
    {
        // Translations mark possible line breaks with "|", which must not be visible.
        GameSettings.main.language = "german";
        StartConversation("""
            <scene name="intro">
              <line speaker="Joseph">Well?</line>
              <option speaker="Ravida" goto="on">Take the lamp &amp; go.</option>
              <option goto="on" center="true">Nod.<insertedText>You|nod.</insertedText></option>
              <option goto="on" dividerAfter="true">Say nothing.<insertedText/></option>
            </scene>
            <scene name="on"><option goto="left" append="true">Go left.</option><option goto="left">Go|right.</option></scene>
            <scene name="left" nextScene="end">
              <line speaker="Joseph">There is <hyperlink scene="end">a door</hyperlink> or <hyperlink scene="end">B</hyperlink></line><line speaker="Joseph">Good.</line>
            </scene>
            """);
        Assert.Matches("^JOSEPH: Well.//RAVIDA: Take the lamp & go./ +Nod./Say nothing./ +———/$", DisplayedText);
        PressWords("Say nothing");
        // The chosen option has an empty insertedText, so nothing of it stays behind and the next
        // options follow the question directly.
        Assert.Equal("JOSEPH: Well?//Go left./Goright.", DisplayedText);
        PressWords("right");
        Assert.Equal("JOSEPH: Well?//Goright.//JOSEPH: There is a door or B/", DisplayedText);
        PressWords("B");
        // The centred prompt at the end begins with spaces, so cutting at the first double space
        // leaves the conversation text alone.
        Assert.Equal("JOSEPH: Well?//Goright.//There is a door or B//JOSEPH: Good.//", DisplayedText[..DisplayedText.IndexOf("  ")]);
    }

    /// <summary>Otherwise a player who aims at an option while the next one is typed could choose another one.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(9)]
    public void OptionsDontMoveOnceTyped(int options)
    {
        StartConversation($"<scene name='intro' goto='end'>{Repeat("line", 8)}{Repeat("option", options)}</scene><scene name='end'><line>Yes.</line></scene>");
        for (int i = 0; i < 6; i++)
        {
            ClickAt(new Vector2(9, 9));
            FinishTyping();
        }
        ClickAt(new Vector2(9, 9));
        // Collects each distinct top edge of the first option. A single entry at the end means
        // that it stayed where it first appeared, while the remaining options were typed.
        var positions = new HashSet<float>();
        for (int frame = 0; frame < 3000; frame++)
        {
            Stage.Step();
            // The link is missing until the option has been typed, so earlier frames add nothing.
            if (Area.linkup.TryGetValue("*0", out var firstOption)) positions.Add(firstOption.GetViewportRect().Top);
        }
        Assert.Equal((options, 1), (Area.links.Count, positions.Count));

        static string Repeat(string element, int count) => string.Concat(Enumerable.Range(1, count).Select(i => $"<{element}>{i}. It gets dark early, and nobody drives down that road. Nobody has said why, and nobody has asked.</{element}>"));
    }

    /// <summary>
    /// The epoch is a shared setting, and Classic would otherwise stay in force for later tests.
    /// </summary>
    public override void Dispose()
    {
        GameSettings.main.epoch = Epoch.Modern;
        base.Dispose();
        GC.SuppressFinalize(this);
    }
}
