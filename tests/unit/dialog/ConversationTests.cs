/*
 * Plays XML conversations through the dialog manager with a fake conversation, which records what
 * would be shown and takes its answers from a queue. The constructor installs the fake through the
 * static factory and Dispose puts the former factory back. Tests either run a document to its end
 * with Play and compare the record, or only read it with Parse and look at the result.
 * BeginConversation has to come before both, and Play calls it if no game state exists yet. Logged
 * errors gather in errors, where a test that expects one removes it and checks the count.
 */
using Clv;

namespace Tests.Dialog;

public class ConversationTests : ConversationStage
{
    /// <summary>
    /// Field initializers run before the constructor body, so this still holds the factory from
    /// before the swap.
    /// </summary>
    readonly Func<bool, BaseConversation> originalFactory = DialogManager.ConversationFactory;

    public ConversationTests()
    {
        DialogManager.ConversationFactory = _ => new FakeConversation();
        // Both collections are static and could still hold entries from an earlier test.
        FakeConversation.Log.Clear();
        FakeConversation.Answers.Clear();
    }

    public override void Dispose()
    {
        DialogManager.ConversationFactory = originalFactory;
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Plays a whole conversation, and returns what was shown.</summary>
    string Play(string document, params string[] answers)
    {
        // Answers are queued before the start, because the options are asked while the stage is
        // being stepped.
        foreach (string answer in answers) FakeConversation.Answers.Enqueue(answer);
        // A test that has already begun, for example to add listeners, keeps its own setup.
        if (GameStateManager.main == null) BeginConversation();
        DialogManager.main.Conversation(new TextAsset("Test", document));
        // The frame limit turns a conversation that hangs into a failed check instead of an
        // endless loop.
        for (int frame = 0; frame < 200 && DialogManager.main.dialogRunning; frame++) Stage.Step();
        // The record is taken before the check so that it can serve as the failure message.
        string shown = FakeConversation.TakeLog();
        Assert.False(DialogManager.main.dialogRunning, shown);
        return shown;
    }

    [Fact]
    public void ConversationPlaysSceneByScene()
    {
        var events = new List<string>();
        BeginConversation();
        foreach (string name in new[] { "start-conversation", "rings", "bell-1", "bell-2", "end-conversation", "dialog-hidden" })
            EventManager.AddEventListener(name, () => events.Add(name));
        // In intro, the first goto is skipped because lamp-given is set only by the element after
        // it; elements take effect in document order. The yard is visited twice: "Which?" sets
        // met-joseph and leads back, so other lines are shown, and once removes the question
        // itself. The record separates its entries with "; ", which the line breaks here are
        // converted to.
        Assert.Equal("""
            begins; opens
            <b>JOSEPH: </b>Evening. > More; more
            <b>JOSEPH: </b>Mind the step. > Option
            asks <b>RAVIDA: </b>Which? / Thanks.
            chose <b>RAVIDA: </b>Which?
            <b>JOSEPH: </b>The fifth. > Option
            asks Thanks.
            chose Right.
            Off he goes. > End
            end: Go; closes
            """.ReplaceLineEndings("; "), Play("""
            <conversation endingEvent="bell-1,bell-2">
              <scene name="intro"><goto scene="never" condition="lamp-given"/><setGameVar name="lamp-given" value="true"/><goto scene="yard"/></scene>
              <scene name="never"><line>Never.</line></scene>
              <scene name="yard">
                <triggerEvent name="rings" condition="lamp-given"/>
                <line speaker="Joseph" condition="!met-joseph">Evening.</line>
                <line speaker="Joseph" condition="!met-joseph">Mind the step.</line>
                <line speaker="Joseph" condition="met-joseph">The fifth.</line>
                <option speaker="Ravida" goto="yard" once="true" variableChange="met-joseph=true">Which?</option>
                <option goto="out">Thanks.<insertedText>Right.</insertedText></option>
                <option goto="out" condition="nil">Nobody sees this.</option>
              </scene>
              <scene name="out" nextScene="end" endText="Go"><line>Off he goes.</line></scene>
            </conversation>
            """, "Which", "Thanks"));
        // The event rings appears twice, once for each visit to the yard, and the two ending
        // events come from one list split at the comma.
        Assert.Equal("start-conversation rings rings bell-1 bell-2 end-conversation dialog-hidden", string.Join(' ', events));
        Assert.Equal("false", GameStateManager.GetGameVar("temp:dialog-running").ToString());
    }

    [Fact]
    public void LinksChangeSceneAndBranchesSelectLines()
    {
        // An else belongs to the if around it. In the first block the condition holds, so the else
        // is skipped, and the line inside fails its own condition, which leaves nothing. The
        // second block fails and shows its else. The Replace at the end accepts End as well as
        // Nothing after the last line.
        Assert.Equal("""
            begins; opens
            One <link scene="b">door</link>. > Nothing
            no lamp > Nothing
            end: ———×———; closes
            """.ReplaceLineEndings("; "), Play("""
            <conversation>
              <scene name="intro"><line>One <hyperlink scene="b">door</hyperlink>.</line></scene>
              <scene name="b" nextScene="end" waitForCondition="!lamp-given">
                <if condition="!lamp-given"><line condition="nil">never</line><else><line>lamp</line></else></if>
                <if condition="lamp-given"><line>lamp</line><else><line pause="false">no lamp</line></else></if>
              </scene>
            </conversation>
            """, "b").Replace("no lamp > End", "no lamp > Nothing"));
    }

    // Scenes without lines that lead to each other or to themselves, a missing scene, and an option that leads nowhere.
    [Theory]
    [InlineData("<scene name='intro'><goto scene='b'/></scene><scene name='b' nextScene='intro'/>", false)]
    [InlineData("<scene name='intro'/>", false)]
    [InlineData("<scene name='intro' nextScene='nowhere'/>", true)]
    [InlineData("<scene name='intro'><line>a</line><option>No way on.</option></scene>", true)]
    public void EmptySceneLoopDoesNotBlockAndMissingSceneEndsConversation(string scenes, bool ends)
    {
        BeginConversation();
        // Only the case with an option uses this answer.
        FakeConversation.Answers.Enqueue("No way");
        DialogManager.main.Conversation(new TextAsset("Test", $"<c>{scenes}</c>"));
        // A loop of empty scenes must let frames pass. If it ran round within a single frame, this
        // call would never return.
        Stage.Play(1);
        Assert.Equal(ends, !DialogManager.main.dialogRunning);
        // A missing scene logs exactly one error and ends the conversation. The loops log none and
        // keep running until they are ended by hand below.
        Assert.Equal(ends ? 1 : 0, errors.RemoveAll(error => error.Contains("there is no scene")));
        if (!ends) DialogManager.main.DebugEndConversation();
        Stage.Play(0.2f);
        Assert.False(DialogManager.main.dialogRunning);
    }

    [Fact]
    public void FailingLineEndsConversation()
    {
        // The unknown fragment fails before the line is shown, so the record goes straight from
        // opens to end, without the line or its option.
        Assert.Equal("begins; opens; end: ———×———; closes", Play("<c><scene name='intro'><line>a <fragment name='b'/></line><option goto='intro'>c</option></scene></c>"));
        Assert.Equal(1, errors.RemoveAll(error => error.Contains("No such fragment: 'b'")));
    }

    [Fact]
    public void SkippedConversationAppliesDebugChanges()
    {
        BeginConversation();
        DebugManager.debugActivated = true;
        DialogManager.main.Conversation(new TextAsset("Test", """
            <c><scene name="intro"><line>a</line><option debug="true" variableChange="d20-side=3,lamp-given=true">b</option><option variableChange="d20-side=4">c</option></scene></c>
            """));
        Stage.Step();
        DialogManager.main.DebugEndConversation();
        // Skipping applies the changes of the option marked debug, so d20-side is 3 and not the 4
        // of the other option.
        Assert.Equal(("3", "true"), (GameStateManager.GetGameVar("d20-side").ToString(), GameStateManager.GetGameVar("lamp-given").ToString()));
    }

    [Fact]
    public void SkippedConversationEndsOnlyOnce()
    {
        int hideCount = 0;
        BeginConversation();
        EventManager.AddEventListener("dialog-hidden", () => hideCount++);
        DialogManager.main.Conversation(new TextAsset("Test", "<c><scene name='intro'><line>a</line></scene></c>"));
        Stage.Step();
        // Two calls without a step between them must still raise dialog-hidden only once.
        DialogManager.main.DebugEndConversation();
        DialogManager.main.DebugEndConversation();
        Stage.Play(0.2f);
        Assert.Equal((1, false), (hideCount, DialogManager.main.dialogRunning));
    }

    /// <summary>
    /// Filters change the text but leave tags and attributes alone. Uppercase can lengthen the
    /// text, as ß becomes SS, and capitalize treats text across tags as one sentence, so "so IT"
    /// becomes "So it". Entities come out as plain characters.
    /// </summary>
    [Theory]
    [InlineData("a <b>b</b>  <x>c</x> <y/>", "a <b>b</b> c <y />")]
    [InlineData("<if condition=\"lamp-given\">yes<else>no</else></if>", "no")]
    [InlineData("<filter name=\"uppercase\">so <hyperlink scene=\"lake\">it</hyperlink> is</filter>", "SO <hyperlink scene=\"lake\">IT</hyperlink> IS")]
    [InlineData("<filter name=\"uppercase\">die <i>Straße</i> dort</filter>", "DIE <i>STRASSE</i> DORT")]
    [InlineData("<filter name=\"capitalize\"><i>so IT</i> is</filter><!-- or not -->", "<i>So it</i> is")]
    [InlineData("<i>a</i> &amp; b &lt; c", "<i>a</i> & b < c")]
    [InlineData("<randomInt min=\"5\" max=\"5\"/><randomDigits count=\"0\"/>", "5")]
    [InlineData("<sportsGPA/> <sportsStatus/> <sportsAffect/>", "3.8 Senior Bored")]
    // The values of variables are not markup.
    [InlineData("<i><variable name=\"dog-name\"/></i> & you <3", "<i>Fish & Chips <3</i> & you <3")]
    [InlineData("<if condition=\"!nil\"><variable name=\"dog-name\"/></if><b>!</b>", "Fish & Chips <3<b>!</b>")]
    public void MarkupIsConvertedToText(string markup, string expected)
    {
        BeginConversation();
        // The value contains & and <, which would break the markup if it were inserted before
        // parsing.
        GameStateManager.SetGameVar("dog-name", "Fish & Chips <3");
        // None of these cases needs a conversation to look anything up in, so null is enough.
        Assert.Equal(expected, BaseConversation.ParseLineXml(markup, null));
    }

    /// <summary>
    /// The style on the second line takes precedence over the global one, so only the first line is
    /// in italics.
    /// </summary>
    [Fact]
    public void GlobalStyleAppliesToLinesWithoutStyle() => Assert.Contains("<i>Rain.</i> > Line; Snow.", Play("""
        <conversation globalStyle="poetry"><scene name="intro" nextScene="end"><line pause="false">Rain.</line><line style="plain">Snow.</line></scene></conversation>
        """));

    [Fact]
    public void InvalidMarkupIsLoggedAndShownAsText()
    {
        BeginConversation();
        // The tags cross, since i closes before the b inside it, so the markup can't be parsed.
        // The text is then shown without its tags, and the error is logged once.
        Assert.Equal("a & b <3", BaseConversation.ParseLineXml("<i>a <b>&</i> b</b> <3", null));
        Assert.Equal(1, errors.RemoveAll(error => error.StartsWith("Invalid markup")));
    }

    /// <summary>
    /// Shared by the template tests. The template needs two winds and one place, and entries with
    /// the condition nil must never be chosen. That leaves lake as the only place, and it is marked
    /// once, so a parsed copy can render the template a single time. The empty intro scene is there
    /// because each conversation must have one.
    /// </summary>
    const string Templates = """
        <c>
          <scene name="intro"/>
          <templates><weather>
            <common><template>A <wind/> wind from the <place/>, <wind/>.</template></common>
            <rare><template once="true" condition="nil">Never.</template></rare>
          </weather></templates>
          <templateValues>
            <wind><ubiquitous><value>warm</value></ubiquitous><common><value>slow</value><value>loud</value></common></wind>
            <place><common><value once="true">lake</value></common><rare><value condition="nil">sea</value></rare></place>
          </templateValues>
          <randomTextSets><set name="greeting"><text condition="nil">No.</text><text>Hello.</text></set></randomTextSets>
          <fragments><fragment name="sum" variableChange="d20-side=+1">and so on</fragment></fragments>
        </c>
        """;

    [Fact]
    public void SameSeedRepeatsTemplateText()
    {
        BeginConversation();
        // Rendering uses up values marked once, so the comparison needs two separately parsed
        // conversations.
        var (first, second) = (Parse(Templates), Parse(Templates));
        string text = first.RenderTemplate("weather", 7);
        Assert.Equal(text, second.RenderTemplate("weather", 7));
        // The ubiquitous value is used for one of the two placeholders, and no value is used twice.
        Assert.Matches("^A (warm|slow|loud) wind from the lake, (warm|slow|loud)\\.$", text);
        Assert.Single(System.Text.RegularExpressions.Regex.Matches(text, "warm"));
        // The only available value for "place" has been used up.
        Assert.ThrowsAny<Exception>(() => first.RenderTemplate("weather"));

        GameStateManager.SetGameVar("d20-side", "3");
        // The condition leaves "Hello." as the only text, and capture stores it in dog-name. The
        // fragment's +1 is added to the stored value, so 3 becomes 4.
        Assert.Equal("Hello. and so on", BaseConversation.ParseLineXml("<randomText set=\"greeting\" capture=\"dog-name\"/> <fragment name=\"sum\"/>", first));
        Assert.Equal(("Hello.", 4), (GameStateManager.GetGameVar("dog-name").ToString(), GameStateManager.GetGameVar("d20-side").ToInteger()));
        // Fragments are defined in a conversation, so without one there is nowhere to look up the
        // name.
        Assert.Throws<DialogSpecialNodes.NeedConvoException>(() => BaseConversation.ParseLineXml("<fragment name=\"sum\"/>", null));
    }

    [Fact]
    public void UntranslatedTemplateIsShownInEnglish()
    {
        BeginConversation();
        GameSettings.main.language = LanguageNames.German;
        LocManager.main.ForceLoadData();
        // The document is parsed again for each check, because one rendering uses up its only
        // place. The two checks cover a template without and with a seed.
        Assert.StartsWith("A ", BaseConversation.ParseLineXml("<template name=\"weather\"/>", Parse(Templates)));
        Assert.StartsWith("A ", BaseConversation.ParseLineXml("<template name=\"weather\" seed=\"d20-side\"/>", Parse(Templates)));
    }

    /// <summary>
    /// Reads the document into a conversation on a new node without starting it, so no scene is
    /// played and nothing is recorded. Errors in the document reach the caller as exceptions.
    /// </summary>
    static BaseConversation Parse(string document)
    {
        var conversation = (BaseConversation)new Node("Talk").Add(new FakeConversation());
        conversation.ParseConversationXml(new TextAsset("Test", document));
        return conversation;
    }

    /// <summary>
    /// In the last case the name has no prefix, so it is completed with the current act before the
    /// lookup, and the message says one:dgo.
    /// </summary>
    [Theory]
    [InlineData("<c><scene name='a'/></c>", "Every conversation must have a 'intro' scene.")]
    [InlineData("<c><scene name='intro'/><scene name='intro'/></c>", "Duplicate scene name: intro")]
    [InlineData("<c><scene name='intro'><goto/></scene></c>", "No sceneName or scene attribute on <goto> node.")]
    [InlineData("<c><scene name='intro'><triggerEvent/></scene></c>", "<triggerEvent> needs the attribute \"name\"")]
    [InlineData("<c><scene name='intro'><setGameVar name='dgo' value='1'/></scene></c>", "No such game variable 'one:dgo'.")]
    public void InvalidDocumentIsRejectedWithReason(string document, string message)
    {
        BeginConversation();
        Assert.Equal(message, Assert.ThrowsAny<Exception>(() => Parse(document)).Message);
    }

    [Fact]
    public void IncludedLinesAndAudioFadesAreRead()
    {
        // The second document is handed over as an asset so that the include element can find it
        // by the name "Other".
        BeginConversation(null, null, new TextAsset("Other", "<c><scene name='x'><line>b</line><line>c</line></scene></c>"));
        var scene = Parse("""
            <c><scene name="intro">
              <line>a</line><include conversation="Other" scene="x"/><line>d</line>
              <audioFade clip="all" direction="out" time="4" exceptions="hum,rain"/><audioFade clip="hum" direction="sideways" time="0"/>
            </scene></c>
            """).scenes["intro"];
        // Included lines take the place of the include element, so b and c stand between a and d.
        Assert.Equal("a b c d", string.Join(' ', scene.lines.Select(line => line.body)));
        // The speed is the inverse of the time: 1 / 4 = 0.25.
        Assert.Equal((0.25f, "hum rain"), (scene.audioFadeEvents[0].speed, string.Join(' ', scene.audioFadeEvents[0].exceptions)));
        // A time of 0 gives a large finite speed, the same as 1 / 0.001, instead of a division by
        // zero. An unknown direction is read as fadeIn.
        Assert.Equal((999.99994f, DialogAudioFadeEvent.FadeDirection.fadeIn), (scene.audioFadeEvents[1].speed, scene.audioFadeEvents[1].direction));
    }

    [Fact]
    public void ScriptedConversationsQueueAndFailureUnlocksPlayer()
    {
        var marker = new Marker();
        // Main and Side both play "Good" and then log a word, so "after" before "last" shows that
        // Side waited for Main. Bad waits one second before it reads a document that is not valid
        // XML.
        BeginConversation("Main Dialog Good Placement:Above Width:30;Main Log after;Side Dialog Good;Side Log last;Bad Wait 1;Bad Dialog Broken", () => new Node("Marker").Add(marker),
            new TextAsset("Good", "<c><scene name='intro' nextScene='end'><line>a</line></scene></c>"), new TextAsset("Broken", "<c>"));
        Stage.Step();
        Assert.True(marker.locked);
        // Placement and Width come from the words after the document name in the script.
        Assert.Equal((30, TextWindow.Placement.Above), (DialogManager.main.activeConversations[0].windowConfig.classic.width, DialogManager.main.activeConversations[0].windowConfig.classic.placement));
        // Half a second is enough for both good conversations, while Bad is still waiting. The
        // longer wait below covers its failure, after which the player must be unlocked too.
        Stage.Play(0.5f);
        Assert.Equal(["after", "last"], logged.FindAll(line => line is "after" or "last"));
        Assert.False(marker.locked);
        Stage.Play(1);
        Assert.False(marker.locked);
        Assert.Contains(logged, line => line.StartsWith("Bad Dialog Broken: System.Xml.XmlException"));
    }

    [Fact]
    public void ReadingSpeedIsMeasured()
    {
        BeginConversation();
        var manager = DialogManager.main;
        Stage.Step();
        // This is the speed before anything has been measured.
        Assert.Equal(250, manager.ReadingSpeed);
        string fifty = string.Join(' ', Enumerable.Repeat("word", 50));
        manager.SampleReadingTime(fifty);
        // Two lines at the same moment say nothing about the reading speed.
        manager.SampleReadingTime(fifty);
        Assert.Equal(250, manager.ReadingSpeed);
        Stage.Play(10, 0.1f);
        // The time counts for the text of the call before, so empty text closes the last
        // measurement. 50 words in 10 seconds are 300 a minute, and together with the initial 250
        // that gives 275.
        manager.SampleReadingTime("");
        Assert.Equal(275, manager.ReadingSpeed, 1f);
        Assert.Equal(275, GameStateManager.GetGameVar("wpm").ToInteger(), 1f);
        manager.readingWpmSamples.Clear();
        foreach (int sample in new[] { 100, 200, 300, 1000 }) manager.readingWpmSamples.Enqueue(sample);
        // The result is the median, (200 + 300) / 2 = 250. The mean would be 400, because a single
        // very fast sample would pull it up.
        Assert.Equal(250, manager.ReadingSpeed);
        Assert.False(manager.IsPlayerSkimming());
    }

    [Fact]
    public void SimultaneousLinesCountAsOneReadingSample()
    {
        BeginConversation();
        Stage.Step();
        // A line is measured when the next one appears, so "four" adds no sample of its own.
        Play("<c><scene name='intro' nextScene='end'><line pause='false'>one</line><line pause='false'>two</line><line>three</line><line>four</line></scene></c>");
        // The stored speed, and one sample for the three lines that appeared together.
        Assert.Equal(2, DialogManager.main.readingWpmSamples.Count);
    }

    /// <summary>
    /// At 60 words a minute each word takes one second. The first case counts the line, the option
    /// and the line of the scene named by nextScene: 3 + 1 + 2 = 6. Scenes that lead back to each
    /// other have no end, which is reported as -1.
    /// </summary>
    [Theory]
    [InlineData("<scene name='intro' nextScene='b'><line>one two three</line><option goto='end'>four</option></scene><scene name='b' nextScene='end'><line>five six</line></scene>", 6)]
    [InlineData("<scene name='intro' nextScene='b'><line>one</line></scene><scene name='b'><goto scene='intro'/></scene>", -1)]
    [InlineData("<scene name='intro'><line/></scene>", 0)]
    public void RemainingReadingTimeIsEstimated(string scenes, float seconds)
    {
        BeginConversation();
        DialogManager.main.Conversation(new TextAsset("Test", $"<c>{scenes}</c>"));
        Stage.Step();
        Stage.Step();
        // A single sample of 60 fixes the speed, and the start time is set to now so that no
        // reading time has passed yet.
        DialogManager.main.readingWpmSamples.Clear();
        DialogManager.main.readingWpmSamples.Enqueue(60);
        DialogManager.main.readingSampleStartTime = Clock.Time;
        Assert.Equal(seconds, DialogManager.main.GuessRemainingTime(), 0.01f);
    }
}
