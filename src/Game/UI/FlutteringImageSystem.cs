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
    private IReadOnlyList<Sprite> _frames = [];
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
    public void PlayBoost() => Play([Resources.Pictures["icon-up"]]);

    /// <summary>Shows a currency, which turns if it has an animation.</summary>
    public void PlayCurrency(Currency currency)
    {
        var asset = CurrencySpriteAssetCollection.GetAsset(currency);
        Play(asset.AnimatedSprites is { Count: > 0 } frames ? frames : [asset.DefaultSprite]);
    }

    public void PlayCurrency(CurrencyType type) => PlayCurrency(new Currency(type, 0));

    public void PlayCurrency(string name) => PlayCurrency(new Currency(name, 0));

    public void Stop() => Play([]);

    protected override void OnUpdate()
    {
        if (_frames.Count > 0 && _size != Object.Rect.Size)
            Begin(_size = Object.Rect.Size);
    }

    protected override void OnDisabled() => _size = default;

    private void Play(IReadOnlyList<Sprite> frames)
    {
        (_frames, _size) = (frames, default);
        _particles?.Destroy();
        _particles = null;
    }

    // Created again when the size changes, because the lifetime of the particles depends on it.
    private void Begin(Vector2 size)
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
            FrameRate = CurrencyAssetSettings.AnimatedFramesPerSecond,
            ColourOverLife = [Colour.White.WithAlpha(0), Colour.White, Colour.White, Colour.White.WithAlpha(0)],
        })
        {
            Sprites = _frames,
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
