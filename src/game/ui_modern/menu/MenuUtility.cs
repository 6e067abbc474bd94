namespace Clv.UI.Modern;

public static class MenuUtility
{
    /// <summary>Name of the template for each kind of field.</summary>
    static readonly Dictionary<Type, string> elementTemplates = new()
    {
        [typeof(TextField)] = "MenuElementText",
        [typeof(ActionField)] = "MenuElementAction",
        [typeof(ToggleField)] = "MenuElementToggle",
        [typeof(EnumField)] = "MenuElementEnum",
        [typeof(NumberField)] = "MenuElementNumber",
        [typeof(ConfirmField)] = "MenuElementConfirm",
        [typeof(TitleField)] = "MenuElementTitle",
        [typeof(SpaceField)] = "MenuElementSpace",
        [typeof(DismissField)] = "MenuElementDismiss",
        [typeof(DividerField)] = "MenuElementDivider",
        [typeof(ProgressField)] = "MenuElementProgress",
    };

    /// <summary>Reserves height and width in a line without being visible.</summary>
    public const string hiddenEmdash = "<color=#00000000>—</color>";

    /// <summary>An ornament between rows. Creates a new field for each menu, because a field keeps references to the pages that have shown it.</summary>
    public static TextField dingbatDivider => new()
    {
        name = "---",
        getText = () => Dingbats.Divider,
        displayOptions = new DisplayOptions { textStyle = "center", fontOverride = ModernUtility.GetDingbatFontAsset() },
    };

    public static string GetElementTemplate(FormField field) => elementTemplates[field.GetType()];

    public static Vector2 GetTextSizeWithMargin(SdfText text)
    {
        var size = text.GetPreferredSize();
        return Vector2.Max(size, new Vector2(text.margin.X + text.margin.Z, text.margin.Y + text.margin.W));
    }
}
