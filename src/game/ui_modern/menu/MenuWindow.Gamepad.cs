namespace Clv.UI.Modern;

// Who holds a gamepad has one choice of the page lit, and takes, changes or leaves it.
public partial class MenuWindow
{
    Button lit;

    List<Button> Choices => menuPage.node.GetAllBelow<Button>().FindAll(button => button.interactable);

    public void OnGamepadFocus() => LightAgain();
    public void OnGamepadEnable() => LightAgain();
    public void OnGamepadDefocus() => Unlight();
    public void OnGamepadDisable() => Unlight();

    public void OnGamepadCancel() => Dismiss();

    public void OnGamepadAction()
    {
        if (isAnimating || !lit.Exists()) return;
        if (lit.Get<MenuElementEnum>() is not { } row) lit.Click();
        // Whoever has to choose has leafed to his choice, and goes on with it.
        else if (form.isRequired) Choices[Next(-Vector2.UnitY)].Click();
        else row.Change(1);
    }

    public void OnGamepadSelect(Vector2 way)
    {
        if (isAnimating) return;
        if (!lit.Exists()) LightAgain();
        else if (MathF.Abs(way.X) <= MathF.Abs(way.Y) || lit.Get<MenuElement>()?.Change(MathF.Sign(way.X)) != true) Light(Next(way));
    }

    /// <summary>The next row that way, or what stands beside the lit one. Who comes to several answers comes to the first.</summary>
    int Next(Vector2 way)
    {
        var choices = Choices;
        bool sideways = MathF.Abs(way.X) > MathF.Abs(way.Y);
        float forward = LocManager.main.isRightToLeftLanguage ? -1 : 1;
        var next = choices.FindAll(choice => choice != lit && Lies(choice)).MinBy(choice => sideways ? (MathF.Abs(From(choice).X), 0) : (MathF.Abs(From(choice).Y), forward * From(choice).X));
        return next == null ? form.choice : choices.IndexOf(next);

        bool Lies(Button choice) => sideways ? From(choice).Y == 0 && From(choice).X * way.X > 0 : From(choice).Y * way.Y > 0;
        Vector2 From(Button choice) => Vector2.Round(Middle(choice) - Middle(lit));

        static Vector2 Middle(Button button)
        {
            var place = button.node.PointToWorld(new Vector3(button.Get<Rectangle>().Rect.Center, 0));
            return new Vector2(place.X, place.Y);
        }
    }

    void LightAgain()
    {
        if (form != null) Light(form.choice);
    }

    void Light(int index)
    {
        Unlight();
        var choices = Choices;
        if (choices.Count == 0 || !Gamepad.Live(this)) return;
        form.choice = Math.Clamp(index, 0, choices.Count - 1);
        lit = choices[form.choice];
        lit.isLit = true;
    }

    void Unlight()
    {
        if (lit.Exists()) lit.isLit = false;
        lit = null;
    }
}
