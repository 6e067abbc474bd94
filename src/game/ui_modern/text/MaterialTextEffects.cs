namespace Clv.UI.Modern;

// Effects that the letters' material draws by itself, or with a little help.

public class TextEffectSpooky : TextEffect { }

public class TextEffectWave : TextEffect { }

/// <summary>Worn print: each text has its own spots.</summary>
public class TextEffectOld : TextEffect
{
    public override bool requiresMaterialInstance => true;

    public override void Update(TextEffectManager manager)
    {
        foreach (int index in materialIndices)
            manager.materials[index].Set(TextEffectUtility.textureShaderProperty, new Vector4(manager.GetNoise(0), manager.GetNoise(1), 0, 0));
    }
}

/// <summary>A bad reception.</summary>
public class TextEffectSignal : TextEffect
{
    public const string xOffsetShaderProperty = "_VertexOffsetX";
    public float jitterSpeed = 30, jitterAmplitude = 0.025f;

    public override bool requiresMaterialInstance => true;
    public override bool requiresContinuousUpdate => true;

    public override void Update(TextEffectManager manager)
    {
        float amplitude = jitterAmplitude * MathF.Sin(manager.time * MathF.PI * jitterSpeed) * manager.GetBaseScale();
        var scramble = new Vector4(SharedRandom.Value, SharedRandom.Value, 0, 0);
        foreach (int index in materialIndices)
        {
            manager.materials[index].Set(xOffsetShaderProperty, amplitude);
            manager.materials[index].Set(TextEffectUtility.textureShaderProperty, scramble);
        }
    }
}

/// <summary>An old screen that flickers.</summary>
public class TextEffectScreen : TextEffect
{
    public float minAlpha = 0.75f, flickerSpeed = 30;

    public override bool requiresMaterialInstance => true;
    public override bool requiresContinuousUpdate => true;

    public override void Update(TextEffectManager manager)
    {
        float light = Math.Clamp(MathF.Sin(manager.time * MathF.PI * flickerSpeed) * 0.5f + 0.5f, 0, 1);
        foreach (int index in materialIndices)
            manager.materials[index].Set(TextEffectUtility.alphaShaderProperty, minAlpha + (1 - minAlpha) * light);
    }
}
