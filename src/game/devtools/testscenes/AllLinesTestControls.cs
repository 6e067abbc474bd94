/*
 * Holds references to widgets and has no logic of its own.
 */
namespace Clv;

/// <summary>The controls of <see cref="DisplayAllDialogLines"/>.</summary>
public class AllLinesTestControls : Behaviour
{
    public SdfText text;
    public InputField indexInput, tidInput;
    public Button goButton, nextButton, prevButton, smallerButton, biggerButton, goTidButton;
    public Dropdown languageDropdown;
    /// <summary>
    /// Empty rather than null until assigned, so a loop over them needs no null test.
    /// </summary>
    public Button[] actShortcuts = [], interludeShortcuts = [];
    public Button templatesShortcut, ziruvodoShortcut, captionsShortcut, roadsShortcut;
}
