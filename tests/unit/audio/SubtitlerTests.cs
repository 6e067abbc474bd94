/*
 * Tests which line the shared Subtitler shows, for how long, and what hides it. The constructor
 * swaps the real caption for a FakeCaption, which logs a text whenever it turns visible. The tests
 * then let time pass with Stage.Play and compare that log, the visibility or the suppression
 * counts of the layers. Game settings and events are global, so they reach the subtitler without a
 * direct call.
 */
using Clv;
using Clv.UI.Modern;
using Tests.UI;

namespace Tests.Audio;

public class SubtitlerTests : InterfaceStage
{
    /// <summary>Fades in 0.1 seconds, and records what was shown.</summary>
    sealed class FakeCaption : ICaption
    {
        public readonly List<string> Shown = [];
        string text;
        /// <summary>
        /// At -1 a caption that has never changed is not counted as fading, even when the clock
        /// reads 0.
        /// </summary>
        double changeTime = -1;
        public Node HoverObj { get; } = new("Box");
        public bool IsVisible { get; private set; }
        public bool IsBusyFading => Clock.Time - changeTime < 0.1f;
        public void SetText(string text) => this.text = text;
        public void SetVisible(bool state, bool immediate)
        {
            // Repeated calls with the same state must not restart the fade or add to Shown, so
            // Shown has one entry per appearance. A text set while the caption is already visible
            // is not logged.
            if (state == IsVisible) return;
            IsVisible = state;
            changeTime = Clock.Time;
            if (state) Shown.Add(text);
        }
        public void SetViewportPosition(Vector2 position) { }
        public void SetViewportMaxWidth(float factor) { }
        public void SetFadeSpeed(float speed) { }
        public void SetPointerPressHandler(Action action) { }
        public bool PressActionEnabled { get; set; }
        public void SetPointerPressPadding(Vector2 padding) { }
        public WaitForCaption WaitUntilReady(float extraTime) => new(this, extraTime);
    }

    readonly Subtitler subtitler;
    readonly FakeCaption caption = new();

    public SubtitlerTests()
    {
        GameSettings.main.captions = true;
        subtitler = Subtitler.main;
        subtitler.caption = caption;
        Stage.Play(0.1f);
    }

    [Fact]
    public void MoreImportantLineReplacesCaptionPermanently()
    {
        subtitler.ShowCaption("[rain]", 8);
        Stage.Play(1);
        subtitler.Set("Under the river, under the road", subtitler.layer_loc, 2);
        Stage.Play(1);
        Assert.Equal(["[rain]", "Under the river, under the road"], caption.Shown);
        // If the rain caption came back after the more important line, it would be visible now or
        // be a third entry in Shown.
        Stage.Play(8);
        Assert.False(caption.IsVisible);
        Assert.Equal(2, caption.Shown.Count);
        Assert.Null(subtitler.activeLayer);
    }

    [Fact]
    public void SuppressedLineIsLaterShownForItsFullTime()
    {
        subtitler.Set("Mile 14", subtitler.layer_area_label, 2);
        // This uses up 1.5 of the line's 2 seconds. Were only the remaining 0.5 kept, the line
        // would be gone 1.7 seconds after it is released below.
        Stage.Play(1.5f);
        subtitler.SuppressAll();
        // The layer is now suppressed twice, once with the others and once by itself, so it stays
        // hidden until both are lifted.
        subtitler.Suppress(subtitler.layer_area_label);
        Stage.Play(3);
        subtitler.UnSuppressAll();
        Stage.Play(0.5f);
        Assert.False(caption.IsVisible);
        subtitler.UnSuppress(subtitler.layer_area_label);
        Stage.Play(1.7f);
        Assert.True(caption.IsVisible);
        Stage.Play(1);
        Assert.False(caption.IsVisible);
    }

    [Fact]
    public void ConversationLiftsOnlyItsOwnSuppressions()
    {
        EventManager.TriggerEvent("start-conversation");
        // The layout changes between start and end, in both directions. The end has to lift what
        // the start suppressed, not what the current layout would suppress, or a count would stay
        // above or fall below zero.
        ModernSettings.preferredLayout = Layout.Compact;
        EventManager.TriggerEvent("end-conversation");
        EventManager.TriggerEvent("start-conversation");
        Assert.All(subtitler.layers, layer => Assert.True(layer.suppressed));
        ModernSettings.preferredLayout = Layout.Auto;
        EventManager.TriggerEvent("end-conversation");
        Assert.All(subtitler.layers, layer => Assert.Equal(0, layer.suppressions));
    }

    [Fact]
    public void CaptionWithoutAutoAdvanceStaysUntilDismissed()
    {
        GameSettings.main.captionAutoAdvance = false;
        subtitler.ShowCaption("[a door]");
        Stage.Play(20);
        Assert.True(caption.IsVisible && subtitler.ForceEnablePressAction);
        EventManager.TriggerEvent("subtitler-skip");
        Stage.Play(0.5f);
        Assert.False(caption.IsVisible);
        // Switching auto-advance on also removes a caption that was waiting for the player.
        subtitler.ShowCaption("[a door]");
        Stage.Play(20);
        GameSettings.main.captionAutoAdvance = true;
        Stage.Play(0.5f);
        Assert.False(caption.IsVisible);
    }

    [Fact]
    public void LyricsWaitForSoundCaption()
    {
        var song = new Sound { samples = new float[Sound.Rate * 12] };
        // The numbers are start, end and line. After 5 seconds "One" is over and "Two" is being
        // sung, but the sound caption still holds the screen. "Two" appears late, and "One" is not
        // made up for.
        song.words.AddRange([new("verse", "One", 1, 3, 0), new("verse", "Two", 4, 8, 1), new("verse", "Three", 9, 10, 2)]);
        var singer = new Node("Singer");
        singer.Add(new SoundSource { clip = song, playOnStart = true });
        singer.Add<SongSubtitles>();
        singer.Add<DialogManager>();
        subtitler.ShowCaption("[an old song]");
        Stage.Play(5);
        Assert.Equal(["[an old song]"], caption.Shown);
        Stage.Play(6);
        Assert.Equal(["[an old song]", "<i>Two</i>", "<i>Three</i>"], caption.Shown);
    }

    [Fact]
    public void SoundCaptionsAreHiddenWhenDisabled()
    {
        GameSettings.main.captions = false;
        subtitler.ShowCaption("[a door]");
        Stage.Play(1);
        Assert.Empty(caption.Shown);
    }
}
