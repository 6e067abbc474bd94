/*
 * Turns pointer, tap and gamepad events into a highlighted slot, and a press into the menu that
 * acts on it. The field selected is the highlighted image or null, slot remembers the last
 * highlighted index for the texts and the gamepad, and chosenSlot is set by Select for the menu's
 * methods. Pointer and gamepad handlers share SelectSlot and Select, and the menu calls back
 * methods such as Continue and Clear.
 */
namespace Clv;

// Selection of a slot, and the methods for its menu.
public partial class SaveWindow_Classic
{
    // ---- menu methods

    [Menu.Method]
    public string Journey() => selector.titles[chosenSlot];

    [Menu.Method]
    public string StartOrContinueLabel() => _(selector.haveSave[chosenSlot] ? "continue" : "start").body;

    [Menu.Method]
    public string Text(string messageId) => _(messageId).body;

    [Menu.Method]
    public string CanClearSave() => selector.haveSave[chosenSlot] ? "true" : "false";

    [Menu.Method]
    public void Continue()
    {
        Close();
        truck.OrNull()?.Play("DriveOn");
        LoadSave();
    }

    [Menu.Method]
    public void LoadSave() => StartCoroutine(LoadSaveAfterDelay());

    IEnumerator<Wait> LoadSaveAfterDelay()
    {
        // chosenSlot is read only after the delay. It can't change meanwhile, because Select
        // returns early when the window is not visible.
        yield return Wait.Seconds(LoadDelay);
        SaveSlotSelection.LoadSave(chosenSlot);
    }

    /// <summary>Clears the slot without asking, because the menu has asked already.</summary>
    [Menu.Method]
    public void Clear()
    {
        selector.ClearSave(chosenSlot);
        ShowSlot();
    }

    [Menu.Method]
    public void Back() { }

    [Menu.Method]
    public void Select()
    {
        // While the window closes, a press must not open the menu.
        if (!visible || menuw.visible) return;
        int index = Array.IndexOf(slots, selected);
        if (index >= 0) chosenSlot = index;
        AudioManager.PlayClickSound();
        menuw.Enter("Confirm");
    }

    // ---- pointer

    TextureMesh HoveredSlot => Array.Find(slots, image => image.node == Pointer.hover);

    void SelectSlot(int index)
    {
        slot = index;
        selected = slots[index];
        ShowSlot();
    }

    public void OnPointerEnter()
    {
        // During a press the highlight stays on the slot where it was, even if the pointer passes
        // over another.
        if (press || HoveredSlot is not { } image) return;
        SelectSlot(Array.IndexOf(slots, image));
        if (Pointer.continuous) AudioManager.PlayHoverSound();
    }

    public void OnPointerExit()
    {
        if (!press) selected = null;
    }

    public void OnPointerPress() => press = true;

    public void OnPointerRelease()
    {
        press = false;
        if (HoveredSlot == null) selected = null;
    }

    public void OnPointerReleaseAsButton()
    {
        press = false;
        Select();
    }

    public void OnTap()
    {
        // Highlights the tapped slot first, because Select takes its slot from the highlight.
        OnPointerEnter();
        Select();
    }

    // ---- gamepad

    void DropHint()
    {
        if (selected == null) return;
        // extent is half a slot's size in pixels, and frag converts pixels to screen units. An
        // extent of 128 gives a square of 256 pixels around the slot's centre.
        var size = 2 * extent * frag;
        var centre = selected.node.Position;
        hint = Hint.Drop(new Rect(centre.X - size.X / 2, centre.Y - size.Y / 2, size.X, size.Y));
    }

    void ClearHint()
    {
        if (hint.Exists()) hint.Clear();
        hint = null;
    }

    public void OnGamepadEnable()
    {
        selected = slots[slot];
        DropHint();
    }

    public void OnGamepadDisable()
    {
        ClearHint();
        selected = null;
    }

    public void OnGamepadFocus() => OnGamepadEnable();

    public void OnGamepadCycle(float dir)
    {
        // Wraps at both ends: right from slot 2 gives 3, which becomes 0, and left from slot 0
        // gives -1, which has to become 2 to be a valid index.
        SelectSlot(Maths.Mod(slot + (dir < 0 ? -1 : 1), slots.Length));
        DropHint();
        AudioManager.PlayHoverSound();
    }

    public void OnGamepadSelect(Vector2 dir)
    {
        if (dir.X != 0) OnGamepadCycle(dir.X);
    }

    public void OnGamepadAction() => Select();
}

/// <summary>The area beside the window.</summary>
public class SaveWindow_Classic_Outside : VexelBehavior
{
    SaveWindow_Classic window;

    protected override void Create() => window = node.Parent.Get<SaveWindow_Classic>();
    public void OnPointerReleaseAsButton() => window.Escape();
    public void OnTap() => window.Escape();
}
