/*
 * Supplies the Classic counterparts of what the game requests from UIManager: tabs, conversations,
 * captions, overlay visuals and system popups. Init prepares camera layers, text effects, the menu
 * and the pseudo cursor. Requests based on a Form get an empty answer or an already resolved
 * popup.
 */
namespace Clv.UI;

/// <summary>The interface's Classic style. Its menu and popups are components of their own, so no <see cref="Form"/> is ever shown.</summary>
public class UIManager_Classic : UIManager
{
    public override void Init()
    {
        // The overlay's margins depend on the Modern settings in either style.
        ModernSettings.Init();
        ModernUtility.SetupSceneCameraLayers();
        TextEffectSettings.ClearDelegates();
        if (LocManager.main.Exists()) TextEffectUtility.LocaleSetup();
        VexelMenu.Bootstrap();
        Templates.Create("PseudoCursor", node);
    }

    /// <summary>
    /// Does nothing while no menu exists.
    /// </summary>
    public override void OpenMainMenu() => VexelMenu.main.OrNull()?.Toggle();

    /// <summary>
    /// Callers must accept null here, as no window object exists in this style.
    /// </summary>
    public override object ShowWindow(Form form) => null;
    public override void ShowMainMenu(Form form) { }
    public override bool isMainMenuOpen => false;

    public override Popup ShowPopup(Form form)
    {
        var popup = new Popup(form);
        // Resolved before it is returned, so the caller receives a finished popup and no player
        // input is involved.
        popup.Resolve();
        return popup;
    }

    public override IActorTab CreateTab(string name, ActorTabPlacement rest) => Tab.Create(name, rest);
    public override BaseConversation CreateConversation(bool grove) => grove ? new ClassicGroveConversation() : new ClassicConversation();
    public override ICaption CreateCaption() => Caption.CreateInstance();
    public override IOverlayElement CreateOverlayAction(OverlayAction parent) => OverlayAction_Classic.Create(parent);
    public override IOverlayElement CreateOverlayLabel(OverlayLabel parent) => OverlayLabel_Classic.Create(parent);
    /// <summary>
    /// The suffix selects this style's template: "Box" creates "Box_Classic".
    /// </summary>
    public override Node CreateStyled(string template, Node parent = null) => Templates.Create(template + "_Classic", parent);
    public override void ShowAnyButtonPrompt() => PopupWindow.ShowPressAnyButtonWindow();
    public override void ShowBadDataPopup(string id, Action onConfirmed) => SystemPopupMenus.Open(id, onConfirmed);
}
