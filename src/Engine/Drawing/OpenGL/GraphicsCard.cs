using System.Collections.Concurrent;
using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Harborside.Engine;

/// <summary>Draws finished lists with OpenGL. Everything here happens on the thread that opened the window.</summary>
internal sealed unsafe class GraphicsCard
{
    /// <summary>The framebuffer of the window itself.</summary>
    public const uint WindowBuffer = 0;

    // In nanoseconds.
    private const ulong LongestWait = 1_000_000_000;

    // Textures have their first row at the top, the window at the bottom.
    private static readonly Matrix4x4 UpsideDown = Matrix4x4.CreateScale(1, -1, 1);

    private readonly Dictionary<(Shader Shader, bool IsShaped), CardProgram> _programs = [];
    private readonly ConcurrentQueue<uint> _forgotten = new();
    private readonly uint _framebuffer;

    private nint _lastFrame;
    private long _busy;
    private long _textureBytes;

    public GraphicsCard(GL gl)
    {
        GL = gl;
        Pictures = new PictureStore(this);
        _framebuffer = gl.GenFramebuffer();
        Behind = new SoftCopy(this);
        Storeys = [new KeptPicture(this), new KeptPicture(this), new KeptPicture(this)];
        CopiesWithinPages = gl.IsExtensionPresent("GL_ARB_copy_image");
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

    public PictureStore Pictures { get; }

    /// <summary>Whether it copies pictures as they are, also to another place on their page. Others draw them for that, from page to page.</summary>
    public bool CopiesWithinPages { get; }

    public PixelArea Window { get; private set; }

    /// <summary>The framebuffer with all that is seen in this frame: the window's own one or that of the <see cref="Screen"/>.</summary>
    public uint ShownBuffer { get; set; }

    /// <summary>What lies behind a window.</summary>
    public SoftCopy Behind { get; }

    /// <summary>Whether that is seen as it was last drawn there.</summary>
    public bool KeepsWhatIsBehind { get; set; }

    /// <summary>The ground, the town upon it, and that with weather and HUD.</summary>
    public KeptPicture[] Storeys { get; }

    /// <summary>All that the window shows.</summary>
    public KeptPicture Screen => Storeys[^1];

    /// <summary>Whether there was anything to see yet.</summary>
    public bool HasDrawn { get; private set; }

    /// <summary>How long the main thread has been inside OpenGL since the start.</summary>
    public TimeSpan Busy => Stopwatch.GetElapsedTime(0, _busy);

    /// <summary>The memory that textures take, with their smaller copies.</summary>
    public long TextureBytes => _textureBytes;

    public void CountTexture(long bytes) => Interlocked.Add(ref _textureBytes, bytes);

    public void Forget(uint texture) => _forgotten.Enqueue(texture);

    /// <summary>Frees what nobody needs any more and takes in new pictures.</summary>
    public void BeginFrame(Vector2 size, long frame)
    {
        var start = Stopwatch.GetTimestamp();
        Pictures.Update(frame);
        FreeTextures();
        Window = new PixelArea(0, 0, (int)size.X, (int)size.Y);
        _busy += Stopwatch.GetTimestamp() - start;
    }

    /// <summary>Sees that all that was drawn is in the window.</summary>
    public void FillWindow()
    {
        if (ShownBuffer != WindowBuffer)
            Screen.Show();
    }

    /// <summary>
    /// Waits for the frame before this one. A slow card would queue up more and more of them, each with all its triangles, and show
    /// late what the player does.
    /// </summary>
    public void EndFrame()
    {
        var start = Stopwatch.GetTimestamp();
        var frame = GL.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None);
        if (_lastFrame != 0)
        {
            GL.ClientWaitSync(_lastFrame, SyncObjectMask.Bit, LongestWait);
            GL.DeleteSync(_lastFrame);
        }
        _lastFrame = frame;
        _busy += Stopwatch.GetTimestamp() - start;
    }

    /// <summary>Draws a list into a texture.</summary>
    public void Draw(DrawList list, in Sight sight, Texture target)
    {
        var start = Stopwatch.GetTimestamp();
        BindTarget(target);
        if (sight.Background is { } background)
            Clear(sight.Viewport, background);
        Draw(list, sight.View * UpsideDown, sight.Viewport);
        _busy += Stopwatch.GetTimestamp() - start;
    }

