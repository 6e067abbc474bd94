/*
 * Checks the radio's reception, station search, bands, captions and dial, and the magic station
 * that leads underground. Open builds a small scene with a radio that knows only the three silent
 * stations below, so that volumes and search results can be calculated. The last two tests enter
 * OverworldActThree instead and use the radio found there. In both cases the test sets the dial,
 * plays some time for the volumes to settle, and reads the radio's state.
 */
using Clv;
using Tests.State;

namespace Tests.Maps;

/// <summary>A radio with one station in the middle of the AM band, a narrower one that the search skips, and one at a high frequency.</summary>
public class RadioTests : StoryStage
{
    /// <summary>
    /// The bandwidth is the full width: middle is heard from 0.48 to 0.52.
    /// </summary>
    readonly RadioStation middle = CreateStation(0.5f, 0.04f), faint = CreateStation(0.3f, 0.02f, false), high = CreateStation(0.9f, 0.04f);
    Radio radio;

    static Sound Silence => new() { samples = new float[Sound.Rate] };
    static RadioStation CreateStation(float frequency, float bandwidth, bool seekable = true) =>
        new() { frequency = frequency, bandwidth = bandwidth, seekable = seekable, clip = new NamedAudioClip { clip = Silence, volume = 0.8f } };

    /// <summary>
    /// The radio receives the station objects themselves, so a test that needs a caption or another
    /// clip changes them before this call.
    /// </summary>
    void Open(bool isOn = true)
    {
        Begin(addComponents: () =>
        {
            new Node("Sounds").Add<AudioManager>();
            radio = (Radio)new Node("Radio").Add(new Radio
            {
                AMStations = [middle, faint, high], AMDeadAirClip = Silence, FMDeadAirClip = Silence,
                powerSwitchClip = Silence, bandSwitchClip = Silence, knobBumpClip = Silence,
            });
        });
        Stage.Step();
        if (isOn) radio.TogglePower();
        Stage.Play(1.1f);
    }

    /// <summary>
    /// The numbers fit (1 - distance / bandwidth) to the fourth power. At 0.51 that is (1 - 0.01 /
    /// 0.04)^4 = 0.3164. Half a bandwidth away it would still be 0.0625, but beyond that the
    /// station is cut off.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 1)]
    [InlineData(0.51f, 0.3164f)]
    [InlineData(0.49f, 0.3164f)]
    [InlineData(0.5199f, 0.0636f)]
    [InlineData(0.5201f, 0)]
    [InlineData(0.1f, 0)]
    public void ReceptionDependsOnDistanceFromStation(float dial, float reception)
    {
        Open();
        radio.SnapFrequency(dial);
        Stage.Play(0.3f);
        // Reception is scaled by the clip's own volume of 0.8.
        Assert.Equal(reception * 0.8f, radio.stationSources[middle].volume, 0.001f);
        var noise = radio.deadAirSourcesAndVolumes.Select(s => (s.Key.volume, maxVolume: s.Value)).ToList();
        // The loudest noise source is measured against its own maximum, so that noise and
        // reception add up to 1. At most one source may be audible at a time.
        var (volume, maxVolume) = noise.MaxBy(n => n.volume);
        Assert.Equal(1 - reception, volume / maxVolume, 0.001f);
        Assert.True(noise.Count(n => n.volume > 0) <= 1);
    }

    [Fact]
    public void SearchStopsAtNextStationAndReversesAtEndOfDial()
    {
        Open();
        float Scan()
        {
            radio.Autoscan();
            // The limit on steps ends the loop even if the search finds nothing.
            for (int i = 0; i < 1500 && radio.seeking; i++) Stage.Step();
            return radio.frequencySmoothed;
        }

        // The faint station at 0.3 is never a result. The third search runs from 0.9 to the end of
        // the dial, turns round and meets 0.9 again from above; the fourth continues down to 0.5.
        Assert.Equal([0.5f, 0.9f, 0.9f, 0.5f], [Scan(), Scan(), Scan(), Scan()]);
        radio.TogglePower();
        radio.Autoscan();
        // A radio that is switched off does not search.
        Assert.False(radio.seeking);
    }

    [Fact]
    public void SwitchedBandFadesInFromSilence()
    {
        Open();
        radio.SnapFrequency(0.5f);
        Stage.Play(0.3f);
        radio.SwitchBand();
        // The second switch returns to AM, where the station would be at 0.8 at once if there were
        // no fade.
        radio.SwitchBand();
        Assert.Equal(0, radio.stationSources[middle].volume);
        Stage.Play(0.5f);
        // Half of 0.8 after half a second, so the whole fade takes about one second.
        Assert.Equal(0.4f, radio.stationSources[middle].volume, 0.03f);
    }

    [Fact]
    public void EngineIsQuieterOnlyWhileRadioPlays()
    {
        Open();
        // Disabled, so that only the radio can change its engineVolumeAdjustment.
        var engine = (OverworldSounds)new Node("Engine").Add(new OverworldSounds { enabled = false });
        radio.SnapFrequency(0.5f);
        Stage.Play(0.3f);
        Assert.Equal(0.9f, engine.engineVolumeAdjustment);
        radio.TogglePower();
        Stage.Play(0.3f);
        Assert.Equal(1, engine.engineVolumeAdjustment);
    }

