using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Registers an icon that belongs to a single feature. Classes that implement it are found by reflection.</summary>
public interface IGridTileIconTemplate
{
    static abstract GridTileIconType GetIconType();

    /// <summary>Adds the icon to an object that is already placed above the tile.</summary>
    static abstract GridTileIcon AddTo(SceneObject root);
}

/// <summary>
/// Creates all icons above tiles, and sets the priorities of the simple ones. Most icons are a balloon whose tip touches the picture below.
/// </summary>
public sealed class GridTileIconAssetCollection : AssetCollection<GridTileIconAssetCollection, GridTileIconType, Func<SceneObject, GridTileIcon>>
{
    internal const float BalloonSize = 84;
    private const float IconSize = 50, IconHeight = 0.587f;

    private static readonly Dictionary<GridTileIconType, Func<SceneObject, GridTileIcon>> Assets = new()
    {
        [GridTileIconType.DemolishIcon] = root => new DemolishIcon(root),
        [GridTileIconType.OpeningBannerOverlay] = root => new OpeningBannerOverlay(root),
        [GridTileIconType.MissingRoadBalloon] = root => AddButton(root, "noRoad", priority: 90),
        [GridTileIconType.MultiTapProfitBalloon] = root => new MultiTapProfitBalloon(root),
        [GridTileIconType.ProfitBalloon] = root => new ProfitBalloon(root),
        [GridTileIconType.CurrenciesTraderBalloon] = root => new CurrenciesTraderBalloon(root),
        [GridTileIconType.CollectShared] = root => new CollectSharedBalloon(root),
        [GridTileIconType.NoEmployeesBalloon] = root => AddButton(root, "noWorkers", priority: 60),
        [GridTileIconType.CurrencyConversionIcon] = root => AddBobbing(root, "refresh", priority: 55),
        // Its priority hides the profit balloons: profit can't be collected during an upgrade.
        [GridTileIconType.UpgradeArrowIcon] = root => AddBobbing(root, "up", priority: 85),
        [GridTileIconType.UnlockPortalBalloon] = root => AddButton(root, "lock", priority: 45),
        [GridTileIconType.UnlockLevelBalloon] = root => new UnlockAtLevelBalloon(root),
        [GridTileIconType.ExpansionBalloon] = root => AddButton(root, "map", priority: 35),
        [GridTileIconType.WalkerBalloon] = root => new WalkerBalloonView(root),
        [GridTileIconType.BuildingLevelBalloon] = root => new BuildingLevelBalloon(root),
        [GridTileIconType.ProgressOverlay] = root => new ProgressOverlay(root),
    };

    private static readonly Dictionary<GridTileIconType, Func<SceneObject, GridTileIcon>> FeatureAssets =
        TypeDiscovery.FindTypes(typeof(IGridTileIconTemplate)).ToDictionary(
            type => TypeDiscovery.GetMethod<Func<GridTileIconType>>(type, nameof(IGridTileIconTemplate.GetIconType))(),
            type => TypeDiscovery.GetMethod<Func<SceneObject, GridTileIcon>>(type, nameof(IGridTileIconTemplate.AddTo)));

    /// <summary>Creates an icon. The caller places it above a tile.</summary>
    public static GridTileIcon Create(GridTileIconType iconType)
    {
        var root = new SceneObject($"{iconType}", new UIRect
        {
            AnchorMin = new(0.5f, 1),
            AnchorMax = new(0.5f, 1),
            Pivot = new(0.5f, 0),
            Size = new(BalloonSize),
            AnchoredPosition = new(0, -12),
        });
        return GetAsset(iconType)(root);
    }

    protected override Func<SceneObject, GridTileIcon>? FindAsset(GridTileIconType key) =>
        Assets.GetValueOrDefault(key) ?? FeatureAssets.GetValueOrDefault(key);

    private static ButtonGridTileIcon AddButton(SceneObject root, string icon, int priority)
    {
        AddIcon(root, icon);
        return new ButtonGridTileIcon(root, priority);
    }

    private static ButtonGridTileIcon AddBobbing(SceneObject root, string icon, int priority)
    {
        AddIcon(root, icon).Object.Add(
            new Tweener(Tween.Shift(new Vector2(0, -6), new Vector2(0, 6)).Over(1.4f, Ease.ThereAndBack)) { Loop = true, PlayOnStart = true });
        return new ButtonGridTileIcon(root, priority);
    }

    internal static Tweener AddPop(SceneObject root) => root.Add(new Tweener(Tween.Scale(0, 1).Over(0.28f, Ease.BackOut)));

    /// <summary>Adds a child as large as the icon, which can be scaled independently of the animation in <see cref="AddPop"/>.</summary>
    internal static SceneObject AddPart(SceneObject root) => new("Balloon", new UIRect
    {
        AnchorMin = Vector2.Zero,
        AnchorMax = Vector2.One,
        Pivot = root.Rect.Pivot,
        SizeDelta = Vector2.Zero,
    }, root);

    internal static Image AddBalloon(SceneObject root) =>
        root.Get<Image>() ?? root.Add(new Image { Sprite = Resources.Pictures["ui-balloon"] });

    internal static Image AddIcon(SceneObject root, string icon)
    {
        AddBalloon(root);
        return Put(root, Build.Icon(icon, IconSize), 0.5f, IconHeight);
    }

    internal static CurrencyView AddCurrency(SceneObject root)
    {
        var icon = Put(root, Build.Icon(size: IconSize), 0.5f, IconHeight);
        return root.Add(new CurrencyView(new ProfitIconView(icon)));
    }

    /// <summary>Like <see cref="AddCurrency"/>, but with the amount.</summary>
    internal static CurrencyView AddAmount(SceneObject root)
    {
        var icon = Put(root, Build.Icon(size: IconSize), 0.5f, 0.63f);
        var amount = Put(root, Build.Text(default, new TextSize(26, true)).White().Middle(), 0.5f, 0.38f);
        return root.Add(new CurrencyView(new ProfitIconView(icon), new CurrencyAmountView(amount)));
    }

    /// <summary>Adds a view with text, which fades out while the HUD covers it.</summary>
    internal static SceneObject PutWords(SceneObject root, Vector2 size, Component plate)
    {
        root.Rect.Size = size;
        var words = Put(root, plate, 0.5f, 0.5f).Object;
        words.Add(new OverlayTextFader(words.Add(new CanvasGroup())));
        return words;
    }

    /// <summary>Places the centre of a view on the icon: (0, 0) is its lower left corner, (1, 1) the upper right one.</summary>
    public static T Put<T>(SceneObject root, T view, float x, float y)
        where T : Component
    {
        view.Object.SetParent(root);
        var rect = view.Object.Rect;
        rect.AnchorMin = new Vector2(x, y);
        rect.AnchorMax = new Vector2(x, y);
        rect.Pivot = new Vector2(0.5f);
        rect.AnchoredPosition = Vector2.Zero;
        view.Object.Add(new SizeFitter { FitsWidth = true, FitsHeight = true });
        return view;
    }
}
