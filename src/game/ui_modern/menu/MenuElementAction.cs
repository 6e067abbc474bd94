/*
 * Turns an ActionField into a clickable text row: the label is filtered and localised on request,
 * the button follows the state of both the field and the page, and a click runs the field's
 * callback.
 */
namespace Clv.UI.Modern;

public class MenuElementAction : MenuElementTextBase
{
    ActionField Field => (ActionField)formField;

    protected override string GetDisplayText() => ApplyFinalLocStringFixes(ApplyTextFilter(Field.label.ToString()));

    public override void LoadFormField(FormField field)
    {
        base.LoadFormField(field);
        ApplyDebugLocData(textMesh, Field.label);
    }

    public override void RefreshLayout()
    {
        base.RefreshLayout();
        RefreshButton();
    }

    public override void RefreshState() => RefreshButton();

    protected override void OnClicked()
    {
        Field.action();
        AudioManager.PlayClickSound();
    }
}

/// <summary>Button that leaves the form. Shows a symbol instead of a label.</summary>
public class MenuElementDismiss : MenuElementAction
{
    protected override string GetDisplayText() => Dingbats.Dismiss;
    /// <summary>
    /// Ignores the page's font, so the symbol keeps the font it already has.
    /// </summary>
    public override void SetFontAsset(FontAsset font) { }
    public override void SetFontWeight(int weight) => textMesh.weight = weight;
}
