using System.Numerics;
using Harborside.Engine;

namespace Harborside.Desktop;

/// <summary>Gulls over the harbour: what there is to see before the first island stands.</summary>
internal sealed class FirstScene : Component
{
    private const int Gulls = 60;

    private readonly List<(Transform Place, float Height, float Speed)> _gulls = [];

    public static IEnumerable<float> Build(Scene scene)
    {
        var root = scene.Add(new SceneObject("Harbour"));
        var camera = new SceneObject("Camera", root).Add(new Camera { Background = Colour.Hex(0x35C6DC), HalfHeight = 360 });
        camera.Transform.Position = new Vector3(0, 0, -10);
        root.Add(new FirstScene());
        yield return 1;
    }

    protected override void OnCreated()
    {
        var gull = new Sprite(PaintGull());
        var random = new Random(7);
        for (var index = 0; index < Gulls; index++)
        {
            var node = new SceneObject("Gull", Object);
            var size = 0.4f + (random.NextSingle() * 0.8f);
            node.Transform.Scale = new Vector2(size);
            node.Transform.Position = new Vector3(random.Next(-700, 700), 0, 1 - size);
            node.Add(new SpriteRenderer { Sprite = gull });
            _gulls.Add((node.Transform, random.Next(-320, 320), 60 * size));
        }
    }

    protected override void OnUpdate()
    {
        var clock = Application.Current.Clock;
        foreach (var (place, height, speed) in _gulls)
        {
            var x = place.Position.X + (speed * clock.Delta);
            place.Position = new Vector3(x > 720 ? -720 : x, height + (20 * MathF.Sin((float)clock.Time + height)), place.Position.Z);
        }
    }

    private static Texture PaintGull()
    {
        var texture = new Texture(96, 40);
        for (var y = 0; y < texture.Height; y++)
        {
            for (var x = 0; x < texture.Width; x++)
            {
                var side = MathF.Abs(x - 48) / 48;
                var wing = 8 + (24 * side * side) - (16 * side);
                var alpha = Math.Clamp((6 * (1 - side)) + 1 - MathF.Abs(y - 12 - wing), 0, 1);
                texture.Pixels[(y * texture.Width) + x] = (uint)(alpha * 255) * 0x01010101u;
            }
        }
        return texture;
    }
}
