using System.Numerics;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.Buildings;

/// <summary>Makes an icon known that a single feature shows.</summary>
public interface IGridTileIconTemplate
{
    static abstract GridTileIconType GetIconType();

    /// <summary>Builds the icon below an object that stands above the tile.</summary>
    static abstract GridTileIcon AddTo(SceneObject root);
}

/// <summary>
/// The looks of all icons above tiles. Most are a balloon whose tip touches the top of the picture below it. Which icon wins where only one
/// may show is written here, too.
/// </summary>
public static partial class GridTileIconAssetCollection
{
    private const float BalloonSize = 84;
    private const float IconSize = 50;
    private const float ProgressHeight = 30;

    private static readonly Dictionary<GridTileIconType, Func<SceneObject, GridTileIcon>> Assets = new()
    {
        [GridTileIconType.DemolishIcon] = AddDemolition,
        [GridTileIconType.OpeningBannerOverlay] = AddOpeningBanner,
        [GridTileIconType.MissingRoadBalloon] = root => AddButton(root, "noRoad", priority: 90),
        [GridTileIconType.MultiTapProfitBalloon] = AddMultiTapProfit,
        [GridTileIconType.ProfitBalloon] = AddProfit,
        [GridTileIconType.CurrenciesTraderBalloon] = AddTrader,
        [GridTileIconType.CollectGift] = root => AddButton(root, "present", priority: 70),
        [GridTileIconType.CollectShared] = AddShared,
        [GridTileIconType.NoEmployeesBalloon] = root => AddButton(root, "noWorkers", priority: 60),
        [GridTileIconType.CurrencyConversionIcon] = root => AddSign(root, "refresh", priority: 55),
        // Whoever upgrades can't be emptied.
        [GridTileIconType.UpgradeArrowIcon] = root => AddSign(root, "up", priority: 85),
        [GridTileIconType.UnlockPortalBalloon] = root => AddButton(root, "lock", priority: 45),
        [GridTileIconType.UnlockLevelBalloon] = AddUnlockAtLevel,
        [GridTileIconType.ExpansionBalloon] = root => AddButton(root, "map", priority: 35),
        [GridTileIconType.WalkerBalloon] = AddWalkerBalloon,
        [GridTileIconType.BuildingLevelBalloon] = AddLevel,
        [GridTileIconType.ProgressOverlay] = AddProgress,
    };

    private static readonly Dictionary<GridTileIconType, Func<SceneObject, GridTileIcon>> Found =
        FoundClasses.With(typeof(IGridTileIconTemplate)).ToDictionary(
            type => FoundClasses.GetMethod<Func<GridTileIconType>>(type, nameof(IGridTileIconTemplate.GetIconType))(),
            type => FoundClasses.GetMethod<Func<SceneObject, GridTileIcon>>(type, nameof(IGridTileIconTemplate.AddTo)));

