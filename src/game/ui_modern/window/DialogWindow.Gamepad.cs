namespace Clv.UI.Modern;

// Navigation by gamepad: one option or link is highlighted.
public partial class DialogWindow
{
    /// <summary>An option, or one link within a text.</summary>
    readonly record struct Choice(TextStackElement element, TextLink link)
    {
        public void Highlight(bool isOn)
        {
            if (link != null) link.isFocused = isOn;
            else if (element?.button.Exists() == true)
            {
                element.button.isHighlighted = isOn;
                // The option may still be disabled for a resting pointer.
                element.button.interactable |= isOn;
            }
        }

        public void Activate()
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

    Choice highlighted;

    List<Choice> Choices => [.. textStack.elementsInteractive.SelectMany(element =>
        element.linkManager?.links.Select(link => new Choice(element, link)) ?? [new Choice(element, null)])];

    public void OnGamepadDefocus() => Highlight(default);
    public void OnGamepadDisable() => Highlight(default);

    /// <summary>Activates the highlighted option or link. Without one, continues reading. Of several options, the first press only highlights the first one.</summary>
    public void OnGamepadAction()
    {
        if (isAnimating || textStack.isAnimating) return;
        var choices = Choices;
        if (choices.Contains(highlighted)) highlighted.Activate();
        else if (!textStack.isScrollAtEnd) textStack.OverflowScroll(1);
        else if (choices.Count == 1) choices[0].Activate();
        else if (choices.Count > 1) Highlight(choices[0]);
    }

    /// <summary>Right and down select the next option, left and up the previous one.</summary>
    public void OnGamepadSelect(Vector2 direction)
    {
        var choices = Choices;
        if (isAnimating || textStack.isAnimating || choices.Count < 2) return;
        int current = choices.IndexOf(highlighted), next = current < 0 ? 0 : Math.Clamp(current + Maths.Sign(direction.X - direction.Y), 0, choices.Count - 1);
        if (next != current) Highlight(choices[next]);
    }

    /// <summary>Scrolls up to earlier text, and down again.</summary>
    public void OnGamepadScroll(Vector2 input)
    {
        int direction = -Maths.Sign(input.Y);
        if (direction < 0 || direction > 0 && !textStack.isScrollAtEnd) textStack.OverflowScroll(direction);
    }

    void Highlight(Choice choice)
    {
        highlighted.Highlight(false);
        highlighted = choice;
        if (choice.element == null) return;
        choice.Highlight(true);
        AudioManager.PlayHoverSound();
        float top = choice.element.Top - textStack.GetScrollPosition();
        if (top < 0 || top + choice.element.Height > textStack.viewSize.Y) textStack.ScrollToElement(choice.element, 0, true, false);
    }
}
