using System.Diagnostics;
using System.Numerics;
using Harborside.Engine;
using Silk.NET.OpenGL;
using Texture = Harborside.Engine.Texture;

namespace Harborside.Benchmarks;

/// <summary>Measures how long it takes to draw a city. The results are those of frames that other programs hardly disturbed.</summary>
public static class DrawingBenchmarks
{
    private const int Frames = 200;
    private const int WarmUpFrames = 100;

    /// <summary>Milliseconds of processor time, outside of OpenGL, for a frame with 20,000 moving sprites from several atlases.</summary>
    public static double MoveSprites()
    {
        using var application = Open(sprites: 20_000, out var sprites);
        return Measure(_ => TimeOutsideOpenGL(application, () => Move(sprites, application.Clock.Frame)));
    }

    /// <summary>
    /// How many times longer a frame with 20,000 moving sprites takes than a loop that only writes the same vertices and passes them to OpenGL.
    /// </summary>
    public static double CompareWithBareLoop()
    {
        using var application = Open(sprites: 20_000, out var sprites);
        application.RunFrame();
        var device = application.Window!.GraphicsDevice;
        var list = application.Scenes.Find<Camera>()!.List;
        var (vertices, indices) = (list.Vertices.ToArray(), list.Indices.ToArray());
        var bare = new List<double>();
        var whole = Measure(frame =>
        {
            // Both are measured in turns, so that they run under the same conditions.
            bare.Add(Time(() => SubmitBare(device, application.Screen.Size, vertices, indices, frame)));
            return Time(() =>
            {
                Move(sprites, frame);
                application.RunFrame();
                device.GL.Finish();
            });
        });
        return whole / FindSteady(bare);
    }

    /// <summary>
    /// Milliseconds of processor time, outside of OpenGL, for a frame with 10,000 objects of which 500 change their picture.
    /// </summary>
    public static double ShowQuietScene()
    {
        using var application = Open(sprites: 10_000, out var sprites);
        Animate(sprites);
        return Measure(_ => TimeOutsideOpenGL(application, () => { }));
    }

    /// <summary>Bytes allocated in a frame with 10,000 objects of which 500 change their picture.</summary>
    public static double AllocateInQuietScene()
    {
        using var application = Open(sprites: 10_000, out var sprites);
        Animate(sprites);
        return Measure(_ =>
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            application.RunFrame();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        });
    }

    /// <summary>Opens a window full of sprites, which use different layers of one texture.</summary>
    private static Application Open(int sprites, out Transform[] transforms)
    {
        var application = new Application();
        application.OpenWindow(new WindowOptions("Benchmark", IsOffscreen: true));
        var camera = application.Scenes.Persistent.Add(new SceneObject("Camera")).Add(new Camera { HalfHeight = 360 });
        camera.Transform.Position = new Vector3(640, 360, -10);

        var random = new Random(1);
        var city = application.Scenes.Persistent.Add(new SceneObject("City"));
        var atlas = new Texture(256, 256, []) { Layers = 8 };
        var pages = Enumerable.Range(0, atlas.Layers).Select(layer => new Texture(256, 256, []) { BackingTexture = atlas, Layer = layer }).ToArray();
        transforms = [.. Enumerable.Range(0, sprites).Select(_ => AddSprite(city, pages, random))];
        return application;
    }

    private static void Move(Transform[] sprites, long frame)
    {
        var step = new Vector3(frame % 2 == 0 ? 1 : -1, 0, 0);
        foreach (var sprite in sprites)
            sprite.Position += step;
    }

    private static Transform AddSprite(SceneObject city, Texture[] pages, Random random)
    {
        var node = new SceneObject("Sprite", city);
        node.Transform.Position = new Vector3(random.Next(20, 1260), random.Next(20, 700), 0);
        var sprite = new Sprite(pages[random.Next(pages.Length)], new Rect(random.Next(200), random.Next(200), 16, 16));
        node.Add(new SpriteRenderer { Sprite = sprite, SortingOrder = random.Next(1000) });
        return node.Transform;
    }

    private static void Animate(Transform[] sprites)
    {
        foreach (var sprite in sprites.Take(500))
            sprite.Object.Add(new Flicker(sprite.Object.Get<SpriteRenderer>()!, sprites[^1].Object.Get<SpriteRenderer>()!.Sprite!));
    }

    private static unsafe void SubmitBare(GraphicsDevice device, Vector2 size, Vertex[] vertices, uint[] indices, int frame)
    {
        var step = new Vector3(frame % 2 == 0 ? 1 : -1, 0, 0);
        foreach (ref var vertex in vertices.AsSpan())
            vertex.Position += step;
        device.BeginFrame(size, frame);
        device.GL.BufferData(BufferTargetARB.ArrayBuffer, (ReadOnlySpan<Vertex>)vertices, BufferUsageARB.StreamDraw);
        device.GL.BufferData(BufferTargetARB.ElementArrayBuffer, (ReadOnlySpan<uint>)indices, BufferUsageARB.StreamDraw);
        device.GL.DrawElements(PrimitiveType.Triangles, (uint)indices.Length, DrawElementsType.UnsignedInt, null);
        device.GL.Finish();
    }

    private static double TimeOutsideOpenGL(Application application, Action play)
    {
        var device = application.Window!.GraphicsDevice;
        var busy = device.TimeInOpenGL;
        var whole = Time(() =>
        {
            play();
            application.RunFrame();
        });
        return whole - (device.TimeInOpenGL - busy).TotalMilliseconds;
    }

    private static double Time(Action work)
    {
        var start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    private static double Measure(Func<int, double> playFrame) =>
        FindSteady([.. Enumerable.Range(0, WarmUpFrames + Frames).Select(playFrame)]);

    private static double FindSteady(List<double> values) => values.Skip(WarmUpFrames).Order().ElementAt(Frames / 4);

    private sealed class Flicker(SpriteRenderer renderer, Sprite other) : Component
    {
        private Sprite _next = other;

        protected internal override void OnUpdate() => (renderer.Sprite, _next) = (_next, renderer.Sprite!);
    }
}
