/*
 * Keeps the effects of one text in line with its layout and animates them. A new layout only sets
 * a flag; the next draw then rebuilds the active effects with their glyph and material indices,
 * while other draws just refresh them. Each draw ends with an update of the active effects, and
 * Update(false) advances the continuous ones alone. Effects read time, materials and noise from
 * here. Unbind ends the subscription to the text's events.
 */
namespace Clv.UI.Modern;

/// <summary>Applies and animates the effects of one text.</summary>
public class TextEffectManager
{
    public readonly TextEffect[] effects = TextEffectUtility.InstantiateEffectsArray();
    public readonly List<TextEffect> activeEffects = [], continuousEffects = [];
    public readonly SdfText textMesh;
    /// <summary>Vertices as they were laid out; empty unless an effect needs them.</summary>
    public readonly List<Vector3> baseMeshInfo = [];
    /// <summary>The text's own copies of its materials, if an effect needs them.</summary>
    public List<Material> materials;
    public Vector2 uvBaseScale, uvBaseOffset;
    /// <summary>Position of this text in the noise that all texts share, from 0 to 1.</summary>
    public float randomSeed = SharedRandom.Value;
    public readonly bool isCanvasText;
    public int effectMask;
    public float time, deltaTimeFactor = 1;
    /// <summary>
    /// hasNewLayout starts as true so that the first draw builds the effects even if the text was
    /// laid out before the manager subscribed.
    /// </summary>
    bool hasNewLayout = true, requiresBaseMeshInfo, requiresMaterialInstances;

    /// <summary>
    /// The mask comes from the materials, so it can include an effect whose glyphs are all
    /// invisible and which is therefore not in activeEffects.
    /// </summary>
    public bool hasEffects => effectMask > 0;
    public bool hasContinuousEffects => continuousEffects.Count > 0;
    public TextLayout textInfo => textMesh.Layout;

    public TextEffectManager(SdfText textMesh)
    {
        this.textMesh = textMesh;
        isCanvasText = Canvas.Find(textMesh.node) != null;
        textMesh.LaidOut += OnLaidOut;
        textMesh.BeforeDrawn += OnBeforeDrawn;
    }

    public void Unbind()
    {
        textMesh.LaidOut -= OnLaidOut;
        textMesh.BeforeDrawn -= OnBeforeDrawn;
    }

    void OnLaidOut(SdfText text) => hasNewLayout = true;

    void OnBeforeDrawn(SdfText text)
    {
        if (hasNewLayout) RebuildEffects();
        else RefreshEffects();
        hasNewLayout = false;
        Update(true);
    }

    void RebuildEffects()
    {
        uvBaseScale = Vector2.One / textMesh.size;
        uvBaseOffset = textMesh.Get<Rectangle>() is { } rectangle ? rectangle.Rect.Min : Vector2.Zero;
        activeEffects.Clear();
        continuousEffects.Clear();
        effectMask = TextEffectUtility.GetEffectMaskFromTextInfo(textInfo);
        // Comes before the early return, so that a text that has lost its effects keeps no old
        // indices.
        foreach (var effect in effects) effect.Reset();
        requiresBaseMeshInfo = requiresMaterialInstances = false;
        if (effectMask == 0) return;
        FindCharacters();
        foreach (var effect in effects)
        {
            if (!effect.isActive) continue;
            activeEffects.Add(effect);
            requiresBaseMeshInfo |= effect.requiresBaseMeshInfo;
            requiresMaterialInstances |= effect.requiresMaterialInstance;
            if (effect.requiresContinuousUpdate) continuousEffects.Add(effect);
        }
        // Copied before Update can move the vertices, so that effects can start from the laid-out
        // positions each time.
        baseMeshInfo.Clear();
        if (requiresBaseMeshInfo) baseMeshInfo.AddRange(textMesh.mesh.Positions);
        if (requiresMaterialInstances) materials = textMesh.Materials;
        // Needs a second pass, because vertices and materials are only fetched once the needs of
        // all active effects are known, and Rebuild may read them.
        foreach (var effect in activeEffects)
        {
            effect.Rebuild(this);
            effect.GenerateUV(this);
        }
    }

    void FindCharacters()
    {
        for (int i = 0; i < textInfo.Characters.Count; i++)
        {
            var character = textInfo.Characters[i];
            if (!character.visible) continue;
            int index = TextEffectUtility.GetEffectIndexFromMaterial(textInfo.Parts[character.material].Material);
            if (index < 0) continue;
            var effect = effects[index];
            effect.isActive = true;
            effect.characterIndices.Add(i);
            if (!effect.materialIndices.Contains(character.material)) effect.materialIndices.Add(character.material);
        }
    }

    void RefreshEffects()
    {
        if (requiresMaterialInstances) materials = textMesh.Materials;
        foreach (var effect in activeEffects) effect.Refresh(this);
    }

    /// <summary>Advances all effects of the text, or only those that are always animated.</summary>
    public void Update(bool allActiveEffects)
    {
        time += Clock.Delta * deltaTimeFactor;
        bool changed = false;
        foreach (var effect in allActiveEffects ? activeEffects : continuousEffects)
        {
            effect.Update(this);
            changed |= effect.ChangesMesh;
        }
        if (changed) textMesh.mesh.MarkChanged(false);
    }

    /// <summary>
    /// The type of the offset picks the method: 1 reads the next stored sample, whereas 1f is added
    /// to the seed itself.
    /// </summary>
    public float GetNoise(int offset) => TextEffectUtility.GetNoiseValue(randomSeed, offset);
    public float GetNoise(float offset) => TextEffectUtility.effectNoise.Cubic(randomSeed + offset);
    /// <summary>
    /// A size of 20 gives 20 on a canvas and 2 elsewhere.
    /// </summary>
    public float GetBaseScale() => textMesh.size / (isCanvasText ? 1 : 10);

    public void GenerateUVsFromVertices(int meshIndex) => GenerateUVsFromVertices(meshIndex, Vector2.One, Vector2.Zero);
    /// <summary>
    /// For size 20 the base scale is 0.05, which becomes 0.005 on a canvas, before uvScale is
    /// applied.
    /// </summary>
    public void GenerateUVsFromVertices(int meshIndex, Vector2 uvScale, Vector2 uvOffset) =>
        TextEffectUtility.GenerateUVsFromVertices(textMesh, meshIndex, uvBaseScale * uvScale / (isCanvasText ? TextEffectUtility.vertexPositionDivisor : 1), uvOffset + uvBaseOffset);
}
