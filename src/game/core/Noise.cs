/*
 * Value noise in one, two and three dimensions, read from tables of random samples that are filled
 * once, on construction. A lookup splits each coordinate with GetCell into a sample index and a
 * fraction, fetches the neighbouring samples through Sample, and blends them with one of the
 * NoiseUtil curves. More dimensions repeat the same blend: first along x, then y, then z. Sample
 * wraps its indices, so the pattern joins up with itself at every whole number on each axis.
 */
namespace Clv;

/// <summary>Creates the samples of noise, and interpolates between them.</summary>
public static class NoiseUtil
{
    public static float Cosine(float a, float b, float v)
    {
        // The weight has no slope at v = 0 and v = 1, so the curve runs level through each sample
        // and neighbouring pieces join without a kink.
        float weight = (1 - MathF.Cos(v * MathF.PI)) / 2;
        return weight * b + (1 - weight) * a;
    }

    /// <summary>Interpolates cubically between b and c. a and d are their neighbours.</summary>
    public static float Cubic(float a, float b, float c, float d, float v)
    {
        // v = 0 gives b and v = 1 gives c. In between, the curve can leave the range of its
        // samples: for 0, 1, 1, 0, p is 0 and v = 0.5 gives 1.25.
        float p = d - c - a + b;
        return p * v * v * v + (a - b - p) * v * v + (c - a) * v + b;
    }

    internal static float Linear(float a, float b, float v) => a + (b - a) * Math.Clamp(v, 0, 1);

    internal static float[] CreateSamples(int count, Random random = null)
    {
        var samples = new float[count];
        // Without a generator, each sample is drawn from SharedRandom, so building a table uses up
        // count of its values.
        for (int i = 0; i < count; i++) samples[i] = random?.NextSingle() ?? SharedRandom.Value;
        return samples;
    }

    /// <summary>Returns the sample index of a coordinate, and the fraction up to the next sample. Rounds towards 0, also for negative coordinates.</summary>
    internal static int GetCell(double coordinate, int resolution, out float fraction)
    {
        // Dropping the whole units first makes the pattern repeat, and keeps the cast to int in
        // range for large coordinates. At resolution 4, 2.375 leaves 0.375 and position 1.5: cell
        // 1, fraction 0.5.
        double position = coordinate % 1 * resolution;
        int cell = (int)position;
        fraction = (float)(position - cell);
        return cell;
    }
}

/// <summary>Smooth random values that repeat after every whole number, for wobble, flicker and drift. An instance that outlives its scene needs its own <paramref name="random"/> generator: drawing from <see cref="SharedRandom"/> would change the random numbers of the scene that happens to create it.</summary>
public sealed class Noise1(int size, Random random = null)
{
    public readonly int size = size;
    public readonly float[] samples = NoiseUtil.CreateSamples(size, random);

    /// <summary>
    /// Wrapping lets the methods below ask for neighbours past either end: with size 8, index 8
    /// reads sample 0 and index -1 reads sample 7.
    /// </summary>
    public float Sample(int x) => samples[Maths.Mod(x, size)];

    public float Linear(double x)
    {
        int i = NoiseUtil.GetCell(x, size, out float f);
        return NoiseUtil.Linear(Sample(i), Sample(i + 1), f);
    }

    public float Cosine(double x)
    {
        int i = NoiseUtil.GetCell(x, size, out float f);
        return NoiseUtil.Cosine(Sample(i), Sample(i + 1), f);
    }

    public float Cubic(double x)
    {
        int i = NoiseUtil.GetCell(x, size, out float f);
        return NoiseUtil.Cubic(Sample(i - 1), Sample(i), Sample(i + 1), Sample(i + 2), f);
    }
}

public sealed class Noise2(int size)
{
    /// <summary>
    /// In these initializers, size on the right is the constructor's parameter, the samples per
    /// axis, while the field size is the total: Noise2(32) has res 32 and size 1024.
    /// </summary>
    public readonly int res = size, size = size * size;
    public readonly float[] samples = NoiseUtil.CreateSamples(size * size);

    /// <summary>
    /// Rows of x lie one after another. With res 4, (5, -1) wraps to (1, 3) and reads index 1 + 4 *
    /// 3 = 13.
    /// </summary>
    public float Sample(int x, int y) => samples[Maths.Mod(x, res) + res * Maths.Mod(y, res)];

