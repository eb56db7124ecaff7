using System.Numerics;
using Harborside.Game.Economy;

namespace Harborside.Game.UI;

/// <summary>A particle effect of small pictures that rise behind a view.</summary>
public sealed class FlutteringImageSystem : Component
{
    private const float Speed = 50, PicturesPerSecond = 2.2f, MinSize = 26, MaxSize = 44, Step = 0.1f;

    private SceneObject? _particles;
    private Sprite? _picture;
    private Vector2 _size;

    /// <summary>Adds the effect to a view, behind its content.</summary>
    public static FlutteringImageSystem Behind(Component view)
    {
        var flutter = Build.New("Flutter").Add(new FlutteringImageSystem());
        Placement.Of(flutter).IgnoresLayout = true;
        flutter.Object.SetParent(view.Object);
        flutter.Object.SiblingIndex = 0;
        flutter.Object.Rect.Fill();
        return flutter;
    }

    /// <summary>Shows arrows, for a building that boosts the buildings around it.</summary>
    public void PlayBoost() => Play(Resources.Pictures["icon-up"]);

    public void PlayCurrency(CurrencyType currency) => Play(CurrencySpriteAssetCollection.GetAsset(currency).DefaultSprite);

    protected override void OnUpdate()
    {
        if (_picture != null && _size != Object.Rect.Size)
            Begin(_picture, _size = Object.Rect.Size);
    }

    protected override void OnDisabled() => _size = default;

    private void Play(Sprite picture)
    {
        (_picture, _size) = (picture, default);
        _particles?.Destroy();
        _particles = null;
    }

    // Created again when the size changes, because the lifetime of the particles depends on the height.
    private void Begin(Sprite picture, Vector2 size)
    {
        _particles?.Destroy();
        var seconds = size.Y / Speed;
        var system = new ParticleSystem(new ParticleEffect
        {
            IsLooping = true,
            IsLocal = true,
            Rate = PicturesPerSecond,
            Shape = EmissionShape.Box,
            Extent = new Vector2(size.X, 0),
            Speed = Speed,
            Lifetime = seconds,
            Size = (MinSize, MaxSize),
            ColourOverLife = [Colour.White.WithAlpha(0), Colour.White, Colour.White, Colour.White.WithAlpha(0)],
        })
        {
            Sprites = [picture],
        };
        _particles = new SceneObject("Flight", new UIRect { AnchorMin = new(0.5f, 0), AnchorMax = new(0.5f, 0) });
        _particles.Add(system);
        _particles.Add(new UIParticleRenderer(system));
        _particles.SetParent(Object);

        // Simulates one lifetime in advance, so that the whole area is filled from the start.
        for (var time = 0f; time < seconds; time += Step)
            system.Step(Step);
    }
}
