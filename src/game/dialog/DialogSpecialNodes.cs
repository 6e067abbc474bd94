/*
 * Computes the text that takes the place of a special element in a line. ParseNode picks a method
 * by the element's name, and methods with inner markup or generated text hand it to
 * BaseConversation.ParseLineXml together with the same conversation. The elements template,
 * randomText and fragment take their material from that conversation and need one. Evaluation can
 * change game variables, through captures, seed offsets and fragments, so evaluating an element
 * twice is not the same as doing it once.
 */
using System.Globalization;
using System.Xml;

namespace Clv;

/// <summary>Elements that are replaced by a text when the line is shown.</summary>
public static class DialogSpecialNodes
{
    public class NeedConvoException(string message) : Exception(message);

    /// <summary>Elements whose tags stay in the text.</summary>
    public static readonly List<string> formattingTags =
    [
        "b", "i", "s", "u", "link", "center", "right", "screen", "spooky", "signal", "tty", "hypnosis", "color", "material", "wave",
        "hyperlink", "hand", "old", "sideways", "handside",
    ];

    /// <summary>
    /// The index is the digit itself and the number is that of its translation, here the digit plus
    /// 2, so entries must not be reordered.
    /// </summary>
    static readonly StringToLocalize[] digits =
    [
        CreateMiscString("<spooky>zero</spooky>", 2), CreateMiscString("one", 3), CreateMiscString("two", 4), CreateMiscString("three", 5), CreateMiscString("four", 6),
        CreateMiscString("five", 7), CreateMiscString("six", 8), CreateMiscString("seven", 9), CreateMiscString("eight", 10), CreateMiscString("nine", 11),
    ];
    static readonly string[] averages = ["3.8", "3.85", "3.857", "3.8572"];
    static readonly StringToLocalize[] statuses = [CreateMiscString("Senior", 12), CreateMiscString("Hiker", 13), CreateMiscString("Spelunker", 14), CreateMiscString("Druid", 15)];
    static readonly StringToLocalize[] affects = [CreateMiscString("Bored", 16), CreateMiscString("Pensive", 17), CreateMiscString("Distracted", 18), CreateMiscString("Adrift", 19)];

    /// <summary>
    /// The second argument becomes the translation id, so 12 gives "MiscStringTids.json|12". A
    /// changed number points to another translation.
    /// </summary>
    static StringToLocalize CreateMiscString(string us, int number) => new(us, "MiscStringTids.json|" + number);

    /// <summary>
    /// A name without a case returns the element unchanged, tags included. The elements if and
    /// filter accept a null conversation and pass it on to their content.
    /// </summary>
    public static string ParseNode(XmlNode node, BaseConversation conversation) => node.Name switch
    {
        "variable" => Node_Variable(node),
        "randomInt" => Node_RandomInt(node),
        "randomFloat" => Node_RandomFloat(node),
        "randomDigits" => Node_RandomDigits(node),
        "randomName" => Node_RandomName(node),
        "if" => Node_If(node, conversation),
        "template" => Node_Template(node, RequireConversation(node, conversation)),
        "randomText" => Node_RandomText(node, RequireConversation(node, conversation)),
        "fragment" => Node_Fragment(node, RequireConversation(node, conversation)),
        "filter" => Node_Filter(node, conversation),
        "sportsGPA" => Node_SportsGPA(node),
        "sportsStatus" => Node_SportsStatus(node),
        "sportsAffect" => Node_SportsAffect(node),
        _ => node.OuterXml,
    };

    static BaseConversation RequireConversation(XmlNode node, BaseConversation conversation) =>
        conversation ?? throw new NeedConvoException($"Can't render special node '{node.Name}' without a conversation.");

    public static string Node_Variable(XmlNode node) => LocManager.main.LocVariable(node.GetRequiredAttribute("name"));

    public static string Node_RandomInt(XmlNode node) =>
        SharedRandom.Range(ParseInteger(node.GetRequiredAttribute("min")), ParseInteger(node.GetRequiredAttribute("max"))).ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// G7 rounds to seven significant digits, so 0.123456789 is shown as 0.1234568, and 2.5 stays
    /// without padding.
    /// </summary>
    public static string Node_RandomFloat(XmlNode node) =>
        SharedRandom.Range(Maths.ToFloat(node.GetRequiredAttribute("min")), Maths.ToFloat(node.GetRequiredAttribute("max"))).ToString("G7");

    /// <summary>
    /// Each digit is drawn on its own, so repeats are possible. With a count of 3, the result looks
    /// like "4 0 7", or "407" if the active language puts no spaces between words. A count of 0 or
    /// less gives an empty text, since Math.Max keeps Enumerable.Range from throwing on a negative
    /// number.
    /// </summary>
    public static string Node_RandomDigits(XmlNode node)
    {
        bool asWords = node.IsTrue("words");
        int count = ParseInteger(node.GetAttribute("count", "1"));
        var loc = LocManager.main;
        return string.Join(loc.activeLanguage.spacesBetweenWords ? " " : "", Enumerable.Range(0, Math.Max(0, count)).Select(_ =>
        {
            int digit = SharedRandom.Range(0, 10);
            return asWords ? loc.Loc(digits[digit]) : digit.ToString(CultureInfo.InvariantCulture);
        }));
    }

