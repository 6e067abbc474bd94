using Clv;

namespace Tests.Dialog;

public class StoryCheckTests : TalkStage
{
    static string Check(string document, string script)
    {
        var problems = new List<string>();
        var opening = new TextAsset("Opening", script, "Opening.txt");
        var names = new StoryNames([opening]);
        new ScriptCheck(opening, names, problems).Run();
        new ConversationCheck(new TextAsset("Talk", document, "Talk.xml"), names, problems).Run();
        return string.Join('\n', problems);
    }

    [Fact]
    public void WhatIsMisspeltIsFoundByFileAndLine()
    {
        BeginTalk(more: () => new Node("Lamp"));
        Assert.Equal("""
            Opening.txt:3: There is no node "Lmap", did you mean "Lamp"?
            Opening.txt:4: There is no variable "one:lamp-givn", did you mean "one:lamp-given"?
            Opening.txt:5: Scripts have no word "Wiat", did you mean "Wait"?
            Opening.txt:6: There is no sound in the scene called "hum"
            Talk.xml:3: There is no variable "one:met-jospeh", did you mean "one:met-joseph"?
            Talk.xml:3: There is no speaker in SpeakerNames.json called "JOSPEH", did you mean "JOSEPH"?
            Talk.xml:4: There is no scene called "yrad", did you mean "yard"?
            Talk.xml:5: There is no variable "one:dog-nam", did you mean "one:dog-name"?
            Talk.xml:6: There is no event that anybody hears called "dialog-darken-slwo", did you mean "dialog-darken-slow"?
            Talk.xml:7: Scripts have no word "Evnet", did you mean "Event"?
            Talk.xml:8: This answer leads nowhere: it needs a "goto"
            """, Check("""
            <conversation>
              <scene name="intro" nextScene="end">
                <line speaker="Jospeh" condition="(lamp-given|!met-jospeh)+d20-side>3">One.</line>
                <goto scene="yrad" condition="nil"/>
                <option goto="yard">Two, <variable name="dog-nam"/>?</option>
                <triggerEvent name="dialog-darken-slwo"/><triggerEvent name="bell"/>
                <blocking>Main Evnet bell</blocking>
                <option>Three.</option>
              </scene>
              <scene name="yard"/>
            </conversation>
            """, """
            # Fine:
            Main Enable Lamp ? lamp-given; Main Listen bell
            Main Disable Lmap
            Main Wait lamp-givn
            Main Wiat 3
            Main Audio Play hum
            """));
    }
}
