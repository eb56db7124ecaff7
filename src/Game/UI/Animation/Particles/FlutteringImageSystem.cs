using System.Numerics;
using Harborside.Game.Economy;

namespace Harborside.Game.UI;

/// <summary>A particle effect of small pictures that fly behind a view, from one side to the other.</summary>
public sealed class FlutteringImageSystem(FlutteringImageSystem.Direction direction) : Component
{
    private const float Speed = 50, MinSize = 26, MaxSize = 44, Step = 0.1f;

    // The seconds between two pictures.
    private const float MinGap = 0.1f, MaxGap = 0.8f;

    private SceneObject? _particles;
    private Sprite? _picture;
    private Vector2 _size;

    /// <summary>The direction in which the pictures fly.</summary>
    public enum Direction
    {
        Left = 0,
        Right = 1,
        Up = 2,
        Down = 3,
    }

    /// <summary>Adds the effect to a view, behind its content.</summary>
    public static FlutteringImageSystem Behind(Component view, Direction direction = Direction.Up)
    {
        var flutter = Build.New("Flutter").Add(new FlutteringImageSystem(direction));
        Placement.Of(flutter).IgnoresLayout = true;
        flutter.Object.SetParent(view.Object);
        flutter.Object.SiblingIndex = 0;
        flutter.Object.Rect.Fill();
        return flutter;
    }

    /// <summary>Shows arrows, for a building that boosts the buildings around it.</summary>
    public void PlayBoost() => Play(Resources.Pictures["icon-up"]);

    public void PlayCurrency(Currency currency) => Play(CurrencySpriteAssetCollection.GetAsset(currency).DefaultSprite);

    public void PlayCurrency(CurrencyType type) => PlayCurrency(new Currency(type, 0));

    public void PlayCurrency(string name) => PlayCurrency(new Currency(name, 0));

    public void Stop() => Play(picture: null);

    protected override void OnUpdate()
    {
        if (_picture != null && _size != Object.Rect.Size)
            Begin(_picture, _size = Object.Rect.Size);
    }

    protected override void OnDisabled() => _size = default;

    private void Play(Sprite? picture)
    {
        (_picture, _size) = (picture, default);
        _particles?.Destroy();
        _particles = null;
    }

    // Created again when the size changes, because the lifetime of the particles depends on it.
    private void Begin(Sprite picture, Vector2 size)
    {
        _particles?.Destroy();
        var (angle, heading) = direction switch
        {
            Direction.Left => (180, -Vector2.UnitX),
            Direction.Right => (0, Vector2.UnitX),
            Direction.Down => (-90, -Vector2.UnitY),
            _ => (90, Vector2.UnitY),
        };
        var seconds = MathF.Abs(Vector2.Dot(size, heading)) / Speed;
        var system = new ParticleSystem(new ParticleEffect
        {
            Duration = seconds,
            IsLooping = true,
            IsLocal = true,
            Bursts = [.. PickTimes(seconds)],
            Shape = EmissionShape.Box,
            Extent = size * (Vector2.One - Vector2.Abs(heading)),
            Direction = angle,
            Speed = Speed,
            Lifetime = seconds,
            Size = (MinSize, MaxSize),
            ColourOverLife = [Colour.White.WithAlpha(0), Colour.White, Colour.White, Colour.White.WithAlpha(0)],
        })
        {
            Sprites = [picture],
        };
        var start = (Vector2.One - heading) / 2;
        _particles = new SceneObject("Flight", new UIRect { AnchorMin = start, AnchorMax = start });
        _particles.Add(system);
        _particles.Add(new UIParticleRenderer(system));
        _particles.SetParent(Object);

        // Simulates one lifetime in advance, so that the whole area is filled from the start.
        for (var time = 0f; time < seconds; time += Step)
            system.Step(Step);
    }

    private static IEnumerable<ParticleBurst> PickTimes(float duration)
    {
        for (var time = 0f; time < duration; time += float.Lerp(MinGap, MaxGap, Random.Shared.NextSingle()))
            yield return new ParticleBurst(time, 1);
    }
}
