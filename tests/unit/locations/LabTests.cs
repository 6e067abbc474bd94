/*
 * Checks the Lab scene: the clothes and limp of Ravida, the video tapes with their clock and
 * glitches, and the small animated details seen through the cameras. Most tests begin with
 * WatchCorridorTape, which enters the scene, interrupts what is blocking and selects a camera.
 * They then change state through method calls, messages or events and let stage time pass before
 * reading it, since much of it changes gradually. The tape tests share the LabVideoTitler and
 * LabVideoCamera singletons of the loaded scene.
 */
using Clv;

namespace Tests.Locations;

public class LabTests : PlayerStage
{
    static LabVideoTitler Titler => LabVideoTitler.main;
    /// <summary>
    /// Reads the clock back from the picture: the position of a display's mesh in the numbers array
    /// is its digit. A mesh that is not in the array gives -1, which makes the comparison fail.
    /// </summary>
    static string Digits => string.Concat(Titler.numbersDisplay.Select(digit => Array.IndexOf(Titler.numbers, digit.Get<Renderer>().mesh)));

    static void WatchCorridorTape()
    {
        EnterScene("Lab");
        BlockingManager.main.Interrupt();
        Stage.Play(0.5f);
        LabVideoCamera.main.SetReference("CameraCorridor");
    }

    /// <summary>
    /// Without variables he has no cap, the taken cap adds it, and the variable from act four
    /// brings the flowers. The limp must be on in all three cases.
    /// </summary>
    [Theory]
    [InlineData("", "RavidaOnNightShiftWithoutCap")]
    [InlineData("two:storage-cap=taken", "RavidaOnNightShift")]
    [InlineData("four:riverworld-palm-colony=disembarked", "RavidaWithFlowers")]
    public void RavidaLimpsAndWearsHisCurrentClothes(string variables, string body)
    {
        EnterScene("Lab", variables);
        var limp = Stage.Find("Ravida").Get<RavidaLimp>();
        Assert.True(limp.limpEnabled);
        Assert.Same(Resources.Find<Mesh>(body), limp.skinnedMeshRenderer.mesh);
    }

    /// <summary>
    /// 3725 seconds are 1 hour, 2 minutes and 5 seconds, hence 010205. 216000 seconds are 60 hours,
    /// which must roll over to zeros instead of showing 60.
    /// </summary>
    [Theory]
    [InlineData("59", "000059")]
    [InlineData("3725", "010205")]
    [InlineData("216000", "000000")]
    public void TapeClockShowsHoursMinutesAndSeconds(string seconds, string expectedDigits)
    {
        WatchCorridorTape();
        Titler.SetTime(seconds);
        // The digits are read after a step, which gives the display a chance to take up the new
        // time.
        Stage.Step();
        Assert.Equal(expectedDigits, Digits);
    }

    /// <summary>
    /// Tape a starts at 40 and runs for 2.5 seconds, so it must still stand at 42.5 after tape b
    /// has played. Tape b starts at zero and reaches 5.5; the three seconds without a signal must
    /// not be added to it.
    /// </summary>
    [Fact]
    public void EachTapeKeepsItsOwnTime()
    {
        WatchCorridorTape();
        Titler.SetTape("a");
        Titler.SetTime("40");
        Stage.Play(2.5f);
        Titler.SetTape("b");
        Stage.Play(5.5f);
        LabVideoCamera.main.NoSignal();
        Stage.Play(3);
        Assert.Equal(5.5f, Titler.time, 0.1f);
        Titler.SetTape("a");
        Assert.Equal(42.5f, Titler.time, 0.1f);
        // Text that is not a number is refused with an exception, and the time stays as it was.
        Assert.Throws<FormatException>(() => Titler.SetTime("soon"));
        Assert.Equal(42.5f, Titler.time, 0.1f);
    }

    [Fact]
    public void OnlyReturningSignalCausesGlitch()
    {
        WatchCorridorTape();
        Stage.Play(0.5f);
        int glitches = 0;
        // A long timeout keeps glitches that come by themselves out of the count.
        AnalogVideo.main.glitchTimeout = 100;
        EventManager.AddEventListener("analog-video-glitch", () => glitches++);
        // Selecting the current camera again and naming an unknown one are both no return of the
        // signal, so neither may count.
        LabVideoCamera.main.SetReference("CameraCorridor");
        LabVideoCamera.main.SetReference("Nowhere");
        Assert.Equal(0, glitches);
        LabVideoCamera.main.NoSignal();
        Assert.False(Titler.visible);
        LabVideoCamera.main.SetReference("CameraBooth");
        Assert.Equal((1, true), (glitches, Titler.visible));
    }

