using Silk.NET.OpenGL;

namespace Harborside.Engine;

/// <summary>A copy of what the window shows when only that is drawn which stays the same from frame to frame.</summary>
internal sealed class KeptPicture(GL gl)
{
    private readonly uint _framebuffer = gl.GenFramebuffer();
    private uint _pixels;
    private PixelArea _window;

    /// <summary>Keeps what the window shows now.</summary>
    public void Take(PixelArea window)
    {
        if (_window != window)
            MakeRoom(window);
        Copy(from: 0, to: _framebuffer);
    }

    /// <summary>Shows it again.</summary>
    public void Show() => Copy(from: _framebuffer, to: 0);

    private void MakeRoom(PixelArea window)
    {
        _window = window;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, _framebuffer);
        gl.DeleteRenderbuffer(_pixels);
        _pixels = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, _pixels);
        gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, InternalFormat.Rgba8, (uint)window.Width, (uint)window.Height);
        gl.FramebufferRenderbuffer(
            FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, RenderbufferTarget.Renderbuffer, _pixels);
    }

    // The window is bound afterwards.
    private void Copy(uint from, uint to)
    {
        var (width, height) = (_window.Width, _window.Height);
        gl.Disable(EnableCap.ScissorTest);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.Enable(EnableCap.ScissorTest);
    }
}
