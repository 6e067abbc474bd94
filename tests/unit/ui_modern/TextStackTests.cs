/*
 * Exercises a TextStack, a scrolling column of text elements, inside a window on a canvas. Open
 * builds the stack and has to run first. Tests then add or remove elements, play short frames
 * until fades and scrolling settle, and check positions, alpha and events. Pointer input goes
 * through the static Devices, with positions taken from the laid-out characters, so a text must
 * have been laid out before PointAtLink can aim at it.
 */
using Clv;
using Clv.UI.Modern;

namespace Tests.UI;

public class TextStackTests : ConversationStage
{
    const float Frame = 1 / 100f;
    TextStack stack;

    void Open(float height = 400)
    {
        BeginConversation();
        var canvas = new Node("Canvas");
        canvas.Add<Canvas>();
        var window = new Node("Window", canvas);
        window.Add(new Rectangle { sizeDelta = new(600, height) });
        stack = Templates.Create("TextStack", window).Get<TextStack>();
        stack.SetPadding(new Vector4(20));
        // Zero lies outside the window, so nothing is hovered until a test moves the mouse.
        Devices.Mouse.Position = Vector2.Zero;
        Stage.Step(Frame);
    }

    /// <summary>
    /// ToArray runs the query at once. Without it the elements would be added only when the result
    /// is enumerated, and again on each further pass.
    /// </summary>
    TextStackElement[] Add(params string[] texts) => texts.Select(text => stack.AddElement(text)).ToArray();
    void Settle(float seconds = 1) => Stage.Play(seconds, Frame);

    [Fact]
    public void ElementsAddedTogetherAppearInSequence()
    {
        Open();
        var three = Add("one", "two", "three");
        Stage.Play(0.5f, Frame);
        var lateElement = stack.AddElement("late");
        // Elements added in one frame follow each other 0.4 seconds apart. The late one gets no
        // delay, although the third is still waiting for its turn at 0.8.
        Assert.Equal([0, 0.4f, 0.8f, 0], three.Append(lateElement).Select(e => MathF.Round(e.delayAppear, 3)));
        Stage.Play(0.25f, Frame);
        Assert.Equal(1, lateElement.alpha);
        // Short text is at the bottom of the view.
        stack.ScrollToEnd(false, true);
        // A negative scroll position moves the short content down by the height left empty above
        // it.
        Assert.Equal(-stack.emptyHeight, stack.GetScrollPosition(), 0.01f);
        Assert.False(stack.scrollRect.enabled);
    }

    [Fact]
    public void LongTextScrollsByElementOrToTop()
    {
        Open(200);
        for (int i = 0; i < 12; i++) Add($"line {i}");
        Settle(4);
        stack.ScrollToEnd(false, false);
        // Manual scrolling is switched off while the animated scroll runs and comes back when it
        // has arrived.
        Assert.False(stack.scrollRect.enabled);
        Settle();
        Assert.True(stack.isScrollAtEnd && stack.scrollRect.enabled);
        int clicks = 0;
        stack.onClickEmpty += () => clicks++;
        // At the end there is nothing below to scroll to, so the action is passed on as a click on
        // empty space.
        stack.OverflowActionBelow();
        Assert.Equal(1, clicks);
        // One step shows the element that was cut off. Two quick steps scroll all the way.
        int top = stack.elementsVisible[^1].index;
        stack.OverflowActionAbove();
        Assert.Equal(top, stack.overflowScrollElement.index);
        Settle();
        stack.OverflowActionAbove();
        // Only 0.05 seconds pass between the two steps, so the second arrives while the first is
        // still scrolling.
        Stage.Play(0.05f, Frame);
        stack.OverflowActionAbove();
        Settle();
        Assert.Equal(0, stack.GetScrollPosition(), 0.01f);
    }