    public float Linear(float x, float y)
    {
        int i = NoiseUtil.GetCell(x, res, out float f), j = NoiseUtil.GetCell(y, res, out float g);
        // Blends along x within two neighbouring rows, then blends the two results along y.
        return NoiseUtil.Linear(SampleRow(j), SampleRow(j + 1), g);
        float SampleRow(int row) => NoiseUtil.Linear(Sample(i, row), Sample(i + 1, row), f);
    }

    public float Cosine(float x, float y)
    {
        int i = NoiseUtil.GetCell(x, res, out float f), j = NoiseUtil.GetCell(y, res, out float g);
        return NoiseUtil.Cosine(SampleRow(j), SampleRow(j + 1), g);
        float SampleRow(int row) => NoiseUtil.Cosine(Sample(i, row), Sample(i + 1, row), f);
    }

    public float Cubic(float x, float y)
    {
        int i = NoiseUtil.GetCell(x, res, out float f), j = NoiseUtil.GetCell(y, res, out float g);
        // Needs one row before the cell and two after it, each with four samples, so 16 reads per
        // call.
        return NoiseUtil.Cubic(SampleRow(j - 1), SampleRow(j), SampleRow(j + 1), SampleRow(j + 2), g);
        float SampleRow(int row) => NoiseUtil.Cubic(Sample(i - 1, row), Sample(i, row), Sample(i + 1, row), Sample(i + 2, row), f);
    }
}

public sealed class Noise3(int size)
{
    /// <summary>
    /// As in Noise2, res is the samples per axis and the field size is the total. Doubling res
    /// takes eight times the memory.
    /// </summary>
    public readonly int res = size, size = size * size * size;
    public readonly float[] samples = NoiseUtil.CreateSamples(size * size * size);

    /// <summary>
    /// x varies fastest, then y, then z: with res 4, (1, 2, 3) reads index 1 + 4 * (2 + 4 * 3) =
    /// 57.
    /// </summary>
    public float Sample(int x, int y, int z) => samples[Maths.Mod(x, res) + res * (Maths.Mod(y, res) + res * Maths.Mod(z, res))];

    public float Linear(float x, float y, float z)
    {
        int i = NoiseUtil.GetCell(x, res, out float f), j = NoiseUtil.GetCell(y, res, out float g), k = NoiseUtil.GetCell(z, res, out float h);
        return NoiseUtil.Linear(SampleLayer(k), SampleLayer(k + 1), h);
        float SampleLayer(int layer) => NoiseUtil.Linear(SampleRow(j, layer), SampleRow(j + 1, layer), g);
        float SampleRow(int row, int layer) => NoiseUtil.Linear(Sample(i, row, layer), Sample(i + 1, row, layer), f);
    }

    public float Cosine(float x, float y, float z)
    {
        int i = NoiseUtil.GetCell(x, res, out float f), j = NoiseUtil.GetCell(y, res, out float g), k = NoiseUtil.GetCell(z, res, out float h);
        return NoiseUtil.Cosine(SampleLayer(k), SampleLayer(k + 1), h);
        float SampleLayer(int layer) => NoiseUtil.Cosine(SampleRow(j, layer), SampleRow(j + 1, layer), g);
        float SampleRow(int row, int layer) => NoiseUtil.Cosine(Sample(i, row, layer), Sample(i + 1, row, layer), f);
    }

    public float Cubic(float x, float y, float z)
    {
        int i = NoiseUtil.GetCell(x, res, out float f), j = NoiseUtil.GetCell(y, res, out float g), k = NoiseUtil.GetCell(z, res, out float h);
        // Four layers of four rows of four samples make 64 reads per call, against 8 for Linear
        // and Cosine.
        return NoiseUtil.Cubic(SampleLayer(k - 1), SampleLayer(k), SampleLayer(k + 1), SampleLayer(k + 2), h);
        float SampleLayer(int layer) => NoiseUtil.Cubic(SampleRow(j - 1, layer), SampleRow(j, layer), SampleRow(j + 1, layer), SampleRow(j + 2, layer), g);
        float SampleRow(int row, int layer) =>
            NoiseUtil.Cubic(Sample(i - 1, row, layer), Sample(i, row, layer), Sample(i + 1, row, layer), Sample(i + 2, row, layer), f);
    }
}
