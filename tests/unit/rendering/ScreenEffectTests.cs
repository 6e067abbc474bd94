/*
 * Checks effects that write their results into materials: chained renderer drivers, the analog
 * video signal, the mirrored spotlight and the shadow volumes. Each test builds nodes, changes a
 * setting and lets frames pass, because the components apply changes when the stage is stepped.
 * The drivers and shadows are read from their own renderers, the video and spotlight from the
 * shared Material.Global.
 */
using Clv;

namespace Tests.Rendering;

public class ScreenEffectTests : TestStage
{
    /// <summary>
    /// Sets the input before the driver is added to the node, so it is in place when the component
    /// starts. Without a source the driver has no input object and becomes the head of a chain.
    /// </summary>
    static RendererDriver CreateDriver(string name, RendererDriver source = null, bool isHalving = false)
    {
        var node = new Node(name);
        node.Add<Renderer>().material = new Material(name, "Solid");
        var driver = isHalving ? new Halving() : new RendererDriver();
        driver.propertyName = "_Albedo";
        driver.input = new() { gameObject = source?.node, propertyName = "_Albedo" };
        return (RendererDriver)node.Add(driver);
    }

    class Halving : RendererDriver
    {
        public override float FilterFloatProperty(float v) => v / 2;
    }

    [Fact]
    public void RendererDriversFollowFirstDriver()
    {
        var first = CreateDriver("First");
        first.myRenderer.material.Set("_Albedo", 0.8f);
        RendererDriver second = CreateDriver("Second", first, true), third = CreateDriver("Third", second);
        Stage.Play(0.1f);
        // Third takes its input from Second and yet shows 0.8, not 0.4. A filter changes just the
        // driver's own material, while the value of First goes down the chain unchanged.
        Assert.Equal("0.8 0.4 0.8", DescribeBrightness());
        Assert.Equal((false, true, true), (first.isChild, second.isChild, third.isChild));
        first.myRenderer.material.Set("_Albedo", 0.2f);
        // Switching off the first renderer must also hide Third, two links further on.
        first.myRenderer.enabled = false;
        Stage.Step();
        Assert.Equal("0.2 0.1 0.2", DescribeBrightness());
        Assert.False(third.myRenderer.enabled);
        second.node.Destroy();
        Stage.Step();
        // First must forget the destroyed driver, and Third, which depended on it, must not stay
        // listed either.
        Assert.Empty(first.children);

        string DescribeBrightness() => FormattableString.Invariant($"{GetValue(first)} {GetValue(second)} {GetValue(third)}");
        static float GetValue(RendererDriver driver) => driver.myRenderer.material.GetFloat("_Albedo");
    }

    [Fact]
    public void VideoGlitchesAndRegainsLostSignal()
    {
        new Node("Events").Add<EventManager>();
        int glitchCount = 0;
        EventManager.AddEventListener("analog-video-glitch", () => glitchCount++);
        Node flashes = new("Flashes"), flash = new("Flash", flashes);
        var video = (AnalogVideo)new Node("Video").Add(new AnalogVideo { glitchGroup = flashes, glitchFrequency = new(50, 50), hsyncGlitchAmplitude = new(0.3f, 0.1f) });
        Stage.Play(0.5f);
        // Glitches from the first half second, while the video settles at its resting values, are
        // not counted.
        glitchCount = 0;
        Assert.Equal((-0.2f, 0.01f), (GetBias(), GetOffset()));

        video.HsyncGlitch(0.1f);
        // The glitch strength is 0.3, the first part of hsyncGlitchAmplitude, and not the argument
        // 0.1.
        Assert.Equal((0.3f, 1), (video.glitch, glitchCount));
        video.NoSignal();
        Stage.Play(0.5f);
        // A lost signal darkens the picture from -0.2 to -0.5 and hides the flashes.
        Assert.Equal((-0.5f, false), (GetBias(), flash.IsActive));
        video.GoLive();
        // The second call finds the video already live and raises no further event, so the count
        // goes from one to two.
        video.GoLive();
        Assert.Equal((1, 2), (video.glitch, glitchCount));
        Stage.Step();
        // One frame after the return the offset is still well above its resting value of 0.01.
        Assert.InRange(GetOffset(), 0.05f, 0.11f);
        Assert.True(flash.IsActive);

        // The next scene must not inherit the values.
        video.node.Destroy();
        Stage.Step();
        Assert.False(Material.Global.Has("_VideoValueBias"));

        static float GetBias() => Material.Global.GetFloat("_VideoValueBias");
        static float GetOffset() => Material.Global.GetFloat("_VideoHsyncOffset");
    }

    [Fact]
    public void SpotlightIsMirroredInWater()
    {
        var mirror = new Node("Water") { LocalPosition = new(0, 1, 0) };
        // The water lies at height 1 and the torch 3 above it, so the mirrored origin is at 1 - 3
        // = -2. Turned by 90 degrees about X the torch points straight down, and its reflection
        // straight up.
        new Node("Torch") { LocalPosition = new(2, 4, 0), LocalEuler = new(90, 0, 0) }.Add(new Spotlight { reflectionTransform = mirror });
        Stage.Step();
        Assert.True(Vector4.Distance(new(2, -2, 0, 0), Material.Global.GetVector("_SpotlightOriginReflected")) < 0.001f);
        Assert.True(Vector4.Distance(new(0, 1, 0, 0), Material.Global.GetVector("_SpotlightDirectionReflected")) < 0.001f);
    }

    [Fact]
    public void ShadowMaterialsFollowBackend()
    {
        Material a = new("A", "Solid"), b = new("B", "Solid"), c = new("C", "Solid");
        var shadowRenderer = (ShadowVolumeRenderer)new Node("Kit").Add(new ShadowVolumeRenderer { sun = new Node("Sun") });
        var node = new Node("Boat");
        node.Add<Renderer>();
        var shadow = (SkinnedShadowVolume)node.Add(new SkinnedShadowVolume { isSimple = true, stencilFrontBack = a, alphaFront = b, alphaBack = c });
        Stage.Play(0.1f);
        // With the initial backend a simple shadow needs one material. The alpha channel takes a
        // front and a back material instead.
        Assert.Equal([a], node.Get<Renderer>().SharedMaterials);
        shadowRenderer.backend = ShadowVolumeBackend.AlphaChannel;
        Stage.Step();
        Assert.Equal([b, c], node.Get<Renderer>().SharedMaterials);
        shadow.IsSimple = false;
        Stage.Step();
        // A shadow that is not simple keeps the first two slots empty and has its materials in the
        // third and fourth.
        Assert.Equal([null, null, b, c], node.Get<Renderer>().SharedMaterials);
    }
}
