/*
 * Checks overlay elements: their layout in a row, their fading and their response to clicks and
 * open layers. Tests add the components first and then call OverlayManager.main.Init, after which
 * the visuals can be found on the overlay canvas by the node's name.
 */
using Clv.UI;

namespace Tests.UI;

public class OverlayTests : InterfaceStage
{
    sealed class PressCounter : Behaviour, IOverlayActionHandler
    {
        public int pressCount;
        public void InvokeOverlayAction() => pressCount++;
    }

    static Node FindVisual(string name) => Stage.Find("_Canvas_Overlay/Region/" + name + "_Modern");

    static OverlayAction AddAction(string name, OverlayPlacement placement = OverlayPlacement.BottomLeft)
    {
        var node = new Node(name);
        node.Add<PressCounter>();
        return (OverlayAction)node.Add(new OverlayAction { symbolName = "Lamp", placement = placement });
    }

    [Fact]
    public void LockedElementKeepsPositionAndHiddenElementLeavesNoGap()
    {
        var first = AddAction("First");
        var second = AddAction("Second");
        OverlayManager.main.Init();
        float firstX = FindVisual("First").LocalPosition.X, secondX = FindVisual("Second").LocalPosition.X;
        // A normalized size of 1 equals 540 units, half the canvas height of 1080. Positions are
        // centres, so the first element sits at the margin plus half its size.
        float size = first.GetNormalizedSize().X * 540;
        Assert.Equal(OverlayUtility.GetMargin() + size / 2, firstX, 0.5f);
        Assert.Equal(firstX + size + UISettings.overlaySpacing, secondX, 0.5f);
        // The second element is locked: it is hidden, but keeps its position.
        first.lockMask = 0;
        Layer.Enable(Layer.Dialog);
        Stage.Play(0.5f);
        Assert.Equal((1f, 0f), (first.localAlpha, second.localAlpha));
        Layer.Disable(Layer.Dialog);
        Stage.Play(0.5f);
        Assert.Equal(secondX, FindVisual("Second").LocalPosition.X);
        // Unlike a locked element, a hidden one gives up its place, so the second moves to where
        // the first was.
        first.Hide();
        Stage.Play(0.5f);
        Assert.Equal(firstX, FindVisual("Second").LocalPosition.X, 0.5f);
    }

    /// <summary>
    /// While a popup is open, the collider of the model must not catch clicks meant for the popup.
    /// The change follows the layer count at once, without a frame.
    /// </summary>
    [Fact]
    public void OpenPopupDisablesColliderOfOverlayMesh()
    {
        var node = new Node("Model");
        var body = (BoxCollider)node.Add(new BoxCollider());
        node.Add<OverlayMesh>();
        OverlayManager.main.Init();
        Assert.True(body.enabled);
        Layer.Increment(Layer.Popups);
        Assert.False(body.enabled);
        Layer.Decrement(Layer.Popups);
        Assert.True(body.enabled);
    }

    /// <summary>
    /// The same click is made before, during and after an open popup, and only the middle one is
    /// ignored. The last shows that the block ends with the popup.
    /// </summary>
    [Fact]
    public void PressRunsActionHandlersUnlessPopupIsOpen()
    {
        var lamp = AddAction("Lamp").Get<PressCounter>();
        OverlayManager.main.Init();
        Stage.Step();
        Click(GetPointOn(FindVisual("Lamp")));
        Assert.Equal(1, lamp.pressCount);
        Layer.Increment(Layer.Popups);
        Click(GetPointOn(FindVisual("Lamp")));
        Assert.Equal(1, lamp.pressCount);
        Layer.Decrement(Layer.Popups);
        Click(GetPointOn(FindVisual("Lamp")));
        Assert.Equal(2, lamp.pressCount);
    }
}
