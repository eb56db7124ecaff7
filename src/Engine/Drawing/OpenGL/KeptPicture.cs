using System.Numerics;
using Silk.NET.OpenGL;

namespace Harborside.Engine;

/// <summary>A picture as large as the window that stays from frame to frame, so that only what changes is drawn into it.</summary>
internal sealed class KeptPicture(GraphicsCard card)
{
    private readonly DrawList _copy = new();
    private Texture? _texture;

    /// <summary>The framebuffer that draws into it.</summary>
    public uint Buffer { get; } = card.GL.GenFramebuffer();

    public void Resize(PixelArea window)
    {
        if (_texture?.Width == window.Width && _texture.Height == window.Height)
            return;
        _texture?.Dispose();
        _texture = new Texture(window.Width, window.Height, []) { IsSmooth = false };
        card.GL.BindFramebuffer(FramebufferTarget.Framebuffer, Buffer);
        card.GL.FramebufferTextureLayer(
            FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, card.Prepare(_texture).Id, 0, 0);

        // The window has its first row at the bottom, textures at the top.
        _copy.Begin(frame: 0, pixelsPerUnit: 1);
        _copy.Add(default, _texture, Material.Plain, null,
        [
            new Vertex(new Vector2(-1, -1), new Vector2(0, 1), uint.MaxValue), new Vertex(new Vector2(-1, 1), new Vector2(0, 0), uint.MaxValue),
            new Vertex(new Vector2(1, 1), new Vector2(1, 0), uint.MaxValue), new Vertex(new Vector2(1, -1), new Vector2(1, 1), uint.MaxValue),
        ]);
        _copy.Finish();
    }

    /// <summary>Draws a part of it into another framebuffer.</summary>
    public void CopyTo(uint buffer, PixelArea part) => card.Draw(_copy, Matrix4x4.Identity, buffer, card.Window, part);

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
