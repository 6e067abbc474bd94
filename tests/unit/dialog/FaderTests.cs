/*
 * Tests two separate things: DialogFader, driven by named events and observed through its opacity
 * and renderer, and the choice of a font size when the wanted one is missing.
 */
using Clv;

namespace Tests.Dialog;

public class FaderTests : ConversationStage
{
    [Fact]
    public void FaderDarkensAndLightensScene()
    {
        DialogFader fader = null;
        // The callback assigns fader while BeginConversation runs, so it is null until that call
        // returns.
        BeginConversation(addComponents: () => fader = new Node("Fader").Add<DialogFader>());
        Stage.Play(1);
        Assert.False(fader.Get<Renderer>().enabled);
        EventManager.TriggerEvent("dialog-darken-fast");
        Stage.Play(5);
        Assert.Equal(0.5f, fader.opacity, 0.01f);
        Assert.True(fader.Get<Renderer>().enabled);
        EventManager.TriggerEvent("dialog-lighten-instant");
        Stage.Play(0.1f);
        // At zero opacity the renderer must also be off, not merely invisible.
        Assert.Equal((0, false), (fader.opacity, fader.Get<Renderer>().enabled));
    }

    [Fact]
    public void MissingFontSizeFallsBackTowardsMedium()
    {
        var font = new ScalableFont { name = "Typewriter", baseFont = { medium = new PixelFont { Name = "m" }, large = new PixelFont { Name = "l" } } };
        // Small is unset, so -2 falls back to medium, while 5 is beyond the largest size and gives
        // large.
        Assert.Equal("l l m m", string.Join(' ', new[] { 5, 1, 0, -2 }.Select(scale => font.Select(scale).Name)));
        font.baseFont.medium = null;
        Assert.Equal("Typewriter: base font null", Assert.Throws<InvalidOperationException>(() => font.Select(-1)).Message);
    }
}
