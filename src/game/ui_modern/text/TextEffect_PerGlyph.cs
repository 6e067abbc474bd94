/*
 * Deforms a text's mesh one glyph at a time. Rebuild makes a Glyph for each index in
 * characterIndices, finds its vertices and their centre, and lets the subclass choose starting
 * values. Update then lets the subclass change those values and writes positions and alpha to the
 * mesh. Positions are computed from the manager's baseMeshInfo and not from the last result, so
 * deformations do not add up. Vertex indices are stored in the glyphs, so a new mesh layout needs
 * Rebuild before the next Update.
 */
using System.Runtime.InteropServices;

namespace Clv.UI.Modern;

/// <summary>An effect that transforms each glyph separately.</summary>
public abstract class TextEffect_PerGlyph : TextEffect
{
    public class Glyph
    {
        /// <summary>
        /// vertexIndex is the first vertex of the character, both in baseMeshInfo and in the mesh's
        /// lists.
        /// </summary>
        public int charIndex, vertexIndex;
        /// <summary>4 for each part that is drawn: the glyph, its marks, underline and strikethrough.</summary>
        public int VertexCount;
        /// <summary>In units of the font size.</summary>
        public Vector2 offset;
        /// <summary>Negative values mirror the glyph.</summary>
        public Vector2 scale = Vector2.One;
        /// <summary>
        /// In degrees, around ip.
        /// </summary>
        public float rotation;
        public float alpha = 1;
        /// <summary>Average position of the vertices as they were laid out.</summary>
        public Vector2 ip;

        /// <summary>
        /// Reads charIndex, which must be set before. With no corners the centre is not a number,
        /// but UpdateTextMesh then has no vertex to write it to.
        /// </summary>
        public void Init(TextEffectManager manager)
        {
            var character = manager.textInfo.Characters[charIndex];
            (vertexIndex, VertexCount) = (character.Vertex, character.corners);
            var sum = Vector3.Zero;
            for (int i = 0; i < VertexCount; i++) sum += manager.baseMeshInfo[vertexIndex + i];
            ip = new Vector2(sum.X, sum.Y) / VertexCount;
        }

        public void UpdateTextMesh(TextEffectManager manager)
        {
            // The spans point into the lists' own storage, so a single channel of a colour can be
            // changed in place. They must not be kept while the lists grow.
            var corners = CollectionsMarshal.AsSpan(manager.textMesh.mesh.Positions).Slice(vertexIndex, VertexCount);
            var colours = CollectionsMarshal.AsSpan(manager.textMesh.mesh.Colours).Slice(vertexIndex, VertexCount);
            var outputCentre = ip + offset * manager.GetBaseScale();
            var (sin, cos) = MathF.SinCos(rotation * Rotations.ToRadians);
            // Replaces the vertex alpha instead of multiplying it, so the text's own alpha has to
            // be included here.
            float finalAlpha = alpha * manager.textMesh.colour.A;
            for (int i = 0; i < VertexCount; i++)
            {
                var basePosition = manager.baseMeshInfo[vertexIndex + i];
                // Scaling comes before rotation, so that a glyph is mirrored along its own axes.
                // With ip (10, 5), a vertex at (12, 5), scale.X -1 and a rotation of 90, v is (-2,
                // 0) and the corner lands at (10, 3), if there is no offset.
                var v = (new Vector2(basePosition.X, basePosition.Y) - ip) * scale;
                corners[i] = new Vector3(outputCentre.X + v.X * cos - v.Y * sin, outputCentre.Y + v.X * sin + v.Y * cos, 0);
                colours[i].A = finalAlpha;
            }
        }
    }

    public readonly List<Glyph> glyphs = [];

    public override bool requiresBaseMeshInfo => true;
    public override bool ChangesMesh => true;
    /// <summary>
    /// A subclass that keeps more state per glyph returns its own type here and casts to it in
    /// InitGlyph and UpdateGlyph.
    /// </summary>
    protected virtual Glyph CreateGlyph() => new();
    protected virtual void InitGlyph(TextEffectManager manager, Glyph glyph) { }
    /// <summary>
    /// Runs before each write to the mesh. What it leaves in the glyph is still there at the next
    /// update.
    /// </summary>
    protected virtual void UpdateGlyph(TextEffectManager manager, Glyph glyph) { }

