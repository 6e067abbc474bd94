using System.Globalization;
using System.Xml;

namespace Clv;

/// <summary>Elements that are replaced by a text when the line is shown.</summary>
public static class DialogSpecialNodes
{
    public class NeedConvoException(string message) : Exception(message);

    /// <summary>Elements that are kept for the text renderer.</summary>
    public static readonly List<string> formattingTags =
    [
        "b", "i", "s", "u", "link", "center", "right", "screen", "spooky", "signal", "tty", "hypnosis", "color", "material", "wave",
        "hyperlink", "hand", "old", "sideways", "handside",
    ];

    static readonly StringToLocalize[] digits =
    [
        Misc("<spooky>zero</spooky>", 2), Misc("one", 3), Misc("two", 4), Misc("three", 5), Misc("four", 6),
        Misc("five", 7), Misc("six", 8), Misc("seven", 9), Misc("eight", 10), Misc("nine", 11),
    ];
    static readonly string[] averages = ["3.8", "3.85", "3.857", "3.8572"];
    static readonly StringToLocalize[] statuses = [Misc("Senior", 12), Misc("Hiker", 13), Misc("Spelunker", 14), Misc("Druid", 15)];
    static readonly StringToLocalize[] affects = [Misc("Bored", 16), Misc("Pensive", 17), Misc("Distracted", 18), Misc("Adrift", 19)];

    static StringToLocalize Misc(string us, int number) => new(us, "MiscStringTids.json|" + number);

    public static string ParseNode(XmlNode node, BaseConversation conversation) => node.Name switch
    {
        "variable" => Node_Variable(node),
        "randomInt" => Node_RandomInt(node),
        "randomFloat" => Node_RandomFloat(node),
        "randomDigits" => Node_RandomDigits(node),
        "randomName" => Node_RandomName(node),
        "if" => Node_If(node, conversation),
        "template" => Node_Template(node, Need(node, conversation)),
        "randomText" => Node_RandomText(node, Need(node, conversation)),
        "fragment" => Node_Fragment(node, Need(node, conversation)),
        "filter" => Node_Filter(node, conversation),
        "sportsGPA" => Node_SportsGPA(node),
        "sportsStatus" => Node_SportsStatus(node),
        "sportsAffect" => Node_SportsAffect(node),
        _ => node.OuterXml,
    };

    static BaseConversation Need(XmlNode node, BaseConversation conversation) =>
        conversation ?? throw new NeedConvoException($"Can't render special node '{node.Name}' without a conversation.");

    public static string Node_Variable(XmlNode node) => LocManager.main.LocVariable(node.GetRequiredAttribute("name"));

    public static string Node_RandomInt(XmlNode node) =>
        SharedRandom.Range(Integer(node.GetRequiredAttribute("min")), Integer(node.GetRequiredAttribute("max"))).ToString(CultureInfo.InvariantCulture);

    public static string Node_RandomFloat(XmlNode node) =>
        SharedRandom.Range(Maths.ToFloat(node.GetRequiredAttribute("min")), Maths.ToFloat(node.GetRequiredAttribute("max"))).ToString("G7");

    public static string Node_RandomDigits(XmlNode node)
    {
        bool words = node.IsTrue("words");
        int count = Integer(node.GetAttribute("count", "1"));
        var loc = LocManager.main;
        return string.Join(loc.activeLanguage.spacesBetweenWords ? " " : "", Enumerable.Range(0, Math.Max(0, count)).Select(_ =>
        {
            int digit = SharedRandom.Range(0, 10);
            return words ? loc.Loc(digits[digit]) : digit.ToString(CultureInfo.InvariantCulture);
        }));
    }

    public static string Node_RandomName(XmlNode node)
    {
        int index = SharedRandom.Range(0, RandomNames.all.Length);
        return LocManager.main.Loc(RandomNames.all[index], "RandomNames|" + index);
    }

    /// <summary>Both branches are evaluated. Changes that they make take effect, whichever is shown.</summary>
    public static string Node_If(XmlNode node, BaseConversation conversation)
    {
        string condition = node.GetRequiredAttribute("condition");
        string otherwise = "";
        if (node.SelectSingleNode("else") is { } branch)
        {
            otherwise = BaseConversation.ParseLineXml(branch.InnerXml, conversation);
            node.RemoveChild(branch);
        }
        string body = BaseConversation.ParseLineXml(node.InnerXml, conversation);
        return GameStateManager.CheckCondition(condition, false) ? body : otherwise;
    }

    public static string Node_Template(XmlNode node, BaseConversation conversation)
    {
        string name = node.GetRequiredAttribute("name");
        string baked = $"{conversation.fileName}|{name}";
        var loc = LocManager.main;
        int? seed = node.GetAttribute("seed", null) is { } source ? SeedOf(source, node.GetAttribute("seed-offset", null)) : null;
        string template = loc.NotEnglish && loc.templateBakes.ContainsKey(baked) ? loc.GetTemplateBake(baked, seed ?? -1)
            : seed is { } value ? conversation.RenderTemplate(name, value) : conversation.RenderTemplate(name);
        return Capture(node, BaseConversation.ParseLineXml(template, conversation));
    }

    static int SeedOf(string seed, string offsetVariable)
    {
        int offset = 0;
        if (offsetVariable != null)
        {
            offset = GameStateManager.GetGameVar(offsetVariable).ToInteger();
            GameStateManager.SetGameVar(offsetVariable, "+1", true);
        }
        return unchecked(offset + (ChaosManager.HasGroup(seed)
            ? ChaosManager.GetGroupInt(seed, ChaosRecipe.ConditionsToBinaryLarge)
            : GameStateManager.GetGameVar(seed).ToInteger()));
    }

    public static string Node_RandomText(XmlNode node, BaseConversation conversation) =>
        Capture(node, BaseConversation.ParseLineXml(conversation.GetRandomText(node.GetRequiredAttribute("set")), conversation));

    static string Capture(XmlNode node, string text)
    {
        string variable = node.GetAttribute("capture", "");
        if (variable != "") GameStateManager.SetGameVar(variable, text, true);
        return text;
    }

    public static string Node_Fragment(XmlNode node, BaseConversation conversation)
    {
        string name = node.GetRequiredAttribute("name");
        if (!conversation.fragments.TryGetValue(name, out var fragment)) throw new KeyNotFoundException($"No such fragment: '{name}'");
        fragment.ApplyVariableChange();
        return BaseConversation.ParseLineXml(fragment.body, conversation);
    }

    public static string Node_Filter(XmlNode node, BaseConversation conversation) =>
        TextUtils.ApplyFilterByName(node.GetRequiredAttribute("name"), BaseConversation.ParseLineXml(node.InnerXml, conversation));

    public static string Node_SportsGPA(XmlNode node) => ByPoints(averages, "gas-station-computer-sports-study-points");
    public static string Node_SportsStatus(XmlNode node) => LocManager.main.Loc(ByPoints(statuses, "gas-station-computer-sports-forest-points"));
    public static string Node_SportsAffect(XmlNode node) => LocManager.main.Loc(ByPoints(affects, "gas-station-computer-sports-bar-points"));

    /// <summary>Points outside the table, also below it, select the last entry.</summary>
    static T ByPoints<T>(T[] table, string variable)
    {
        int points = GameStateManager.GetGameVar(variable).ToInteger();
        return points >= 0 && points < table.Length ? table[points] : table[^1];
    }

    static int Integer(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
