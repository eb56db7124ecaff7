using Silk.NET.OpenGL;

namespace Harborside.Engine;

/// <summary>What the window shows at the moment, at an eighth of its size: drawn large again it is soft, as if out of focus.</summary>
internal sealed unsafe class SoftCopy(GL gl)
{
    private const TextureTarget Target = TextureTarget.Texture2DArray;
    private const ClearBufferMask Colours = ClearBufferMask.ColorBufferBit;

    // Each halves the one before, so that every pixel counts.
    private readonly uint[] _textures = new uint[3];
    private readonly uint _from = gl.GenFramebuffer();
    private readonly uint _to = gl.GenFramebuffer();
    private PixelArea _window;

    /// <summary>The texture that holds the copy that was taken last.</summary>
    public uint Last => _textures[^1];

    /// <summary>Makes the copy anew and returns the texture that holds it. The window is bound afterwards.</summary>
    public uint Take(PixelArea window, uint framebuffer)
    {
        if (_window != window)
            MakeRoom(window);
        gl.Disable(EnableCap.ScissorTest);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, framebuffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, _to);

        // Textures have their first row at the top, the window at the bottom.
        var source = framebuffer == GraphicsCard.WindowBuffer ? window with { Top = window.Bottom, Bottom = window.Top } : window;
        for (var index = 0; index < _textures.Length; index++)
        {
            var (width, height) = GetSize(window, index);
            Bind(FramebufferTarget.DrawFramebuffer, index);
            gl.BlitFramebuffer(
                source.Left, source.Top, source.Right, source.Bottom, 0, 0, width, height, Colours, BlitFramebufferFilter.Linear);
            gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _from);
            Bind(FramebufferTarget.ReadFramebuffer, index);
            source = new PixelArea(0, 0, width, height);
        }
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        gl.Enable(EnableCap.ScissorTest);
        return Last;
    }

    private static (int Width, int Height) GetSize(PixelArea window, int index) =>
        (Math.Max(1, window.Width >> (index + 1)), Math.Max(1, window.Height >> (index + 1)));

    private void Bind(FramebufferTarget target, int index) =>
        gl.FramebufferTextureLayer(target, FramebufferAttachment.ColorAttachment0, _textures[index], 0, 0);

    private void MakeRoom(PixelArea window)
    {
        _window = window;
        gl.DeleteTextures(_textures);
        gl.GenTextures(_textures);
        for (var index = 0; index < _textures.Length; index++)
        {
            var (width, height) = GetSize(window, index);
            gl.BindTexture(Target, _textures[index]);
            gl.TexImage3D(Target, 0, InternalFormat.Rgba8, (uint)width, (uint)height, 1, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
            gl.TexParameter(Target, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear);
            gl.TexParameter(Target, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
            gl.TexParameter(Target, TextureParameterName.TextureWrapS, (int)TextureWrapMode.ClampToEdge);
            gl.TexParameter(Target, TextureParameterName.TextureWrapT, (int)TextureWrapMode.ClampToEdge);
        }
    }
}
