/*
 * Checks the PhoneRoom scene: which telephone the story variables select, the split screen,
 * dialling, voicemail, Ravida's turn to the phone and the tilt of the raft. The scene tests go in
 * through EnterScene, which takes story conditions joined by '+', and then alternate between an
 * action, time played with Stage.Play and assertions. RecordEvents has to be called before the
 * action whose events it should catch. EveryColleagueCanBeMet only reads conversation files and
 * enters no scene.
 */
using Clv;
using Clv.UI.Modern;

namespace Tests.Locations;

public class PhoneRoomTests : PlayerStage
{
    const string DogIsFerry = "one:dog-name=Ferry", DogIsSunday = "one:dog-name=Sunday";

    /// <summary>
    /// Turns a condition such as "a+b+c" into assignments that fulfil it: "a=true+b=true+c=true".
    /// With skipped = 1 the first name is left out, so the condition just fails.
    /// </summary>
    static string BuildVariables(string names, int skipped = 0) => string.Join('+', names.Split('+').Skip(skipped).Select(name => name + "=true"));

    /// <summary>
    /// The cases fix the precedence: a runaround counter of 4 beats both the dog's name and the
    /// complete sights, and complete sights or colleagues beat the dog's name. A counter of 3
    /// changes nothing yet, names are case-sensitive, and two lists that each lack one entry do not
    /// add up to a complete one.
    /// </summary>
    public static TheoryData<string, string> StoryCases => new()
    {
        { "", "Seaside" }, { DogIsFerry, "Wheelhouse" }, { DogIsSunday, "Parlour" }, { "one:dog-name=sunday", "Seaside" },
        { "two:bureau-runaround-counter=3+" + DogIsSunday, "Parlour" }, { "two:bureau-runaround-counter=4+" + DogIsSunday, "Counter" },
        { $"{BuildVariables(PhoneRoom.AllSightsCondition)}+{DogIsFerry}", "Swan" }, { $"{BuildVariables(PhoneRoom.AllColleaguesCondition)}+{DogIsFerry}", "Swan" },
        { $"{BuildVariables(PhoneRoom.AllSightsCondition, 1)}+{BuildVariables(PhoneRoom.AllColleaguesCondition, 1)}+{DogIsFerry}", "Wheelhouse" },
        { $"{BuildVariables(PhoneRoom.AllSightsCondition)}+two:bureau-runaround-counter=4", "Counter" },
    };

    [Theory]
    [MemberData(nameof(StoryCases))]
    public void PhoneDependsOnStoryVariables(string variables, string phone)
    {
        EnterScene("PhoneRoom", variables);
        Assert.Equal(phone, PhoneRoom.main.phoneName);
        Assert.Equal(phone, Stage.FindAll<PhoneRoomPhoneSounds>().Single().sounds.name);
        // The telephone has to hang under the position that was chosen with its name, not just
        // sound like it.
        Assert.Equal(PhoneRoom.main.phonePosition, PhoneRoomPhone.main.node.Parent);
    }

    /// <summary>Meeting all colleagues leads to another telephone, so each of them has to introduce themselves somewhere.</summary>
    [Fact]
    public void EveryColleagueCanBeMet()
    {
        // The conversations set these variables without a prefix, while the condition names them
        // with "three:", so the prefix is added before comparing. Except then leaves the
        // colleagues whom no conversation introduces.
        var introduced = Resources.GetTexts("Scenes/Distillery/Conversations").SelectMany(conversation => conversation.Xml.Descendants("setGameVar")).Select(set => "three:" + (string)set.Attribute("name"));
        Assert.Empty(PhoneRoom.AllColleaguesCondition.Split('+').Except(introduced));
    }

    static List<string> RecordEvents(params string[] names)
    {
        // The returned list stays connected to the listeners and keeps growing after the return,
        // in the order in which the events are raised.
        var events = new List<string>();
        foreach (string name in names) EventManager.AddEventListener(name, () => events.Add(name));
        return events;
    }

    /// <summary>A transition that is reversed halfway never raises its event of completion.</summary>
    [Fact]
    public void SplitScreenCompletesOnlyLastTransition()
    {
        EnterScene("PhoneRoom");
        var events = RecordEvents("splitting", "done-splitting", "merging", "done-merging");
        var split = PhoneRoomSplit.main;
        Assert.False(split.splitCamera.enabled);

        split.Toggle();
        // Half a second ends in the middle of the transition, which the range check confirms.
        // Otherwise the second Toggle would not reverse anything.
        Stage.Play(0.5f);
        Assert.InRange(split.position, 0.01f, 0.99f);
        split.Toggle();
        Stage.Play(4);
        Assert.Equal(["splitting", "merging", "done-merging"], events);
        Assert.False(split.splitCamera.enabled);

        // Empties the list that the listeners still write to, so the second part is compared on
        // its own.
        events.Clear();
        split.Split();
        Stage.Play(4);
        Assert.Equal(["splitting", "done-splitting"], events);
        // The second camera takes the right half of the screen, and the sound is panned to the
        // same side.
        Assert.Equal((0.5f, 0.5f), (split.splitCamera.viewport.X, split.splitCamera.viewport.Width));
        Assert.Equal(0.5f, Stage.FindAll<PhoneRoomEnvironmentalSounds>().Single().sources[0].pan);
    }