    /// <summary>A fresh icon, to be put above a tile.</summary>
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
        return (Assets.GetValueOrDefault(iconType) ?? Found[iconType])(root);
    }

    private static ButtonGridTileIcon AddButton(SceneObject root, string icon, int priority)
    {
        AddIcon(root, icon);
        return root.Add(new ButtonGridTileIcon { Button = AddBalloonButton(root), Tweener = AddPop(root), Priority = priority });
    }

    private static ButtonGridTileIcon AddDemolition(SceneObject root)
    {
        var bin = AddIcon(root, "bin");
        bin.Object.Add(new Tweener(Tween.Rotation(-7, 7).Over(0.5f, Ease.ThereAndBack)) { Loop = true, PlayOnStart = true });
        return root.Add(new ButtonGridTileIcon { Button = AddBalloonButton(root), Tweener = AddPop(root), Priority = 100 });
    }

    private static GridTileIcon AddSign(SceneObject root, string icon, int priority)
    {
        var picture = AddIcon(root, icon);
        picture.Object.Add(new Tweener(Tween.Shift(new Vector2(0, -6), new Vector2(0, 6)).Over(1.4f, Ease.ThereAndBack)) { Loop = true, PlayOnStart = true });
        return root.Add(new GridTileIcon { Tweener = AddPop(root), Priority = priority });
    }

    private static WalkerBalloonView AddWalkerBalloon(SceneObject root)
    {
        var icon = AddIcon(root, "warning");
        return root.Add(new WalkerBalloonView { Icon = icon, Button = AddBalloonButton(root), Tweener = AddPop(root), Priority = 20 });
    }

    private static ProfitBalloon AddProfit(SceneObject root)
    {
        // The balloon pops up as a whole, and grows on its own.
        var balloon = new SceneObject("Balloon", new UIRect
        {
            AnchorMin = Vector2.Zero,
            AnchorMax = Vector2.One,
            Pivot = root.Rect.Pivot,
            SizeDelta = Vector2.Zero,
        });
        balloon.SetParent(root);
        return root.Add(new ProfitBalloon
        {
            BalloonImage = AddBalloon(balloon),
            CurrencyView = AddCurrency(balloon),
            Button = AddBalloonButton(balloon),
            SizeTweener = balloon.Add(new Tweener(Tween.Scale(0.5f, 1).Over(0.3f, Ease.BackOut))),
            Tweener = AddPop(root),
            Priority = 75,
        });
    }

    private static MultiTapProfitBalloon AddMultiTapProfit(SceneObject root)
    {
        AddBalloon(root);
        return root.Add(new MultiTapProfitBalloon { CurrencyView = AddCurrency(root), Button = AddBalloonButton(root), Tweener = AddPop(root), Priority = 80 });
    }

    private static CollectSharedBalloon AddShared(SceneObject root)
    {
        AddBalloon(root);
        return root.Add(new CollectSharedBalloon { CurrencyView = AddCurrency(root), Button = AddBalloonButton(root), Tweener = AddPop(root), Priority = 70 });
    }

    private static CurrenciesTraderBalloon AddTrader(SceneObject root)
    {
        AddIcon(root, "refresh");
        var timer = Put(root, Build.Timer(), 0.5f, 1.12f);
        return root.Add(new CurrenciesTraderBalloon
        {
            TimerView = timer.Object.Add(new DateTimeTimerView { TimerLabel = timer.Words!, UseShortTimeSpan = true }),
            BadgeRoot = Put(root, Build.Badge(), 0.1f, 0.8f).Object,
            Button = AddBalloonButton(root),
            Tweener = AddPop(root),
            Priority = 65,
        });
    }

    private static UnlockAtLevelBalloon AddUnlockAtLevel(SceneObject root)
    {
        AddBalloon(root);
        var star = Put(root, Build.Star(size: 62), 0.5f, 0.58f);
        return root.Add(new UnlockAtLevelBalloon { LevelText = star.Words!, Button = AddBalloonButton(root), Tweener = AddPop(root), Priority = 40 });
    }

    private static BuildingLevelBalloon AddLevel(SceneObject root)
    {
        var balloon = AddBalloon(root);
        var level = Put(root, Build.Heading().White().Middle().Wide(BalloonSize), 0.5f, 0.56f);
        return root.Add(new BuildingLevelBalloon
        {
            LevelLabelView = root.Add(new LevelLabelView(balloon, level)),
            Button = AddBalloonButton(root),
            Tweener = AddPop(root),

            // Whoever asks for levels wants to see all of them.
            Priority = 110,
        });
    }

    private static ProgressOverlay AddProgress(SceneObject root)
    {
        root.Rect.Size = new(150, ProgressHeight);
        var bar = Put(root, Build.Progress(height: ProgressHeight).Wide(150), 0.5f, 0.5f);
        return root.Add(new ProgressOverlay
        {
            ProgressBar = bar,
            TimerView = bar.Object.Add(new TimingTimerView { TimerLabel = bar.Label! }),
            Tweener = AddPop(root),
        });
    }

    private static Image AddBalloon(SceneObject root) => root.Get<Image>() ?? root.Add(new Image { Sprite = Resources.Pictures["ui-balloon"] });

    private static Image AddIcon(SceneObject root, string icon)
    {
        AddBalloon(root);
        return Put(root, Build.Icon(icon, IconSize), 0.5f, 0.587f);
    }

    private static CurrencyView AddCurrency(SceneObject root)
    {
        var icon = Put(root, Build.Icon(size: IconSize), 0.5f, 0.587f);
        return root.Add(new CurrencyView { CurrencyComponents = [icon.Object.Add(new ProfitIconView { Icon = icon })] });
    }

    private static Button AddBalloonButton(SceneObject root)
    {
        AddBalloon(root).CatchesPointer = true;
        return root.Add(new Button { TakesFocus = false });
    }

    internal static Tweener AddPop(SceneObject root) => root.Add(new Tweener(Tween.Scale(0, 1).Over(0.28f, Ease.BackOut)));

    /// <summary>Puts the middle of a view on a point of the icon, in shares from the lower left.</summary>
    private static T Put<T>(SceneObject root, T view, float x, float y)
        where T : Component
    {
        view.Object.SetParent(root);
        var rect = view.Object.Rect;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new Vector2(x, y), new Vector2(x, y), new Vector2(0.5f));
        rect.AnchoredPosition = Vector2.Zero;
        view.Object.Add(new SizeFitter { FitsWidth = true, FitsHeight = true });
        return view;
    }
}
