/*
 * Checks the mixer by the state of its sources and by the samples it puts out. A test starts
 * sources, lets a step of the stage take up the change, and often reads the stereo samples that
 * Mixer.Fill writes, left and right in turn. Without a device, the frames of the stage move sounds
 * on; with HasDevice set, the test takes the place of the device and calls Fill. Mixer and
 * Listener are static, so the constructor prepares them for each test.
 */
namespace Tests;

public class MixerTests : TestStage
{
    public MixerTests()
    {
        // Makes the mixer's output as loud as its sounds.
        Listener.Volume = 1 / Mixer.Gain;
        // An earlier test may have paused the game, which muffles the scene.
        Mixer.SetValue("SceneCutoff", 22000);
        // Sounds of the previous test may still be fading out, and the limiter recovering from them.
        Mixer.Fill(new float[Sound.Rate * 4]);
    }

    public override void Dispose()
    {
        Mixer.HasDevice = false;
        base.Dispose();
    }

    /// <summary>
    /// A constant level lets a gain be read off the output: 0.25 at volume 2 gives 0.5. A fraction
    /// of a sample is cut off.
    /// </summary>
    static Sound CreateConstantSound(float seconds, float level = 0.25f) => new() { samples = Enumerable.Repeat(level, (int)(seconds * Sound.Rate)).ToArray() };

    static SoundSource AddSource(Sound clip)
    {
        var source = new Node("Source").Add<SoundSource>();
        source.clip = clip;
        return source;
    }

    /// <summary>Mixes what one frame has started and returns one channel. The additional samples make up for the limiter's delay.</summary>
    static float[] MixFrame(int frames, int channel = 0)
    {
        // So short a step starts sounds but hardly moves them on. Successive calls return
        // successive stretches of the output, which is why tests can join them.
        Stage.Step(0.0001f);
        var buffer = new float[(frames + 1024) * 2];
        Mixer.Fill(buffer);
        return buffer.Where((_, i) => i % 2 == channel).ToArray();
    }

    [Fact]
    public void SoundPlaysUntilItsEndAndResumesAfterPause()
    {
        var source = AddSource(CreateConstantSound(0.5f));
        Assert.False(source.IsPlaying);
        source.Play();
        Assert.True(source.IsPlaying);
        Stage.Play(0.4f);
        Assert.Equal(0.4f, source.time, 0.03f);
        source.Pause();
        Stage.Play(1);
        Assert.False(source.IsPlaying);
        // The second spent in pause does not count: playback goes on at 0.4, and 0.2 seconds later
        // it has passed the end at 0.5.
        source.UnPause();
        Assert.True(source.IsPlaying);
        Assert.Equal(0.4f, source.time, 0.03f);
        Stage.Play(0.2f);
        Assert.False(source.IsPlaying);
        source.time = 0.3f;
        source.Play();
        Assert.Equal(0.3f, source.time, 0.001f);
    }

    /// <summary>
    /// At pitch 2, 0.2 seconds cover 0.4 of the sound. Pitch 0 stands still but counts as playing.
    /// Played backwards from time 0, the sound begins at its end and arrives at 1 - 0.2 = 0.8.
    /// </summary>
    [Theory]
    [InlineData(2, 0.2f, 0.4f)]
    [InlineData(0, 0.2f, 0)]
    [InlineData(-1, 0.2f, 0.8f)]
    public void PitchSetsPlaybackSpeedAndDirection(float pitch, float seconds, float expected)
    {
        var source = AddSource(CreateConstantSound(1));
        source.pitch = pitch;
        source.Play();
        Stage.Play(seconds);
        Assert.True(source.IsPlaying);
        Assert.Equal(expected, source.time, 0.05f);
    }

    [Fact]
    public void ScheduledSoundsStartAtExactSample()
    {
        var first = AddSource(CreateConstantSound(1));
        var second = AddSource(CreateConstantSound(1));
        double soon = Mixer.Time + 0.01;
        first.PlayAt(soon);
        second.PlayAt(soon + 1000d / Sound.Rate);
        // Panned to opposite sides, the sounds can be told apart: the zeros at the beginning of a
        // channel are the samples before its sound starts. A delay common to both cancels out in
        // the difference.
        second.pan = 1;
        first.pan = -1;
        Stage.Step(0.0001f);
        var buffer = new float[8192];
        Mixer.Fill(buffer);
        int left = buffer.Where((_, i) => i % 2 == 0).TakeWhile(v => v == 0).Count();
        int right = buffer.Where((_, i) => i % 2 == 1).TakeWhile(v => v == 0).Count();
        Assert.Equal(1000, right - left);
    }

    [Fact]
    public void ScheduledSoundStaysSilentAfterStop()
    {
        Mixer.HasDevice = true;
        var source = AddSource(CreateConstantSound(1));
        source.PlayAt(Mixer.Time + 0.05);
        var output = MixFrame(1000).ToList();
        source.Stop();
        // These 9024 samples run past the scheduled time, so a start that was still pending would
        // be heard.
        output.AddRange(MixFrame(8000));
        Assert.Equal(0, output.Max(MathF.Abs), 0.0001f);
    }

