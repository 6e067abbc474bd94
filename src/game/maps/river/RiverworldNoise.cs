namespace Clv;

/// <summary>Distortion of the water along the river, as noise. Each row of the texture is one value.</summary>
public class RiverworldNoise : VexelBehavior
{
    [Singleton] public static RiverworldNoise main;

    public Texture texture;
    public Noise1 noise;

    protected override void Start()
    {
        noise = new Noise1(texture.height);
        for (int row = 0; row < texture.height; row++) noise.samples[row] = GetAverageRed(row) * 2 - 1;
    }

    float GetAverageRed(int row)
    {
        int bytesPerPixel = texture.grey ? 1 : 4;
        float sum = 0;
        for (int x = 0; x < texture.width; x++) sum += texture.pixels[(row * texture.width + x) * bytesPerPixel];
        return sum / texture.width / 255;
    }

    public static float Sample(float v) => main.OrNull()?.noise?.Cubic(v) ?? 0;
}
