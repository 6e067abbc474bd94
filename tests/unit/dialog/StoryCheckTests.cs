/*
 * Feeds a small script and a conversation full of deliberate mistakes to the story checks and
 * compares the complete list of problems. Check runs both checkers on one shared set of names,
 * then the usage checks, and joins what they reported into one text. The single test holds that
 * text in full, so a changed message, a changed order or an additional report makes it fail.
 */
using Clv;

namespace Tests.Dialog;

public class StoryCheckTests : ConversationStage
{
    /// <summary>
    /// Returns the problems in the order in which they were found, one on each line. The script is
    /// checked before the conversation, so its problems come first, and those found by the usage
    /// checks follow at the end.
    /// </summary>
    static string Check(string document, string script)
    {
        var problems = new List<string>();
        var opening = new TextAsset("Opening", script, "Opening.txt");
        // The story names receive the list itself, and it fills up during the checks below, so it
        // is read only after the last of them.
        var names = new SceneNames(new StoryNames(problems));
        new ScriptCheck(opening, names).Run();
        new ConversationCheck(new TextAsset("Talk", document, "Talk.xml"), names).Run();
        // Usage can be judged only when both documents have been read. The script listens to
        // "bell" and the conversation raises it, so neither is reported, while "bel" has no
        // counterpart.
        names.CheckUsage();
        names.Story.CheckUsage();
        return string.Join('\n', problems);
    }

    [Fact]
    public void MisspeltNamesAreReportedWithFileAndLine()
    {
        // The node gives "Enable Lamp" its target, and "Lmap" a similar name to suggest.
        BeginConversation(addComponents: () => new Node("Lamp"));
        Assert.Equal("""
            Opening.txt:3: There is no node "Lmap", did you mean "Lamp"?
            Opening.txt:4: Couldn't find variable/aggregate named 'lamp-givn', did you mean "one:lamp-given"?
            Opening.txt:5: There is no script command "Wiat", did you mean "Wait"?
            Opening.txt:6: There is no sound in the scene called "hum"
            Opening.txt:8: There is no scene called "Rom", did you mean "Room"?
            Talk.xml:3: Couldn't find variable/aggregate named 'met-jospeh', did you mean "one:met-joseph"?
            Talk.xml:3: There is no speaker in SpeakerNames.json called "JOSPEH", did you mean "JOSEPH"?
            Talk.xml:4: There is no scene called "yrad", did you mean "yard"?
            Talk.xml:5: Couldn't find variable/aggregate named 'dog-nam', did you mean "one:dog-name"?
            Talk.xml:5: This "triggerEvent" is never executed: move it directly into the scene
            Talk.xml:7: There is no script command "Evnet", did you mean "Event"?
            Talk.xml:8: This option leads nowhere: it needs a "goto"
            Talk.xml:9: Conversations have no element or attribute "contidion", did you mean "condition"?
            Talk.xml:9: This hyperlink leads nowhere: it needs a "scene" and some text
            Talk.xml:9: Conversations have no element or attribute "em", did you mean "end"?
            Talk.xml:10: ScrambleTemplates.json has no variants of the template "weather" for translators
            Talk.xml:14: "!temp:wet" is never met here: the scene itself sets the variable on entering
            Talk.xml:15: "+1" would be calculated instead of stored
            Talk.xml:6: Nothing listens to the event "dialog-darken-slwo", did you mean "dialog-darken-slow"?
            Opening.txt:7: Nothing raises the event "bel", did you mean "bell"?
            Opening.txt:2: Nothing ever sets "one:lamp-given"
            Talk.xml:11: "one:shore-signal" is never "true", only "lights"
            Talk.xml:12: "one:shore-signal" is never "lihgts", only "lights"
            Talk.xml:12: Nothing ever sets "one:table-left"
            """, Check("""
            <conversation>
              <scene name="intro" nextScene="end">
                <line speaker="Jospeh" condition="(lamp-given|!met-jospeh)+d20-side>3">One.</line>
                <goto scene="yrad" condition="nil"/>
                <option goto="yard">Two, <variable name="dog-nam"/><triggerEvent name="bell"/>?</option>
                <triggerEvent name="dialog-darken-slwo"/><triggerEvent name="bell"/>
                <blocking>Main Evnet bell</blocking>
                <option>Three.</option>
                <line contidion="nil">A <hyperlink>way</hyperlink>, <em>maybe</em>.</line>
                <line><randomText set="lots" capture="dog-name"/>, <template name="weather"/></line>
                <setGameVar name="shore-signal" value="lights"/><line condition="shore-signal">Out there?</line>
                <line condition="shore-signal=lihgts|table-left=die">And here?</line>
              </scene>
              <scene name="yard"><line condition="!temp:wet">Dry.</line><setGameVar name="temp:wet" value="true"/></scene>
              <randomTextSets><set name="lots"><text>+1</text></set></randomTextSets>
              <templates><weather><common><template>Rain.</template></common></weather></templates>
            </conversation>
            """, """
            # Fine:
            Main Enable Lamp ? lamp-given; Main Listen bell
            Main Disable Lmap
            Main Wait lamp-givn
            Main Wiat 3
            Main Audio Play hum
            Main Listen bel
            Main LoadScene Rom
            """));
    }
}
