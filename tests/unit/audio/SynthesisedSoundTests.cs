/*
 * Tests sounds that are described in XML, by rendering them and measuring the samples. Most tests
 * pass a description to Render, which writes it to one content file, looks up the sound by name
 * and waits for its samples. Pitch is then measured by counting zero crossings, by comparing the
 * signal with itself one period later or by correlating it with a sine, and loudness by peak or
 * mean power. Long loops are different: they are played through the mixer first and rendered as a
 * whole only afterwards, for comparison.
 */
namespace Tests.Audio;

public class SynthesisedSoundTests : ContentStage
{
    /// <summary>
    /// Overwrites the same file on each call, so a test that compares two sounds keeps the returned
    /// arrays. The name has to be given when the wanted sound is not called "It", as with numbered
    /// variants.
    /// </summary>
    float[] Render(string description, string name = "It")
    {
        Write("Sounds/Test.xml", $"<sounds>{description}</sounds>");
        var sound = Resources.Find<Sound>(name);
        sound.WaitUntilReady();
        return sound.samples;
    }

    [Theory]
    [InlineData("<tone pitch='333.3'/>")]
    [InlineData("<tone pitch='A2' wave='string' voices='3' below='900 swaying 1800 every 0.5'/>")]
    [InlineData("<noise colour='pink' below='600 roaming 1400 every 0.3'/>")]
    [InlineData("<repeat every='0.13' jitter='0.4'><noise above='300' rise='0.01' fall='0.2'/></repeat>")]
    public void LoopHasNoAudibleSeam(string parts)
    {
        var samples = Render($"<sound name='It' length='1.1' loop='yes'>{parts}</sound>");
        float maxStep = 0;
        for (int i = 1; i < samples.Length; i++) maxStep = MathF.Max(maxStep, MathF.Abs(samples[i] - samples[i - 1]));
        // Silence would pass the seam check below, so the loop has to be audible first.
        Assert.InRange(samples.Max(), 0.05f, 2);
        // When the loop restarts, the last sample is followed by the first. That step may be no
        // larger than the largest one within the sound, or it would click.
        Assert.InRange(MathF.Abs(samples[0] - samples[^1]), 0, maxStep);
    }

    [Fact]
    public void NotesPlayInSequence()
    {
        var samples = Render("<sound name='It' length='0.9'><repeat notes='A4 - A5' every='0.3'><tone for='0.3'/></repeat></sound>");
        // Counts upward zero crossings, one per period, in 0.2 seconds that begin 0.05 seconds
        // into the note. A4 has 440 * 0.2 = 88 periods there, A5 has 176, and the rest between
        // them has none.
        int CountPeriods(double startTime) => Enumerable.Range((int)((startTime + 0.05) * Sound.Rate), Sound.Rate / 5).Count(i => samples[i] <= 0 && samples[i + 1] > 0);
        Assert.InRange(CountPeriods(0), 87, 89);
        Assert.Equal(0, CountPeriods(0.3));
        Assert.InRange(CountPeriods(0.6), 175, 177);
    }

    /// <summary>The tone continues between notes, and is only silent at rests.</summary>
    [Fact]
    public void ThereminSlidesBetweenNotes()
    {
        var samples = Render("<sound name='It' length='4'><theremin every='0.5' slide='0.2' notes='A3 ~ A4 ~ - - -'/></sound>");
        int CountPeriods(double startTime, double seconds) => Enumerable.Range((int)(startTime * Sound.Rate), (int)(seconds * Sound.Rate)).Count(i => samples[i] <= 0 && samples[i + 1] > 0);
        // A3 lasts until 1 second and A4 until 2, as "~" prolongs a note. In 0.2 seconds 220 Hz
        // gives 44 periods and 440 Hz gives 88. The window from 0.9 to 1.1 spans the change, so
        // its count must lie between them.
        Assert.InRange(CountPeriods(0.5, 0.2), 43, 45);
        Assert.InRange(CountPeriods(0.9, 0.2), 50, 82);
        Assert.InRange(CountPeriods(1.4, 0.2), 86, 90);
        Assert.Equal(0, CountPeriods(3, 0.5));
        // The pitch computed without rendering has to agree with what was counted in the samples.
        Assert.Equal(440, Resources.Find<Sound>("It").EvaluateTheremin(1.4).hertz, 3f);
    }

