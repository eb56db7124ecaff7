using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.UI;

namespace Harborside.Game.Social;

/// <summary>The fire on one building. It gets smaller with every bucket, and leaves steam.</summary>
public sealed class BurningBuildingView : Component
{
    private const float SmallestSize = 0.45f, SecondsToShrink = 0.4f;

    private static readonly TownEffect Smoke = new("effect-puff", new ParticleEffect
    {
        IsLooping = true,
        Rate = 5,
        Lifetime = (1.8f, 2.6f),
        Extent = new Vector2(30, 10),
        Speed = (40, 60),
        Scatter = 24,
        Gravity = new Vector2(9, 0),
        Size = (30, 46),
        SizeOverLife = [0.5f, 1, 1.7f],
        Rotation = (0, 360),
        Spin = (-30, 30),
        ColourOverLife = [Colour.Hex(0x3A3048, 0), Colour.Hex(0x3A3048, 0.75f), Colour.Hex(0x6A6078, 0.45f), Colour.Hex(0x8A8098, 0)],
    });

    private static readonly TownEffect Sparks = new("effect-glow", new ParticleEffect
    {
        IsLooping = true,
        Rate = 7,
        Lifetime = (0.8f, 1.5f),
        Extent = new Vector2(50, 14),
        Speed = (50, 110),
        Scatter = 50,
        Gravity = new Vector2(10, 0),
        Size = (5, 10),
        ColourOverLife = [Colour.Hex(0xFFE090), Colour.Hex(0xFFB040), Colour.Hex(0xFF7020, 0)],
    });

    private static readonly TownEffect Steam = new("effect-puff", new ParticleEffect
    {
        Duration = 0.15f,
        Bursts = [new ParticleBurst(0, 5)],
        Lifetime = (0.5f, 0.9f),
        Extent = new Vector2(50, 20),
        Speed = (40, 80),
        Scatter = 60,
        Size = (20, 34),
        SizeOverLife = [0.5f, 1, 1.4f],
        Rotation = (0, 360),
        ColourOverLife = [Colour.White.WithAlpha(0.9f), Colour.White.WithAlpha(0.6f), Colour.White.WithAlpha(0)],
    });

    private BurningBuildingProgressor _fire = null!;
    private GridTileIconManager _icons = null!;
    private ParticleSystem _steam = null!;
    private float _size = 1;

    public required Transform Flames { get; init; }

    /// <param name="building">Whatever shows the building.</param>
    public static BurningBuildingView Create(GridTileView building, BurningBuildingProgressor fire, OverlayManager overlays)
    {
        var picture = building.RendererGroup!.MainRenderer;
        var (bounds, order) = (picture.Bounds, picture.SortingOrder);
        var root = new SceneObject("Fire", building.Object);
        root.Transform.WorldPosition = new Vector3(bounds.Centre.X, bounds.Y + (bounds.Height * 0.5f), 0);
        var frames = Resources.Pictures.GetFrames("effect-fire");
        root.Transform.Scale = new Vector2(bounds.Width * 0.8f / frames[0].Size.X);
        var view = new BurningBuildingView { _fire = fire, Flames = new SceneObject("Flames", root).Transform };
        Smoke.AddTo(new SceneObject("Smoke", root), Colour.White).SortingOrder = order + 7;
        var flames = view.Flames.Object.Add(new SpriteRenderer { SortingOrder = order + 8 });
        view.Flames.Object.Add(new AnimatedSprite { SpriteRenderer = flames, Definition = new AnimatedSpriteDefinition { Sprites = frames, FPS = 12 } });
        Sparks.AddTo(new SceneObject("Sparks", root), Colour.White).SortingOrder = order + 9;
        var steam = Steam.AddTo(new SceneObject("Steam", root), Colour.White);
        (steam.SortingOrder, view._steam) = (order + 9, steam.System);
        view._icons = FindIcons(building.Object, overlays);
        view._icons.SetIcon<WaterBucketIcon>(GridTileIconType.WaterBucket, withPriority: true).Initialize(fire);
        fire.ProgressChangedEvent += view.OnProgressChanged;
        return root.Add(view);
    }

    // Postcard stands have some of their own.
    private static GridTileIconManager FindIcons(SceneObject building, OverlayManager overlays)
    {
        if (building.Get<GridTileIconManager>() is { } existing)
            return existing;
        var icons = building.Add(new GridTileIconManager());
        icons.Initialize(overlays);
        return icons;
    }

    protected override void OnDestroyed() => _fire.ProgressChangedEvent -= OnProgressChanged;

    protected override void OnUpdate()
    {
        var target = _fire.IsCompleted ? 0 : float.Lerp(1, SmallestSize, _fire.CompletionPercentage);
        if (_size == target)
            return;
        _size = Motion.Towards(_size, target, SecondsToShrink);
        Flames.Scale = new Vector2(_size);
    }

    private void OnProgressChanged()
    {
        _steam.Stop();
        _steam.Play();
        if (_fire.IsCompleted)
            _icons.RemoveIcon(GridTileIconType.WaterBucket);
    }
}