    /// <summary>Draws a list into the window or a kept picture.</summary>
    public void Draw(DrawList list, in Matrix4x4 view, PixelArea viewport, uint buffer)
    {
        var start = Stopwatch.GetTimestamp();
        GL.BindFramebuffer(FramebufferTarget.Framebuffer, buffer);
        Draw(list, buffer == WindowBuffer ? view : view * UpsideDown, FindPlace(viewport, buffer));
        _busy += Stopwatch.GetTimestamp() - start;
    }

    public void Clear(uint buffer, PixelArea part, Colour colour)
    {
        GL.BindFramebuffer(FramebufferTarget.Framebuffer, buffer);
        Clear(FindPlace(part, buffer), colour);
    }

    /// <summary>The texture's memory on this card, with all its latest pixels.</summary>
    public CardTexture Prepare(Texture texture)
    {
        if (texture.OnCard?.Card != this)
        {
            texture.OnCard = new CardTexture(this, texture);
            texture.ChangedArea = new PixelArea(0, 0, texture.Width, texture.Height);
        }
        texture.OnCard.Update(texture);
        return texture.OnCard;
    }

    /// <summary>Brings all textures and shaders of a list to the card, before it is drawn.</summary>
    public void Prepare(DrawList list)
    {
        foreach (var batch in list.Batches)
        {
            foreach (var (_, texture) in batch.Look.Material.Textures)
                Prepare(texture);
            Prepare(batch.Look.Texture);
            if (!_programs.ContainsKey(GetProgramKey(batch.Look)))
                CompileProgram(batch.Look);
        }
    }

    /// <summary>Frees what compiling shaders needed. The next one takes a little longer.</summary>
    public void ReleaseCompiler()
    {
        if (GL.IsExtensionPresent("GL_ARB_ES2_compatibility"))
            GL.ReleaseShaderCompiler();
    }

    /// <summary>Copies parts of pages, with their smaller copies, to other places on the pages of another texture.</summary>
    public void Copy(Texture from, Texture to, IEnumerable<(PagePacker.Piece From, PagePacker.Piece To)> parts)
    {
        var (source, target) = (Prepare(from), Prepare(to));
        GL.BindFramebuffer(FramebufferTarget.Framebuffer, _framebuffer);
        GL.BindTexture(TextureTarget.Texture2DArray, target.Id);
        foreach (var (old, place) in parts)
        {
            for (var level = 0; level < from.Levels; level++)
                Copy(source.Id, old, target.Id, place, level);
        }
    }

    /// <summary>What the window or a texture shows now, the top row first.</summary>
    public Texture Read(Texture? source, int width, int height)
    {
        if (source == null)
            GL.BindFramebuffer(FramebufferTarget.Framebuffer, ShownBuffer);
        else
            BindTarget(source);
        var pixels = new uint[width * height];
        fixed (uint* target = pixels)
            GL.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, target);
        if (source == null && ShownBuffer == WindowBuffer)
        {
            for (var row = 0; row < height / 2; row++)
                Swap(pixels.AsSpan(row * width, width), pixels.AsSpan((height - 1 - row) * width, width));
        }
        if (source == null)
        {
            foreach (ref var pixel in pixels.AsSpan())
                pixel |= 0xFF000000;
        }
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

    private static (Shader Shader, bool IsShaped) GetProgramKey(in Look look) => (look.Material.Shader, look.Clip is { IsShaped: true });

    private static Vector2 Project(Vector2 point, in Matrix4x4 view)
    {
        var projected = Vector4.Transform(new Vector4(point, 0, 1), view);
        return (new Vector2(projected.X, projected.Y) / projected.W / 2) + new Vector2(0.5f);
    }