    [Fact]
    public void RemovedElementsFadeAndCollapse()
    {
        Open();
        var texts = Add("said", "short", string.Concat(Enumerable.Repeat("a long answer ", 12)), "last");
        Settle(2);
        float height = stack.contentHeight;
        stack.RemoveElement(texts[1]);
        stack.RemoveElement(texts[2]);
        Stage.Play(0.3f, Frame);
        // Both shrink at the same rate, and the view does not jump meanwhile.
        Assert.Equal(texts[1].overrideHeight / texts[1].textMesh.GetPreferredSize().Y, texts[2].overrideHeight / texts[2].textMesh.GetPreferredSize().Y, 0.001f);
        // The content keeps its full height until the removal is complete, which holds the scroll
        // position still.
        Assert.Equal(height, stack.contentHeight);
        Settle(2);
        Assert.Equal([texts[0], texts[3]], stack.elements);
        // The remaining elements close up: "last" moves from index 3 to 1 and starts where "said"
        // ends.
        Assert.Equal((1, texts[0].Bottom), (texts[3].index, texts[3].Top));
        // The second element is still waiting for its turn to appear, so there is nothing to fade
        // and two frames are enough to drop it.
        var unseen = Add("first", "never seen")[1];
        stack.RemoveElement(unseen);
        Stage.Step(Frame);
        Stage.Step(Frame);
        Assert.DoesNotContain(unseen, stack.elements);
        Assert.True(float.IsFinite(stack.contentHeight));
    }

    /// <summary>
    /// Aims at the middle of the link's first character, slightly above the baseline, and converts
    /// from text to world to pixel coordinates. The button is set to the given state and one frame
    /// run, so a click takes one call with press and one without.
    /// </summary>
    static void PointAtLink(SdfText text, int link, bool press)
    {
        var character = text.Layout.Characters[text.Layout.Links[link].first];
        var position = text.node.PointToWorld(new((character.left + character.right) / 2, character.baseline + 2, 0));
        Devices.Mouse.Position = Canvas.ToPixel(new(position.X, position.Y));
        Devices.Mouse.Left.Set(press);
        Stage.Step(Frame);
    }

    [Fact]
    public void RemovedElementDisappearsDespiteOtherFades()
    {
        Open();
        var button = Add("...")[0];
        Settle();
        button.SetAlpha(0, false, 0);
        // This leaves a long fade towards full alpha in progress. The removal must override it and
        // finish within the second that Settle plays.
        button.SetAlpha(1, true, 6);
        stack.RemoveElement(button, true, true);
        Settle();
        Assert.Empty(stack.elements);
        Assert.False(stack.isAnimating);
        // The same applies to an element that is still appearing.
        var appearing = Add("...")[0];
        Stage.Play(0.1f, Frame);
        stack.RemoveElement(appearing);
        Settle();
        Assert.Empty(stack.elements);
    }

    [Fact]
    public void LinksRespondToHoverAndPress()
    {
        Open();
        var element = Add("take the <link=lamp>lamp</link> or the <link=key>key</link>")[0];
        Settle();
        logged.Clear();
        stack.onLinkSelected += (_, id) => logged.Add("+" + id);
        stack.onLinkActivated += (_, id) => logged.Add("!" + id);
        PointAtLink(element.textMesh, 0, false);
        PointAtLink(element.textMesh, 0, true);
        PointAtLink(element.textMesh, 0, false);
        PointAtLink(element.textMesh, 0, true);
        // The second press began on lamp but is released on key, so key is only selected and
        // neither link is activated.
        PointAtLink(element.textMesh, 1, false);
        Assert.Equal("+lamp; !lamp; +key", TakeLog());
        Settle(0.2f);
        var key = element.textMesh.Layout.Characters[element.textMesh.Layout.Links[1].first];
        Assert.Equal(ColorTheme.focus, element.textMesh.mesh.Colours[key.Vertex]);
        // A new text has other links, and they fade with it.
        element.SetText("the <link=door>door</link>");
        element.SetAlpha(0.5f, false, 1);
        Stage.Step(Frame);
        // Index 4 is the d of "door", after the four characters of "the ".
        var door = element.textMesh.Layout.Characters[4];
        Assert.Equal(["door"], element.linkManager.links.Select(l => l.linkId));
        Assert.Equal(ColorTheme.option with { A = 0.5f }, element.textMesh.mesh.Colours[door.Vertex]);
        // Dropping the links also returns their letters to the ordinary colour, while the alpha of
        // 0.5 set above remains.
        element.ClearInteractive();
        Settle(0.4f);
        Assert.Null(element.linkManager);
        Assert.Equal(ColorTheme.primary with { A = 0.5f }, element.textMesh.mesh.Colours[door.Vertex]);
    }

