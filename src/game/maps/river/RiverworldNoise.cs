namespace Clv;

/// <summary>Distortion of the water along the river, as noise. Each row of the texture is one value.</summary>
public class RiverworldNoise : VexelBehavior
{
    [Singleton] public static RiverworldNoise main;

    public Texture texture;
    public Noise1 noise;

    protected override void Start()
    {
        noise = new Noise1(texture.Height);
        for (int row = 0; row < texture.Height; row++) noise.samples[row] = GetAverageRed(row) * 2 - 1;
    }

    float GetAverageRed(int row)
    {
        int bytesPerPixel = texture.Grey ? 1 : 4;
        float sum = 0;
        for (int x = 0; x < texture.Width; x++) sum += texture.Pixels[(row * texture.Width + x) * bytesPerPixel];
        return sum / texture.Width / 255;
    }

    public static float Sample(float v) => main.OrNull()?.noise?.Cubic(v) ?? 0;
}