    [Theory]
    [InlineData(Layout.Regular)]
    [InlineData(Layout.Compact)]
    public void ReflectionStaysBelowTugboatLampOnSplitScreen(Layout layout)
    {
        EnterScene("PhoneRoom");
        ModernSettings.preferredLayout = layout;
        PhoneRoomSplit.main.Split();
        Stage.Play(4);
        // The layout is a static setting that would outlast this test, so it is reset before the
        // assertion, which may throw. No time is played in between.
        ModernSettings.preferredLayout = Layout.Auto;
        Assert.Equal(GetScreenX("/Tugboat/Lamp"), GetScreenX("/Reflection"), 0.005f);

        static float GetScreenX(string path) => Camera.Main.WorldToViewport(Stage.Find(path).Position).X;
    }

    [Theory]
    [InlineData("41818", true)]
    [InlineData("", true)]
    [InlineData("41-818", false)]
    public void OnlyDigitsCanBeDialled(string number, bool isDialled)
    {
        EnterScene("PhoneRoom");
        var events = RecordEvents("done-dialing");
        Stage.FindAll<PhoneRoomPhoneSounds>().Single().DialQuiet(number);
        Stage.Play(3);
        // An empty number still completes once, but a single character that is not a digit
        // prevents the event of completion altogether.
        Assert.Equal(isDialled ? 1 : 0, events.Count);
    }

    /// <summary>The first message is interrupted at its beginning.</summary>
    [Fact]
    public void NewVoicemailStopsPreviousVoicemail()
    {
        EnterScene("PhoneRoom");
        EventManager.TriggerEvent("play-voicemail-01");
        Stage.Play(0.3f);
        EventManager.TriggerEvent("play-voicemail-23");
        Stage.Play(1);
        Assert.False(AudioEventManager.main.ClipIsPlaying("voicemail-01"));
        Assert.True(AudioEventManager.main.ClipIsPlaying("voicemail-23"));
        EventManager.TriggerEvent("end-of-messages");
        Stage.Play(1);
        Assert.False(AudioEventManager.main.ClipIsPlaying("voicemail-23"));
    }

    [Fact]
    public void RavidaFacesPhoneBeforePickingUpHandset()
    {
        EnterScene("PhoneRoom", "four:phone-room-arrived=true+four:phone-room-heard=1");
        Stage.Play(5);
        var ravida = Stage.Find("Ravida");
        Assert.True(ravida.Get<RavidaLimp>().limpEnabled);
        BlockingManager.main.QueueScript("Call Exec PickUp");
        Assert.True(WaitFor(() => ravida.Get<PhoneRoomPhoneUser>().haveHandset, 10));
        // Both components exceed 0.5 only if she looks diagonally between the X and Z axes, at
        // roughly 30 to 60 degrees from either. This is checked as soon as she has the handset, so
        // she must have turned before.
        Assert.True(ravida.Forward is { X: > 0.5f, Z: > 0.5f }, $"{ravida.Forward}");
    }

    /// <summary>The raft tilts towards Ravida, and is level again after he has left it.</summary>
    [Fact]
    public void RaftTiltsTowardsPassenger()
    {
        EnterScene("PhoneRoom");
        var raft = PhoneRoomPlatform.main;
        // Without its own wobble, the raft tilts only because of the passenger.
        raft.wobbleAmplitude = 0;
        Stage.Play(0.1f);
        // Height of the raft's -X side minus that of its +X side: negative when the -X side, where
        // Ravida stands, is lower.
        float GetTilt() => raft.wobbleTransform.PointToWorld(new Vector3(-1, 0, 0)).Y - raft.wobbleTransform.PointToWorld(new Vector3(1, 0, 0)).Y;
        Assert.True(GetTilt() < -0.02f, $"{GetTilt()}");
        Stage.Find("Ravida").Get<PhoneRoomVisitor>().LeavePlatform();
        Stage.Play(3);
        Assert.Equal(0, GetTilt(), 0.001f);
    }
}
