/*
 * Keeps the colour state of a link and paints it onto the link's vertices. The owner sets the
 * flags, Update moves the blends towards them and mixes the colour, and UpdateVertexColors writes
 * it to the mesh. The two do not call each other, and neither marks the mesh as changed, so the
 * owner has to do that.
 */
using System.Runtime.InteropServices;

namespace Clv.UI.Modern;

public class TextLinkColors
{
    public Colour primary = ColorTheme.primary;
    public Colour focus = ColorTheme.focus;
    public Colour option = ColorTheme.option;
    public Colour selected = ColorTheme.selected;
    public Colour pressed = ColorTheme.pressed;
}

/// <summary>A link in a text. Its colour follows the pointer.</summary>
public class TextLink
{
    public readonly SdfText text;
    public TextLayout.Link linkInfo;
    public readonly string linkId;
    public Colour color;
    public bool isFocused, isSelected, isDisabled, isDisabledParent;
    public float colorChangeDuration = 0.1f;
    public TextLinkColors colors;
    /// <summary>
    /// Each lies between 0 and 1, so a step of 1 completes any of them.
    /// </summary>
    public float disabledBlend, focusBlend, selectedBlend;

    public TextLink(SdfText text, TextLayout.Link linkInfo, TextLinkColors colors = null)
    {
        this.text = text;
        this.linkInfo = linkInfo;
        linkId = linkInfo.id;
        this.colors = colors ?? new TextLinkColors();
        color = this.colors.option;
        UpdateVertexColors();
    }

    /// <summary>Returns whether the colour has visibly changed.</summary>
    public bool Update(bool immediate)
    {
        float step = immediate ? 1 : Clock.Delta / colorChangeDuration;
        Move(ref focusBlend, isFocused);
        Move(ref selectedBlend, isSelected);
        Move(ref disabledBlend, isDisabled || isDisabledParent);
        var previousColour = color;
        // The outer mix wins: a fully disabled link looks like plain text even while it is
        // pressed, and pressing hides the focus colour.
        color = Colour.Mix(Colour.Mix(Colour.Mix(colors.option, colors.focus, focusBlend), colors.pressed, selectedBlend), colors.primary, disabledBlend);
        // Compared as 8-bit values, so that a change too small to be displayed does not make the
        // caller update the mesh.
        return To8Bit(previousColour.R) != To8Bit(color.R) || To8Bit(previousColour.G) != To8Bit(color.G) || To8Bit(previousColour.B) != To8Bit(color.B);

        void Move(ref float blend, bool isOn) => blend = isOn ? MathF.Min(blend + step, 1) : MathF.Max(blend - step, 0);
        static int To8Bit(float channel) => (int)MathF.Round(channel * 255);
    }

    /// <summary>Keeps the alpha of each vertex, so that links fade together with their text.</summary>
    public void UpdateVertexColors()
    {
        var colours = CollectionsMarshal.AsSpan(text.mesh.Colours);
        var characters = text.Layout.Characters;
        // The link's range may reach beyond the characters that were laid out.
        int end = Math.Min(linkInfo.first + linkInfo.count, characters.Count);
        for (int i = linkInfo.first; i < end; i++)
        {
            var character = characters[i];
            if (!character.visible) continue;
            for (int vertexIndex = character.Vertex; vertexIndex < character.Vertex + character.corners; vertexIndex++) colours[vertexIndex] = color with { A = colours[vertexIndex].A };
        }
    }
}
