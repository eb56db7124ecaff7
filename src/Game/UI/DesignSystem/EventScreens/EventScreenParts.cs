using System.Numerics;
using Harborside.Game.Economy;
using static Harborside.Game.UI.Build;

namespace Harborside.Game.UI;

/// <summary>What the events of the year share: somebody who speaks, snow, light, and things that stand on their own feet.</summary>
public static class EventScreenParts
{
    private static readonly SurfaceStyle Hills = (in brush, area) =>
    {
        const int Points = 49;
        const float Deep = 170;
        Span<Vector2> upper = stackalloc Vector2[Points];
        Span<Vector2> lower = stackalloc Vector2[Points];

        // Where the window is higher than the scene, one drift after the other follows below.
        for (var drift = 0; drift < 7; drift++)
        {
            var (top, foot) = (drift == 0 ? area.Top : area.Y - ((drift - 1) * Deep), area.Y - (drift * Deep) - 30);
            for (var index = 0; index < Points; index++)
            {
                var way = index / (Points - 1f);
                var (x, fall) = (area.X + (area.Width * way), 14 + (9 * MathF.Cos((way * 19) + 1 + drift)) + (5 * MathF.Cos(way * 41)));
                (upper[index], lower[index]) = (new(x, top - fall), new(x, foot));
            }
            brush.Band(upper, lower, Colour.White, Colour.Hex(0xA9C8EE));
        }
    };

    private static readonly ParticleEffect Flakes = new()
    {
        IsLooping = true,
        IsLocal = true,
        UsesRealTime = true,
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

    /// <summary>How far Suvi stands inside the screen. Her waving hand needs room where one reads from the right.</summary>
    public static float SuviAside => TextDirection.IsRightToLeft ? -16 : -88;

    /// <summary>How far above the lower edge Suvi's balloon ends: its tail stays above her hat, however many lines she says.</summary>
    public const float AboveSuvi = 692;

    /// <summary>The fact first, then the joke.</summary>
    public static PaddingBox Says(QVBText fact, QVBText joke) => Framed(
        Surfaces.SpeechFromBelow, Column(Tight, fact, joke), new Insets(26, 22, 26, 20)).Wide(424);

    /// <summary>What the parts of a scene are put on.</summary>
    public static Surface Plane(string name) => New(name).Add(new Surface((in _, _) => { }));

    /// <inheritdoc cref="EventScene(bool)"/>
    public static EventScene Scene(Surface stage, bool isCentred = false)
    {
        var scene = New("Scene").Add(new EventScene(isCentred));
        Whole(stage.Align(CrossAlignment.Fill)).Object.SetParent(scene.Object);
        return scene;
    }

    public static Surface Snow(float width, float height) => New("Snow").Add(new Surface(Hills)).Wide(width).High(height);

    public static UIParticleRenderer Snowfall()
    {
        var snow = New("Snowfall");
        return snow.Add(new UIParticleRenderer(snow.Add(new ParticleSystem(Flakes) { Sprites = [Resources.Pictures["ui-flake"]] })));
    }

    /// <summary>Light behind something that wants to be pressed.</summary>
    public static Image Halo(float size, Colour colour)
    {
        var halo = Picture(Resources.Pictures["ui-halo"], size, size);
        halo.Colour = colour;
        return halo;
    }

    /// <summary>Stands a picture with its own foot on a point, counted from the upper left.</summary>
    public static Image Put(this Surface ground, Sprite sprite, float x, float y, float scale = 1)
    {
        var (size, middle) = (sprite.Size * scale, (new Vector2(0.5f) - sprite.Pivot) * sprite.Size * scale);
        var picture = Picture(sprite, size.X, size.Y);

        // Places change sides with the language, pictures don't.
        ground.With(picture, 0, 0, x + (TextDirection.IsRightToLeft ? -middle.X : middle.X), y - middle.Y);
        return picture;
    }

    /// <inheritdoc cref="Put(Surface, Sprite, float, float, float)"/>
    public static Image Put(this Surface ground, string name, float x, float y, float scale = 1) =>
        ground.Put(Resources.Pictures[name], x, y, scale);

    /// <summary>Whoever wonders what a building brings presses it, or the sign at its corner.</summary>
    public static Image Explained(this Image building, Action showInfo)
    {
        var info = IconButton("info", size: 52);
        info.Clicked += showInfo;
        building.CatchesPointer = true;
        building.Object.Add(new Button { TakesFocus = false }).Clicked += showInfo;
        return building.With(info, 0.9f, 0.2f);
    }

    /// <summary>Something that one can win: a building, or the first currency with its amount.</summary>
    /// <param name="size">Of a currency's picture.</param>
    /// <param name="room">For a building.</param>
    /// <param name="showInfo">Tells all about a building.</param>
    public static Component Prize(Reward reward, float size, Vector2 room, Action<BuildingReward>? showInfo = null)
    {
        if (reward.Buildings.First() is { } building)
        {
            var picture = Picture(UI.BuildingPicture.GetPicture(building.BuildingProperties, imageData: null), room.X, room.Y);
            return showInfo == null ? picture : picture.Explained(() => showInfo(building));
        }
        var (currency, label) = (reward.Currencies.First(), Reward(size: size));
        label.Picture!.Sprite = CurrencySpriteAssetCollection.GetCurrencySprite(currency, CurrencySpriteType.Special);
        label.Words!.LocalizedString = Localization.Integer(currency.Value);
        return label;
    }
}
