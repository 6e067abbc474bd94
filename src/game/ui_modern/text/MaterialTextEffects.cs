/*
 * Draws text effects through shader properties instead of moving vertices. The two empty classes
 * inherit empty updates, so the code only supplies them with the second UV set from the base
 * GenerateUV. The others write their properties in Update, for each entry of materialIndices, and
 * ask for material instances so that texts sharing the material are not changed.
 */
namespace Clv.UI.Modern;

// Effects that are drawn mainly by the material of the text.

public class TextEffectSpooky : TextEffect { }

public class TextEffectWave : TextEffect { }

/// <summary>Worn print. Each text has a different pattern.</summary>
public class TextEffectOld : TextEffect
{
    public override bool requiresMaterialInstance => true;

    public override void Update(TextEffectManager manager)
    {
        // Whole-number offsets read two neighbouring noise samples at the text's own seed, so the
        // pattern stays the same from one redraw to the next.
        foreach (int index in materialIndices)
            manager.materials[index].Set(TextEffectUtility.textureShaderProperty, new Vector4(manager.GetNoise(0), manager.GetNoise(1), 0, 0));
    }
}

/// <summary>Poor reception: the text jitters sideways.</summary>
public class TextEffectSignal : TextEffect
{
    public const string xOffsetShaderProperty = "_VertexOffsetX";
    public float jitterSpeed = 30, jitterAmplitude = 0.025f;

    public override bool requiresMaterialInstance => true;
    public override bool requiresContinuousUpdate => true;

    public override void Update(TextEffectManager manager)
    {
        // At jitterSpeed 30 the sine completes 15 swings per second of manager time.
        float amplitude = jitterAmplitude * MathF.Sin(manager.time * MathF.PI * jitterSpeed) * manager.GetBaseScale();
        var randomOffset = new Vector4(SharedRandom.Value, SharedRandom.Value, 0, 0);
        foreach (int index in materialIndices)
        {
            manager.materials[index].Set(xOffsetShaderProperty, amplitude);
            manager.materials[index].Set(TextEffectUtility.textureShaderProperty, randomOffset);
        }
    }
}

/// <summary>A flickering old screen.</summary>
public class TextEffectScreen : TextEffect
{
    public float minAlpha = 0.75f, flickerSpeed = 30;

    public override bool requiresMaterialInstance => true;
    public override bool requiresContinuousUpdate => true;

    public override void Update(TextEffectManager manager)
    {
        // Maps the sine from -1..1 to 0..1, so a minAlpha of 0.75 gives alphas from 0.75 to 1.
        float flicker = Math.Clamp(MathF.Sin(manager.time * MathF.PI * flickerSpeed) * 0.5f + 0.5f, 0, 1);
        foreach (int index in materialIndices)
            manager.materials[index].Set(TextEffectUtility.alphaShaderProperty, minAlpha + (1 - minAlpha) * flicker);
    }
}