    [Fact]
    public void VolumeChangesAndStopDoNotClick()
    {
        Mixer.HasDevice = true;
        var source = AddSource(CreateConstantSound(1));
        source.Play();
        var output = MixFrame(1000).ToList();
        source.volume = 2;
        output.AddRange(MixFrame(1000));
        source.volume = -1;
        output.AddRange(MixFrame(1000));
        source.volume = 1;
        output.AddRange(MixFrame(1000));
        source.Stop();
        output.AddRange(MixFrame(2000));
        Assert.Equal(0.5f, output.Max(), 0.001f);
        Assert.Equal(0, output[^1]);
        int start = output.FindIndex(v => v > 0);
        // Compares neighbouring samples across the volume changes and the stop, but leaves out the
        // first 64 of the attack. With steps below 0.005, the way from 0.25 to 0.5 takes more than
        // 50 samples.
        Assert.All(output.Skip(start + 65).Zip(output.Skip(start + 64)), pair => Assert.True(MathF.Abs(pair.First - pair.Second) < 0.005f));
    }

    [Fact]
    public void LimiterKeepsManyLoudSoundsBelowCeiling()
    {
        for (int i = 0; i < 64; i++) AddSource(CreateConstantSound(1)).Play();
        var output = MixFrame(20000);
        // Without a limiter the sum would be 64 * 0.25 = 16. The lower bound ensures that the
        // sounds are not turned down much further than needed.
        Assert.InRange(output.Max(), 0.9f, 0.96f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void LoudnessFollowsVolumeAndEndOfSound(bool hasDevice)
    {
        Mixer.HasDevice = hasDevice;
        var source = AddSource(CreateConstantSound(0.5f));
        source.Play();
        Assert.Equal(0.25f, GetLoudness(0.2f), 0.01f);
        Listener.Volume /= 2;
        Assert.Equal(0.125f, GetLoudness(0.2f), 0.01f);
        // After 0.2 + 0.2 + 0.3 seconds the sound, which lasts 0.5, is over.
        Assert.Equal(0, GetLoudness(0.3f));

        float GetLoudness(float seconds)
        {
            for (float time = 0; time < seconds; time += 1f / 60)
            {
                // The value is discarded, so this read matters for its effect on the next one.
                _ = Mixer.Loudness;
                Stage.Step();
                if (hasDevice) Mixer.Fill(new float[Sound.Rate / 60 * 2]);
            }
            return Mixer.Loudness;
        }
    }

    [Fact]
    public void GroupCutoffMufflesItsSounds()
    {
        // Two samples up and two down make a tone at a quarter of the sample rate, far above a
        // cutoff of 500. A constant level would pass through a low-pass filter.
        var hiss = new Sound { samples = Enumerable.Range(0, Sound.Rate).Select(i => i % 4 < 2 ? 0.5f : -0.5f).ToArray() };
        var source = AddSource(hiss);
        source.group = Mixer.GetGroup("Scene");
        source.Play();
        Assert.True(MixFrame(4000).Max() > 0.3f);
        Mixer.SetValue("SceneCutoff", 500);
        // The samples before the last 1000 are left out, as they may still hold sound from before
        // the change.
        Assert.True(MixFrame(8000)[^1000..].Max() < 0.02f);
    }

    /// <summary>A clap in a hall with distant walls: at first only the clap is heard, then, for sounds of the scene, the hall, and finally silence.</summary>
    [Theory]
    [InlineData("Scene", true)]
    [InlineData("Menu", false)]
    public void ReverbZoneAffectsSceneButNotInterface(string group, bool isAudible)
    {
        new Node("Hall").Add(new ReverbZone { wetLevel = 0, decay = 1, delay = 0.2f });
        var clap = AddSource(CreateConstantSound(0.01f));
        clap.group = Mixer.GetGroup(group);
        clap.Play();
        var output = MixFrame(3 * Sound.Rate);
        float GetPeak(float startTime, float endTime) => output[(int)(startTime * Sound.Rate)..(int)(endTime * Sound.Rate)].Max(MathF.Abs);
        Assert.True(GetPeak(0, 0.05f) > 0.2f);
        // The clap lasts 0.01 seconds and the hall answers after 0.2, so the time between them is
        // silent for both groups.
        Assert.Equal(0, GetPeak(0.06f, 0.19f), 0.001f);
        Assert.Equal(isAudible, GetPeak(0.25f, 0.5f) > 0.002f);
        Assert.Equal(0, GetPeak(2, 3), 0.001f);
    }

    [Fact]
    public void MixingAllocatesNothing()
    {
        for (int i = 0; i < 8; i++)
        {
            var source = AddSource(CreateConstantSound(10));
            source.loop = true;
            source.Add<LowPassFilter>();
            if (i == 0) source.Add<Reverb>();
            source.Play();
        }
        // Starts the sources before counting begins; as they loop, the filters and the reverb stay
        // at work in every round.
        Stage.Step();
        var buffer = new float[4096];
        // Memory that is allocated only once does not count.
        Assert.Equal(0, Enumerable.Range(0, 4).Min(_ =>
        {
            long initialBytes = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < 20; i++) Mixer.Fill(buffer);
            return GC.GetAllocatedBytesForCurrentThread() - initialBytes;
        }));
    }
}
