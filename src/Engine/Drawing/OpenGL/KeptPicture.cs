using Silk.NET.OpenGL;

namespace Harborside.Engine;

/// <summary>A picture as large as the window that stays from frame to frame, so that only what changes is drawn into it.</summary>
internal sealed class KeptPicture(GraphicsCard card)
{
    /// <summary>Its pixels, the highest row first like those of other textures.</summary>
    public Texture Texture { get; private set; } = Texture.White;

    /// <summary>The framebuffer that draws into it.</summary>
    public uint Buffer { get; } = card.GL.GenFramebuffer();

    /// <summary>Makes it as large as the window. What it showed before is gone when that changed.</summary>
    public void FitWindow()
    {
        var window = card.Window;
        if (Texture.Width == window.Width && Texture.Height == window.Height)
            return;
        Release();
        Texture = new Texture(window.Width, window.Height, []) { IsSmooth = false, IsLikeWindow = true };
        Attach(card.Prepare(Texture).Id);
    }

    /// <summary>Gives its memory back until it is made again.</summary>
    public void Release()
    {
        if (Texture == Texture.White)
            return;
        // What is attached stays, however often it is deleted.
        Attach(0);
        Texture.Dispose();
        Texture = Texture.White;
    }

    /// <summary>Brings it into the window.</summary>
    public void Show()
    {
        var (gl, width, height) = (card.GL, card.Window.Width, card.Window.Height);
        gl.Disable(EnableCap.ScissorTest);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, Buffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, GraphicsCard.WindowBuffer);
        // The window has its lowest row first.
        gl.BlitFramebuffer(0, 0, width, height, 0, height, width, 0, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        gl.Enable(EnableCap.ScissorTest);
    }

    private void Attach(uint texture)
    {
        card.GL.BindFramebuffer(FramebufferTarget.Framebuffer, Buffer);
        card.GL.FramebufferTextureLayer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, texture, 0, 0);
    }
}
