using System.Text.RegularExpressions;

namespace Clv;

/// <summary>Text in a Classic menu that cannot be selected.</summary>
public class MenuText : MenuWidget
{
    const int WrapColumns = 40;

    public BitmapText text;
    public Colour color = Colour.White;
    public string source = "", tid = "";
    public bool wrapText;

    protected override void Create()
    {
        base.Create();
        text = myText;
    }

    public override void Load(MenuWidgetData data)
    {
        base.Load(data);
        (source, tid, wrapText) = (data.text, data.tid, data.wrapText);
        color = data.color is [var r, var g, var b, var a] ? new Colour(r, g, b, a) : Colour.White;
    }

    public override void Enter()
    {
        string displayText = string.IsNullOrEmpty(tid) ? (string)Expand(source) : LocManager.main.Loc(source, tid);
        text.text = Wrap(ApplyLocFixes(Interpolate(displayText ?? "")));
    }

    /// <summary>Text from a provider may have changed.</summary>
    public override void Refresh()
    {
        if (source?.StartsWith(Menu.methodPrefix) == true) Enter();
    }

    string Wrap(string displayText)
    {
        if (!wrapText) return displayText;
        // Text only wraps at spaces. Allow line breaks after slashes: otherwise, a long path would widen the window beyond the screen.
        string breakable = Regex.Replace(displayText, @"(?<=\w)[/\\]", "$0" + LineBreaks.ZeroWidthSpace);
        return TextBuffer.Wrap(breakable, WrapColumns + LocManager.main.activeLanguage.columnWidthAdjustment);
    }

    public override int GetWidth() => GetColumns(text);
    public override int GetHeight() => (int)text.GetColsRows().Y;

    protected override void LateUpdate()
    {
        text.colour = color;
        Fade(text);
    }
}

/// <summary>The title of a menu, in capitals.</summary>
public class MenuTitle : MenuText
{
    public static MenuWidget Create(Menu menu, string title)
    {
        string type = LocManager.main.activeLanguage.useWeaverForMenuTitles ? "TitleWeaver" : "Title";
        var widget = (MenuTitle)MenuWidgetData.Create(menu, type, "Title");
        widget.source = LocUtility.ToUpper(title);
        return widget;
    }

    /// <summary>Calculated from the font, because the text still has the line height of the last layout.</summary>
    public override int GetHeight() => (int)MathF.Ceiling(text.GetColsRows().Y * text.font.LineHeight / menu.window.glyph.Y);
}

/// <summary>A line of dashes across the whole window.</summary>
public class MenuDivider : MenuText
{
    /// <summary>Opacity of the line.</summary>
    const float DividerOpacity = 0.1f;
    /// <summary>Columns by which the line is longer than the menu is wide.</summary>
    const int Overhang = 4;
    const char Dash = '\u2014';

    public static MenuWidget Create(Menu menu) => MenuWidgetData.Create(menu, "Divider", "Divider");

    public override int GetWidth() => 1;
    public override int GetHeight() => 1;
    public override void Enter() { }

    protected override void Update()
    {
        base.Update();
        if (visibility == 0) return;
        int dashCount = (int)((menu.width + Overhang) * menu.window.glyph.X / text.Measure(Dash.ToString()).X);
        if (text.text.Length != dashCount) text.text = new string(Dash, dashCount);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        text.tint = text.tint.Faded(DividerOpacity);
    }
}

/// <summary>An empty row.</summary>
public class MenuSpace : MenuWidget
{
    public override int GetWidth() => 1;
    public override int GetHeight() => 1;
}
