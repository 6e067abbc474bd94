using System.Text.RegularExpressions;

namespace Clv;

// Translates the texts that the player sees.
public partial class LocManager
{
    /// <summary>Returns a text in the player's language, or the English one if there is no translation.</summary>
    public string Loc(string us, string tid)
    {
        LoadData();
        return Loc(us, tid, _activeLanguage);
    }

    public string Loc(StringToLocalize text) => Loc(text.us, text.tid);

    public string Loc(string us, string tid, LocLanguage language)
    {
        LoadData();
        return language.name == LanguageNames.English || string.IsNullOrEmpty(tid) ? us : Translate(us, tid.Trim(), language);
    }

    string Translate(string us, string tid, LocLanguage language)
    {
        if (stringDatabase.TryGetValue(tid, out string text))
        {
            DebugManager.Log(() => $"tid '{tid}' for lang {language} -- {text}", DebugMask.LocHit);
            // Thai has no full stop. In its texts, two spaces end a sentence.
            return StripTagsByLanguage(IsThai ? text.Replace("  ", LineBreaks.EnSpace.ToString()) : text, _activeLanguage);
        }
        if (!string.IsNullOrEmpty(us)) DebugManager.Log(() => $"failed to get tid '{tid}' for lang {language}", DebugMask.LocMiss);
        return us;
    }

    /// <summary>Returns a variable's value as the player should read it. The name may be written as "${name}".</summary>
    public string LocVariable(string rawVariable)
    {
        LoadData();
        string name = GameStateManager.QualifyGameVarName(rawVariable.Replace("${", "").Replace("}", ""));
        string value = GameStateManager.GetGameVar(name).ToString();
        var variableText = Array.Find(variableTexts, entry => entry.variableName == name);
        string tid = string.IsNullOrEmpty(variableText.variableName) ? null : Array.Find(variableText.values, text => text.us == value).tid;
        if (string.IsNullOrEmpty(tid)) return value;
        string text = Loc(value, tid);
        return IsEnglish ? text : text.Replace("_", TextUtils.NBSP_UNICODE);
    }

    public string LocActAndScene(int actNumber, int sceneNumber) => Loc("ACT ${actNumber}, SCENE ${sceneNumber}", "MiscStringTids.json|39")
        .Replace("${actNumber}", actNumber.ToString()).Replace("${sceneNumber}", sceneNumber.ToString());

    public string LocActEnd(int actNumber) => Loc("ACT ${actNumber}", "MiscStringTids.json|63").Replace("${actNumber}", actNumber.ToString());

    /// <summary>Returns null for a name without a translation.</summary>
    public string GetSpeakerNameTid(string speakerNameUsString)
    {
        LoadData();
        string name = speakerNameUsString.ToUpperInvariant();
        if (speakerNameTids.TryGetValue(name, out string tid)) return tid;
        DebugManager.LogWarning($"No speaker name tid found for '{name}'", DebugMask.Loc);
        return null;
    }

    public LocMenuEnum GetEnum(string name)
    {
        LoadData();
        return Array.Find(menuEnums, entry => entry.name == name);
    }

    public string[] GetEnumStrings(string enumName)
    {
        var values = GetEnum(enumName).values ?? throw new KeyNotFoundException($"There is no list of choices \"{enumName}\"");
        return Array.ConvertAll(values, Loc);
    }

    /// <summary>Returns a translated variant of a template. None is repeated before all have been used. If the seed is -1, <see cref="DialogManager.randomTemplateIndex"/> selects one.</summary>
    public string GetTemplateBake(string templateId, int seed)
    {
        LoadData();
        if (seed == -1) seed = DialogManager.randomTemplateIndex++;
        var allBakes = templateBakes[templateId];
        var usedBakes = usedTemplateBakes[templateId];
        var candidates = allBakes.FindAll(bake => !usedBakes.Contains(bake));
        if (candidates.Count == 0)
        {
            usedBakes.Clear();
            candidates = allBakes;
        }
        var chosenBake = candidates[(int)(Math.Abs((long)seed) % candidates.Count)];
        usedBakes.Add(chosenBake);
        return Loc(chosenBake.us, chosenBake.tid).Replace("_", TextUtils.NBSP_UNICODE);
    }

    public string StripTagsByLanguage(string s) => StripTagsByLanguage(s, activeLanguage);
    public string StripTagsByLanguage(string s, LocLanguage language) =>
        s.Contains('<') && language.stripTags is { Length: > 0 } tags ? TextUtils.StripTagList(s, tags) : s;

    /// <summary>Adapts a text to its language: right to left, and without italics if the language has none.</summary>
    public void ApplyLocModernTextSettings(SdfText text, bool keepHorizontalAlignment = false)
    {
        if (isRightToLeftLanguage && !text.rightToLeft)
        {
            text.rightToLeft = true;
            if (!keepHorizontalAlignment && text.align == Align.Left) text.align = Align.Right;
        }
        if (text.italic && !activeLanguage.useItalics) text.italic = false;
    }

    /// <summary>Names of weekdays. A line break within "every Thursday" would turn it into "every day".</summary>
    static readonly string[] weekdays = ["ทุกวันพฤหัส", "วันจันทร์", "วันอังคาร", "วันพุธ", "วันพฤหัส", "วันศุกร์", "วันเสาร์", "วันอาทิตย์"];

    /// <summary>Finds the words that the dictionary for line breaks does not know, characters' names and weekdays, including the break marks that were inserted into them.</summary>
    Regex UnbreakableWords => unbreakableWords ??= new Regex(string.Join('|', speakerNameTids.Values.Select(tid => stringDatabase.GetValueOrDefault(tid, "")).Where(name => name.Length > 3).Concat(weekdays).OrderByDescending(name => name.Length)
        .Select(name => string.Join(LineBreaks.ZeroWidthSpace + "?", name.Select(letter => Regex.Escape(letter.ToString()))))));
    Regex unbreakableWords;

    /// <summary>Prepares a text for display in either style: entities, Arabic letter forms, possible line breaks and Thai marks.</summary>
    public string FinalLocStringFixes(string s)
    {
        s = TextUtils.DecodeHtmlEntities(s);
        if (IsEnglish) return s;
        if (IsArabic) s = LocUtility.ApplyArabicFixer(s);
        s = s.Replace('|', LineBreaks.ZeroWidthSpace);
        if (!_activeLanguage.spacesBetweenWords) s = LineBreaks.InsertBreakMarks(s);
        if (IsThai) s = UnbreakableWords.Replace(s, name => name.Value.Replace(LineBreaks.ZeroWidthSpace.ToString(), ""));
        // The Classic style uses the game's own font, which needs no shifted marks.
        return IsThai && GameSettings.main.epoch == Epoch.Modern && ThaiMarks.AreSupportedBy(Fonts.Find(_activeLanguage.modernFontAssetPath)) ? ThaiMarks.Adjust(s) : s;
    }
}
