using System.Numerics;
using Harborside.Game.Economy;

namespace Harborside.Game.UI;

/// <summary>Small pictures that rise behind something, one after another, as if they had always done so.</summary>
public sealed class FlutteringImageSystem : Component
{
    private const float Speed = 50, PicturesPerSecond = 2.2f, SmallestSize = 26, LargestSize = 44, Step = 0.1f;

    private SceneObject? _flight;
    private Sprite? _picture;
    private Vector2 _room;

    /// <summary>Fills the room of a view, behind all that lies in it.</summary>
    public static FlutteringImageSystem Behind(Component view)
    {
        var flutter = Build.New("Flutter").Add(new FlutteringImageSystem());
        Placement.Of(flutter).IgnoresLayout = true;
        flutter.Object.SetParent(view.Object);
        flutter.Object.SiblingIndex = 0;
        flutter.Object.Rect.Fill();
        return flutter;
    }

    /// <summary>What it stands behind makes its neighbours better.</summary>
    public void PlayBoost() => Play(Resources.Pictures["icon-up"]);

    public void PlayCurrency(CurrencyType currency) => Play(CurrencySpriteAssetCollection.GetAsset(currency).DefaultSprite);

    protected override void OnUpdate()
    {
        if (_picture != null && _room != Object.Rect.Size)
            Begin(_picture, _room = Object.Rect.Size);
    }

    protected override void OnDisabled() => _room = default;

    private void Play(Sprite picture)
    {
        (_picture, _room) = (picture, default);
        _flight?.Destroy();
        _flight = null;
    }

    // How long the way is depends on the room.
    private void Begin(Sprite picture, Vector2 size)
    {
        _flight?.Destroy();
        var seconds = size.Y / Speed;
        var system = new ParticleSystem(new ParticleEffect
        {
            IsLooping = true,
            IsLocal = true,
            UsesRealTime = true,
            Rate = PicturesPerSecond,
            Shape = EmissionShape.Box,
            Extent = new Vector2(size.X, 0),
            Speed = Speed,
            Lifetime = seconds,
            Size = (SmallestSize, LargestSize),
            ColourOverLife = [Colour.White.WithAlpha(0), Colour.White, Colour.White, Colour.White.WithAlpha(0)],
        })
        {
            Sprites = [picture],
        };
        _flight = new SceneObject("Flight", new UIRect { AnchorMin = new(0.5f, 0), AnchorMax = new(0.5f, 0) });
        _flight.Add(system);
        _flight.Add(new UIParticleRenderer(system));
        _flight.SetParent(Object);
        for (var time = 0f; time < seconds; time += Step)
            system.Step(Step);
    }
}
