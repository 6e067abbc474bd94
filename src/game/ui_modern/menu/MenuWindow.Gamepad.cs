namespace Clv.UI.Modern;

// Navigation by gamepad: one button of the page is highlighted, and can be pressed or changed.
public partial class MenuWindow
{
    Button highlighted;

    /// <summary>All enabled buttons of the page, in reading order.</summary>
    List<Button> SelectableButtons => menuPage.node.GetAllInChildren<Button>().FindAll(button => button.interactable);

    public void OnGamepadFocus() => RestoreHighlight();
    public void OnGamepadEnable() => RestoreHighlight();
    public void OnGamepadDefocus() => ClearHighlight();
    public void OnGamepadDisable() => ClearHighlight();
    public void OnGamepadCancel() => Dismiss();

    public void OnGamepadAction()
    {
        if (isAnimating || !menuPageCanvasGroup.blocksHits) return;
        if (!highlighted.Exists()) RestoreHighlight();
        else if (highlighted.Get<MenuElementEnum>() is not { } row) highlighted.Click();
        // If the form requires a choice, the displayed option is the answer: press the button that confirms it.
        else if (form.isRequired) SelectableButtons.Find(button => button.Get<MenuElementEnum>() == null).Click();
        else row.ChangeValue(1);
    }

    public void OnGamepadSelect(Vector2 direction)
    {
        if (isAnimating) return;
        if (SelectableButtons.Count == 0) OnGamepadScroll(direction);
        else if (!highlighted.Exists()) RestoreHighlight();
        else if (MathF.Abs(direction.X) <= MathF.Abs(direction.Y) || highlighted.Get<MenuElement>()?.ChangeValue(MathF.Sign(direction.X)) != true) Highlight(FindNext(direction));
    }

    /// <summary>Scrolls by most of the visible height, so that a few lines remain in view.</summary>
    public void OnGamepadScroll(Vector2 input)
    {
        const float PageFraction = 0.8f;
        if (input.Y != 0) ScrollTo(ScrollPosition - MathF.Sign(input.Y) * PageFraction * scrollRect.view.Size.Y);
    }

    /// <summary>Scrolls until the row is visible. For the first button, this includes all rows above.</summary>
    void ScrollIntoView(Button button)
    {
        var row = button.node.GetInParents<MenuElement>();
        float top = -row.rectTransform.anchoredPosition.Y - overflowIndicator.scrollMargin;
        float bottom = top + row.rectTransform.Size.Y + 2 * overflowIndicator.scrollMargin;
        if (button == SelectableButtons[0]) top = 0;
        if (top < ScrollPosition) ScrollTo(top);
        else if (bottom > ScrollPosition + scrollRect.view.Size.Y) ScrollTo(bottom - scrollRect.view.Size.Y);
    }

    /// <summary>Returns the index of the nearest button in a direction, or of the current button if there is none. Up and down lead to the first button of a row.</summary>
    int FindNext(Vector2 direction)
    {
        var buttons = SelectableButtons;
        bool isSideways = MathF.Abs(direction.X) > MathF.Abs(direction.Y);
        var next = buttons.FindAll(button => button != highlighted && LiesInDirection(button)).MinBy(button => isSideways ? MathF.Abs(GetOffset(button).X) : MathF.Abs(GetOffset(button).Y));
        return next == null ? form.selectedIndex : buttons.IndexOf(next);

        bool LiesInDirection(Button button) => isSideways ? GetOffset(button).Y == 0 && GetOffset(button).X * direction.X > 0 : GetOffset(button).Y * direction.Y > 0;
        Vector2 GetOffset(Button button) => Vector2.Round(GetCentre(button) - GetCentre(highlighted));

        static Vector2 GetCentre(Button button)
        {
            var position = button.node.PointToWorld(new Vector3(button.Get<Rectangle>().Rect.Centre, 0));
            return new Vector2(position.X, position.Y);
        }
    }

    void RestoreHighlight()
    {
        if (form != null) Highlight(form.selectedIndex);
    }

    void Highlight(int index)
    {
        ClearHighlight();
        var buttons = SelectableButtons;
        if (buttons.Count == 0 || !Gamepad.Live(this)) return;
        form.selectedIndex = Math.Clamp(index, 0, buttons.Count - 1);
        highlighted = buttons[form.selectedIndex];
        highlighted.isHighlighted = true;
        ScrollIntoView(highlighted);
    }

    void ClearHighlight()
    {
        if (highlighted.Exists()) highlighted.isHighlighted = false;
        highlighted = null;
    }
}