    [Fact]
    public void HeldNoteHasNoGap()
    {
        const string Notes = "<sound name='It' length='1.2'><repeat notes='{0}' every='0.3'><tone rise='0.01' hold='0.28' fall='0.02'/><noise volume='0.2' fall='0.01'/></repeat></sound>";
        // Takes the peak of 600 samples, since a single sample may lie near a zero crossing of a
        // loud tone.
        float GetLoudness(float[] samples, double time) => Enumerable.Range((int)(time * Sound.Rate), 600).Max(i => MathF.Abs(samples[i]));
        var samples = Render(string.Format(Notes, "A4 ~ ~ -"));
        // The note is held over three steps, until 0.9 seconds. The times just before and after
        // 0.3 and 0.6 would reveal a fall and a new rise at a step.
        foreach (double time in (double[])[0.1, 0.29, 0.31, 0.59, 0.7, 0.85]) Assert.InRange(GetLoudness(samples, time), 0.9f, 1.2f);
        Assert.InRange(GetLoudness(samples, 1), 0, 0.01f);
    }

    [Fact]
    public void TemplateWithinRepeatSoundsLikeItsParts()
    {
        const string Part = "<tone rise='0.002' hold='0.1' fall='1'/>", Notes = "<repeat every='0.25' notes='A4 ~ ~ A4 - - - -'>";
        var copied = Render($"<template name='T'>{Part}</template><sound name='It' length='2'>{Notes}<copy of='T'/></repeat></sound>");
        // The samples must be identical, so a copied template has to follow held notes and rests
        // just as parts written in place do.
        Assert.Equal(Render($"<sound name='It' length='2'>{Notes}{Part}</repeat></sound>"), copied);
    }

    /// <summary>Notes without a rest between them form a phrase.</summary>
    [Fact]
    public void PhraseSwellsAndFalls()
    {
        // Nine notes and a rest take 2 seconds, and 20 repetitions play them twice. The first
        // phrase lasts from 0 to 1.8 seconds with its middle at 0.9, and the second begins at 2.
        var samples = Render("<sound name='It' length='4'><repeat every='0.2' times='20' swell='8' notes='A4 A4 A4 A4 A4 A4 A4 A4 A4 -'><bow/></repeat></sound>");
        double GetLoudness(double time) => 10 * Math.Log10(GetPower(samples, time));
        Assert.InRange(GetLoudness(0.9) - GetLoudness(0.1), 2, 8);
        Assert.InRange(GetLoudness(0.9) - GetLoudness(1.55), 4, 12);
        Assert.InRange(GetLoudness(2.9) - GetLoudness(2.1), 2, 8);
    }

    [Fact]
    public void SoundVariantsDiffer()
    {
        const string Step = "<sound name='Step' length='0.2' variants='2'><noise fall='0.1'/></sound>";
        // With variants='2' the sound is found as "Step1" and "Step2", not under its plain name.
        Assert.NotEqual(Render(Step, "Step1"), Render(Step, "Step2"));
    }

    /// <summary>A long sound is rendered while it plays, without being kept in memory as a whole. This must not be audible, not even where it loops.</summary>
    [Fact]
    public void LongLoopIsRenderedWhilePlaying()
    {
        const int Length = 32;
        Write("Sounds/Test.xml", $"<sounds><sound name='It' length='{Length}' loop='yes' volume='0.3'><tone pitch='A3'/><repeat every='0.7' notes='A4 - E5'><tone fall='1'/></repeat></sound></sounds>");
        var sound = Resources.Find<Sound>("It");
        var source = new Node("Source").Add<SoundSource>();
        (source.clip, source.loop) = (sound, true);
        // Make the output as loud as the sound, and flush what other tests have left in the mixer.
        Listener.Volume = 1 / Mixer.Gain;
        Mixer.Fill(new float[Sound.Rate]);
        source.Play();
        Stage.Step(0.0001f);
        // The step may already have advanced the source, so its position is kept to align the
        // recording with the whole sound later.
        int first = source.timeSamples;
        // The mixer writes two channels, hence the factor 2. Three seconds more than the length
        // take the recording across the loop point.
        var played = new float[(Length + 3) * Sound.Rate * 2];
        Mixer.Fill(played);
        Assert.Empty(sound.samples);
        // 35 seconds played in a loop of 32 leave the source at 3.
        Assert.Equal(3, source.time, 0.02f);
        source.loop = false;
        // From 3 seconds this leads to 31, still before the end. Another 1.1 seconds pass the end
        // at 32, where a source that no longer loops must stop.
        Stage.Play(Length - 4);
        Assert.True(source.IsPlaying);
        Stage.Play(1.1f);
        Assert.False(source.IsPlaying);

        // The whole sound is rendered only now, because samples had to be empty during playback.
        var whole = sound.WaitUntilReady().samples;
        // The mixer may put silence before the sound. Halving the index turns a position among
        // interleaved samples into one within a channel.
        int delay = Array.FindIndex(played, v => MathF.Abs(v) > 0.001f) / 2;
        // Compares one sample in 48 of the first channel. The index into the whole sound wraps at
        // its end, so the samples after the loop point are checked against the beginning.
        Assert.All(Enumerable.Range(10, (Length + 2) * 1000), i => Assert.Equal(whole[(i * 48 + first) % whole.Length], played[(i * 48 + delay) * 2], 0.01f));
    }