    // Drivers finish compiling when something is first drawn, even if it covers no pixel.
    private void CompileProgram(in Look look)
    {
        GL.BindFramebuffer(FramebufferTarget.Framebuffer, WindowBuffer);
        GL.BufferData<Vertex>(BufferTargetARB.ArrayBuffer, [default], BufferUsageARB.StreamDraw);
        GL.BufferData<uint>(BufferTargetARB.ElementArrayBuffer, [0, 0, 0], BufferUsageARB.StreamDraw);
        Draw(new DrawList.Batch(look, FirstIndex: 0, IndexCount: 3), Matrix4x4.Identity, viewport: default);
    }

    private void FreeTextures()
    {
        while (_forgotten.TryDequeue(out var texture))
            GL.DeleteTexture(texture);
    }

    private void DescribeVertex(uint place, int count, VertexAttribPointerType type, int offset)
    {
        GL.EnableVertexAttribArray(place);
        var isShare = type is VertexAttribPointerType.UnsignedByte;
        GL.VertexAttribPointer(place, count, type, isShare, (uint)Marshal.SizeOf<Vertex>(), (void*)offset);
    }

    private void Copy(uint source, PagePacker.Piece from, uint target, PagePacker.Piece to, int level)
    {
        const CopyImageSubDataTarget pages = CopyImageSubDataTarget.Texture2DArray;
        var (left, top, newLeft, newTop) = (from.Left >> level, from.Top >> level, to.Left >> level, to.Top >> level);
        var (width, height) = ((uint)(from.Width >> level), (uint)(from.Height >> level));
        if (CopiesWithinPages)
        {
            GL.CopyImageSubData(source, pages, level, left, top, from.Page, target, pages, level, newLeft, newTop, to.Page, width, height, 1);
            return;
        }
        GL.FramebufferTextureLayer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, source, level, from.Page);
        GL.CopyTexSubImage3D(TextureTarget.Texture2DArray, level, newLeft, newTop, to.Page, left, top, width, height);
    }

    private void BindTarget(Texture target)
    {
        GL.BindFramebuffer(FramebufferTarget.Framebuffer, _framebuffer);
        GL.FramebufferTextureLayer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, Prepare(target).Id, 0, 0);
        target.Version++;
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
        var look = batch.Look;
        var key = GetProgramKey(look);
        if (!_programs.TryGetValue(key, out var program))
            _programs[key] = program = new CardProgram(GL, key.Shader, key.IsShaped);
        program.Use(view);
        foreach (var (name, value) in look.Material.Numbers)
            program.Set(name, value);
        var unit = 0;
        foreach (var (name, texture) in look.Material.Textures)
            BindTexture(program, name, texture, ++unit);
        BindTexture(program, "picture", look.Texture, 0);

        Scissor(look.Clip == null ? viewport : FindClip(look.Clip.Area, view, viewport));
        if (key.IsShaped)
        {
            program.Set("clipArea", new Vector4(look.Clip!.Area.Centre, look.Clip.Area.Width / 2, look.Clip.Area.Height / 2));
            program.Set("clipRadius", new Vector4(look.Clip.Radius));
            program.Set("clipFade", new Vector4(look.Clip.Fade, 0, 0));
        }
        GL.DrawElements(
            PrimitiveType.Triangles, (uint)batch.IndexCount, DrawElementsType.UnsignedInt, (void*)(batch.FirstIndex * sizeof(uint)));
    }

    // Where a part of the window lies in what is drawn into.
    private PixelArea FindPlace(PixelArea part, uint buffer)
    {
        if (buffer == WindowBuffer)
            return part;
        var place = part with { Top = Window.Height - part.Bottom, Bottom = Window.Height - part.Top };
        return buffer == Behind.Half ? new PixelArea(place.Left / 2, place.Top / 2, place.Right / 2, place.Bottom / 2) : place;
    }

    private uint GetSoftCopy()
    {
        if (!KeepsWhatIsBehind)
            Behind.Take(ShownBuffer);
        return Behind.Last;
    }

    private void BindTexture(CardProgram program, string name, Texture texture, int unit)
    {
        GL.ActiveTexture(TextureUnit.Texture0 + unit);
        GL.BindTexture(TextureTarget.Texture2DArray, texture == Texture.Behind ? GetSoftCopy() : Prepare(texture).Id);
        program.SetTexture(name, unit);
    }
}
