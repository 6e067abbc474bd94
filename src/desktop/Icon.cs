using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>The picture of the game in task bars: a lamp at night.</summary>
static unsafe class Icon
{
    const int Size = 128;

    public static void Give(SDL_Window* window)
    {
        using var bitmap = Draw();
        var surface = SDL_CreateSurfaceFrom(Size, Size, SDL_PIXELFORMAT_RGBA32, bitmap.GetPixels(), bitmap.RowBytes);
        SDL_SetWindowIcon(window, surface);
        SDL_DestroySurface(surface);
    }

    static SKBitmap Draw()
    {
        var bitmap = new SKBitmap(Size, Size, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(0x14, 0x17, 0x33) };
        canvas.DrawRoundRect(0, 0, Size, Size, 26, 26, paint);
        paint.Shader = SKShader.CreateLinearGradient(new SKPoint(0, 44), new SKPoint(0, 112), [new SKColor(0xff, 0xcf, 0x8a, 0xd0), new SKColor(0xff, 0xcf, 0x8a, 0x10)], SKShaderTileMode.Clamp);
        Fill([new(56, 44), new(72, 44), new(108, 112), new(20, 112)]);
        paint.Shader = null;
        paint.Color = new SKColor(0xff, 0xe6, 0xc0);
        Fill([new(58, 22), new(70, 22), new(86, 46), new(42, 46)]);
        return bitmap;

        void Fill(SKPoint[] corners)
        {
            using var builder = new SKPathBuilder();
            builder.AddPoly(corners, true);
            using var path = builder.Detach();
            canvas.DrawPath(path, paint);
        }
    }
}
