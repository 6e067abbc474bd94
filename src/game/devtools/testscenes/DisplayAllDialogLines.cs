/*
 * Steps through the string table of the active language and renders each entry with the tag
 * rewriting of dialog text. Start builds the controls, then copies the table's keys into a list
 * and a reverse map from key to position. Navigation by button, key or input field ends in Show,
 * which sets the current index and passes the text to ShowString; hints and error messages go
 * there directly. With English active the list stays empty and navigation does nothing. Choosing a
 * language saves it and reloads the scene, so that all of this is built anew.
 */
namespace Clv;

/// <summary>For translators: shows all texts of a language one by one, as in the dialog window.</summary>
public class DisplayAllDialogLines : VexelBehavior
{
    /// <summary>
    /// Entries 0 to 4 of shortcuts belong to acts, so interlude button 0 uses entry 5. SetAct casts
    /// the same number to GameStateManager.Act, so the order has to match that enum too.
    /// </summary>
    const int FirstInterlude = 5;

    /// <summary>Identifier of the first line of a conversation for each act, then for each interlude.</summary>
    public string[] shortcuts = [];
    public string templatesTid, ziruvodoTid, captionsTid, roadsTid;

    AllLinesTestControls ui;
    int index;
    string tid = "none";
    List<string> tids = [];
    /// <summary>
    /// Inverse of tids: the value stored for a key is its position in that list. Both are filled
    /// together in Start and must stay in step.
    /// </summary>
    readonly Dictionary<string, int> tidIndexCache = [];
    /// <summary>
    /// Null while the text on display has no effects. ShowString relies on this to tell whether a
    /// change is needed.
    /// </summary>
    TextEffectManager effectManager;

    static bool isEnglish => LocManager.main.IsEnglish;
    static Dictionary<string, string> Texts => LocManager.main.stringDatabase;

    protected override void Start()
    {
        SetUpControls();
        // Checked after the controls are set up, so that the language dropdown can still be used
        // to leave English.
        if (isEnglish)
        {
            ShowString("this test scene does not work for english.");
            return;
        }
        ShowString("navigate with up/down arrow keys or next/prev buttons");
        tids = [.. Texts.Keys];
        for (int i = 0; i < tids.Count; i++) tidIndexCache[tids[i]] = i;
    }

    void SetUpControls()
    {
        ui = LayerUtility.InstantiateOnLayerCanvas("DialogTestAllLinesUI", Layer.Dialog).Get<AllLinesTestControls>();
        var language = LocManager.main.activeLanguage;
        ui.text.font = language.modernFontAsset;
        ui.text.rightToLeft = LocManager.main.isRightToLeftLanguage;
        OnRefreshTextSize();
        // The event is static and can outlive this component, so OnDestroyed has to unsubscribe.
        ModernSettings.scaleUpdated += OnRefreshTextSize;

        ui.goButton.Clicked += ShowByIndex;
        ui.indexInput.Submitted += _ => ShowByIndex();
        ui.nextButton.Clicked += () => ShowByIndex(index + 1);
        ui.prevButton.Clicked += () => ShowByIndex(index - 1);
        ui.biggerButton.Clicked += () => AdjustFontSize(1);
        ui.smallerButton.Clicked += () => AdjustFontSize(-1);
        ui.goTidButton.Clicked += ShowByTid;
        ui.tidInput.Submitted += _ => ShowByTid();
        for (int i = 0; i < ui.actShortcuts.Length; i++) BindShortcut(ui.actShortcuts[i], i);
        for (int i = 0; i < ui.interludeShortcuts.Length; i++) BindShortcut(ui.interludeShortcuts[i], i + FirstInterlude);
        // Each handler keeps the target it was given here; changing the fields later has no effect
        // on the buttons.
        foreach (var (button, target) in new[] { (ui.templatesShortcut, templatesTid), (ui.ziruvodoShortcut, ziruvodoTid), (ui.captionsShortcut, captionsTid), (ui.roadsShortcut, roadsTid) })
            button.Clicked += () => ShowByTid(target);

        ui.languageDropdown.options = [.. LocManager.main.languages.Select(availableLanguage => availableLanguage.name)];
        ui.languageDropdown.value = ui.languageDropdown.options.IndexOf(language.name);
        // Subscribed only after the initial value is set, so that this assignment cannot reach
        // SetLang, which reloads the scene.
        ui.languageDropdown.Changed += SetLang;
    }