    public static string Node_RandomName(XmlNode node)
    {
        // The index is also part of the translation id, so the order of RandomNames.All has to
        // match the translated names.
        int index = SharedRandom.Range(0, RandomNames.All.Length);
        return LocManager.main.Loc(RandomNames.All[index], "RandomNames|" + index);
    }

    /// <summary>Both branches are evaluated. Changes that they make take effect, whichever is shown.</summary>
    public static string Node_If(XmlNode node, BaseConversation conversation)
    {
        string condition = node.GetRequiredAttribute("condition");
        string elseText = "";
        if (node.SelectSingleNode("else") is { } elseNode)
        {
            elseText = BaseConversation.ParseLineXml(elseNode.InnerXml, conversation);
            // The else element must be gone before the rest is parsed, or its text would also be
            // part of the body. This alters the node itself, so whoever reads it later finds no
            // else branch.
            node.RemoveChild(elseNode);
        }
        string body = BaseConversation.ParseLineXml(node.InnerXml, conversation);
        // The condition is checked after both branches were evaluated, so a variable that one of
        // them has just captured already counts. An empty condition selects the else text.
        return GameStateManager.CheckCondition(condition, false) ? body : elseText;
    }

    public static string Node_Template(XmlNode node, BaseConversation conversation)
    {
        string name = node.GetRequiredAttribute("name");
        string bakeId = $"{conversation.fileName}|{name}";
        var loc = LocManager.main;
        // The seed is computed before the source of the text is chosen, so the offset variable
        // advances for translated templates too.
        int? seed = node.GetAttribute("seed", null) is { } source ? GetSeed(source, node.GetAttribute("seed-offset", null)) : null;
        // A translated bake is preferred when the language is not English and has one for this
        // file and template. It receives -1 if the element has no seed. Otherwise the conversation
        // renders the template itself.
        string template = loc.NotEnglish && loc.templateBakes.ContainsKey(bakeId) ? loc.GetTemplateBake(bakeId, seed ?? -1)
            : seed is { } value ? conversation.RenderTemplate(name, value) : conversation.RenderTemplate(name);
        return Capture(node, BaseConversation.ParseLineXml(template, conversation));
    }

    /// <summary>
    /// The offset is read before "+1" is applied to its variable, so this call still uses the old
    /// value. With an offset of 3 and a base of 100, the seed is 103, and the next call gives 104.
    /// </summary>
    static int GetSeed(string seed, string offsetVariable)
    {
        int offset = 0;
        if (offsetVariable != null)
        {
            offset = GameStateManager.GetGameVar(offsetVariable).ToInteger();
            GameStateManager.SetGameVar(offsetVariable, "+1", true);
        }
        // The name is looked up as a chaos group first and as a game variable otherwise. A sum
        // beyond the range of int wraps around instead of throwing, which is harmless for a seed.
        return unchecked(offset + (ChaosManager.HasGroup(seed)
            ? ChaosManager.GetGroupInt(seed, ChaosRecipe.ConditionsToBinaryLarge)
            : GameStateManager.GetGameVar(seed).ToInteger()));
    }

    public static string Node_RandomText(XmlNode node, BaseConversation conversation) =>
        Capture(node, BaseConversation.ParseLineXml(conversation.GetRandomText(node.GetRequiredAttribute("set")), conversation));

    /// <summary>
    /// Stores the finished text, after its special elements were replaced, so that a later line can
    /// show the same random result again.
    /// </summary>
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
        // The change comes before the body is parsed, so the body already shows the new value. It
        // is applied on each use of the fragment.
        fragment.ApplyVariableChange();
        return BaseConversation.ParseLineXml(fragment.body, conversation);
    }

    /// <summary>
    /// The content is evaluated first, so the filter works on the resulting text and not on the
    /// special elements.
    /// </summary>
    public static string Node_Filter(XmlNode node, BaseConversation conversation) =>
        TextUtils.ApplyFilterByName(node.GetRequiredAttribute("name"), BaseConversation.ParseLineXml(node.InnerXml, conversation));

    public static string Node_SportsGPA(XmlNode node) => SelectByPoints(averages, "gas-station-computer-sports-study-points");
    public static string Node_SportsStatus(XmlNode node) => LocManager.main.Loc(SelectByPoints(statuses, "gas-station-computer-sports-forest-points"));
    public static string Node_SportsAffect(XmlNode node) => LocManager.main.Loc(SelectByPoints(affects, "gas-station-computer-sports-bar-points"));

    /// <summary>Points outside the table, including negative ones, select the last entry.</summary>
    static T SelectByPoints<T>(T[] table, string variable)
    {
        int points = GameStateManager.GetGameVar(variable).ToInteger();
        // For the averages, 0 points give "3.8" and 2 give "3.857", while 3, 4 and -1 all give
        // "3.8572". The table must not be empty, as table[^1] would throw.
        return points >= 0 && points < table.Length ? table[points] : table[^1];
    }

    static int ParseInteger(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
