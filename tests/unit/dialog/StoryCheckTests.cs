using Clv;

namespace Tests.Dialog;

public class StoryCheckTests : ConversationStage
{
    static string Check(string document, string script)
    {
        var problems = new List<string>();
        var opening = new TextAsset("Opening", script, "Opening.txt");
        var names = new SceneNames(new StoryNames(problems));
        new ScriptCheck(opening, names).Run();
        new ConversationCheck(new TextAsset("Talk", document, "Talk.xml"), names).Run();
        names.CheckUsage();
        names.story.CheckUsage();
        return string.Join('\n', problems);
    }

    [Fact]
    public void WhatIsMisspeltIsFoundByFileAndLine()
    {
        BeginConversation(more: () => new Node("Lamp"));
        Assert.Equal("""
            Opening.txt:3: There is no node "Lmap", did you mean "Lamp"?
            Opening.txt:4: Couldn't find variable/aggregate named 'lamp-givn', did you mean "one:lamp-given"?
            Opening.txt:5: Scripts have no word "Wiat", did you mean "Wait"?
            Opening.txt:6: There is no sound in the scene called "hum"
            Opening.txt:8: There is no scene called "Rom", did you mean "Room"?
            Talk.xml:3: Couldn't find variable/aggregate named 'met-jospeh', did you mean "one:met-joseph"?
            Talk.xml:3: There is no speaker in SpeakerNames.json called "JOSPEH", did you mean "JOSEPH"?
            Talk.xml:4: There is no scene called "yrad", did you mean "yard"?
            Talk.xml:5: Couldn't find variable/aggregate named 'dog-nam', did you mean "one:dog-name"?
            Talk.xml:5: Nobody follows this "triggerEvent": it must stand in the scene itself
            Talk.xml:7: Scripts have no word "Evnet", did you mean "Event"?
            Talk.xml:8: This answer leads nowhere: it needs a "goto"
            Talk.xml:9: Conversations have no "contidion", did you mean "condition"?
            Talk.xml:9: Nobody can follow these lit words: they need a "scene" and some text
            Talk.xml:9: Conversations have no "em", did you mean "end"?
            Talk.xml:10: ScrambleTemplates.json has no variants of the template "weather" for translators
            Talk.xml:14: "!temp:wet" is never so here: the scene itself sets it, before this is asked
            Talk.xml:15: "+1" would be counted, not kept
            Talk.xml:6: Nobody hears the event "dialog-darken-slwo", did you mean "dialog-darken-slow"?
            Opening.txt:7: Nobody raises the event "bel", did you mean "bell"?
            Opening.txt:2: Nobody ever sets "one:lamp-given"
            Talk.xml:11: "one:shore-signal" is never "true", only "lights"
            Talk.xml:12: "one:shore-signal" is never "lihgts", only "lights"
            Talk.xml:12: Nobody ever sets "one:table-left"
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