    public override void Rebuild(TextEffectManager manager)
    {
        glyphs.Clear();
        foreach (int index in characterIndices)
        {
            var glyph = CreateGlyph();
            glyph.charIndex = index;
            glyphs.Add(glyph);
            // Init comes first, so that InitGlyph can rely on the vertices and the centre.
            glyph.Init(manager);
            InitGlyph(manager, glyph);
        }
    }

    public override void Update(TextEffectManager manager)
    {
        foreach (var glyph in glyphs)
        {
            UpdateGlyph(manager, glyph);
            glyph.UpdateTextMesh(manager);
        }
    }

    /// <summary>Returns an alpha that differs between glyphs, but stays the same for each of them.</summary>
    protected static float GetStableAlpha(TextEffectManager manager, int index, float minAlpha) => minAlpha + (1 - minAlpha) * Math.Clamp(manager.GetNoise(index), 0, 1);
}

/// <summary>Handwriting: glyphs deviate a little from the line, and some are lighter than others.</summary>
public class TextEffectHand : TextEffect_PerGlyph
{
    /// <summary>
    /// stretchFactor weighs the slow horizontal drift against the jitter of single glyphs: for
    /// noise from 0 to 1, up to 25 × 0.00125 = 0.03125 font sizes against 0.00125.
    /// </summary>
    public float minAlpha = 0.75f, baseNoiseScale = 0.0001f, stretchFactor = 25;
    public Vector2 baseAmplitude = new(0.00125f, 0.25f);

    protected override void InitGlyph(TextEffectManager manager, Glyph glyph)
    {
        int i = glyph.charIndex;
        // Neighbouring glyphs have nearly the same drift, so that the line bends smoothly.
        float drift = baseNoiseScale * i;
        // The positions 2i and 2i + 1 give each glyph separate jitter for x and y, and the shift
        // by 0.5 separates the two drifts. The offset is set only here, so the writing does not
        // move between updates.
        glyph.offset = baseAmplitude * new Vector2(
            stretchFactor * (2 * manager.GetNoise(drift + 0.5f) - 1) + (2 * manager.GetNoise(2 * i) - 1),
            2 * manager.GetNoise(drift) - 1 + (2 * manager.GetNoise(2 * i + 1) - 1) / 10);
        glyph.alpha = GetStableAlpha(manager, i, minAlpha);
    }
}

/// <summary>Faint glyphs become bright one after another. They are a little out of place, and more so in texts that are laid out while <see cref="TextEffectSettings.teletypeGlitched"/> is set.</summary>
public class TextEffectTeletype : TextEffect_PerGlyph
{
    public float minAlpha = 0.75f, traceAlpha = 0.25f, chanceToFlip = 0.25f;
    /// <summary>In glyphs per second.</summary>
    public float plotSpeed = 25;
    /// <summary>
    /// The glyph at this index starts to brighten when the manager's time is 0.
    /// </summary>
    public int minCharIndex;
    public Vector2 baseAmplitude = new(0.0125f, 0.025f);

    public override bool requiresContinuousUpdate => true;

    public override void Rebuild(TextEffectManager manager)
    {
        base.Rebuild(manager);
        // Needs at least one character index. Only UpdateGlyph reads the value, so it can be set
        // after the glyphs are made.
        minCharIndex = characterIndices[0];
    }

    protected override void InitGlyph(TextEffectManager manager, Glyph glyph)
    {
        int i = glyph.charIndex;
        glyph.offset = baseAmplitude * new Vector2(2 * manager.GetNoise(2 * i) - 1, 2 * manager.GetNoise(2 * i + 1) - 1);
        if (!TextEffectSettings.teletypeGlitched) return;
        glyph.offset *= 5;
        // The scale of a new glyph is One, so an axis that is not flipped needs no reset.
        if (manager.GetNoise(i) < chanceToFlip) glyph.scale.X = -1;
        if (manager.GetNoise(i + 1) < chanceToFlip) glyph.scale.Y = -1;
    }

