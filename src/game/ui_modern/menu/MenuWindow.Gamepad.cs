namespace Clv.UI.Modern;

// Who holds a gamepad has one choice of the page lit, and takes, changes or leaves it.
public partial class MenuWindow
{
    Button lit;
    int litIndex;

    List<Button> Choices => menuPage.node.GetAllBelow<Button>().FindAll(button => button.interactable);

    public void OnGamepadFocus() => Light(litIndex);
    public void OnGamepadEnable() => Light(litIndex);
    public void OnGamepadDefocus() => Unlight();
    public void OnGamepadDisable() => Unlight();

    public void OnGamepadCancel() => Dismiss();

    public void OnGamepadAction()
    {
        if (isAnimating || !lit.Exists()) return;
        if (lit.Get<MenuElementEnum>() is { } row) row.Change(1);
        else lit.Click();
    }

    public void OnGamepadSelect(Vector2 way)
    {
        if (isAnimating) return;
        if (!lit.Exists()) Light(litIndex);
        else if (MathF.Abs(way.X) <= MathF.Abs(way.Y) || lit.Get<MenuElement>()?.Change(MathF.Sign(way.X)) != true) Light(Next(way));
    }

    /// <summary>The nearest one that lies that way.</summary>
    int Next(Vector2 way)
    {
        var choices = Choices;
        Vector2 from = Middle(lit);
        int next = litIndex;
        float nearest = float.PositiveInfinity;
        for (int i = 0; i < choices.Count; i++)
        {
            var to = Middle(choices[i]) - from;
            float distance = to.Length();
            if (distance >= nearest || Vector2.Dot(to, way.Unit()) < distance * 0.5f || choices[i] == lit) continue;
            (next, nearest) = (i, distance);
        }
        return next;

        static Vector2 Middle(Button button)
        {
            var place = button.node.PointToWorld(new Vector3(button.Get<Rectangle>().Rect.Center, 0));
            return new Vector2(place.X, place.Y);
        }
    }

    void Light(int index)
    {
        Unlight();
        var choices = Choices;
        if (choices.Count == 0 || !Gamepad.Live(this)) return;
        litIndex = Math.Clamp(index, 0, choices.Count - 1);
        lit = choices[litIndex];
        lit.isLit = true;
    }

    void Unlight()
    {
        if (lit.Exists()) lit.isLit = false;
        lit = null;
    }
}
