/*
 * Pairs textures with OpenGL textures, and copies pixels only when they have changed. Bind selects
 * the unit, then binds white for null, the resolved framebuffer for a render target, or leaves the
 * rest to BindUploaded, which compares version numbers to decide whether to upload. Upload,
 * Allocate and SetSampling act on the texture bound last, so binding must come first.
 */
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Engine.Desktop.Rendering;

/// <summary>Uploads textures to the GPU, and binds them for shaders.</summary>
sealed class Textures
{
    sealed class UploadedTexture(DisposalQueue disposalQueue, uint id)
    {
        public readonly uint Id = id;
        /// <summary>
        /// The texture's version when it was last handled; 0 before the first time.
        /// </summary>
        public int Version;
        /// <summary>
        /// Runs after the texture was collected, on a thread without the OpenGL context, so the id
        /// is only queued.
        /// </summary>
        ~UploadedTexture() => disposalQueue.AddTexture(Id);
    }

    readonly GL gl;
    readonly DisposalQueue disposalQueue;
    readonly RenderTargets targets;
    readonly ConditionalWeakTable<Texture, UploadedTexture> uploads = [];
    /// <summary>
    /// A single white pixel, which leaves colours unchanged when a shader multiplies by it.
    /// </summary>
    readonly uint whiteTexture;

    public Textures(GL gl, DisposalQueue disposalQueue, RenderTargets targets)
    {
        this.gl = gl;
        this.disposalQueue = disposalQueue;
        this.targets = targets;
        whiteTexture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, whiteTexture);
        Upload(1, 1, [255, 255, 255, 255]);
        SetSampling(true, false);
    }

    /// <summary>Binds a texture, or white if it is null.</summary>
    public void Bind(int unit, Texture texture)
    {
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        switch (texture)
        {
            case null:
                gl.BindTexture(TextureTarget.Texture2D, whiteTexture);
                break;
            case RenderTarget target:
                gl.BindTexture(TextureTarget.Texture2D, targets.ResolveTexture(target));
                // Set at each bind, whereas BindUploaded sets the sampling only along with a new
                // version.
                SetSampling(target.Nearest, target.Repeats);
                break;
            default:
                BindUploaded(texture);
                break;
        }
    }

    void BindUploaded(Texture texture)
    {
        if (!uploads.TryGetValue(texture, out var uploaded))
        {
            uploaded = new UploadedTexture(disposalQueue, gl.GenTexture());
            uploads.Add(texture, uploaded);
        }
        gl.BindTexture(TextureTarget.Texture2D, uploaded.Id);
        if (uploaded.Version == texture.Version) return;
        // Must be read before the next line overwrites the version.
        bool isNew = uploaded.Version == 0;
        uploaded.Version = texture.Version;
        var (row, rows) = texture.TakeChangedRows();
        int width = texture.Width * (texture.Grey ? 1 : 4);
        // OpenGL reads as many bytes as the size demands, whatever the array's length: 262,144 for
        // 256 × 256 pixels in colour.
        if (texture.Pixels == null || texture.Pixels.Length < width * texture.Height) return;
        // Colour textures are replaced as a whole, grey ones only in their changed rows. With 512
        // pixels per row, 16 rows from row 40 on are the 8,192 bytes from 20,480 on.
        if (!texture.Grey) Upload(texture.Width, texture.Height, texture.Pixels);
        else
        {
            if (isNew) (row, rows) = (0, Allocate(texture));
            gl.TexSubImage2D<byte>(TextureTarget.Texture2D, 0, 0, row, (uint)texture.Width, (uint)rows, PixelFormat.Red, PixelType.UnsignedByte, texture.Pixels.AsSpan(row * width, rows * width));
        }
        SetSampling(texture.Nearest, texture.Repeats);
    }

    /// <summary>Reserves memory without uploading: new glyph atlases are mostly empty, and shaders never read the unused rows. Returns the number of used rows.</summary>
    unsafe int Allocate(Texture texture)
    {
        // By default, OpenGL expects rows to start at multiples of four bytes, and would step 8
        // bytes for a grey row of 5 pixels. The setting lasts for later uploads; colour rows are
        // multiples of four anyway.
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.R8, (uint)texture.Width, (uint)texture.Height, 0, PixelFormat.Red, PixelType.UnsignedByte, null);
        return texture.UsedRows;
    }

    void Upload(int width, int height, ReadOnlySpan<byte> pixels) =>
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, pixels);

    /// <summary>
    /// The default filter for shrinking needs mipmaps. Only level 0 is uploaded, so without this
    /// call the texture would be incomplete.
    /// </summary>
    void SetSampling(bool nearest, bool repeats)
    {
        int filter = (int)(nearest ? GLEnum.Nearest : GLEnum.Linear), wrap = (int)(repeats ? GLEnum.Repeat : GLEnum.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, filter);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, filter);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, wrap);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, wrap);
    }
}
