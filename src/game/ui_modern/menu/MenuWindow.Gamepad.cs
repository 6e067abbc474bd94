namespace Clv.UI.Modern;

// Navigation by gamepad: one button of the page is highlighted, and can be pressed, changed or left.
public partial class MenuWindow
{
    Button lit;

    /// <summary>All enabled buttons of the page, in reading order.</summary>
    List<Button> Choices => menuPage.node.GetAllInChildren<Button>().FindAll(button => button.interactable);

    public void OnGamepadFocus() => LightAgain();
    public void OnGamepadEnable() => LightAgain();
    public void OnGamepadDefocus() => Unlight();
    public void OnGamepadDisable() => Unlight();
    public void OnGamepadCancel() => Dismiss();

    public void OnGamepadAction()
    {
        if (isAnimating || !menuPageCanvasGroup.blocksHits) return;
        if (!lit.Exists()) LightAgain();
        else if (lit.Get<MenuElementEnum>() is not { } row) lit.Click();
        // If the form requires a choice, the displayed option is the answer: press the button that confirms it.
        else if (form.isRequired) Choices.Find(choice => choice.Get<MenuElementEnum>() == null).Click();
        else row.Change(1);
    }

    public void OnGamepadSelect(Vector2 way)
    {
        if (isAnimating) return;
        if (Choices.Count == 0) OnGamepadScroll(way);
        else if (!lit.Exists()) LightAgain();
        else if (MathF.Abs(way.X) <= MathF.Abs(way.Y) || lit.Get<MenuElement>()?.Change(MathF.Sign(way.X)) != true) Light(Next(way));
    }

    /// <summary>Scrolls by the visible height, less a line or two.</summary>
    public void OnGamepadScroll(Vector2 way)
    {
        const float most = 0.8f;
        if (way.Y != 0) ScrollTo(ScrollPosition - MathF.Sign(way.Y) * most * scrollRect.view.Size.Y);
    }

    /// <summary>Scrolls until the row is visible. For the first row, this includes the title above.</summary>
    void Reveal(Button choice)
    {
        var row = choice.node.GetInParents<MenuElement>();
        float top = -row.rectTransform.anchoredPosition.Y - overflowIndicator.scrollMargin;
        float bottom = top + row.rectTransform.Size.Y + 2 * overflowIndicator.scrollMargin;
        if (choice == Choices[0]) top = 0;
        if (top < ScrollPosition) ScrollTo(top);
        else if (bottom > ScrollPosition + scrollRect.view.Size.Y) ScrollTo(bottom - scrollRect.view.Size.Y);
    }

    /// <summary>Returns the index of the nearest button in a direction, or of the current one if there is none. In a row with several buttons, it is the first.</summary>
    int Next(Vector2 way)
    {
        var choices = Choices;
        bool sideways = MathF.Abs(way.X) > MathF.Abs(way.Y);
        var next = choices.FindAll(choice => choice != lit && Lies(choice)).MinBy(choice => sideways ? MathF.Abs(From(choice).X) : MathF.Abs(From(choice).Y));
        return next == null ? form.selectedIndex : choices.IndexOf(next);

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
        if (form != null) Light(form.selectedIndex);
    }

    void Light(int index)
    {
        Unlight();
        var choices = Choices;
        if (choices.Count == 0 || !Gamepad.Live(this)) return;
        form.selectedIndex = Math.Clamp(index, 0, choices.Count - 1);
        lit = choices[form.selectedIndex];
        lit.isHighlighted = true;
        Reveal(lit);
    }

    void Unlight()
    {
        if (lit.Exists()) lit.isHighlighted = false;
        lit = null;
    }
}
