/*
 * Checks how sounds react to distance and screen position, and when a zone shows its caption. The
 * constructor pins the listener to the origin, so a sound's z coordinate is its distance.
 * CreateSound then attaches the component under test to a source and steps once, after which
 * volume and pan can be read.
 */
using Clv;
using Tests.UI;

namespace Tests.Shared;

public class SceneSoundTests : InterfaceStage
{
    public SceneSoundTests()
    {
        // Otherwise the listener could leave the origin, and the distances below would no longer
        // hold.
        AudioManager.main.moveAudioListener = false;
        AudioManager.main.audioListener.Position = default;
    }

    T CreateSound<T>(float distance, T sound) where T : Component
    {
        var node = new Node("Sound") { LocalPosition = new Vector3(0, 0, distance) };
        // Added before the sound component, which works on the source of its own node.
        node.Add<SoundSource>();
        node.Add(sound);
        Stage.Step();
        return sound;
    }

    [Theory]
    [InlineData(2, Spatialized2DSound.FalloffCurve.Linear, 1)]
    [InlineData(6, Spatialized2DSound.FalloffCurve.Linear, 0.5f)]
    [InlineData(6, Spatialized2DSound.FalloffCurve.Exponential, 0.25f)]
    [InlineData(20, Spatialized2DSound.FalloffCurve.Linear, 0)]
    public void SoundFadesWithDistance(float distance, Spatialized2DSound.FalloffCurve curve, float expected)
    {
        // At distance 6 the linear curve gives (10 - 6) / (10 - 2) = 0.5, and the exponential one
        // the square of that, 0.25. Up to the minimum the volume is full, beyond the maximum it is
        // 0.
        var sound = CreateSound(distance, new Spatialized2DSound { minDistance = 2, maxDistance = 10, falloffCurve = curve });
        Assert.Equal(expected, sound.Get<SoundSource>().volume, 0.001f);
    }

    [Fact]
    public void FadeWithoutDurationCompletesAtOnce()
    {
        var sound = CreateSound(0, new Spatialized2DSound());
        // The duration is accepted as text here and as a number below. In both cases a single step
        // has to reach the final volume.
        sound.FadeOut("0");
        Stage.Step();
        Assert.Equal(0, sound.calculatedVolume);
        sound.FadeIn(0);
        Stage.Step();
        Assert.Equal(1, sound.calculatedVolume);
    }

    [Theory]
    [InlineData(-100, -0.8f)]
    [InlineData(0, 0)]
    [InlineData(100, 0.8f)]
    public void SoundPansWithScreenPosition(float x, float pan)
    {
        var panner = CreateSound(5, new PanSoundByScreenPosition { panWidth = 0.8f, volumeTracksListenerDistance = true, minDistance = 2, maxDistance = 8 });
        // Distance 5 lies halfway between 2 and 8. That half is scaled into the range from 0.05 to
        // 1, which gives 0.525.
        Assert.Equal(0.05f + 0.95f * 0.5f, panner.calculatedVolume, 0.001f);
        // At 100 units to the side the pan stops at panWidth instead of growing further.
        panner.node.Position = panner.node.Position with { X = x };
        Stage.Step();
        Assert.Equal(pan, panner.Get<SoundSource>().pan, 0.001f);
    }

    [Fact]
    public void CaptionAppearsOnlyAfterPlayerHasStayedInZone()
    {
        GameSettings.main.captions = true;
        var zone = new Node("Zone");
        zone.Add(new BoxCollider { size = new(2) });
        zone.Add(new CaptionZone { caption = "[a brook]", warmUp = 0.5f, coolDown = 5 });
        var player = new Node("Player") { tag = "Player", LocalPosition = new(9, 0, 0) };
        player.Add(new BoxCollider { size = new(1) });
        player.Add<RigidBody>();
        Stage.Play(0.2f);
        void Walk(float x, float seconds)
        {
            player.Position = new(x, 0, 0);
            Stage.Play(seconds);
        }
        Walk(0, 0.3f);
        Walk(9, 0.5f);
        Assert.Null(Subtitler.main.layer_sound.line);
        // Two visits of 0.3 seconds exceed the warm-up of 0.5 together, but the time outside
        // starts the count afresh. Only the additional 0.4 seconds of the same stay bring up the
        // caption.
        Walk(0, 0.3f);
        Assert.Null(Subtitler.main.layer_sound.line);
        Stage.Play(0.4f);
        Assert.Equal("[a brook]", Subtitler.main.layer_sound.line.text);
    }
}
