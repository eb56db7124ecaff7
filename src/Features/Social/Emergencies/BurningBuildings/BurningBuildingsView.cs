using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.Social;

/// <summary>The fire on one building. It shrinks with each bucket; when it is out, steam and the earned friend points appear.</summary>
public sealed class BurningBuildingsView : Component
{
    private const float MinSize = 0.45f, SecondsToShrink = 0.35f;

    // On large buildings the fire doesn't cover the whole width.
    private const float MaxFireWidth = 190, BucketHeight = 110;

    private static readonly Colour Light = Colour.Hex(0xFF7A24, 0.55f);

    private static readonly Material AdditiveMaterial = new(Shader.Additive);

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
        Bursts = [new ParticleBurst(0, 6)],
        Lifetime = (0.5f, 0.9f),
        Extent = new Vector2(50, 20),
        Speed = (40, 80),
        Scatter = 60,
        Size = (20, 34),
        SizeOverLife = [0.5f, 1, 1.4f],
        Rotation = (0, 360),
        ColourOverLife = [Colour.White.WithAlpha(0.9f), Colour.White.WithAlpha(0.6f), Colour.White.WithAlpha(0)],
    });

    private static readonly TownEffect LastSteam = new("effect-puff", Steam.Particles with
    {
        Bursts = [new ParticleBurst(0, 16), new ParticleBurst(0.12f, 8)],
        Lifetime = (0.9f, 1.7f),
        Size = (30, 56),
    });

    private readonly BurningBuildingProgressor _fire;
    private readonly IsometricGridView _grid;
    private readonly GridTileIconManager _icons;
    private readonly ParticleSystem[] _burning;
    private readonly ParticleSystem _steam, _lastSteam;
    private readonly SpriteRenderer _light;
    private readonly Transform _flames;
    private float _size = 1;
    private bool _isOut;

    public BurningBuildingsView(GridTileView building, BurningBuildingProgressor fire, IsometricGridView grid)
    {
        _fire = fire;
        _grid = grid;
        _icons = FindIcons(building.Object, grid.OverlayManager);
        var picture = building.RendererGroup!.MainRenderer;
        var bounds = picture.Bounds;
        var order = picture.SortingOrder;
        var frames = Resources.Pictures.GetFrames("effect-fire");
        var root = new SceneObject("Fire", building.Object);
        root.Transform.WorldPosition = new Vector3(bounds.Centre.X, bounds.Y + (bounds.Height * 0.5f), 0);
        root.Transform.Scale = new Vector2(MathF.Min(MaxFireWidth, bounds.Width * 0.85f) / frames[0].Size.X);
        _burning = [Add(Smoke, 6), Add(Sparks, 8)];
        (_steam, _lastSteam) = (Add(Steam, 9), Add(LastSteam, 9));
        _steam.StopAndClear();
        _lastSteam.StopAndClear();

        var flames = new SceneObject("Flames", root);
        var renderer = flames.Add(new SpriteRenderer { SortingOrder = order + 7 });
        flames.Add(new AnimatedSprite(renderer) { Definition = new AnimatedSpriteDefinition { Sprites = frames, FPS = 12 } });
        _flames = flames.Transform;

        // Drawn above the effect that darkens the town.
        var light = new SceneObject("Light", root);
        light.Transform.Scale = new Vector2(frames[0].Size.X * 2.6f / Resources.Pictures["effect-glow"].Size.X);
        _light = light.Add(new SpriteRenderer
        {
            Sprite = Resources.Pictures["effect-glow"],
            Colour = Light,
            Material = AdditiveMaterial,
            SortingLayer = SortingLayer.BuildingPreview,
            SortingOrder = int.MaxValue,
        });
        Listen(OnProgressChanged, on => fire.ProgressChangedEvent += on, on => fire.ProgressChangedEvent -= on);
        Listen<Action<BurningBuildingProgressor>>(
            _ => PutOut(), on => fire.Building.ProgressorRemovedEvent += on, on => fire.Building.ProgressorRemovedEvent -= on);
        _icons.SetIcon<BurningBuildingGridTileIcon>(GridTileIconType.WaterBucket, withPriority: true).Initialize(fire);
        root.Add(this);

        ParticleSystem Add(TownEffect effect, int above)
        {
            var particles = effect.AddTo(new SceneObject(effect.Picture, root), Colour.White);
            particles.SortingOrder = order + above;
            return particles.System;
        }
    }

    /// <summary>Returns the area of a building and the bucket above it, which the camera should show.</summary>
    public static Rect GetArea(GridTileView building)
    {
        var bounds = building.RendererGroup!.MainRenderer.Bounds;
        return bounds with { Height = bounds.Height + BucketHeight };
    }

    protected override void OnUpdate()
    {
        var target = _isOut ? 0 : float.Lerp(1, MinSize, _fire.CompletionPercentage);
        _size = Motion.Towards(_size, target, SecondsToShrink);
        if (_size == 0 && !_lastSteam.IsPlaying)
            Object.Destroy();
        _flames.Scale = new Vector2(_size);
        var flicker = 0.85f + (0.15f * MathF.Sin((float)Application.Current.Clock.Time * 17) * MathF.Sin((float)Application.Current.Clock.Time * 5.3f));
        _light.Colour = Light.WithAlpha(Light.A * _size * flicker);
    }

    // Buildings that give friend points already have an icon manager.
    private static GridTileIconManager FindIcons(SceneObject building, OverlayManager overlays) =>
        building.Get<GridTileIconManager>() ?? building.Add(new GridTileIconManager(overlays));

    private void OnProgressChanged()
    {
        _steam.Stop();
        _steam.Play();
        if (!_fire.IsCompleted)
            return;
        PutOut();
        if (_grid.Dependencies.Get<FriendEmergenciesManager>().ActiveEvent is BurningBuildingsEvent emergency)
            Object.Add(new PlingManager(_flames.Object.Get<SpriteRenderer>()!))
                .ShowCurrencyPlings(_grid.OverlayManager.Object, emergency.RewardPerExtinguishedBuilding, xpMultiplier: 1, Clip.RewardPling);
    }

    // Called when the player has put out the fire, or the emergency is over.
    private void PutOut()
    {
        if (_isOut)
            return;
        _isOut = true;
        _icons.RemoveIcon(GridTileIconType.WaterBucket);
        foreach (var particles in _burning)
            particles.Stop();
        _lastSteam.Play();
    }
}