    [Fact]
    public void RaveravReadsPageDownwards()
    {
        EnterScene("Lab");
        var reader = Stage.FindAll<LabRaveravReading>(true)[0];
        reader.SetPose(1);
        reader.StartReading();
        // The starting direction is taken after a second, so getting into the pose is not mistaken
        // for reading.
        Stage.Play(1);
        float start = reader.head.Forward.Y;
        Stage.Play(2);
        // A smaller Y means a lower gaze, with -1 straight down. Within two seconds it must sink
        // by at least 0.05.
        Assert.InRange(reader.head.Forward.Y, -1, start - 0.05f);
    }

    [Fact]
    public void NoticeIsVisibleOnlyWhenZoomedIn()
    {
        WatchCorridorTape();
        var camera = Stage.Find("/CameraRoomOne");
        var notice = camera.Get<LabDetailLevel>().ranges[0].objects[0];
        Assert.False(notice.IsActive);
        // The overlay narrows the field of view gradually. After 0.4 seconds the notice is still
        // hidden, after 3.4 it is shown, and going back to 0 hides it again.
        camera.Get<LabVideoCameraMovement>().SetFovOverlay("-30");
        Stage.Play(0.4f);
        Assert.False(notice.IsActive);
        Stage.Play(3);
        Assert.True(notice.IsActive);
        camera.Get<LabVideoCameraMovement>().SetFovOverlay("0");
        Stage.Play(3);
        Assert.False(notice.IsActive);
    }

    /// <summary>
    /// The setup is sent to the room by method name. In the condition, a plus sign joins the parts
    /// and an exclamation mark requires a variable not to be true.
    /// </summary>
    [Theory]
    [InlineData(nameof(LabDoorways.SetupDoorway), "!temp:furniture-visible+!temp:cat-visible+temp:allow-exam", "Doorway CurtainOpen")]
    [InlineData(nameof(LabDoorways.SetupFurnitureCurtainOpen), "temp:furniture-visible+!temp:cat-visible+temp:allow-exam", "Furniture CurtainOpen")]
    [InlineData(nameof(LabDoorways.SetupFurnitureCurtainDrawn), "temp:furniture-visible+!temp:cat-visible+temp:allow-exam", "Furniture CurtainDrawn")]
    [InlineData(nameof(LabDoorways.SetupCat), "!temp:furniture-visible+temp:cat-visible+!temp:allow-exam", "Doorway CurtainOpen Cat")]
    public void FarRoomSetupShowsObjectsAndSetsVariables(string setup, string condition, string visibleObjects)
    {
        WatchCorridorTape();
        var room = Stage.Find("/FarRoom");
        room.Send(setup);
        Assert.True(GameStateManager.CheckCondition(condition, false));
        // This order must match the order of the names in the test data, because the visible ones
        // are joined in it. A missing child makes First throw.
        string[] objects = ["Doorway", "Furniture", "CurtainOpen", "CurtainDrawn", "Cat"];
        Assert.Equal(visibleObjects, string.Join(' ', objects.Where(name => room.Children.First(child => child.name == name).IsActive)));
    }

    [Fact]
    public void CatfoodIsVisibleOnlyWhenFullyHeld()
    {
        WatchCorridorTape();
        var raverav = LabRaveravCatfood.main;
        // Dropping first gives a known state, whatever he holds when the scene starts.
        raverav.DropCatfood();
        Stage.Play(2);
        raverav.GrabCatfood();
        Stage.Step();
        // Grabbing takes time, so the food is still hidden one step later. Dropping hides it
        // within a tenth of a second.
        Assert.False(raverav.catfood.IsActive);
        Stage.Play(2);
        Assert.True(raverav.catfood.IsActive);
        raverav.DropCatfood();
        Stage.Play(0.1f);
        Assert.False(raverav.catfood.IsActive);
    }

    [Fact]
    public void CatAlwaysChangesPoseAndNoddingStopsWhileSheLooksUp()
    {
        WatchCorridorTape();
        var phoneCall = Stage.FindAll<LabWillPhone>().Single();
        // Sixty rounds make it likely that a pose repeated only now and then is caught. Setting
        // the timeout to zero forces a new pose in the next step.
        for (int i = 0; i < 60; i++)
        {
            int previousPose = phoneCall.catPose;
            phoneCall.catLookTimeout = 0;
            Stage.Step();
            Assert.NotEqual(previousPose, phoneCall.catPose);
            if (phoneCall.catPose == 1) Assert.Equal(0, phoneCall.willTarget);
        }
    }

    [Fact]
    public void WaitingRoomLightFollowsItsEvents()
    {
        WatchCorridorTape();
        var light = Stage.Find("/RoomTwo/Lamp").Get<Light>();
        Assert.Equal(0, light.intensity);
        EventManager.TriggerEvent("room-2-on");
        Stage.Play(0.2f);
        Assert.True(light.intensity > 1);
        // The lamp in the first room stays dark, so the event reaches only the room it names.
        Assert.Equal(0, Stage.Find("/RoomOne/Lamp").Get<Light>().intensity);
        EventManager.TriggerEvent("room-2-off");
        Stage.Play(0.2f);
        Assert.Equal(0, light.intensity);
    }
}