    [Fact]
    public void StationCaptionAppearsBeforeItsSubtitles()
    {
        GameSettings.main.captions = true;
        // Longer than the seven seconds played below, so the clip does not end or start over
        // during the test.
        middle.clip.clip = new Sound { samples = new float[Sound.Rate * 20] };
        middle.caption = "[a concertina]";
        // The line is due at the very start of the clip, and yet the caption must come first.
        middle.phraseTimes = [0];
        middle.lines = [new RadioLine { text = "Northerly." }];
        Open();
        radio.Add<RadioSubtitles>();
        radio.SnapFrequency(0.5f);
        Stage.Play(4);
        Assert.Equal("Sound", Subtitler.main.activeLayer.name);
        Stage.Play(3);
        Assert.Equal("Northerly.", Subtitler.main.activeLayer.line.text);
    }

    /// <summary>
    /// The AM scale is not linear: its middle is 822, while a linear one up to 1700 would have at
    /// least 850 there.
    /// </summary>
    [Theory]
    [InlineData(Radio.RadioBand.FM, 0.5f, "97.5 FM")]
    [InlineData(Radio.RadioBand.AM, 0.5f, "822 AM")]
    [InlineData(Radio.RadioBand.AM, 1, "1700 AM")]
    public void FrequencyMatchesDialPosition(Radio.RadioBand band, float dial, string expectedText) => Assert.Equal(expectedText, RadioReadout.FormatFrequency(band, dial));

    [Theory]
    [InlineData(5)]
    [InlineData(70)]
    public void DragAroundKnobCoversWholeDialInBothDirections(int step)
    {
        var drag = new DialDrag();
        static Vector2 GetPoint(float degrees) => new(MathF.Sin(degrees * MathF.PI / 180), MathF.Cos(degrees * MathF.PI / 180));
        // The hand starts at 20 degrees with the dial at 0, so only the angle turned since then
        // counts.
        drag.Begin(GetPoint(20), 0);
        float lastAngle = 0;
        for (int angle = 0; angle <= 360; angle += step)
        {
            float dial = drag.Turn(GetPoint(20 + angle));
            Assert.Equal(angle / 360f, dial, 0.001f);
            // With steps of 70 the last angle is 350, not 360, and the way back has to start from
            // there.
            lastAngle = angle;
        }
        for (float angle = lastAngle; angle >= 0; angle -= step) Assert.Equal(angle / 360f, drag.Turn(GetPoint(20 + angle)), 0.001f);
        // Turning back beyond the start stays at 0 and does not wrap to the other end.
        Assert.Equal(0, drag.Turn(GetPoint(20 - step)), 0.001f);
    }

    [Fact]
    public void SearchEndsAtMagicStation()
    {
        Stage.Enter("OverworldActThree");
        Stage.Play(0.5f);
        // Set before SetBand, which adds the magic station to the sources only with this variable.
        GameStateManager.SetGameVar("lower-room-ruvod-gave-vexel-directions", true);
        radio = Radio.main;
        radio.TogglePower();
        radio.SetBand(Radio.RadioBand.FM);
        float magicFrequency = radio.FMStations.Single(s => s.magic).frequency;
        // Starts just below the station, so that the upward search meets it first.
        radio.SnapFrequency(magicFrequency - 0.05f);
        radio.Autoscan();
        Assert.True(WaitFor(() => radio.didMagicConversation, 10));
        Stage.Play(3);
        Assert.Equal(magicFrequency, radio.frequency);
    }

    [Fact]
    public void DrivingWithMagicStationLeadsUnderground()
    {
        Stage.Enter("OverworldActThree");
        Stage.Play(0.5f);
        // Skip the breakdown.
        Stage.FindAll<OverworldTreeEvent>()[0].run = false;
        radio = Radio.main;
        // The conversation has its own test, so it counts as held here.
        radio.didMagicConversation = true;
        radio.TogglePower();
        radio.SetBand(Radio.RadioBand.FM);
        Assert.DoesNotContain(radio.stationSources.Keys, station => station.magic);
        GameStateManager.SetGameVar("lower-room-ruvod-gave-vexel-directions", true);
        // Choosing the same band again rebuilds the sources, now with the magic station.
        radio.SetBand(Radio.RadioBand.FM);
        radio.SnapFrequency(radio.FMStations.Single(s => s.magic).frequency);
        // Makes the player drive, as the station has to be heard on the move.
        Marker.main.Drop(new Vector3(-17, 0, -2), true, true);
        Stage.Play(6);
        Assert.False(radio.warping);
        radio.SnapFrequency(0);
        Stage.Play(0.1f);
        // Leaving the station discards the distance. Otherwise the next six seconds would complete
        // the first six, since ten in a row are enough.
        Assert.Equal(0, radio.magicStationDriveDistance);
        radio.SnapFrequency(radio.FMStations.Single(s => s.magic).frequency);
        Stage.Play(6);
        Assert.False(radio.warping);
        Stage.Play(4);
        Assert.True(radio.warping);
        Stage.Play(8);
        Assert.Equal("Barricade", Stage.SceneName);
        // Underground, the player can move again.
        Stage.Play(30);
        Assert.Equal("UnderworldActThree", Stage.SceneName);
        Assert.True(!InputManager.main.locked && !Actor.suppressAll);
    }
}
