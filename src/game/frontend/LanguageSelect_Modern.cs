/*
 * Builds a popup with a confirm button and a language selector, and starts the opening titles with
 * the chosen language. Start drops languages without glyphs, picks the initial index and opens the
 * form. The form's callbacks read and write selectedLanguageIndex, and SetFontAsset restyles the
 * shown name after each change. Confirming sets canContinue, which makes the form valid, and the
 * form's exit runs SaveLanguage.
 */
namespace Clv;

/// <summary>The language selection in the Modern style: a menu that shows one language at a time, in its own script.</summary>
public class LanguageSelect_Modern : Behaviour
{
    public string[] languages =
    [
        "english", "latam spanish", "brazilian portuguese", "spanish", "french", "german", "italian", "polish", "swedish",
        "russian", "turkish", "japanese", "korean", "simplified chinese", "traditional chinese", "thai", "arabic",
    ];
    public MenuPopup menuPopup;
    public MenuElementEnum enumElement;
    int selectedLanguageIndex;
    bool canContinue;

    protected override void Create() => ModernSettings.ApplyBaseScale();

    protected override void Start()
    {
        // Must come before any index is computed, because selectedLanguageIndex counts in the
        // filtered array.
        languages = Array.FindAll(languages, name => LocManager.main.GetLanguageByName(name).HasGlyphs(false));
        string previousLanguage = LanguageSelect.main.previousLanguage;
        // The current setting is already English here, so the language stored by LanguageSelect is
        // used, or the profile's if that is empty. A name not in the list gives -1, which becomes
        // 0, the first entry.
        selectedLanguageIndex = Math.Max(0, Array.IndexOf(languages, string.IsNullOrEmpty(previousLanguage) ? UserID.GetProfileLanguage() : previousLanguage));
        menuPopup = (MenuPopup)UIManager.main.ShowPopup(CreateForm());
        menuPopup.menuWindow.PlaceOverScene(0, 0.6f);
        // Index 1 is the language field, the second one added in CreateForm. Changing the order
        // there breaks this cast.
        enumElement = (MenuElementEnum)menuPopup.menuWindow.menuPage.elements[1];
        enumElement.applyBaselineAlignment = false;
        StartCoroutine(TimeUtils.DelayOneFrame(() => SetFontAsset(selectedLanguageIndex)));
    }

    Form CreateForm()
    {
        var form = new Form { name = "language", isRequired = true, selectedIndex = 1, getValid = () => canContinue };
        form.fields.Add(new ActionField
        {
            name = "confirm",
            getLabel = () => Symbol.lookup["Talk"],
            displayOptions = new DisplayOptions { fontOverride = ModernUtility.GetSymbolFontAsset(), textScale = 4, bypassLocFeatures = true, textStyle = "center" },
            action = () =>
            {
                // Has to be set before onConfirm, since getValid returns it.
                canContinue = true;
                form.onConfirm();
            },
        });
        form.fields.Add(new EnumField
        {
            name = "language",
            displayOptions = new DisplayOptions { bypassLocFeatures = true },
            getCount = () => languages.Length,
            getSelectedIndex = () => selectedLanguageIndex,
            getIndexDisplayText = v => GetLanguageDisplay(languages[v]),
            setSelectedIndex = v =>
            {
                selectedLanguageIndex = v;
                SetFontAsset(v);
            },
        });
        // Saving hangs on the exit of the form, so the confirm action does not save or load
        // anything itself.
        form.onExit += SaveLanguage;
        return form;
    }

    void SaveLanguage()
    {
        GameSettings.main.language = languages[selectedLanguageIndex];
        // Applies the language assigned just above, so the two steps cannot be swapped.
        GameSettings.ApplyLanguageSettings();
        GameSettings.SaveSettings();
        Stage.LoadScene(GlobalPersistentState.openingTitleSceneName);
    }

    /// <summary>Shows the name of a language in its own font and reading direction.</summary>
    public void SetFontAsset(int languageIndex)
    {
        var language = LocManager.main.GetLanguageByName(languages[languageIndex]);
        var selected = enumElement.Find("Selector/Selected").Get<SdfText>();
        selected.font = language.modernFontAsset;
        selected.rightToLeft = language.name == LanguageNames.Arabic;
        // Centred text stays centred; otherwise Arabic is aligned right and the others left.
        if (selected.align != Align.Center) selected.align = selected.rightToLeft ? Align.Right : Align.Left;
        selected.Rebuild();
        // Measured after the rebuild, so that it reflects the new font. The left arrow serves as
        // the reference.
        float baselineOffset = TextMeshUtility.GetBaselineDelta(enumElement.Find("Selector/Left").Get<SdfText>(), selected);
        selected.Get<Rectangle>().anchoredPosition = new Vector2(0, baselineOffset + language.dingbatBaselineOffset / -1000 * selected.size);
    }

    public static string GetLanguageDisplay(string name)
    {
        string displayName = LocManager.main.GetLanguageByName(name).displayName;
        // Only the Arabic name goes through the fixer, because the field bypasses the localisation
        // features.
        return name == LanguageNames.Arabic ? LocUtility.ApplyArabicFixer(displayName) : displayName;
    }
}
