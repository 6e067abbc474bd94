namespace Clv.UI.Modern;

// Navigation by gamepad: one option or link is highlighted.
public partial class DialogWindow
{
    /// <summary>An option, or one link within a text.</summary>
    readonly record struct Choice(TextStackElement element, TextLink link)
    {
        public void Light(bool on)
        {
            if (link != null) link.isFocused = on;
            else if (element?.button.Exists() == true)
            {
                element.button.isHighlighted = on;
                // The option may still be disabled for a resting pointer.
                element.button.interactable |= on;
            }
        }

        public void Take()
        {
            if (link != null)
            {
                element.linkManager.onLinkActivated(link.linkId);
                return;
            }
            AudioManager.PlayClickSound();
            element.button.interactable = true;
            element.button.Click();
        }
    }

    Choice lit;

    List<Choice> Choices => [.. textStack.elementsInteractive.SelectMany(element =>
        element.linkManager?.links.Select(link => new Choice(element, link)) ?? [new Choice(element, null)])];

    public void OnGamepadDefocus() => Light(default);
    public void OnGamepadDisable() => Light(default);

    /// <summary>Presses what is highlighted, otherwise continues reading. If there are several options, one has to be highlighted first.</summary>
    public void OnGamepadAction()
    {
        if (isAnimating || textStack.isAnimating) return;
        var choices = Choices;
        if (choices.Contains(lit)) lit.Take();
        else if (!textStack.isScrollAtEnd) textStack.OverflowScroll(1);
        else if (choices.Count == 1) choices[0].Take();
        else if (choices.Count > 1) Light(choices[0]);
    }

    /// <summary>Right and down select the next option, left and up the previous one.</summary>
    public void OnGamepadSelect(Vector2 way)
    {
        var choices = Choices;
        if (isAnimating || textStack.isAnimating || choices.Count < 2) return;
        int at = choices.IndexOf(lit), next = at < 0 ? 0 : Math.Clamp(at + Maths.Sign(way.X - way.Y), 0, choices.Count - 1);
        if (next != at) Light(choices[next]);
    }

    /// <summary>Scrolls up to earlier text, and down again.</summary>
    public void OnGamepadScroll(Vector2 way)
    {
        int direction = -Maths.Sign(way.Y);
        if (direction < 0 || direction > 0 && !textStack.isScrollAtEnd) textStack.OverflowScroll(direction);
    }

    void Light(Choice choice)
    {
        lit.Light(false);
        lit = choice;
        if (choice.element == null) return;
        choice.Light(true);
        AudioManager.PlayHoverSound();
        float top = choice.element.Top - textStack.GetScrollPosition();
        if (top < 0 || top + choice.element.Height > textStack.viewSize.Y) textStack.ScrollToElement(choice.element, 0, true, false);
    }
}
