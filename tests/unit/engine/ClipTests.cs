/*
 * Checks how ClipPlayer blends, times and ends clips and calls their events. Play writes the clips
 * to a content file, enters a scene with a lamp that lists them, and sets lamp and player, so each
 * test calls it first. The clips drive the field power, authored as 5, and the transforms of Arm
 * and Bulb. The tests then advance the stage and compare these values or the calls that ClipLamp
 * records.
 */
namespace Tests.Engine;

public class ClipTests : ContentStage
{
    public class ClipLamp : Behaviour
    {
        public float power = 5;
        public readonly List<string> Calls = [];
        public void OnStart() => Calls.Add("start");
        public void OnHalf(string word) => Calls.Add($"{ClipPlayer.EventSource.Name} {word}");
        public void OnEnd() => Calls.Add($"end {power:0.##}");
        public void OnLit() => Calls.Add("lit");
    }

    ClipLamp lamp;
    ClipPlayer player;
    Node Arm => lamp.Find("Arm");

    void Play(string clips)
    {
        Write("Clips/Lamp.txt", clips);
        var names = clips.Split('\n').Select(l => l.Trim().Split(' ')).Where(w => w[0] == "clip").Select(w => w[1]);
        Enter($"""
            <scene><node name="Lamp">
              <ClipLamp/><ClipPlayer clips="{string.Join(' ', names)}"/>
              <node name="Arm" at="0 1 0" turn="0 90 0"><node name="Bulb"/></node>
            </node></scene>
            """);
        lamp = Stage.Find("Lamp").Get<ClipLamp>();
        player = lamp.Get<ClipPlayer>();
    }

    string TakeCalls()
    {
        string all = string.Join(", ", lamp.Calls);
        lamp.Calls.Clear();
        return all;
    }

    [Fact]
    public void ClipPlaysSmoothlyAfterOneWeek()
    {
        Play("""
            clip Breathe 1 loop
              ClipLamp.power 0: 0 linear 1: 1
            """);
        // Near 604800 seconds, neighbouring floats are 0.0625 apart, so adding a frame of 1/60
        // second to a float would not change it. The power must nevertheless rise to about 0.5
        // within half a second.
        player.Play("Breathe").Time = 7 * 86400;
        Stage.Play(0.5f);
        Assert.Equal(0.5f, lamp.power, 0.03f);
    }

    /// <summary>Higher layers come first, and what remains leads to the authored value of 5. Weights within a layer are scaled down if their sum exceeds 1.</summary>
    [Theory]
    [InlineData(1, 0, 0, 10)]
    [InlineData(0.5f, 0, 0, 7.5f)]
    [InlineData(1, 1, 0, 15)]
    [InlineData(1, 3, 0, 17.5f)]
    [InlineData(1, 0, 0.25f, 32.5f)]
    [InlineData(0.5f, 0, 0.5f, 53.75f)]
    public void LowerLayersGetRemainingWeight(float low, float alsoLow, float high, float power)
    {
        Play("""
            clip Low 1 loop
              ClipLamp.power 0: 10
            clip AlsoLow 1 loop
              ClipLamp.power 0: 20
            clip High 1 loop
              ClipLamp.power 0: 100
            """);
        // With weights 0.5, 0 and 0.5, High adds 0.5 * 100 = 50. Low gets half of the remaining
        // half, 0.25 * 10 = 2.5, and the last quarter of the authored 5 adds 1.25, which makes
        // 53.75.
        foreach (var (name, weight) in new[] { ("Low", low), ("AlsoLow", alsoLow), ("High", high) })
        {
            player.Play(name, false).Weight = weight;
            player[name].Speed = 0;
        }
        player["High"].Layer = 3;
        Stage.Step();
        // A second frame must not build on the result of the first: at weight 0.5, 7.5 would
        // become 8.75.
        Stage.Step();
        Assert.Equal(power, lamp.power, 0.001f);
    }

    [Fact]
    public void FadedOutClipRestoresAuthoredValueAndReleasesField()
    {
        Play("""
            clip Low 1 loop
              ClipLamp.power 0: 10
              Arm.turn.x 0: 30
            """);
        player.Play("Low");
        Stage.Step();
        Assert.True(Vector3.Distance(new(30, 90, 0), Arm.LocalEuler) < 0.01f);
        // At weight 0 the next frame writes the authored values back. After that the field is
        // free, so the 7 set from outside stays.
        player["Low"].Weight = 0;
        Stage.Step();
        Assert.Equal(5, lamp.power);
        Assert.True(Vector3.Distance(new(0, 90, 0), Arm.LocalEuler) < 0.01f);
        lamp.power = 7;
        Stage.Step();
        Assert.Equal(7, lamp.power);
    }

    /// <summary>
    /// The placeholder takes the wrap mode. The event at "start" belongs to the beginning of
    /// playback, not to a time in the clip, so it comes first even when playback begins at the end.
    /// </summary>
    const string Events = """
        clip Rise 1 {0}
          ClipLamp.power 0: 0 linear 1: 1
          event 0 OnStart
          event 0.5 OnHalf way
          event 1 OnEnd
          event start OnLit
        """;

