using Clv;

namespace Tests.Dialog;

/// <summary>Conversations in the Classic style, with a mouse.</summary>
public class ClassicConversationTests : ConversationStage
{
    static ClassicConversation Conversation => (ClassicConversation)DialogManager.main.activeConversations.FirstOrDefault();
    static TextArea Area => Conversation.area;
    /// <summary>The lines on screen, without tags.</summary>
    static string Read => TextUtils.StripAllTags(string.Join("/", Area.lines.Select(l => l.text))).Replace(" /", "/");

    void Talk(string scenes)
    {
        GameSettings.main.epoch = Epoch.Classic;
        BeginConversation(null, () =>
        {
            new Node("Camera") { tag = "MainCamera" }.Add<Camera>();
            new Node("Input").Add<InputManager>();
            Stage.Nodes[^3].Add<ScreenManager>();
        });
        Stage.Play(0.1f);
        DialogManager.main.Conversation(new TextAsset("Test", $"<c>{scenes}</c>"));
        Type();
    }

    static void Type()
    {
        Stage.Play(0.7f);
        for (int rest = 0; rest < 12; rest = Conversation?.area.busy == true ? 0 : rest + 1) Stage.Step();
    }

    static void Press(Vector2 pixel, float seconds = 0.05f)
    {
        Devices.Mouse.position = pixel;
        Devices.Mouse.delta = Vector2.One;
        Devices.Mouse.left.Set(true);
        Stage.Play(seconds);
        Devices.Mouse.left.Set(false);
        Stage.Step();
        Stage.Step();
    }

    static void Touch(Vector2 pixel)
    {
        Devices.TouchDown(1, pixel);
        Stage.Step();
        Devices.TouchUp(1);
        Stage.Play(0.3f);
    }

    /// <summary>Presses the given words on screen.</summary>
    static void Choose(string words, Action<Vector2> press = null)
    {
        (press ?? (pixel => Press(pixel)))(PlaceOf(words));
        Type();
    }

    static Vector2 PlaceOf(string words)
    {
        int line = Area.lines.FindLastIndex(l => TextUtils.StripAllTags(l.text).Contains(words));
        int column = TextUtils.StripAllTags(Area.lines[line].text).IndexOf(words, StringComparison.Ordinal);
        var place = new Vector2(Area.node.Position.X, Area.node.Position.Y) * new Vector2(View.width, View.height);
        return place + Area.glyph * new Vector2(column + 0.5f, Area.scroll + Area.height - line - 0.5f);
    }

    [Fact]
    public void APressGoesOnOnceTheLineStands()
    {
        Talk("<scene name='intro' nextScene='end'><line speaker='Joseph'>One.</line><line speaker='Joseph'>Two of them, and another one, and one more.</line><line>It rains.</line></scene>");
        Assert.StartsWith("JOSEPH: One.//", Read);
        Assert.EndsWith("...", Read);
        // One press does one thing: while it is held, it does not skip the next line as well.
        Press(new Vector2(9, 9), 4);
        Assert.Contains("/Two of them, and another one, and one more.//", Read);
        Assert.EndsWith("...", Read);
        Press(new Vector2(9, 9));
        Type();
        Assert.Matches("^JOSEPH: One.//Two of them, and another one, and one more.//It rains.// +———×———$", Read);
        Choose("×");
        Stage.Play(1);
        Assert.False(DialogManager.main.dialogRunning);
    }

    [Fact]
    public void APressHurriesTheLine()
    {
        const string line = "It gets dark early, and nobody drives down that road. Nobody has said why. Nobody has asked.";
        Talk($"<scene name='intro' nextScene='end'><line>One.</line><line>{line}</line></scene>");
        Press(new Vector2(9, 9));
        Stage.Play(0.1f);
        Assert.True(Area.busy);
        Press(new Vector2(400, 9), 0.7f);
        Assert.False(Area.busy);
        Assert.Equal(line, TextUtils.StripAllTags(Area.history.Serialize()).Split('\n')[2]);
    }

    [Fact]
    public void AFingerGoesOnAndAnswers()
    {
        Talk("<scene name='intro'><line>One.</line><line>Two.</line><line>Three.</line><option goto='end'>Yes.</option><option goto='end'>No.</option></scene>");
        Touch(new Vector2(9, 9));
        Type();
        Assert.Matches("^One.//Two.// +...$", Read);
        // On the prompt itself, one tap is enough as well.
        Choose("...", Touch);
        Assert.Equal("One.//Two.//Three.//Yes./No.", Read);
        Touch(new Vector2(9, 9));
        Assert.EndsWith("No.", Read);
        Choose("No.", Touch);
        Assert.Matches("^One.//Two.//Three.//No.// +———×———$", Read);
    }

    [Fact]
    public void AnAnswerTakesThePlaceOfAll()
    {
        // Translations mark possible line breaks with "|", which must not be visible.
        GameSettings.main.language = "german";
        Talk("""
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
        Assert.Matches("^JOSEPH: Well.//RAVIDA: Take the lamp & go./ +Nod./Say nothing./ +———/$", Read);
        Choose("Say nothing");
        Assert.Equal("JOSEPH: Well?//Go left./Goright.", Read);
        Choose("right");
        Assert.Equal("JOSEPH: Well?//Goright.//JOSEPH: There is a door or B/", Read);
        Choose("B");
        Assert.Equal("JOSEPH: Well?//Goright.//There is a door or B//JOSEPH: Good.//", Read[..Read.IndexOf("  ")]);
    }

    public override void Dispose()
    {
        GameSettings.main.epoch = Epoch.Modern;
        base.Dispose();
        GC.SuppressFinalize(this);
    }
}
