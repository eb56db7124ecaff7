using Silk.NET.OpenGL;

namespace Harborside.Engine;

/// <summary>
/// The blurred backdrop behind popups: a copy of the window at an eighth of its size, which looks blurred when it is enlarged.
/// </summary>
internal sealed unsafe class BackdropBlur(GraphicsDevice device)
{
    private const TextureTarget Target = TextureTarget.Texture2DArray;

    private readonly GL _gl = device.GL;

    // Each is half as large as the one before, so that every pixel of the window counts.
    private readonly uint[] _textures = new uint[3];
    private readonly uint[] _buffers = [device.GL.GenFramebuffer(), device.GL.GenFramebuffer(), device.GL.GenFramebuffer()];
    private PixelArea _window;

    /// <summary>The texture with the blurred copy.</summary>
    public uint BlurredTexture => _textures[^1];

    /// <summary>A framebuffer of half the window's size. What is only seen blurred can be drawn directly into it.</summary>
    public uint HalfSizeBuffer => _buffers[0];

    /// <summary>Creates new textures if the size of the window has changed.</summary>
    public void FitWindow()
    {
        if (_window == device.Window)
            return;
        _window = device.Window;
        _gl.DeleteTextures(_textures);
        _gl.GenTextures(_textures);
        for (var index = 0; index < _textures.Length; index++)
            CreateTexture(index);
    }

    /// <summary>Blurs the present content of a framebuffer that is as large as the window. This framebuffer is bound afterwards.</summary>
    public void Capture(uint framebuffer)
    {
        FitWindow();
        // The first row of a texture is at the top, that of the window at the bottom.
        var source = framebuffer == GraphicsDevice.WindowBuffer ? _window with { Top = _window.Bottom, Bottom = _window.Top } : _window;
        Halve(framebuffer, source, 0);
        Blur();
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
    }

    /// <summary>Blurs what was drawn into <see cref="HalfSizeBuffer"/>.</summary>
    public void Blur()
    {
        for (var index = 1; index < _buffers.Length; index++)
            Halve(_buffers[index - 1], GetArea(index - 1), index);
    }

    private PixelArea GetArea(int index) => new(0, 0, Math.Max(1, _window.Width >> (index + 1)), Math.Max(1, _window.Height >> (index + 1)));

    private void Halve(uint framebuffer, PixelArea source, int index)
    {
        var target = GetArea(index);
        _gl.Disable(EnableCap.ScissorTest);
        _gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, framebuffer);
        _gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, _buffers[index]);
        _gl.BlitFramebuffer(
            source.Left,
            source.Top,
            source.Right,
            source.Bottom,
            target.Left,
            target.Top,
            target.Right,
            target.Bottom,
            ClearBufferMask.ColorBufferBit,
            BlitFramebufferFilter.Linear);
        _gl.Enable(EnableCap.ScissorTest);
    }

    private void CreateTexture(int index)
    {
        var area = GetArea(index);
        _gl.BindTexture(Target, _textures[index]);
        _gl.TexImage3D(
            Target, 0, InternalFormat.Rgba8, (uint)area.Width, (uint)area.Height, 1, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        _gl.TexParameter(Target, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear);
        _gl.TexParameter(Target, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        _gl.TexParameter(Target, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
        _gl.TexParameter(Target, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, _buffers[index]);
        _gl.FramebufferTextureLayer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, _textures[index], 0, 0);
    }
}
