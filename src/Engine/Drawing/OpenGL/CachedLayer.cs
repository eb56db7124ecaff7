using Silk.NET.OpenGL;

namespace Harborside.Engine;

/// <summary>
/// A cached layer: a framebuffer as large as the window, whose content is kept between frames, so that only changes are drawn into it.
/// </summary>
internal sealed class CachedLayer(GraphicsDevice device)
{
    /// <summary>The pixels of the layer, with the top row first.</summary>
    public Texture Texture { get; private set; } = Texture.White;

    /// <summary>The framebuffer that draws into it.</summary>
    public uint Framebuffer { get; } = device.GL.GenFramebuffer();

    /// <summary>Adapts the layer to the size of the window. Its content is lost if the size has changed.</summary>
    public void FitWindow()
    {
        var window = device.Window;
        if (Texture.Width == window.Width && Texture.Height == window.Height)
            return;
        Release();
        Texture = new Texture(window.Width, window.Height, []) { IsSmooth = false, HasWindowFormat = true };
        Attach(device.Prepare(Texture).Id);
    }

    /// <summary>Frees the layer's memory until the next call of <see cref="FitWindow"/>.</summary>
    public void Release()
    {
        if (Texture == Texture.White)
            return;
        // OpenGL keeps a deleted texture for as long as it is attached to a framebuffer.
        Attach(0);
        Texture.Dispose();
        Texture = Texture.White;
    }

    /// <summary>Copies the layer into the window.</summary>
    public void CopyToWindow()
    {
        var gl = device.GL;
        var width = device.Window.Width;
        var height = device.Window.Height;
        gl.Disable(EnableCap.ScissorTest);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, Framebuffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, GraphicsDevice.WindowBuffer);
        // The first row of the window is at the bottom.
        gl.BlitFramebuffer(0, 0, width, height, 0, height, width, 0, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        gl.Enable(EnableCap.ScissorTest);
    }

    private void Attach(uint texture)
    {
        device.GL.BindFramebuffer(FramebufferTarget.Framebuffer, Framebuffer);
        device.GL.FramebufferTextureLayer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, texture, 0, 0);
    }
}
