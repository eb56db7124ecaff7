using System.Numerics;

namespace Harborside.Game.CityLife;

/// <summary>
/// Draws weather particles, such as rain. Particles that leave the view are moved to its other side, so the same ones are used all the
/// time.
/// </summary>
public sealed class WeatherParticles : WeatherStateComponentView
{
    // As a share of the visible height: how far outside the view particles are moved to the other side.
    private const float Margin = 0.12f;
    private const float SwaysPerSecond = 0.35f;

    private static readonly Shader Dot = new("Dot", """
        vec4 paint()
        {
            return tint * (1.0 - smoothstep(0.35, 1.0, length(2.0 * texel.xy - 1.0)));
        }
        """);

    private static readonly Shader Spark = new("Spark", """
        vec4 paint()
        {
            float far = length(2.0 * texel.xy - 1.0);
            return vec4(tint.rgb * (1.35 - 0.35 * smoothstep(0.0, 1.0, far) - smoothstep(0.15, 0.4, far)), 0);
        }
        """);

    private static readonly Material Dots = new(Dot);
    private static readonly Material Sparks = new(Spark);

    private readonly WeatherParticleStyle _style;
    private readonly Drop[] _drops;
    private readonly Vertex[] _vertices;
    private Vector2 _lastViewCentre;
    private float _time;

    public WeatherParticles(Camera camera, WeatherParticleStyle style)
        : base(camera)
    {
        _style = style;
        _drops = new Drop[style.Count];
        _vertices = new Vertex[style.Count * 4];
        Material = style.Length > 0 ? Material.Plain : style.Glows ? Sparks : Dots;
        foreach (ref var drop in _drops.AsSpan())
        {
            drop.Position = new Vector2(Random.Shared.NextSingle(), Random.Shared.NextSingle());
            drop.Nearness = 0.55f + (0.45f * Random.Shared.NextSingle());
            drop.Phase = Random.Shared.NextSingle() * MathF.Tau;
            drop.Colour = style.Colours[Random.Shared.Next(style.Colours.Length)];
        }
    }

    protected override void OnLateUpdate()
    {
        var seconds = Application.Current.Clock.Delta;
        var view = Camera.GetView();
        var size = new Vector2(view.Height * Camera.Aspect, view.Height) * (1 + (2 * Margin));
        // Near particles pass faster than distant ones when the camera moves.
        var movement = (_style.Velocity * seconds * view.Height) - (view.Centre - _lastViewCentre);
        (_lastViewCentre, _time) = (view.Centre, _time + seconds);
        foreach (ref var drop in _drops.AsSpan())
        {
            var place = drop.Position + (movement * drop.Nearness / size);
            drop.Position = place - new Vector2(MathF.Floor(place.X), MathF.Floor(place.Y));
        }
    }

    protected override void Draw(DrawList list)
    {
        var view = Camera.GetView().Grow(Camera.GetView().Height * Margin);
        var along = Vector2.Normalize(_style.Velocity) * view.Height;
        var (across, length) = (new Vector2(along.Y, -along.X) * _style.Width, along * MathF.Max(_style.Length, _style.Width));
        var count = (int)MathF.Ceiling(_style.Count * Strength);
        for (var index = 0; index < count; index++)
        {
            ref readonly var drop = ref _drops[index];
            var sway = MathF.Sin((_time * SwaysPerSecond * MathF.Tau * drop.Nearness) + drop.Phase);
            var place = view.Min + (drop.Position * view.Size) + new Vector2(sway * _style.Sway * view.Height, 0);
            var alpha = drop.Colour.A * drop.Nearness * MathF.Min(1, Strength * 2) * (_style.Glows ? 0.7f + (0.3f * sway) : 1);
            var front = drop.Colour.WithAlpha(alpha).ToRgba();
            var back = _style.Length > 0 ? drop.Colour.WithAlpha(0).ToRgba() : front;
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
        public Vector2 Position;
        public float Nearness;
        public float Phase;
        public Colour Colour;
    }
}
