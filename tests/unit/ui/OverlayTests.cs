using Clv.UI;

namespace Tests.UI;

public class OverlayTests : InterfaceStage
{
    sealed class Switch : Behaviour, IOverlayActionHandler
    {
        public int pressed;
        public void InvokeOverlayAction() => pressed++;
    }

    static Node Picture(string name) => Stage.Find("_Canvas_Overlay/Region/" + name + "_Modern");

    static OverlayAction Add(string name, OverlayPlacement placement = OverlayPlacement.BottomLeft)
    {
        var node = new Node(name);
        node.Add<Switch>();
        return (OverlayAction)node.Add(new OverlayAction { symbolName = "Lamp", placement = placement });
    }

    [Fact]
    public void AGroupStandsAtItsEdgeAndClosesUpAroundWhoHasGone()
    {
        var first = Add("First");
        var second = Add("Second");
        OverlayManager.main.Init();
        float firstX = Picture("First").LocalPosition.X, secondX = Picture("Second").LocalPosition.X;
        float size = first.GetNormalizedSize().X * 540;
        Assert.Equal(OverlayUtility.GetMargin() + size / 2, firstX, 0.5f);
        Assert.Equal(firstX + size + UISettings.overlaySpacing, secondX, 0.5f);
        // A locked element is hidden but keeps its position.
        first.lockMask = 0;
        Layer.Enable(Layer.Dialog);
        Stage.Play(0.5f);
        Assert.Equal((1f, 0f), (first.localAlpha, second.localAlpha));
        Layer.Disable(Layer.Dialog);
        Stage.Play(0.5f);
        Assert.Equal(secondX, Picture("Second").LocalPosition.X);
        first.Hide();
        Stage.Play(0.5f);
        Assert.Equal(firstX, Picture("Second").LocalPosition.X, 0.5f);
    }

    [Fact]
    public void AModelTakesPressesUnlessAMenuIsUp()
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

    [Fact]
    public void APressRunsWhoeverHandlesItUnlessAMenuIsUp()
    {
        var lamp = Add("Lamp").Get<Switch>();
        OverlayManager.main.Init();
        Stage.Step();
        Click(Place(Picture("Lamp")));
        Assert.Equal(1, lamp.pressed);
        Layer.Increment(Layer.Popups);
        Click(Place(Picture("Lamp")));
        Assert.Equal(1, lamp.pressed);
        Layer.Decrement(Layer.Popups);
        Click(Place(Picture("Lamp")));
        Assert.Equal(2, lamp.pressed);
    }
}