    protected override void UpdateGlyph(TextEffectManager manager, Glyph glyph)
    {
        // The tenth index after the first starts at 10 / 25 = 0.4 s and is done at 0.44 s. At 0.42
        // s the fraction is 0.5, which gives 0.25 + 0.75 × 0.5 = 0.625 of its stable alpha.
        float plottedFraction = Math.Clamp(manager.time * plotSpeed - (glyph.charIndex - minCharIndex), 0, 1);
        glyph.alpha = GetStableAlpha(manager, glyph.charIndex, minAlpha) * (traceAlpha + (1 - traceAlpha) * plottedFraction);
    }
}

/// <summary>Glyphs drift away, rotate and fade. The effect grows with the intensity of the hypnosis.</summary>
public class TextEffectHypnosis : TextEffect_PerGlyph
{
    public class HypnoGlyph : Glyph
    {
        /// <summary>
        /// rotationTime is a sum over updates and starts again at 0 with each Rebuild, which makes
        /// new glyphs.
        /// </summary>
        public float randomSeed, rotationTime, rotationFactor;
        public Vector2 driftEndpoint;
    }

    public float gate, time;
    public float minGate = 0.25f, minRotationFactor = 0.25f, baseIntensityFactor = 5, baseRotationFactor = 0.25f;
    public Vector2 baseDriftAmplitude = new(0.25f, 1), baseWarbleAmplitude = Vector2.One;

    public static float intensity => TextEffectSettings.hypnosisIntensity;
    public override bool requiresContinuousUpdate => true;
    protected override Glyph CreateGlyph() => new HypnoGlyph();

    public override void Update(TextEffectManager manager)
    {
        // Swings between 1 and minGate once every 2 units of the manager's time. Both gate and
        // time must be set before the base call, because UpdateGlyph reads them.
        gate = minGate + (1 - minGate) * Math.Clamp(MathF.Cos(manager.time * MathF.PI) * 0.5f + 0.5f, 0, 1);
        // Summed up instead of derived from the manager's time, so that a new intensity changes
        // the speed without a jump.
        time += Clock.Delta * gate * intensity * baseIntensityFactor;
        base.Update(manager);
    }

    protected override void InitGlyph(TextEffectManager manager, Glyph glyph)
    {
        var g = (HypnoGlyph)glyph;
        float noiseOffset = g.charIndex / 10000f;
        g.randomSeed = manager.GetNoise(g.charIndex);
        // For noise from 0 to 1 and a minimum of 0.25 this lies between -0.5 and 1, so glyphs turn
        // either way.
        g.rotationFactor = (minRotationFactor + (1 - minRotationFactor) * Math.Clamp(manager.GetNoise(g.randomSeed), 0, 1)) * 2 - 1;
        g.driftEndpoint = (2 * new Vector2(manager.GetNoise(noiseOffset), manager.GetNoise(noiseOffset + 0.5f)) - Vector2.One) * baseDriftAmplitude;
    }

    protected override void UpdateGlyph(TextEffectManager manager, Glyph glyph)
    {
        var g = (HypnoGlyph)glyph;
        // The cube keeps weak hypnosis nearly still: an intensity of 0.5 turns glyphs at an eighth
        // of the speed.
        g.rotationTime += Clock.Delta * gate * intensity * intensity * intensity;
        g.rotation = g.rotationFactor * baseRotationFactor * g.rotationTime * 180;
        float noisePosition = time / 2000 + g.randomSeed + intensity / 100;
        var warble = new Vector2(manager.GetNoise(noisePosition), manager.GetNoise(noisePosition + 0.5f)) * baseWarbleAmplitude * intensity;
        // At intensity 0 the glyph is back in its place. Below 1 the warble is scaled by the
        // intensity twice.
        g.offset = (g.driftEndpoint + warble) * Math.Clamp(intensity, 0, 1);
        // Intensity 0 gives full alpha, and 1 or more gives the noise itself. With 0.25 and noise
        // 0.4 the result is -0.6 × 0.5 + 1 = 0.7. The root needs an intensity that is not
        // negative.
        g.alpha = (manager.GetNoise(g.randomSeed + time / 1000) - 1) * MathF.Min(MathF.Sqrt(intensity), 1) + 1;
    }
}
