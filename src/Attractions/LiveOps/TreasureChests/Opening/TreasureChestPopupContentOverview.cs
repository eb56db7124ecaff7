using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Everything that was in a chest, to be taken. What was in the free one can be doubled by a film first.</summary>
public sealed class TreasureChestPopupContentOverview : Component
{
    private const float SpecialSize = 140, UsualSize = 104, CardHeight = 330;
    private const int CardsInMediumWindow = 3;

    private readonly List<TreasureChestBuildingItemView> _buildings = [];
    private readonly List<ChestCurrencyItem> _special = [];
    private readonly List<ChestCurrencyItem> _others = [];
    private TreasureChestRewards? _rewards;
    private Core.Game _game = null!;

    public required WindowView Window { get; init; }

    public required SceneObject BuildingsRoot { get; init; }

    public required SceneObject SpecialRoot { get; init; }

    public required SceneObject OthersRoot { get; init; }

    public required SceneObject ValueRoot { get; init; }

    public required Sign GoldValue { get; init; }

    public required Sign CashValue { get; init; }

    public required Sign RareCount { get; init; }

    public required TextBadge MultiplierBadge { get; init; }

    public required QVBButton WatchVideoButton { get; init; }

    public required QVBButton CollectButton { get; init; }

    public required Tweener OpenTweener { get; init; }

    /// <summary>Who still taps the chest presses nothing here.</summary>
    public required CanvasGroup Group { get; init; }

    public static TreasureChestPopupContentOverview Create()
    {
        var (buildings, special, others) = (Build.Row(Build.Near), Build.Row(Build.Edge), Build.Row(Build.Edge));
        var (gold, cash, rare) = (Build.Chip("gold"), Build.Chip("cash"), Build.Chip("experience"));
        var value = Build.Row(Build.Tight, Build.Body("chest_worth").Quiet(), gold, cash, rare).Centred();
        var (badge, watch) = (Build.Burst(size: 110), Build.Button("chest_double", Tone.Blue, "video").High(88).AtLeast(340));
        var collect = Build.Button("chest_collect").High(88).AtLeast(340);
        var well = Build.Well(Build.Row(Build.Edge, special, others), Build.Far).High(190);
        var window = Build.Window(
            default, Tone.Red, Build.Column(Build.Far, buildings, well.With(badge, 0.97f, 0.1f), value),
            Build.Row(Build.Near, watch, collect), canClose: false);
        var root = Build.New("Overview");
        root.Rect.Fill();
        var view = root.Add(new TreasureChestPopupContentOverview
        {
            Window = window,
            BuildingsRoot = buildings.Object,
            SpecialRoot = special.Object,
            OthersRoot = others.Object,
            ValueRoot = value.Object,
            GoldValue = gold,
            CashValue = cash,
            RareCount = rare,
            MultiplierBadge = badge,
            WatchVideoButton = watch,
            CollectButton = collect,
            OpenTweener = root.Add(new Tweener(Motions.Popping([window]))),
            Group = root.Add(new CanvasGroup()),
        });
        view.OpenTweener.FinishedPlaying += _ => view.Group.BlocksPointers = true;
        watch.Clicked += () => view._rewards?.MultiplyRewardsWithVideo(view._game.VideoAdsManager);
        return view.Lay(Build.Fitted(window), new Insets(Build.Edge, 70, Build.Edge, Build.Edge));
    }

    public void Show(TreasureChestRewards rewards, Core.Game game, Action<BuildingReward> showInfo)
    {
        Deinitialize();
        (_rewards, _game) = (rewards, game);
        rewards.RewardsDoubledEvent += OnRewardsDoubled;
        Window.Header.SetTitle(TreasureChest.GetName(rewards.TreasureChestType));
        Window.Header.ApplyStyle(TreasureChestAssetSettings.Of(rewards.TreasureChestType).Header);
        var content = new ChestContent(rewards, game.Balance);
        Window.Wide(content.Buildings.Count > CardsInMediumWindow ? Build.Large : Build.Medium);
        (BuildingsRoot.IsActive, ValueRoot.IsActive) = (content.Buildings.Count > 0, content.IsValueImpressive);
        Fill(_buildings, BuildingsRoot, content.Buildings, static () => TreasureChestBuildingItemView.Create().High(CardHeight).Grow(),
            (view, building) => view.Initialize(building, showInfo));
        ShowCurrencies(_special, SpecialRoot, content.Special, SpecialSize);
        ShowCurrencies(_others, OthersRoot, content.Others, UsualSize);
        var (gold, cash) = (content.BuildingValue.GetValue(CurrencyType.Gold), content.BuildingValue.GetValue(CurrencyType.Cash));
        Show(GoldValue, gold, Localization.Integer(gold));
        Show(CashValue, cash, Localization.Integer(cash));
        Show(RareCount, content.RareBuildings, Localization.Format(Localization.Key("chest_rare"), Localization.Integer(content.RareBuildings)));
        UpdateLook();
        Group.BlocksPointers = false;
        OpenTweener.PlayFromStart();
    }

    public void Deinitialize()
    {
        if (_rewards != null)
            _rewards.RewardsDoubledEvent -= OnRewardsDoubled;
        _rewards = null;
    }

    protected override void OnDestroyed() => Deinitialize();

    private static void Show(Sign chip, long amount, ILocalizedString text)
    {
        chip.Object.IsActive = amount > 0;
        chip.Words!.LocalizedString = text;
    }

    private static void ShowCurrencies(List<ChestCurrencyItem> items, SceneObject root, Currencies currencies, float size)
    {
        root.IsActive = !currencies.IsEmpty;
        Fill(items, root, [.. currencies], () => ChestCurrencyItem.Create(size), static (view, currency) => view.CurrencyView.Initialize(currency));
    }

    private static void Fill<TView, T>(List<TView> views, SceneObject root, IReadOnlyList<T> shown, Func<TView> create, Action<TView, T> show)
        where TView : Component
    {
        while (views.Count < shown.Count)
        {
            views.Add(create());
            views[^1].Object.SetParent(root);
        }
        for (var index = 0; index < views.Count; index++)
        {
            views[index].Object.IsActive = index < shown.Count;
            if (index < shown.Count)
                show(views[index], shown[index]);
        }
    }

    private void OnRewardsDoubled()
    {
        UpdateLook();
        foreach (var item in _special.Concat(_others).Where(item => item.Object.IsActive))
            item.AmountView.SetAmount((long)(item.AmountView.Amount * TreasureChestRewards.Multiplier));
    }

    private void UpdateLook()
    {
        var canDouble = _rewards is { TreasureChestType: TreasureChestType.Wooden, IsDoubled: false } && _game.VideoAdsManager.IsReady;
        WatchVideoButton.Object.IsActive = canDouble;
        if (_rewards is { IsDoubled: true })
            MultiplierBadge.ShowMultiplier(TreasureChestRewards.Multiplier, animated: true);
        else
            MultiplierBadge.Hide();
        CollectButton.SetInteractableStyle(canDouble ? ButtonStyleType.RectangleLarge_Blue : ButtonStyleType.RectangleLarge_Green);
    }
}