    [Fact]
    public void MistakesAreReportedWithLine()
    {
        Render("<sound name='It' length='0.1'>\n<tone pich='A4'/>\n<nose/></sound>");
        Assert.Equal(
        [
            "Sounds/Test.xml:2: There is no \"pich\" in sounds, did you mean \"pitch\"?",
            "Sounds/Test.xml:3: There is no \"nose\" in sounds, did you mean \"noise\"?",
        ], errors);
        errors.Clear();
    }

    /// <summary>Has a rest in the melody, a syllable on two notes, and a word of two syllables.</summary>
    [Fact]
    public void VoiceSingsWordsToMelody()
    {
        var samples = Render("<melody name='Up' notes='- A3 ~ A3 A4 A3 A3 ~'/><sound name='It' length='5'><voice verse='one' every='0.5' melody='Up' words='A lamp ~ / light- house' sounds='@ lAmp laIt haUs'/></sound>");
        SungWord[] expected = [new("one", "A", 0.5f, 1.5f, 0), new("one", "lamp", 1.5f, 2.5f, 0), new("one", "lighthouse", 2.5f, 4, 1)];
        Assert.Equal(expected, Resources.Find<Sound>("It").words);

        // How similar the sound is to itself one period later.
        double GetAutocorrelation(double time, double hertz)
        {
            int firstSample = (int)(time * Sound.Rate), period = (int)Math.Round(Sound.Rate / hertz);
            // The ratio is near 1 if the signal repeats after this period. The tiny start value of
            // the divisor avoids dividing zero by zero in silence.
            double same = 0, all = 1e-9;
            for (int i = firstSample; i < firstSample + 4800; i++) (same, all) = (same + samples[i] * samples[i + period], all + samples[i] * samples[i]);
            return same / all;
        }
        Assert.InRange(GetAutocorrelation(0.8, 220), 0.9, 1.1);
        Assert.InRange(GetAutocorrelation(2.25, 440), 0.9, 1.1);
        // One period of 440 Hz is half a period of 220 Hz. A low similarity here shows that the
        // note is A3 and not the octave above, which would pass the first check too.
        Assert.InRange(GetAutocorrelation(0.8, 440), -1, 0.8);
        Assert.InRange(samples[^4800..].Max(), 0, 0.01);
    }

    /// <summary>Each voice has its own timing. A phrase swells, and falls at its end.</summary>
    [Fact]
    public void VoicesVaryIndependently()
    {
        // Both sounds have the same description except for their names, so a difference between
        // them comes from the variation of the voice.
        float[] Sing(string name) => Render("<sound name='A' length='5'><voice every='4' notes='A3' words='a' sounds='a'/></sound><sound name='B' length='5'><voice every='4' notes='A3' words='a' sounds='a'/></sound>", name);
        float[] one = Sing("A"), other = Sing("B");
        double GetLoudness(double time) => 20 * Math.Log10(Math.Sqrt(one.Skip((int)(time * Sound.Rate)).Take(Sound.Rate / 5).Average(s => s * s)));
        Assert.InRange(GetLoudness(1.6) - GetLoudness(0.2), 1.5, 5);
        Assert.InRange(GetLoudness(1.6) - GetLoudness(3.6), 2.5, 7);

        // The samples at which a period of the voice begins.
        List<int> FindPeriodStarts(float[] samples) => [.. Enumerable.Range(2 * Sound.Rate, Sound.Rate).Where(i => samples[i] <= 0 && samples[i + 1] > 0)];
        // Pairs the periods of both voices in order. If one voice were merely a delayed copy of
        // the other, the differences would all be equal.
        Assert.True(FindPeriodStarts(one).Zip(FindPeriodStarts(other)).Select(r => r.First - r.Second).Distinct().Count() > 3);
    }

    /// <summary>
    /// Mean square of the samples. Near the end it averages what is left, but Average throws when
    /// the time lies at or beyond the end.
    /// </summary>
    static double GetPower(float[] samples, double time, double seconds = 0.2) => samples.Skip((int)(time * Sound.Rate)).Take((int)(seconds * Sound.Rate)).Average(s => s * s);

