namespace Clv.UI.Modern;

/// <summary>A look or movement of the letters between two effect tags.</summary>
public class TextEffect
{
    public const int None = -1, Old = 0, Spooky = 1, Signal = 2, Screen = 3, Teletype = 4, Hypnosis = 5, Wave = 6, Hand = 7;
    public const int effectCount = 8;

    public int effectIndex;
    public bool isActive;
    public readonly List<int> characterIndices = [];
    public readonly List<int> materialIndices = [];
    public virtual bool requiresBaseMeshInfo { get; set; }
    public virtual bool requiresMaterialInstance { get; set; }
    public virtual bool requiresContinuousUpdate { get; set; }

    public virtual void Reset() { }
    public virtual void Rebuild(TextEffectManager manager) { }
    public virtual void Refresh(TextEffectManager manager) { }
    public virtual void Update(TextEffectManager manager) { }
    public virtual void GenerateUV(TextEffectManager manager) { }
}

public static class TextEffectMask
{
    public const int Old = 1, Spooky = 2, Signal = 4, Screen = 8, Teletype = 16, Hypnosis = 32, Wave = 64, Hand = 128;
}
