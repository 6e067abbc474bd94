using Clv;

namespace Tests.Locations;

public class LabTests : PlayerStage
{
    static LabVideoTitler Titler => LabVideoTitler.main;
    static string Digits => string.Concat(Titler.numbersDisplay.Select(place => Array.IndexOf(Titler.numbers, place.Get<Renderer>().mesh)));

    static void Watch()
    {
        EnterScene("Lab");
        BlockingManager.main.Interrupt();
        Stage.Play(0.5f);
        LabVideoCamera.main.SetReference("CameraCorridor");
    }

    [Theory]
    [InlineData("", "RavidaOnNightShiftWithoutCap")]
    [InlineData("two:storage-cap=taken", "RavidaOnNightShift")]
    [InlineData("four:riverworld-palm-colony=disembarked", "RavidaWithFlowers")]
    public void OnTheTapeHeLimpsAndWearsWhatHeHas(string story, string body)
    {
        EnterScene("Lab", story);
        var limp = Stage.Find("Ravida").Get<RavidaLimp>();
        Assert.True(limp.limpEnabled);
        Assert.Same(Resources.Find<Mesh>(body), limp.skinnedMeshRenderer.mesh);
    }

    [Theory]
    [InlineData("59", "000059")]
    [InlineData("3725", "010205")]
    [InlineData("216000", "000000")]
    public void ATapeHasHoursMinutesAndSeconds(string seconds, string shown)
    {
        Watch();
        Titler.SetTime(seconds);
        Stage.Step();
        Assert.Equal(shown, Digits);
    }

    [Fact]
    public void EachTapeGoesOnWhereItWasStopped()
    {
        Watch();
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
        Assert.Throws<FormatException>(() => Titler.SetTime("soon"));
        Assert.Equal(42.5f, Titler.time, 0.1f);
    }

    [Fact]
    public void OnlyACutThatOneSeesTears()
    {
        Watch();
        Stage.Play(0.5f);
        int tears = 0;
        AnalogVideo.main.glitchTimeout = 100;
        EventManager.AddEventListener("analog-video-glitch", () => tears++);
        LabVideoCamera.main.SetReference("CameraCorridor");
        LabVideoCamera.main.SetReference("Nowhere");
        Assert.Equal(0, tears);
        LabVideoCamera.main.NoSignal();
        Assert.False(Titler.visible);
        LabVideoCamera.main.SetReference("CameraBooth");
        Assert.Equal((1, true), (tears, Titler.visible));
    }

    [Fact]
    public void TheNoticeCanOnlyBeReadFromCloseBy()
    {
        Watch();
        var camera = Stage.Find("/CameraRoomOne");
        var notice = camera.Get<LabDetailLevel>().ranges[0].objects[0];
        Assert.False(notice.Active);
        camera.Get<LabVideoCameraMovement>().SetFovOverlay("-30");
        Stage.Play(0.4f);
        Assert.False(notice.Active);
        Stage.Play(3);
        Assert.True(notice.Active);
        camera.Get<LabVideoCameraMovement>().SetFovOverlay("0");
        Stage.Play(3);
        Assert.False(notice.Active);
    }

    [Theory]
    [InlineData(nameof(LabDoorways.SetupDoorway), "!temp:furniture-visible+!temp:cat-visible+temp:allow-exam", "Doorway CurtainOpen")]
    [InlineData(nameof(LabDoorways.SetupFurnitureCurtainOpen), "temp:furniture-visible+!temp:cat-visible+temp:allow-exam", "Furniture CurtainOpen")]
    [InlineData(nameof(LabDoorways.SetupFurnitureCurtainDrawn), "temp:furniture-visible+!temp:cat-visible+temp:allow-exam", "Furniture CurtainDrawn")]
    [InlineData(nameof(LabDoorways.SetupCat), "!temp:furniture-visible+temp:cat-visible+!temp:allow-exam", "Doorway CurtainOpen Cat")]
    public void PeopleKnowWhatStandsInTheFarRoom(string setup, string known, string shown)
    {
        Watch();
        var room = Stage.Find("/FarRoom");
        room.Send(setup);
        Assert.True(GameStateManager.CheckCondition(known, false));
        string[] things = ["Doorway", "Furniture", "CurtainOpen", "CurtainDrawn", "Cat"];
        Assert.Equal(shown, string.Join(' ', things.Where(name => room.Children.First(child => child.name == name).Active)));
    }

    [Fact]
    public void TheTinIsInHerHandOrNowhere()
    {
        Watch();
        var hand = LabRaveravCatfood.main;
        hand.DropCatfood();
        Stage.Play(2);
        hand.GrabCatfood();
        Stage.Step();
        Assert.False(hand.catfood.Active);
        Stage.Play(2);
        Assert.True(hand.catfood.Active);
        hand.DropCatfood();
        Stage.Play(0.1f);
        Assert.False(hand.catfood.Active);
    }

    [Fact]
    public void TheCatNeverLooksTheSameWayTwiceAndWillDoesNotNodWhileSheLooksAtHim()
    {
        Watch();
        var two = Stage.All<LabWillPhone>().Single();
        for (int i = 0; i < 60; i++)
        {
            int before = two.catPose;
            two.catLookTimeout = 0;
            Stage.Step();
            Assert.NotEqual(before, two.catPose);
            if (two.catPose == 1) Assert.Equal(0, two.willTarget);
        }
    }

    [Fact]
    public void WaitingRoomsAreDarkUntilSomebodyIsWatched()
    {
        Watch();
        var lamp = Stage.Find("/RoomTwo/Lamp").Get<Light>();
        Assert.Equal(0, lamp.intensity);
        EventManager.TriggerEvent("room-2-on");
        Stage.Play(0.2f);
        Assert.True(lamp.intensity > 1);
        Assert.Equal(0, Stage.Find("/RoomOne/Lamp").Get<Light>().intensity);
        EventManager.TriggerEvent("room-2-off");
        Stage.Play(0.2f);
        Assert.Equal(0, lamp.intensity);
    }
}
