namespace Clv;

public abstract partial class BaseConversation
{
    /// <summary>Whether the name is repeated when the same speaker goes on.</summary>
    public bool alwaysShowSpeakerName => GameSettings.main.epoch == Epoch.Modern;

    public string StyleOrDefault(string style) => string.IsNullOrEmpty(style) ? globalStyle : style;

    public string GetSpeakerLabel(string speakerName, string style)
    {
        lastSpeakerNameInvariant = speakerName;
        if (speakerName == null)
        {
            lastSpeakerName = null;
            return "";
        }
        string name = LocUtility.ToUpper(GetDisplayName(speakerName));
        if (!alwaysShowSpeakerName && name == lastSpeakerName) return "";
        string label = DialogLineStyle.ApplySpeakerStyle(StyleOrDefault(style), name);
        // The style "poetry" leaves the name out. The next line then has to show it.
        lastSpeakerName = label == "" ? "" : name;
        return label;
    }

    static string GetDisplayName(string speakerName)
    {
        var loc = LocManager.main;
        if (!speakerName.StartsWith('$')) return loc.Loc(speakerName, loc.GetSpeakerNameTid(speakerName));
        string variable = speakerName[1..];
        return loc.IsEnglish ? GameStateManager.GetGameVar(variable).ToString() : loc.LocVariable(variable);
    }

    /// <summary>Returns the text of an option as it is offered.</summary>
    public string FormatOption(DialogOption option)
    {
        string style = StyleOrDefault(option.style);
        string text = DialogLineStyle.ApplyLineStyle(style, option.text);
        if (option.speakerName != null)
        {
            var loc = LocManager.main;
            string name = loc.Loc(LocUtility.ToUpper(option.speakerName), loc.GetSpeakerNameTid(option.speakerName));
            text = DialogLineStyle.ApplySpeakerStyle(style, name) + text;
        }
        return text == "" ? text : ParseLineXml(TextUtils.InterpolateGameVariables(text, true), this);
    }

    /// <summary>Returns the text of an option after it was chosen, and remembers its speaker.</summary>
    public string GetInsertedText(DialogOption option)
    {
        string style = StyleOrDefault(string.IsNullOrEmpty(option.insertedStyle) ? option.style : option.insertedStyle);
        string label = "", body;
        if (option.insertedText != null)
        {
            // The next line has to name its speaker, even if it is the same one.
            if (option.speakerName == null) lastSpeakerName = "";
            lastSpeakerNameInvariant = option.speakerName;
            if (option.insertedTextIsMissingSpeakerName) label = GetSpeakerLabel(option.speakerName, style);
            body = option.insertedText == "" ? "" : DialogLineStyle.ApplyLineStyle(style, option.insertedText);
        }
        else
        {
            label = GetSpeakerLabel(option.speakerName, style);
            body = DialogLineStyle.ApplyLineStyle(style, option.text);
        }
        return ParseLineXml(TextUtils.InterpolateGameVariables(label + body, true), this);
    }
}
