/*
 * Blends an action's colour from its focus and selection flags and writes it into the symbol mesh
 * that the tab's actions share. The tab calls Update for each action in a frame, and
 * UpdateVertexColors if any colour has changed or the text is about to be drawn. SetActions must
 * first assign symbolsTmp and linkInfo, which locate the action's characters.
 */
namespace Clv.UI.Modern;

/// <summary>One action symbol on a tab, with its current colour.</summary>
public class ActorTabAction
{
    /// <summary>Passed to the action handler when the action is chosen.</summary>
    public readonly string id;
    public readonly string symbolName, symbolText;
    public Action<ActorTabAction> onSelected, onActivated;
    public SdfText symbolsTmp;
    public TextLayout.Link linkInfo;
    public bool isFocused, isSelected;
    public float colorChangeDuration = 0.1f;
    public Colour color = ColorTheme.primary;
    float focusBlend, selectedBlend;

    public ActorTabAction(string id, string symbolName, Action<ActorTabAction> onSelected = null, Action<ActorTabAction> onActivated = null)
    {
        this.id = id;
        this.symbolName = symbolName;
        symbolText = Symbol.lookup[symbolName];
        this.onSelected = onSelected ?? (_ => { });
        this.onActivated = onActivated ?? (_ => { });
    }

    /// <summary>Returns whether the colour has changed by an amount that a display can show.</summary>
    public bool Update(bool immediate)
    {
        var previousColour = To8Bit(color);
        // With 0.1 s and a frame of 1/60 s, the step is 1/6, so a blend takes six frames.
        float step = immediate ? 1 : Clock.Delta / colorChangeDuration;
        focusBlend = Motion.MoveTowards(focusBlend, isFocused ? 1 : 0, step);
        selectedBlend = Motion.MoveTowards(selectedBlend, isSelected ? 1 : 0, step);
        // Selection is mixed in last, so at full blend it hides the focus colour.
        color = Colour.Mix(Colour.Mix(ColorTheme.primary, ColorTheme.focus, focusBlend), ColorTheme.selected, selectedBlend);
        return To8Bit(color) != previousColour;
    }

    /// <summary>
    /// Red 0.5 and 0.501 both round to 128, so such a step causes no mesh update. Alpha is left out
    /// because UpdateVertexColors keeps that of the vertices.
    /// </summary>
    static (float, float, float) To8Bit(Colour c) => (MathF.Round(c.R * 255), MathF.Round(c.G * 255), MathF.Round(c.B * 255));

    public void UpdateVertexColors()
    {
        var colours = symbolsTmp.mesh.Colours;
        for (int i = linkInfo.first; i < linkInfo.first + linkInfo.count; i++)
        {
            var character = symbolsTmp.Layout.Characters[i];
            if (!character.visible) continue;
            for (int v = character.Vertex; v < character.Vertex + character.corners; v++) colours[v] = color with { A = colours[v].A };
        }
    }
}