    /// <summary>Acts that are not written yet have no first line.</summary>
    void BindShortcut(Button button, int act)
    {
        // A missing entry gives null, so it disables the button just as an empty one does. SetAct
        // indexes the array without a check and relies on this.
        button.interactable = shortcuts.ElementAtOrDefault(act) is { Length: > 0 };
        button.Clicked += () => SetAct(act);
    }

    protected override void OnDestroyed()
    {
        ModernSettings.scaleUpdated -= OnRefreshTextSize;
        effectManager?.Unbind();
    }

    protected override void Update()
    {
        if (InputHelp.GetKeyDown(Key.Down)) ShowByIndex(index + 1);
        if (InputHelp.GetKeyDown(Key.Up)) ShowByIndex(index - 1);
        effectManager?.Update(true);
    }

    void OnRefreshTextSize()
    {
        ui.text.size = ModernSettings.dialogFontSize;
        ui.text.weight = FontStrokeUtility.GetClosestFontStroke(ui.text, ModernSettings.viewportStrokeWidth).fontWeight;
        ui.text.Rebuild();
    }

    // ---- navigation

    public void ShowByIndex()
    {
        if (int.TryParse(ui.indexInput.text, out int newIndex)) ShowByIndex(newIndex);
        else ShowString("enter a valid number");
    }

    public void ShowByIndex(int newIndex)
    {
        // With no entries the upper bound would be -1, and Math.Clamp throws if it lies below the
        // lower one. Otherwise navigation stops at the ends: with 50 entries, "next" at 49 stays
        // at 49.
        if (isEnglish || tids.Count == 0) return;
        Show(Math.Clamp(newIndex, 0, tids.Count - 1));
    }

    public void ShowByTid() => ShowByTid(ui.tidInput.text.Trim());

    public void ShowByTid(string newTid)
    {
        if (isEnglish) return;
        // Accepts identifiers pasted with their "tid:" prefix. Null becomes an empty string
        // because a dictionary lookup throws on a null key. If nothing is found, index stays, and
        // the arrow keys continue from the last entry shown.
        if (tidIndexCache.TryGetValue((newTid ?? "").Replace("tid:", ""), out int newIndex)) Show(newIndex);
        else ShowString("enter a valid tid");
    }

    void Show(int newIndex)
    {
        index = newIndex;
        tid = tids[newIndex];
        ui.indexInput.text = index.ToString();
        ui.tidInput.text = tid;
        ShowString(Texts[tid]);
    }

    /// <summary>Shows the first line of an act or interlude. Some lines depend on the act, so it becomes the current one.</summary>
    public void SetAct(int act)
    {
        GameStateManager.main.currentAct = (GameStateManager.Act)act;
        GameStateManager.LoadActData();
        ShowByTid(shortcuts[act]);
    }

    public void SetLang(int option)
    {
        // Applied and saved before the scene is reloaded, because the new instance reads the
        // active language in its own Start.
        GameSettings.main.language = ui.languageDropdown.options[option];
        GameSettings.ApplyLanguageSettings();
        GameSettings.SaveSettings();
        Stage.LoadScene(Stage.SceneName);
    }

    public static void AdjustFontSize(int factor) => ModernSettings.mainScale += 0.25f * factor;

    // ---- display

    public void ShowString(string line)
    {
        string shownText;
        try
        {
            shownText = ModernConversation.RewriteRichTextTagsForModernText(BaseConversation.ParseLineXml(line, null));
            shownText = LocUtility.PostprocessNonEnglishText(LocManager.main.FinalLocStringFixes(shownText));
        }
        catch (DialogSpecialNodes.NeedConvoException)
        {
            // Lines with nodes that need a running conversation throw while being parsed. The
            // placeholder lets browsing go on past them.
            shownText = "[can't render this string out of context]";
        }
        ui.text.text = TextEffectUtility.ConvertTags(shownText, ui.text.font.Name);
        ui.text.Rebuild();
        bool hasEffects = TextEffectUtility.HasEffects(shownText);
        // The manager is created or dropped only when the need for one changes. Going from one
        // text with effects to another keeps the same manager, and between two plain texts it
        // stays null.
        if (hasEffects == (effectManager != null)) return;
        effectManager?.Unbind();
        effectManager = hasEffects ? new TextEffectManager(ui.text) : null;
        ui.text.Rebuild();
    }
}