    [Fact]
    public void CoveredLinksIgnorePointer()
    {
        Open();
        var text = Add("the <link=lamp>lamp</link>")[0].textMesh;
        Settle();
        stack.onLinkActivated += (_, id) => logged.Add(id);
        var menu = new Node("Menu");
        menu.Add(new Canvas { order = 1 });
        var cover = new Node("Cover", menu);
        cover.Add(new Rectangle { sizeDelta = new(2000) });
        cover.Add<Image>();
        // The first round clicks through the cover and must log nothing. The cover is then
        // deactivated, and the same click in the second round reaches the link.
        for (int i = 0; i < 2; i++)
        {
            PointAtLink(text, 0, false);
            PointAtLink(text, 0, true);
            PointAtLink(text, 0, false);
            Assert.Equal(i == 0 ? "" : "lamp", TakeLog());
            cover.IsActive = false;
        }
        // Links outside the view cannot be clicked.
        for (int i = 0; i < 20; i++) stack.AddElement($"line {i}", false);
        stack.ScrollToEnd(false, true);
        Stage.Step(Frame);
        PointAtLink(text, 0, true);
        PointAtLink(text, 0, false);
        Assert.Equal("", TakeLog());
    }

    [Fact]
    public void TextUnderPointerStaysThereWhenFontSizeChanges()
    {
        Open(300);
        for (int i = 0; i < 20; i++) stack.AddElement($"this is line number {i}", false);
        stack.ScrollToPosition(200, false, true);
        Stage.Step(Frame);
        var pixel = Canvas.ToPixel(new(Canvas.Width / 2 - 150, 540));
        var elementUnderPointer = stack.elementsVisible.Find(e => e.rectTransform.Contains(Canvas.ToCanvas(pixel)));
        // The requested size of 200 is limited to 100, and the anchor has to hold for the size
        // actually applied.
        stack.SetFontSizeAnchored(200, pixel);
        Assert.Equal(100, stack.fontSize);
        Assert.True(elementUnderPointer.rectTransform.Contains(Canvas.ToCanvas(pixel)));
        while (stack.elements.Count > 2) stack.RemoveElement(stack.elements[^1], false);
        // Two short lines at size 20 do not fill the view, so the expected position is negative
        // and the text rests at the bottom instead of following the pointer.
        stack.SetFontSizeAnchored(20, pixel);
        Assert.Equal(stack.contentHeight - stack.viewSize.Y, stack.GetScrollPosition(), 0.01f);
    }

    [Fact]
    public void MouseWheelScrollsByLinesUnderPointer()
    {
        Open(300);
        for (int i = 0; i < 20; i++) stack.AddElement($"line {i}", false);
        stack.ScrollToPosition(0, false, true);
        void TurnWheel(float turns)
        {
            // The delta is set for a single frame and then reset, so that one turn is not counted
            // again in later frames.
            InputGlobal.scrollDelta = turns;
            Stage.Step(Frame);
            InputGlobal.scrollDelta = 0;
        }
        // The pointer is still outside the stack, so the wheel has no effect.
        TurnWheel(-2);
        Settle();
        Assert.Equal(0, stack.GetScrollPosition());
        Devices.Mouse.Position = Canvas.ToPixel(Canvas.Size / 2);
        Stage.Step(Frame);
        TurnWheel(-1);
        // The second turn comes before the first has finished scrolling, and both must add up to
        // two lines.
        TurnWheel(-1);
        Settle();
        Assert.Equal(stack.lineHeight * 2, stack.GetScrollPosition(), 0.5f);
        // Five lines up from a position of two would pass the start, so scrolling stops at 0.
        TurnWheel(5);
        Settle();
        Assert.Equal(0, stack.GetScrollPosition(), 0.01f);
    }
}
