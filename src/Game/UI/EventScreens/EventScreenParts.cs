using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.UI;

/// <summary>Parts that the screens of several events share, such as snow, speech balloons and rewards.</summary>
public static class EventScreenParts
{
    private static readonly SurfaceStyle SnowDrifts = (in brush, area) =>
    {
        const int Points = 49;
        const float Deep = 170;
        Span<Vector2> upper = stackalloc Vector2[Points];
        Span<Vector2> lower = stackalloc Vector2[Points];

        // Draws more snowdrifts below, for windows that are higher than the scene.
        for (var drift = 0; drift < 7; drift++)
        {
            var (top, bottom) = (drift == 0 ? area.Top : area.Y - ((drift - 1) * Deep), area.Y - (drift * Deep) - 30);
            for (var index = 0; index < Points; index++)
            {
                var way = index / (Points - 1f);
                var (x, fall) = (area.X + (area.Width * way), 14 + (9 * MathF.Cos((way * 19) + 1 + drift)) + (5 * MathF.Cos(way * 41)));
                (upper[index], lower[index]) = (new(x, top - fall), new(x, bottom));
            }
            brush.Band(upper, lower, Colour.White, Colour.Hex(0xA9C8EE));
        }
    };

    private static readonly ParticleEffect Flakes = new()
    {
        IsLooping = true,
        IsLocal = true,
        Rate = 14,
        MaxCount = 160,
        Shape = EmissionShape.Box,
        Extent = new Vector2(2400, 0),
        Direction = -95,
        Scatter = 24,
        Speed = (90, 170),
        Lifetime = (7, 11),
        Size = (7, 20),
        Colours = [Colour.White.WithAlpha(0.9f), Colour.White.WithAlpha(0.6f)],
    };

    /// <summary>The horizontal offset of the character Suvi. In right-to-left languages her waving hand needs more room.</summary>
    public static float SuviAside => TextDirection.IsRightToLeft ? -16 : -88;

    /// <summary>The distance from the bottom of the screen to Suvi's speech balloon, which ends above her hat.</summary>
    public const float SuviBalloonBottom = 692;

    /// <summary>A speech balloon with two texts: the information, and below it a joke.</summary>
    /// <param name="sign">Shown below the information, such as a countdown.</param>
    public static PaddingBox Says(QVBText fact, QVBText joke, Component? sign = null) => Framed(
        Surfaces.SpeechFromBelow, Column(Tight, fact, sign, joke), new Insets(26, 22, 26, 20)).Wide(424);

    /// <summary>An invisible surface on which the parts of a scene are placed.</summary>
    public static Surface Plane(string name) => New(name).Add(new Surface((in _, _) => { }));

    /// <inheritdoc cref="EventScene(bool)"/>
    public static EventScene Scene(Surface stage, bool isCentred = false)
    {
        var scene = New("Scene").Add(new EventScene(isCentred));
        InWrapper(stage.Align(CrossAlignment.Fill)).Object.SetParent(scene.Object);
        return scene;
    }

    public static Surface Snow(float width, float height) => New("Snow").Add(new Surface(SnowDrifts)).Wide(width).High(height);

    public static UIParticleRenderer Snowfall()
    {
        var snow = New("Snowfall");
        return snow.Add(new UIParticleRenderer(snow.Add(new ParticleSystem(Flakes) { Sprites = [Resources.Pictures["ui-flake"]] })));
    }

    /// <summary>A glow behind something that the player should click.</summary>
    public static Image Halo(float size, Colour colour)
    {
        var halo = Picture(Resources.Pictures["ui-halo"], size, size);
        halo.Colour = colour;
        return halo;
    }

    /// <summary>Places a picture with its pivot on a point, measured from the upper left corner.</summary>
    public static Image Put(this Surface ground, Sprite sprite, float x, float y, float scale = 1)
    {
        var (size, middle) = (sprite.Size * scale, (new Vector2(0.5f) - sprite.Pivot) * sprite.Size * scale);
        var picture = Picture(sprite, size.X, size.Y);

        // In right-to-left languages positions are mirrored, but pictures aren't.
        ground.With(picture, 0, 0, x + (TextDirection.IsRightToLeft ? -middle.X : middle.X), y - middle.Y);
        return picture;
    }

    /// <inheritdoc cref="Put(Surface, Sprite, float, float, float)"/>
    public static Image Put(this Surface ground, string name, float x, float y, float scale = 1) =>
        ground.Put(Resources.Pictures[name], x, y, scale);

    /// <summary>Adds an info button to the picture of a building, and makes the picture clickable too.</summary>
    public static BuildingPicture Explained(this BuildingPicture building, Action showInfo)
    {
        var info = IconButton("info", size: 52);
        info.Clicked += showInfo;
        building.Picture.CatchesPointer = true;
        building.Object.Add(new Button { TakesFocus = false }).Clicked += showInfo;
        return building.With(info, 0.9f, 0.2f);
    }

    /// <summary>The picture of a reward: its building, or else its road, or else its first currency with the amount.</summary>
    /// <param name="size">The size of a currency icon.</param>
    /// <param name="room">The maximum size of a building.</param>
    /// <param name="showInfo">Called to show the details of a building. If it is null, there is no info button.</param>
    public static Component RewardPicture(Reward reward, float size, Vector2 room, Action<BuildingReward>? showInfo = null)
    {
        if (reward.Buildings.First() is { } building)
        {
            var picture = Build.Building(room.X, room.Y);
            picture.Show(building.BuildingProperties, building.BuildingImageData);
            return showInfo == null ? picture : picture.Explained(() => showInfo(building));
        }
        if (reward.Roads.Count > 0)
            return Picture(RoadTileAssetCollection.GetAsset(reward.Roads[0]).IconSprite, size, size);

        // A server can offer a building that only a newer version of the game has.
        if (reward.IsEmpty)
            return Column(0);
        var (currency, label) = (reward.Currencies.First(), Reward(size: size));
        label.Picture!.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(currency, CurrencySpriteType.Special);
        label.Words!.LocalizedString = Localization.Integer(currency.Value);
        return label;
    }
}
