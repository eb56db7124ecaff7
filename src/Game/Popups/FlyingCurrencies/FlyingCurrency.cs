using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>A picture of a gain that flies to where the amount is displayed.</summary>
public sealed class FlyingCurrency : Component
{
    private const float FlightSeconds = 0.6f, CurrencySize = 78, BuildingSize = 150;

    // Stays behind the picture, and is visible for a moment after its arrival.
    private static readonly ParticleEffect Trail = new()
    {
        Duration = FlightSeconds,
        Rate = 50,
        Lifetime = (0.2f, 0.45f),
        Shape = EmissionShape.Disc,
        Extent = new Vector2(CurrencySize / 4),
        Scatter = 360,
        Speed = (10, 40),
        Size = (12, 28),
        Rotation = (0, 360),
        SizeOverLife = [1, 0],
        Colours = [Colour.Hex(0xFFF3B0), Colour.White],
    };

    private readonly FlyingObjectData _data;
    private readonly IReadOnlyList<CurrencyAnimationTarget> _targets;
    private readonly CurrencyAnimationTarget _chosenTarget;
    private readonly Action _onArrived;
    private readonly SpawnedParticles? _trail;

    /// <param name="start">In world coordinates of the interface.</param>
    /// <param name="targets">All targets that display the amount. The picture flies to the first one that is available.</param>
    /// <param name="onArrived">Called before the targets are notified.</param>
    public FlyingCurrency(
        FlyingObjectData data, SceneObject parent, Vector2 start, IReadOnlyList<CurrencyAnimationTarget> targets, Action onArrived)
    {
        _onArrived = onArrived;
        _data = data;
        _targets = targets;
        _chosenTarget = targets.First(target => target.IsAvailable) ?? targets[0];
        var (sprite, size) = GetPicture(data);
        var picture = Build.Picture(sprite, size, size);
        if (data is FlyingCurrencyData { Currency: var currency })
        {
            _trail = CreateTrail(parent);
            if (CurrencySpriteAssetCollection.GetAsset(currency) is { AnimatedSprites.Count: > 1 } asset)
            {
                picture.Object.Add(new AnimatedSpriteImage(picture)).ReplaceSprites(
                    asset.AnimatedSprites, CurrencyAssetSettings.AnimatedFramesPerSecond);
            }
        }
        var flying = new FlyingObject(picture.Object, FlightSeconds);
        picture.Object.Add(this);
        picture.Object.SetParent(parent);
        AudioManager.PlayClip(Clip.Woosh);
        flying.PlayAnimation(new Vector3(start, 0), _chosenTarget.Destination.Transform, OnFinishedPlaying);
        _chosenTarget.FlyingCurrencyStartedPlaying(data);
        FollowWithTrail();
        _trail?.Play();
    }

    protected override void OnLateUpdate() => FollowWithTrail();

    private static SpawnedParticles CreateTrail(SceneObject parent)
    {
        var trail = new SceneObject("Trail", new UIRect(), parent);
        var sparkles = trail.Add(new ParticleSystem(Trail) { PlaysWhenEnabled = false, Sprites = [Resources.Pictures["effect-sparkle"]] });
        trail.Add(new UIParticleRenderer(sparkles));
        return trail.Add(new SpawnedParticles());
    }

    private static (Sprite? Sprite, float Size) GetPicture(FlyingObjectData data) => data switch
    {
        FlyingCurrencyData currency => (CurrencySpriteAssetCollection.GetAsset(currency.Currency).DefaultSprite, CurrencySize),
        FlyingBuildingData building => (BuildingPicture.GetPicture(building.BuildingProperties, building.BuildingImageData), BuildingSize),
        FlyingRoadData road => (RoadTileAssetCollection.GetAsset(road.RoadType).IconSprite, CurrencySize),
        _ => (null, 0),
    };

    private void FollowWithTrail()
    {
        if (_trail.Exists())
            _trail.Transform.WorldPosition = Transform.WorldPosition;
    }

    private void OnFinishedPlaying()
    {
        _onArrived();
        foreach (var target in _targets)
        {
            if (target.Exists())
                target.FlyingCurrencyFinishedPlaying(_data, wasAwaited: target == _chosenTarget);
        }
    }
}
