using Silk.NET.OpenGL;

namespace Harborside.Engine;

/// <summary>The GPU memory of one texture. It is freed by <see cref="Release"/>, or by the garbage collector.</summary>
internal sealed unsafe class GpuTexture
{
    /// <summary>
    /// Bias for the choice of mip levels: pictures stay sharp when they are drawn a little smaller than they are, because the next mip
    /// level is only used at about half the size.
    /// </summary>
    public const float Sharpness = -0.4f;

    private const TextureTarget Target = TextureTarget.Texture2DArray;

    // White pictures are stored as opacity only, which is read as all four channels.
    private static readonly int[] OnlyOpacity = [(int)GLEnum.Red, (int)GLEnum.Red, (int)GLEnum.Red, (int)GLEnum.Red];

    private readonly GL _gl;
    private readonly long _bytes;
    private bool _isReleased;

    public GpuTexture(GraphicsDevice device, Texture texture)
    {
        Device = device;
        _gl = device.GL;
        Id = _gl.GenTexture();
        _gl.BindTexture(Target, Id);
        var near = texture.IsSmooth ? TextureMagFilter.Linear : TextureMagFilter.Nearest;
        var far = texture.MipLevelCount > 1 ? TextureMinFilter.LinearMipmapNearest : (TextureMinFilter)near;
        _gl.TexParameter(Target, TextureParameterName.TextureMagFilter, (int)near);
        _gl.TexParameter(Target, TextureParameterName.TextureMinFilter, (int)far);
        _gl.TexParameter(Target, TextureParameterName.TextureLodBias, Sharpness);
        _gl.TexParameter(Target, TextureParameterName.TextureMaxLevel, texture.MipLevelCount - 1);
        var beyond = texture.IsRepeating ? TextureWrapMode.Repeat : TextureWrapMode.ClampToEdge;
        _gl.TexParameter(Target, TextureParameterName.TextureWrapS, (int)beyond);
        _gl.TexParameter(Target, TextureParameterName.TextureWrapT, (int)beyond);
        var (format, bytes) = texture switch
        {
            { HasWindowFormat: true } => (InternalFormat.Rgba, 4),
            { Opacity.Length: > 0 } => (InternalFormat.R8, 1),
            { Has16BitChannels: true } => (InternalFormat.Rgba16, 8),
            _ => (InternalFormat.Rgba8, 4),
        };
        if (format == InternalFormat.R8)
            _gl.TexParameter(Target, TextureParameterName.TextureSwizzleRgba, OnlyOpacity);

        var (layout, layoutOfPixel) = texture.HasWindowFormat
            ? (PixelFormat.Bgra, PixelType.UnsignedInt8888Rev)
            : (PixelFormat.Rgba, PixelType.UnsignedByte);
        for (var level = 0; level < texture.MipLevelCount; level++)
        {
            var (width, height) = ((uint)Math.Max(1, texture.Width >> level), (uint)Math.Max(1, texture.Height >> level));
            _gl.TexImage3D(
                Target,
                level,
                format,
                width,
                height,
                (uint)texture.Layers,
                0,
                layout,
                layoutOfPixel,
                null);
            _bytes += (long)width * height * texture.Layers * bytes;
        }
        device.CountTexture(_bytes);
    }

    ~GpuTexture() => Release();

    public GraphicsDevice Device { get; }

    public uint Id { get; }

    /// <summary>Frees the memory at the start of the next frame. May be called from any thread.</summary>
    public void Release()
    {
        if (_isReleased)
            return;
        _isReleased = true;
        Device.DeleteTextureLater(Id);
        Device.CountTexture(-_bytes);
        GC.SuppressFinalize(this);
    }

    /// <summary>Uploads the changed part of the texture's pixels.</summary>
    public void Update(Texture texture)
    {
        if (texture.ChangedArea.IsEmpty || (texture.Pixels.IsEmpty && texture.Opacity.Length == 0))
            return;
        var area = texture.ChangedArea;
        var start = (area.Top * texture.Width) + area.Left;
        if (texture.Pixels.IsEmpty)
            Write<byte>(texture.Opacity.AsSpan(start), texture.Width, area, layer: 0, level: 0, PixelFormat.Red);
        else
            Write<uint>(texture.Pixels[start..], texture.Width, area, layer: 0, level: 0);
        if (texture.MipLevelCount > 1)
            _gl.GenerateMipmap(Target);
        texture.MarkUploaded();
    }

    /// <summary>
    /// Writes pixels into an area of one layer and mip level. <paramref name="rowLength"/> is the number of pixels from the start of one
    /// row to the next.
    /// </summary>
    public void Write<T>(ReadOnlySpan<T> pixels, int rowLength, PixelArea area, int layer, int level, PixelFormat format = PixelFormat.Rgba)
        where T : unmanaged
    {
        _gl.BindTexture(Target, Id);
        _gl.PixelStore(PixelStoreParameter.UnpackRowLength, rowLength);
        fixed (T* source = pixels)
        {
            _gl.TexSubImage3D(
                Target,
                level,
                area.Left,
                area.Top,
                layer,
                (uint)area.Width,
                (uint)area.Height,
                1,
                format,
                PixelType.UnsignedByte,
                source);
        }
        _gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
    }
}
