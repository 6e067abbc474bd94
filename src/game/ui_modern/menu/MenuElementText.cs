/*
 * Shows a form's text as a row without a control, either as styled text or as a larger, centred
 * title. Both only supply the string and their settings; measuring and layout come from the base
 * class.
 */
namespace Clv.UI.Modern;

public class MenuElementText : MenuElementTextBase
{
    TextField Field => (TextField)formField;

    protected override string GetDisplayText() => ApplyTextStyle(ApplyFinalLocStringFixes(ApplyTextFilter(Field.text.ToString())));

    public override void LoadFormField(FormField field)
    {
        base.LoadFormField(field);
        ApplyDebugLocData(textMesh, Field.text);
    }
}

public class MenuElementTitle : MenuElementTextBase
{
    const float TitleScale = 1.5f;
    TitleField Field => (TitleField)formField;

    protected override string GetDisplayText() => ApplyFinalLocStringFixes(ApplyTextFilter(Field.text.ToString()));

    public override void LoadFormField(FormField field)
    {
        base.LoadFormField(field);
        // Takes effect in SetFontSize, which the page calls after loading: size 20 becomes 30.
        options.textScale = TitleScale;
        textMesh.align = Align.Center;
        if (LocManager.main.activeLanguage.disableCharacterSpacing) textMesh.characterSpacing = 0;
        ApplyDebugLocData(textMesh, Field.text);
    }
}