    /// <summary>Returns the fraction of the sound's power that one frequency has.</summary>
    static double GetPowerFraction(float[] samples, double time, double hertz)
    {
        // Correlating with both sine and cosine makes the result independent of phase. For a sine
        // of amplitude a that completes whole periods, the sum of squares is (a * Count / 2)², so
        // twice that over Count² is a² / 2, which is its power, and the fraction is 1.
        double real = 0, imaginary = 0;
        const int Count = Sound.Rate / 10;
        for (int i = 0; i < Count; i++)
        {
            var (sin, cos) = Math.SinCos(Math.Tau * hertz * i / Sound.Rate);
            real += samples[(int)(time * Sound.Rate) + i] * cos;
            imaginary += samples[(int)(time * Sound.Rate) + i] * sin;
        }
        return 2 * (real * real + imaginary * imaginary) / Count / Count / GetPower(samples, time, 0.1);
    }

    [Theory]
    [InlineData("banjo")]
    [InlineData("guitar")]
    [InlineData("mandolin")]
    [InlineData("bass")]
    [InlineData("harp")]
    public void PluckedStringIsInTuneAndLosesOvertones(string instrument)
    {
        var samples = Render($"<sound name='It' length='1'><pluck like='{instrument}' pitch='A3'/></sound>");
        // Adds up harmonics 4 to 9, from 880 to 1980 Hz.
        double GetOvertonePower(double time) => Enumerable.Range(4, 6).Sum(n => GetPowerFraction(samples, time, 220 * n));
        Assert.InRange(GetOvertonePower(0.5), 0, GetOvertonePower(0) * 0.7);
        // 208 and 233 Hz are the semitones below and above A3, so a string that is out of tune by
        // that much fails.
        Assert.True(GetPowerFraction(samples, 0.4, 220) > 3 * Math.Max(GetPowerFraction(samples, 0.4, 208), GetPowerFraction(samples, 0.4, 233)));
        Assert.InRange(GetPower(samples, 0.5), 1e-7, GetPower(samples, 0) / 5);
        // The sound starts at once, but without a click.
        Assert.InRange(MathF.Abs(samples[0]), 0, 0.05f);
        Assert.InRange(samples[..480].Max(MathF.Abs), samples.Max(MathF.Abs) / 2, 3);
    }

    /// <summary>The accents of the sound and of a repeat are multiplied, and jitter makes notes early as often as late.</summary>
    [Fact]
    public void AccentsMultiplyAndJitterIsSymmetric()
    {
        // The sound's accents advance with the 0.5 second beat and start over after three. The
        // outer repeat gives 0.4 to its first 3 seconds and 0.8 to the rest, so the ninth note has
        // 0.8 * 0.7 = 0.56.
        var samples = Render("<sound name='It' length='6' accents='1 0.5 0.7' beat='0.5'><repeat accents='0.4 0.8' every='3' times='2'><repeat every='0.5' notes='A4 A4 A4 A4 A4 A4'><tone for='0.3' rise='0.01'/></repeat></repeat></sound>");
        float[] expected = [0.4f, 0.2f, 0.28f, 0.4f, 0.2f, 0.28f, 0.8f, 0.4f, 0.56f, 0.8f, 0.4f, 0.56f];
        Assert.All(expected.Index(), e => Assert.Equal(e.Item, samples.Skip((int)((e.Index * 0.5 + 0.1) * Sound.Rate)).Take(4800).Max(), 0.01f));

        samples = Render("<sound name='It' length='41'><repeat every='1' at='0.5' jitter='0.2'><tone for='0.1'/></repeat></sound>");
        // A tone is due half a second after a whole second and may be 0.1 early or late, so it is
        // silent at the whole second. The first sample after it that is not zero marks the start
        // of the tone.
        var delays = Enumerable.Range(1, 39).Select(i => Array.FindIndex(samples, i * Sound.Rate, s => s != 0) / (double)Sound.Rate - i - 0.5).ToList();
        Assert.InRange(delays.Average(), -0.03, 0.03);
        Assert.InRange(delays.Max(), 0.05, 0.101);
        Assert.InRange(delays.Min(), -0.101, -0.05);
    }

    /// <summary>Forty voices are about as loud as one, sing the same words, and can be heard in a loop from its beginning.</summary>
    [Fact]
    public void ChoirIsAsLoudAsOneVoice()
    {
        const string Song = "<sound name='It' length='3' loop='yes'><voice verse='one' people='{0}' every='0.5' notes='A3 ~ C4 A3 - -' words='A lamp ~' sounds='@ lAmp'/></sound>";
        var alone = Render(string.Format(Song, 1));
        var choir = Render(string.Format(Song, 40));
        // Ten times the logarithm of a power ratio is in decibels. Forty voices simply added up
        // would be far above the limit of 4.
        Assert.InRange(10 * Math.Log10(GetPower(choir, 0, 2) / GetPower(alone, 0, 2)), -4, 4);
        Assert.Equal(["A", "lamp"], Resources.Find<Sound>("It").words.Select(w => w.Word));
        foreach (var samples in (float[][])[alone, choir]) Assert.InRange(GetPower(samples, 0.3), 0.0005, 1);
    }
}
