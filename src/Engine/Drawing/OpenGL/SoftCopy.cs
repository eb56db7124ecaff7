using Silk.NET.OpenGL;

namespace Harborside.Engine;

/// <summary>What lies behind a window, at an eighth of its size: drawn large again it is soft, as if out of focus.</summary>
internal sealed unsafe class SoftCopy(GraphicsCard card)
{
    private const TextureTarget Target = TextureTarget.Texture2DArray;

    private readonly GL _gl = card.GL;

    // Each halves the one before, so that every pixel counts.
    private readonly uint[] _textures = new uint[3];
    private readonly uint[] _buffers = [card.GL.GenFramebuffer(), card.GL.GenFramebuffer(), card.GL.GenFramebuffer()];
    private PixelArea _window;

    /// <summary>The texture that holds the copy.</summary>
    public uint Last => _textures[^1];

    /// <summary>The framebuffer of half the window's size, for what is drawn only to be seen in this way.</summary>
    public uint Half => _buffers[0];

    /// <summary>Makes room for a copy of the window as large as it is now.</summary>
    public void FitWindow()
    {
        if (_window == card.Window)
            return;
        _window = card.Window;
        _gl.DeleteTextures(_textures);
        _gl.GenTextures(_textures);
        for (var index = 0; index < _textures.Length; index++)
            MakeRoom(index);
    }

    /// <summary>Copies what a framebuffer as large as the window shows at the moment. It is bound afterwards.</summary>
    public void Take(uint framebuffer)
    {
        FitWindow();
        // Textures have their first row at the top, the window at the bottom.
        var source = framebuffer == GraphicsCard.WindowBuffer ? _window with { Top = _window.Bottom, Bottom = _window.Top } : _window;
        Halve(framebuffer, source, 0);
        Soften();
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
    }

    /// <summary>Makes the copy from what was drawn into its <see cref="Half"/>.</summary>
    public void Soften()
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

    private void MakeRoom(int index)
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
