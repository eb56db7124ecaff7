using System.Numerics;

namespace Harborside.Game.CityLife;

/// <summary>
/// Draws a <see cref="WeatherParticleStyle"/>. Drops that leave the picture come in again on its other side, so there are always the same ones.
/// </summary>
public sealed class WeatherParticles : WeatherLayer
{
    // Drops may reach so far beyond the edge before they are moved to the other side.
    private const float Margin = 0.12f;
    private const float SwaysInSecond = 0.35f;

    private static readonly Shader Dot = new("Dot", """
        vec4 paint()
        {
            return tint * smoothstep(1.0, 0.35, length(2.0 * texel.xy - 1.0));
        }
        """);

    private static readonly Shader Spark = new("Spark", """
        vec4 paint()
        {
            float far = length(2.0 * texel.xy - 1.0);
            return vec4(tint.rgb * (0.35 * smoothstep(1.0, 0.0, far) + smoothstep(0.4, 0.15, far)), 0);
        }
        """);

    private static readonly Material Dots = new(Dot);
    private static readonly Material Sparks = new(Spark);

    private readonly WeatherParticleStyle _look;
    private readonly Drop[] _drops;
    private readonly Vertex[] _vertices;
    private Vector2 _lastPlace;
    private float _time;

    public WeatherParticles(Camera camera, WeatherParticleStyle look)
        : base(camera)
    {
        _look = look;
        _drops = new Drop[look.Count];
        _vertices = new Vertex[look.Count * 4];
        Material = look.Length > 0 ? Material.Plain : look.Glows ? Sparks : Dots;
        foreach (ref var drop in _drops.AsSpan())
        {
            drop.Place = new Vector2(Random.Shared.NextSingle(), Random.Shared.NextSingle());
            drop.Nearness = 0.55f + (0.45f * Random.Shared.NextSingle());
            drop.Phase = Random.Shared.NextSingle() * MathF.Tau;
            drop.Colour = look.Colours[Random.Shared.Next(look.Colours.Length)];
        }
    }

    protected override void OnLateUpdate()
    {
        var seconds = Application.Current.Clock.Delta;
        var view = Camera.GetView();
        var size = new Vector2(view.Height * Camera.Aspect, view.Height) * (1 + (2 * Margin));
        // What is nearer passes by faster when the camera moves.
        var way = (_look.Velocity * seconds * view.Height) - (view.Centre - _lastPlace);
        (_lastPlace, _time) = (view.Centre, _time + seconds);
        foreach (ref var drop in _drops.AsSpan())
        {
            var place = drop.Place + (way * drop.Nearness / size);
            drop.Place = place - new Vector2(MathF.Floor(place.X), MathF.Floor(place.Y));
        }
    }

    protected override void Draw(DrawList list)
    {
        var view = Camera.GetView().Grow(Camera.GetView().Height * Margin);
        var along = Vector2.Normalize(_look.Velocity) * view.Height;
        var (across, length) = (new Vector2(along.Y, -along.X) * _look.Width, along * MathF.Max(_look.Length, _look.Width));
        var count = (int)MathF.Ceiling(_look.Count * Strength);
        for (var index = 0; index < count; index++)
        {
            ref readonly var drop = ref _drops[index];
            var sway = MathF.Sin((_time * SwaysInSecond * MathF.Tau * drop.Nearness) + drop.Phase);
            var place = view.Min + (drop.Place * view.Size) + new Vector2(sway * _look.Sway * view.Height, 0);
            var alpha = drop.Colour.A * drop.Nearness * MathF.Min(1, Strength * 2) * (_look.Glows ? 0.7f + (0.3f * sway) : 1);
            var front = drop.Colour.WithAlpha(alpha).ToRgba();
            var back = _look.Length > 0 ? drop.Colour.WithAlpha(0).ToRgba() : front;
            var (side, half) = (across * drop.Nearness / 2, length * drop.Nearness / 2);
            _vertices[index * 4] = new Vertex(place - side - half, Vector2.Zero, back);
            _vertices[(index * 4) + 1] = new Vertex(place - side + half, Vector2.UnitY, front);
            _vertices[(index * 4) + 2] = new Vertex(place + side + half, Vector2.One, front);
            _vertices[(index * 4) + 3] = new Vertex(place + side - half, Vector2.UnitX, back);
        }
        list.Add(Key, Texture.White, Material, null, _vertices.AsSpan(0, count * 4));
    }

    private struct Drop
    {
        public Vector2 Place;
        public float Nearness;
        public float Phase;
        public Colour Colour;
    }
}
