/*
 * Offers to start, continue or restart the section that was activated last, in one of two menu
 * styles. Show opens the Classic window by name, or one of the forms built by DefineWindows. A
 * choice in a form doesn't start the act itself: it sets a flag and dismisses the form, and
 * OnMenuExit then starts the act and opens the launching window. A press outside the menu closes
 * it and can lead straight to another act through ChoosePressedAct.
 */
namespace Clv;

/// <summary>The menu for the chosen act, which starts, continues or restarts it.</summary>
public partial class DududurOvod : VexelBehavior
{
    [Singleton] public static DududurOvod main;
    public Form startWindow, restartWindow, continueWindow, launchWindow, currentWindow;
    MenuWindow shownWindow;
    /// <summary>
    /// Set before the form is dismissed, and read by OnMenuExit.
    /// </summary>
    bool shouldStartAct, shouldContinueAct;

    public static string _(string messageId) => Message.Get("DududurOvod", messageId).body;

    /// <summary>
    /// Null until a section has been activated; the methods for the act read it without a check, so
    /// they need an Activate before them.
    /// </summary>
    static CompassSection section => CompassSection.lastActivated;

    protected override void Create()
    {
        DefineWindows();
        FindWindow();
    }

    public void Show(string formName)
    {
        if (GameSettings.main.epoch != Epoch.Modern)
        {
            window.Enter(formName);
            return;
        }
        // The names are those passed by CompassSection.Launch; another name opens nothing.
        var form = formName switch { "Restart" => restartWindow, "Continue" => continueWindow, "Start" => startWindow, _ => null };
        if (form == null) return;
        currentWindow = form;
        Open(form);
    }

    void Open(Form form)
    {
        // The forms are created once and shown repeatedly, so the selection of the last time has
        // to be reset.
        form.selectedIndex = 0;
        shownWindow = (MenuWindow)UIManager.main.ShowWindow(form);
        shownWindow.PlaceOverScene(0, 0);
        // Subscribes for each opening, as ShowWindow returns the window anew, while the Classic
        // window is subscribed once in FindWindow.
        shownWindow.ClosedByPressOutside += point => StartCoroutine(ChoosePressedAct(point));
        PlaceWindow();
    }

    protected override void Update() => PlaceWindow();

    /// <summary>If the press that closed the menu hit an unlocked act on the dial, chooses this act as soon as the menu has disappeared.</summary>
    IEnumerator<Wait> ChoosePressedAct(Vector2 pressedPoint)
    {
        var hit = new MultiRaycastHit();
        // Ends here, before the input is locked, if the press hit no trigger or a locked section.
        if (!Camera.Main.Get<CameraRaycaster>().Raycast(pressedPoint, hit) || hit.eventReceiver.Get<CompassTrigger>() is not { section: { locked: false } act }) yield break;
        // Keeps the player from choosing something else during the wait. Each Lock needs its
        // Release, which follows after the loop.
        InputManager.Lock();
        // The player may open the pause menu meanwhile, which the next menu must not cover.
        while (InputManager.main.escaped || window.visibility > 0 || shownWindow.Exists() && shownWindow.isVisible) yield return null;
        InputManager.Release();
        act.Select();
        act.Activate(true);
    }

    [Menu.Method]
    public static string GetActName() => LocUtility.ToUpper(LocManager.main.Loc(section.data.multilineActName, section.data.multilineTid)) + "\n";

    /// <summary>
    /// Common first step of PlayAct and ContinueAct. It locks the input without releasing it,
    /// because a scene change follows, and stores the act under compass-section, the name
    /// Revidod.Start reads to choose the opening section.
    /// </summary>
    public static void Prelaunch()
    {
        InputManager.Lock();
        Cursor.locked = Gamepad.locked = Touches.locked = true;
        GameStateManager.SetGameVar("none:compass-section", section.data.actName, true);
    }

    [Menu.Method]
    public static void PlayAct()
    {
        Prelaunch();
        SceneChangeManager.StartAct(section.data.actName);
    }

    [Menu.Method]
    public static void ContinueAct()
    {
        Prelaunch();
        // An interlude begins again at its first scene, while an act goes to the current scene
        // from its saved state.
        if (section.interlude) SceneChangeManager.LoadScene(section.data.firstSceneName, true);
        else SceneChangeManager.TravelToScene(section.data.GetCurrentScene().sceneName, false, false, true);
    }

    [Menu.Method]
    public static void OnShow() => Subtitler.main.Suppress(Subtitler.main.layer_loc);

    [Menu.Method]
    public static void OnHide() => Subtitler.main.UnSuppress(Subtitler.main.layer_loc);

    // ---- forms

    static DisplayOptions PlainOptions => new() { useDismissHotkey = false, fadeBackground = false };

    void DefineWindows()
    {
        // Has no field to choose or dismiss, and leaves through OnHide instead of OnMenuExit, so
        // closing it can't start the act a second time.
        launchWindow = new Form { name = "launching", isRequired = true, displayOptions = PlainOptions };
        launchWindow.fields.Add(new TextField { name = "launching", getText = () => _("prompt:launching"), displayOptions = new DisplayOptions { textStyle = "center" } });
        launchWindow.onEnter += OnShow;
        launchWindow.onExit += OnHide;

        startWindow = CreateMenu("start", form => [CreateAction("action:play", () => ChooseStart(form))]);
        restartWindow = CreateMenu("restart", _ => [CreateAction("action:restart", AskToRestart)]);
        continueWindow = CreateMenu("continue", form => [CreateAction("action:continue", () => ChooseContinue(form)), CreateAction("action:restart", AskToRestart)]);
    }

    /// <summary>
    /// The label is looked up when it is asked for, not when the form is built.
    /// </summary>
    static ActionField CreateAction(string label, Action action) => new() { name = label, getLabel = () => _(label), action = action };

    /// <summary>
    /// Builds the title, the given actions and a back entry, in this order. The actions come from a
    /// function because they need the form, which doesn't exist before this call.
    /// </summary>
    Form CreateMenu(string name, Func<Form, FormField[]> createActions)
    {
        var form = new Form { name = name, displayOptions = PlainOptions };
        form.fields.Add(new TextField
        {
            name = "act",
            getText = () => GetActName().Trim(),
            displayOptions = new DisplayOptions { textStyle = "center", textScale = 1.5f },
        });
        form.fields.AddRange(createActions(form));
        form.fields.Add(new DismissField { name = "back", action = form.Dismiss });
        form.onEnter += OnShow;
        form.onExit += OnMenuExit;
        return form;
    }

    void ChooseStart(Form form)
    {
        shouldStartAct = true;
        form.Dismiss();
    }

    void ChooseContinue(Form form)
    {
        shouldContinueAct = true;
        form.Dismiss();
    }

    /// <summary>
    /// Cancelling leaves the flag unset and the menu open. Confirming has to set the flag before
    /// onClose runs, which then dismisses the menu and so reaches OnMenuExit.
    /// </summary>
    void AskToRestart() => UIManager.main.ShowPopup(_("prompt:restart"), new PopupOptions
    {
        confirmText = _("label:confirm"),
        cancelText = _("label:cancel"),
        IsIrreversible = true,
        onConfirm = () => shouldStartAct = true,
        onClose = () =>
        {
            if (shouldStartAct) currentWindow.Dismiss();
        },
    });

    void OnMenuExit()
    {
        // Neither flag is set when the player goes back, and then just the subtitles return.
        if (shouldStartAct || shouldContinueAct)
        {
            if (shouldStartAct) PlayAct();
            else ContinueAct();
            Open(launchWindow);
        }
        OnHide();
    }
}
