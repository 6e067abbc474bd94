using Clv;

namespace Ziruvodo.Classic;

/// <summary>A sheet with two sides. Its text is visible only while the sheet is enlarged and does not turn.</summary>
public class TwoSidedSheet : Behaviour, IZiruvodoInteractable
{
    const float TurnSpeed = 5, MinCloseupForText = 0.98f;

    public Zoomable sheet;
    public Node front, back;
    /// <summary>From 0, the front, to 1, the back.</summary>
    public float flipProgress;
    public bool showsBack;

    public void Init() => UpdateSides();
    public void Enter() { }
    public void Next() => TurnOver();
    public void Previous() => TurnOver();
    public void PointerPress() { }
    public void PointerUpdate() { }

    /// <summary>Shows the front again when the sheet returns to the table.</summary>
    public void Exit() => showsBack = false;

    public void PointerRelease()
    {
        if (InputGlobal.tapDeflect.wasTap) TurnOver();
    }

    void TurnOver()
    {
        showsBack = !showsBack;
        ZiruvodoSounds.main.PlayFlipSound();
    }

    public void UpdateWhileVisible()
    {
        flipProgress = Motion.MoveTowards(flipProgress, showsBack ? 1 : 0, TurnSpeed * Clock.Delta);
        UpdateSides();
    }

    void UpdateSides()
    {
        front.IsActive = flipProgress < 0.5f;
        back.IsActive = !front.IsActive;
        node.LocalScale = new Vector3(MathF.Max(MathF.Abs(1 - 2 * flipProgress), 0.01f), 1, 1);
        foreach (var side in (Node[])[front, back])
            if (side.Find("Letters") is { } textNode) textNode.IsActive = flipProgress is 0 or 1 && sheet.closeupCurrent > MinCloseupForText;
    }
}
