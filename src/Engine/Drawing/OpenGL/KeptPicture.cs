using Silk.NET.OpenGL;

namespace Harborside.Engine;

/// <summary>A picture as large as the window that stays from frame to frame, so that only what changes is drawn into it.</summary>
internal sealed class KeptPicture(GraphicsCard card)
{
    /// <summary>Its pixels, the lowest row first.</summary>
    public Texture Texture { get; private set; } = Texture.White;

    /// <summary>The framebuffer that draws into it.</summary>
    public uint Buffer { get; } = card.GL.GenFramebuffer();

    public void Resize(PixelArea window)
    {
        if (Texture.Width == window.Width && Texture.Height == window.Height)
            return;
        if (Texture != Texture.White)
            Texture.Dispose();
        Texture = new Texture(window.Width, window.Height, []) { IsSmooth = false };
        card.GL.BindFramebuffer(FramebufferTarget.Framebuffer, Buffer);
        card.GL.FramebufferTextureLayer(
            FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, card.Prepare(Texture).Id, 0, 0);
    }

    /// <summary>Brings it into the window.</summary>
    public void Show()
    {
        var (gl, width, height) = (card.GL, card.Window.Width, card.Window.Height);
        gl.Disable(EnableCap.ScissorTest);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, Buffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, GraphicsCard.WindowBuffer);
        gl.BlitFramebuffer(0, 0, width, height, 0, 0, width, height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        gl.Enable(EnableCap.ScissorTest);
    }
}
