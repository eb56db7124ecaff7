using System.Collections.Concurrent;
using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Harborside.Engine;

/// <summary>Draws finished lists with OpenGL. Only used on the thread that opened the window.</summary>
internal sealed unsafe class GraphicsDevice
{
    /// <summary>The framebuffer of the window itself.</summary>
    public const uint WindowBuffer = 0;

    // In nanoseconds.
    private const ulong MaxWait = 1_000_000_000;

    // Parts of their names, as OpenGL reports them.
    private static readonly string[] SoftwareRenderers = ["llvmpipe", "softpipe", "SWR", "SwiftShader", "Microsoft Basic Render", "Software"];

    // The first row of a texture is at the top, that of the window at the bottom.
    private static readonly Matrix4x4 UpsideDown = Matrix4x4.CreateScale(1, -1, 1);

    private readonly Dictionary<(Shader Shader, bool IsShaped), ShaderProgram> _programs = [];
    private readonly ConcurrentQueue<uint> _unusedTextures = new();
    private readonly uint _framebuffer;

    // What the window showed behind the graphics that fade together; null while nothing fades.
    private Texture? _behind;
    private bool _usesBehind;
    private nint _lastFrame;
    private long _busyTicks;
    private long _textureBytes;

    public GraphicsDevice(GL gl)
    {
        GL = gl;
        Pictures = new PictureCache(this);
        _framebuffer = gl.GenFramebuffer();
        Backdrop = new BackdropBlur(this);
        CachedLayers = [new CachedLayer(this), new CachedLayer(this), new CachedLayer(this)];
        CanCopyWithinTexture = gl.IsExtensionPresent("GL_ARB_copy_image");
        var name = gl.GetStringS(StringName.Renderer);
        HasGpu = !Array.Exists(SoftwareRenderers, part => name.Contains(part, StringComparison.OrdinalIgnoreCase));
        gl.BindVertexArray(gl.GenVertexArray());
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, gl.GenBuffer());
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, gl.GenBuffer());
        DescribeVertex(0, 3, VertexAttribPointerType.Float, 0);
        DescribeVertex(1, 2, VertexAttribPointerType.Float, 12);
        DescribeVertex(2, 4, VertexAttribPointerType.UnsignedByte, 20);
        DescribeVertex(3, 1, VertexAttribPointerType.Float, 24);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        gl.Enable(EnableCap.ScissorTest);
    }

    public GL GL { get; }

    public PictureCache Pictures { get; }

    /// <summary>Whether a GPU draws the pixels, not a software renderer. Tests set it to try both.</summary>
    public bool HasGpu { get; set; }

    /// <summary>
    /// Whether OpenGL can copy pictures within a texture. On a Mac, it can only copy them from one to another. Tests set it to try both.
    /// </summary>
    public bool CanCopyWithinTexture { get; set; }

    public PixelArea Window { get; private set; }

    /// <summary>The framebuffer that contains the whole frame: that of the window, or that of the <see cref="Screen"/>.</summary>
    public uint FrameBuffer { get; set; }

    /// <summary>The blurred backdrop behind popups.</summary>
    public BackdropBlur Backdrop { get; }

    /// <summary>Whether the blurred backdrop stays as it is, instead of being updated in each frame.</summary>
    public bool KeepsBackdrop { get; set; }

    /// <summary>The cached layers: the ground; the same with the town; the same with weather, icons and HUD. Unused with a GPU.</summary>
    public CachedLayer[] CachedLayers { get; }

    /// <summary>The last cached layer, which contains everything that the window shows.</summary>
    public CachedLayer Screen => CachedLayers[^1];

    /// <summary>Whether anything has been drawn yet.</summary>
    public bool HasDrawn { get; private set; }

    /// <summary>The time that the main thread has spent in OpenGL calls since the start.</summary>
    public TimeSpan TimeInOpenGL => Stopwatch.GetElapsedTime(0, _busyTicks);

    /// <summary>The memory of all textures in bytes, with their mip levels.</summary>
    public long TextureBytes => _textureBytes;

    public void CountTexture(long bytes) => Interlocked.Add(ref _textureBytes, bytes);

    public void DeleteTextureLater(uint texture) => _unusedTextures.Enqueue(texture);

    /// <summary>Frees unused textures and uploads new pictures.</summary>
    public void BeginFrame(Vector2 size, long frame)
    {
        var start = Stopwatch.GetTimestamp();
        Pictures.Update(frame);
        if (!_usesBehind)
        {
            _behind?.Dispose();
            _behind = null;
        }
        _usesBehind = false;
        FreeTextures();
        Window = new PixelArea(0, 0, (int)size.X, (int)size.Y);
        _busyTicks += Stopwatch.GetTimestamp() - start;
    }

    /// <summary>Copies the last cached layer into the window, if this frame was drawn there.</summary>
    public void CopyToWindow()
    {
        if (FrameBuffer != WindowBuffer)
            Screen.CopyToWindow();
    }

    /// <summary>
    /// Waits until the GPU has finished the previous frame. Otherwise, a slow GPU would queue more and more frames, which take memory and
    /// delay everything that the player sees.
    /// </summary>
    public void EndFrame()
    {
        var start = Stopwatch.GetTimestamp();
        var frame = GL.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None);
        if (_lastFrame != 0)
        {
            GL.ClientWaitSync(_lastFrame, SyncObjectMask.Bit, MaxWait);
            GL.DeleteSync(_lastFrame);
        }
        _lastFrame = frame;
        _busyTicks += Stopwatch.GetTimestamp() - start;
    }

    /// <summary>Draws a list into the window or a cached layer.</summary>
    public void Draw(DrawList list, in Matrix4x4 view, PixelArea viewport, uint buffer)
    {
        var start = Stopwatch.GetTimestamp();
        GL.BindFramebuffer(FramebufferTarget.Framebuffer, buffer);
        Draw(list, buffer == WindowBuffer ? view : view * UpsideDown, ToBufferArea(viewport, buffer));
        _busyTicks += Stopwatch.GetTimestamp() - start;
    }

    public void Clear(uint buffer, PixelArea part, Colour colour)
    {
        GL.BindFramebuffer(FramebufferTarget.Framebuffer, buffer);
        Clear(ToBufferArea(part, buffer), colour);
    }

    /// <summary>Uploads the latest pixels of a texture, and returns its GPU memory.</summary>
    public GpuTexture Prepare(Texture texture)
    {
        if (texture.GpuTexture?.Device != this)
        {
            texture.GpuTexture = new GpuTexture(this, texture);
            texture.ChangedArea = new PixelArea(0, 0, texture.Width, texture.Height);
        }
        texture.GpuTexture.Update(texture);
        return texture.GpuTexture;
    }

    /// <summary>Uploads all textures and compiles all shaders of a list, before it is drawn.</summary>
    public void Prepare(DrawList list)
    {
        foreach (var batch in list.Batches)
        {
            foreach (var (_, texture) in batch.Key.Material.Textures)
                Prepare(texture);
            Prepare(batch.Key.Texture);
            if (!_programs.ContainsKey(GetProgramKey(batch.Key)))
                CompileProgram(batch.Key);
        }
    }

    /// <summary>Frees the memory of the shader compiler. The next compilation takes a little longer.</summary>
    public void ReleaseCompiler()
    {
        if (GL.IsExtensionPresent("GL_ARB_ES2_compatibility"))
            GL.ReleaseShaderCompiler();
    }

    /// <summary>Copies parts of a texture atlas, with their mip levels, to other positions in the same or another atlas.</summary>
    public void Copy(Texture from, Texture to, IEnumerable<(AtlasPacker.AtlasRegion From, AtlasPacker.AtlasRegion To)> parts)
    {
        if (from == to && !CanCopyWithinTexture)
        {
            foreach (var (old, place) in parts)
                CopyInTwoSteps(from, old, place);
            return;
        }
        var (source, target) = (Prepare(from), Prepare(to));
        GL.BindFramebuffer(FramebufferTarget.Framebuffer, _framebuffer);
        GL.BindTexture(TextureTarget.Texture2DArray, target.Id);
        foreach (var (old, place) in parts)
        {
            for (var level = 0; level < from.MipLevelCount; level++)
                Copy(source.Id, old, target.Id, place, level);
        }
    }

    /// <summary>Reads the pixels of the window, with the top row first.</summary>
    public Texture Read(int width, int height)
    {
        GL.BindFramebuffer(FramebufferTarget.Framebuffer, FrameBuffer);
        var pixels = new uint[width * height];
        fixed (uint* target = pixels)
            GL.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, target);
        if (FrameBuffer == WindowBuffer)
        {
            for (var row = 0; row < height / 2; row++)
                Swap(pixels.AsSpan(row * width, width), pixels.AsSpan((height - 1 - row) * width, width));
        }
        foreach (ref var pixel in pixels.AsSpan())
            pixel |= 0xFF000000;
        return new Texture(width, height, pixels);
    }

    private static void Swap(Span<uint> a, Span<uint> b)
    {
        for (var index = 0; index < a.Length; index++)
            (a[index], b[index]) = (b[index], a[index]);
    }

    private static PixelArea FindClip(Rect area, in Matrix4x4 view, PixelArea viewport)
    {
        var one = Project(area.Min, view);
        var other = Project(area.Max, view);
        var size = new Vector2(viewport.Width, viewport.Height);
        var min = Vector2.Clamp(Vector2.Min(one, other), Vector2.Zero, Vector2.One) * size;
        var max = Vector2.Clamp(Vector2.Max(one, other), Vector2.Zero, Vector2.One) * size;
        return new PixelArea(
            viewport.Left + (int)MathF.Round(min.X),
            viewport.Top + (int)MathF.Round(min.Y),
            viewport.Left + (int)MathF.Round(max.X),
            viewport.Top + (int)MathF.Round(max.Y));
    }

    private static (Shader Shader, bool IsShaped) GetProgramKey(in BatchKey key) => (key.Material.Shader, key.Clip is { IsShaped: true });

    private static Vector2 Project(Vector2 point, in Matrix4x4 view)
    {
        var projected = Vector4.Transform(new Vector4(point, 0, 1), view);
        return (new Vector2(projected.X, projected.Y) / projected.W / 2) + new Vector2(0.5f);
    }

    // Draws a triangle that covers no pixel, because drivers finish compiling only when a program is first used.
    private void CompileProgram(in BatchKey key)
    {
        GL.BindFramebuffer(FramebufferTarget.Framebuffer, WindowBuffer);
        GL.BufferData<Vertex>(BufferTargetARB.ArrayBuffer, [default], BufferUsageARB.StreamDraw);
        GL.BufferData<uint>(BufferTargetARB.ElementArrayBuffer, [0, 0, 0], BufferUsageARB.StreamDraw);
        Draw(new DrawList.Batch(key, FirstIndex: 0, IndexCount: 3), Matrix4x4.Identity, viewport: default);
    }

    private void FreeTextures()
    {
        while (_unusedTextures.TryDequeue(out var texture))
            GL.DeleteTexture(texture);
    }

    private void DescribeVertex(uint place, int count, VertexAttribPointerType type, int offset)
    {
        GL.EnableVertexAttribArray(place);
        var isNormalized = type is VertexAttribPointerType.UnsignedByte;
        GL.VertexAttribPointer(place, count, type, isNormalized, (uint)Marshal.SizeOf<Vertex>(), (void*)offset);
    }

    // Copies a picture to another texture and back.
    private void CopyInTwoSteps(Texture atlas, AtlasPacker.AtlasRegion from, AtlasPacker.AtlasRegion to)
    {
        using var between = new Texture(from.Width, from.Height, []) { MipLevelCount = atlas.MipLevelCount };
        var whole = new AtlasPacker.AtlasRegion(page: 0, left: 0, top: 0, from.Width, from.Height);
        Copy(atlas, between, [(from, whole)]);
        Copy(between, atlas, [(whole, to)]);
    }

    private void Copy(uint source, AtlasPacker.AtlasRegion from, uint target, AtlasPacker.AtlasRegion to, int level)
    {
        const CopyImageSubDataTarget pages = CopyImageSubDataTarget.Texture2DArray;
        var left = from.Left >> level;
        var top = from.Top >> level;
        var newLeft = to.Left >> level;
        var newTop = to.Top >> level;
        var (width, height) = ((uint)(from.Width >> level), (uint)(from.Height >> level));
        if (CanCopyWithinTexture)
        {
            GL.CopyImageSubData(source, pages, level, left, top, from.Page, target, pages, level, newLeft, newTop, to.Page, width, height, 1);
            return;
        }
        GL.FramebufferTextureLayer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, source, level, from.Page);
        GL.CopyTexSubImage3D(TextureTarget.Texture2DArray, level, newLeft, newTop, to.Page, left, top, width, height);
    }

    private void Clear(PixelArea area, Colour colour)
    {
        Scissor(area);
        GL.ClearColor(colour.R * colour.A, colour.G * colour.A, colour.B * colour.A, colour.A);
        GL.Clear(ClearBufferMask.ColorBufferBit);
    }

    private void Scissor(PixelArea area) => GL.Scissor(area.Left, area.Top, (uint)Math.Max(0, area.Width), (uint)Math.Max(0, area.Height));

    private void Draw(DrawList list, in Matrix4x4 view, PixelArea viewport)
    {
        GL.Viewport(viewport.Left, viewport.Top, (uint)viewport.Width, (uint)viewport.Height);
        if (list.Batches.Count == 0)
            return;
        HasDrawn = true;
        GL.BufferData(BufferTargetARB.ArrayBuffer, list.Vertices, BufferUsageARB.StreamDraw);
        GL.BufferData(BufferTargetARB.ElementArrayBuffer, list.Indices, BufferUsageARB.StreamDraw);
        for (var index = 0; index < list.Batches.Count; index++)
            Draw(list.Batches[index], view, viewport);
    }

    private void Draw(in DrawList.Batch batch, in Matrix4x4 view, PixelArea viewport)
    {
        var key = batch.Key;
        if (key.Material == Material.KeepsBehind)
        {
            KeepBehind(FindClip(key.Clip!.Area, view, viewport));
            return;
        }
        var programKey = GetProgramKey(key);
        if (!_programs.TryGetValue(programKey, out var program))
            _programs[programKey] = program = new ShaderProgram(GL, programKey.Shader, programKey.IsShaped);
        program.Use(view);
        foreach (var (name, value) in key.Material.Numbers)
            program.Set(name, value);
        var unit = 0;
        foreach (var (name, texture) in key.Material.Textures)
            BindTexture(program, name, texture, ++unit);
        BindTexture(program, "picture", key.Texture, 0);

        Scissor(key.Clip == null ? viewport : FindClip(key.Clip.Area, view, viewport));
        if (programKey.IsShaped)
        {
            program.Set("clipArea", new Vector4(key.Clip!.Shape.Centre, key.Clip.Shape.Width / 2, key.Clip.Shape.Height / 2));
            program.Set("clipRadius", new Vector4(key.Clip.Radius));
            program.Set("clipFade", new Vector4(key.Clip.Fade, 0, 0));
        }
        GL.DrawElements(
            PrimitiveType.Triangles, (uint)batch.IndexCount, DrawElementsType.UnsignedInt, (void*)(batch.FirstIndex * sizeof(uint)));
    }

    // Converts a part of the window to the coordinates of a framebuffer.
    private PixelArea ToBufferArea(PixelArea part, uint buffer)
    {
        if (buffer == WindowBuffer)
            return part;
        var place = part with { Top = Window.Height - part.Bottom, Bottom = Window.Height - part.Top };
        return buffer == Backdrop.HalfSizeBuffer ? new PixelArea(place.Left / 2, place.Top / 2, place.Right / 2, place.Bottom / 2) : place;
    }

    private void KeepBehind(PixelArea area)
    {
        _usesBehind = true;
        if (_behind?.Width != Window.Width || _behind.Height != Window.Height)
        {
            _behind?.Dispose();
            _behind = new Texture(Window.Width, Window.Height, []) { IsSmooth = false, HasWindowFormat = true };
        }
        GL.BindTexture(TextureTarget.Texture2DArray, Prepare(_behind).Id);
        GL.CopyTexSubImage3D(
            TextureTarget.Texture2DArray, 0, area.Left, area.Top, 0, area.Left, area.Top, (uint)area.Width, (uint)area.Height);
    }

    private uint GetBackdrop()
    {
        if (!KeepsBackdrop)
            Backdrop.Capture(FrameBuffer);
        return Backdrop.BlurredTexture;
    }

    private void BindTexture(ShaderProgram program, string name, Texture texture, int unit)
    {
        // Nothing is kept yet if the program is only being compiled.
        if (texture == Texture.Behind)
            texture = _behind ?? texture;
        GL.ActiveTexture(TextureUnit.Texture0 + unit);
        GL.BindTexture(TextureTarget.Texture2DArray, texture == Texture.BlurredBackdrop ? GetBackdrop() : Prepare(texture).Id);
        program.SetTexture(name, unit);
    }
}