    [Theory]
    [InlineData("once", 0, 1, "lit, start, Rise way, end 1", false)]
    [InlineData("once", 1, -1, "lit, end 1, Rise way, start", false)]
    [InlineData("hold", 0.5f, 1, "lit, Rise way, end 1", true)]
    [InlineData("loop", 0, 2, "lit, start, Rise way, end 1, start, Rise way, end 1, start, Rise way", true)]
    [InlineData("loop", 1, -1, "lit, end 1, Rise way, start, end 1, Rise way", true)]
    public void EventsAreCalledForwardsAndBackwards(string wrap, float startFraction, float speed, string expected, bool keepsPlaying)
    {
        Play(string.Format(Events, wrap));
        // Play goes on from the time set here instead of rewinding.
        player["Rise"].NormalizedTime = startFraction;
        player.Play("Rise").Speed = speed;
        // Backwards, the loop passes its middle for the second time after 1.5 seconds, so 1.3
        // would be too short. At speed 2, 1.3 seconds make 2.6 cycles.
        Stage.Play(speed == -1 && wrap == "loop" ? 1.6f : 1.3f);
        Assert.Equal(expected, TakeCalls());
        Assert.Equal(keepsPlaying, player.IsPlayingClip("Rise"));
        // A finished clip is back at time 0, but the field keeps the last value played instead of
        // the authored 5.
        if (!keepsPlaying) Assert.Equal((0, speed > 0 ? 1 : 0), (player["Rise"].Time, lamp.power));
    }

    [Fact]
    public void ClipWithSpeedZeroShowsRequestedTime()
    {
        Play("""
            clip Path 4 hold
              Arm.at 0: 0 0 0 linear 4: 8 0 0
              Arm/Bulb.at.y 0: 0 2: 1 4: 0
            """);
        var path = player.Play("Path");
        path.Speed = 0;
        foreach (float time in new[] { 0.75f, 0.25f })
        {
            path.NormalizedTime = time;
            player.Sample();
            Assert.Equal(8 * time, Arm.Position.X, 0.001f);
        }
        // From here on the clip moves just the bulb: the arm stays at 8 * 0.25 = 2 from the last
        // sample, while the bulb reaches 1 at second 2.
        path.AddBone(Arm.FindChild("Bulb"));
        path.NormalizedTime = 0.5f;
        Stage.Step();
        Assert.Equal((2, 1), (Arm.Position.X, Arm.FindChild("Bulb").LocalPosition.Y));
    }

    [Fact]
    public void ClipsOfSyncedLayerStayInPhase()
    {
        Play("clip Walk 1 loop\n Arm.at.x 0: 0\nclip Run 0.5 loop\n Arm.at.x 0: 1");
        player.SyncLayer(0);
        player.Play("Walk").Weight = 0.5f;
        player.Play("Run", false).Weight = 0.5f;
        Stage.Play(1);
        // Alone, Walk would do one cycle per second and Run two. Equal weights average this to 1.5
        // for both, and NormalizedTime counts on beyond 1.
        Assert.Equal(1.5f, player["Walk"].NormalizedTime, 0.03f);
        Assert.Equal(player["Walk"].NormalizedTime, player["Run"].NormalizedTime, 0.001f);
    }

    [Fact]
    public void CrossFadeLastsRequestedTimeAndEndsOtherClips()
    {
        Play("clip A 1 loop\n ClipLamp.power 0: 0\nclip B 1 loop\n ClipLamp.power 0: 10");
        player.Play("A");
        player.CrossFade("B", 0.5f);
        Stage.Play(0.25f);
        Assert.Equal(5, lamp.power, 0.3f);
        Stage.Play(0.3f);
        Assert.Equal((10, false, true), (lamp.power, player.IsPlayingClip("A"), player.IsPlayingClip("B")));
    }

    [Fact]
    public void PlayingClipsAllocatesNothing()
    {
        Play("clip A 1 loop\n ClipLamp.power 0: 0 1: 3\n Arm.turn 0: 0 0 0 0.5: 9 0 0 1: 0 0 0\nclip B 1 loop\n ClipLamp.power 0: 10");
        long GetAllocatedBytes()
        {
            // One-time allocations can happen in this first second, before counting starts. The
            // idle stage is measured in the same way, so what its frames allocate does not count
            // against the clips.
            Stage.Play(1);
            long initialBytes = GC.GetAllocatedBytesForCurrentThread();
            Stage.Play(1);
            return GC.GetAllocatedBytesForCurrentThread() - initialBytes;
        }

        long idleBytes = GetAllocatedBytes();
        player.Play("A");
        player.Play("B", false).Layer = 2;
        player["B"].Weight = 0.5f;
        Assert.Equal(idleBytes, GetAllocatedBytes());
    }
}
