namespace Clv.UI.Modern;

/// <summary>An effect on some or all glyphs of a text.</summary>
public class TextEffect
{
    public const int None = -1, Old = 0, Spooky = 1, Signal = 2, Screen = 3, Teletype = 4, Hypnosis = 5, Wave = 6, Hand = 7;
    public const int effectCount = 8;

    public int effectIndex;
    /// <summary>Whether any visible glyph has the effect.</summary>
    public bool isActive;
    public readonly List<int> characterIndices = [];
    /// <summary>Indices of the text's materials that draw the effect's glyphs.</summary>
    public readonly List<int> materialIndices = [];

    /// <summary>Whether the effect needs the vertices as they were laid out.</summary>
    public virtual bool requiresBaseMeshInfo => false;
    /// <summary>Whether the effect changes materials, so that the text needs its own copies.</summary>
    public virtual bool requiresMaterialInstance => false;
    /// <summary>Whether the effect is animated even if nothing else changes.</summary>
    public virtual bool requiresContinuousUpdate => false;
    /// <summary>Whether the effect changes vertices or colours.</summary>
    public virtual bool ChangesMesh => false;

    public virtual void Reset()
    {
        isActive = false;
        characterIndices.Clear();
        materialIndices.Clear();
    }

    public virtual void Rebuild(TextEffectManager manager) { }
    public virtual void Refresh(TextEffectManager manager) { }
    public virtual void Update(TextEffectManager manager) { }

    public virtual void GenerateUV(TextEffectManager manager)
    {
        foreach (int index in materialIndices) manager.GenerateUVsFromVertices(index);
    }
}

public static class TextEffectMask
{
    public const int Old = 1, Spooky = 2, Signal = 4, Screen = 8, Teletype = 16, Hypnosis = 32, Wave = 64, Hand = 128;
}
