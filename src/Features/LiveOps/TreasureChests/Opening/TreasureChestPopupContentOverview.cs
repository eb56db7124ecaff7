using Harborside.Game.Ads;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>Shows the whole content of a chest until the player collects it. A video can double the content of the free chest.</summary>
public sealed class TreasureChestPopupContentOverview : Component
{
    private const float SpecialSize = 140, UsualSize = 104, CardHeight = 330;
    private const int CardsInMediumWindow = 3;
    private const float IgnoreClicksSeconds = 0.9f;

    private readonly Game _game;
    private readonly PopupFrame _window;
    private readonly Stack _buildingsRow = Build.Row(Build.Near), _specialRow = Build.Row(Build.Edge), _othersRow = Build.Row(Build.Edge);
    private readonly IconLabel _gold = Build.Chip("gold"), _cash = Build.Chip("cash"), _rare = Build.Chip("experience");
    private readonly Component _worth;
    private readonly TextBadge _multiplier = Build.Burst(size: 110);
    private readonly WatchVideoButton _watch;
    private readonly Tweener _openTweener;

    // Ignores clicks at first, because the player may still be clicking the chest.
    private readonly CanvasGroup _group = new();

    private readonly List<TreasureChestBuildingItemView> _buildings = [];
    private readonly List<ChestCurrencyItem> _special = [];
    private readonly List<ChestCurrencyItem> _others = [];
    private TreasureChestRewards? _rewards;

    public TreasureChestPopupContentOverview(Game game)
    {
        _game = game;
        _watch = new WatchVideoButton(
            game.PopupManager, "film_doubles", () => _rewards?.MultiplyRewardsWithVideo(game.VideoAdsManager) != false).High(88);
        _watch.Initialize(game.VideoAdsManager);
        _worth = Build.Row(Build.Tight, Build.Body("chest_worth").Quiet(), _gold, _cash, _rare).Centred();
        var well = Build.Well(Build.ScaleToFit(Build.Row(Build.Edge, _specialRow, _othersRow)), Build.Far).High(190);
        _window = Build.PopupFrame(
            default, Tone.Red, Build.Column(Build.Far, _buildingsRow, well.With(_multiplier, 0.97f, 0.1f), _worth),
            Build.Row(Build.Near, _watch, CollectButton), canClose: false);
        _openTweener = new Tweener(TweenPresets.Popping([_window]));
        var root = Build.New("Overview");
        root.Rect.Fill();
        root.Add(_openTweener);
        root.Add(_group);
        root.Add(this).Lay(Build.ScaleToFit(_window), new Insets(Build.Edge, 70, Build.Edge, Build.Edge));
    }

    public QVBButton CollectButton { get; } = Build.Button("chest_collect").High(88).AtLeast(340);

    public void Show(TreasureChestRewards rewards, Action<BuildingReward> showInfo)
    {
        Deinitialize();
        _rewards = rewards;
        Listen(OnRewardsDoubled, on => rewards.RewardsDoubledEvent += on, on => rewards.RewardsDoubledEvent -= on);
        _window.Header.SetTitle(TreasureChest.GetName(rewards.TreasureChestType));
        _window.Header.ApplyStyle(TreasureChestAssetSettingsAssetCollection.GetAsset(rewards.TreasureChestType).PopupHeaderStyleSettings);
        var content = new ChestContent(rewards, _game.Balance);
        _window.Wide(content.Buildings.Count > CardsInMediumWindow ? Build.Large : Build.Medium);
        _buildingsRow.Object.IsActive = content.Buildings.Count > 0;
        Fill(_buildings, _buildingsRow, content.Buildings, () => new TreasureChestBuildingItemView(_game.IslandsManager).High(CardHeight).Grow(),
            (view, building) => view.Initialize(building, showInfo));
        ShowCurrencies(_special, _specialRow, content.Special, SpecialSize);
        ShowCurrencies(_others, _othersRow, content.Others, UsualSize);
        var worth = content.BuildingValue;
        var (gold, cash) = (worth.GetValue(CurrencyType.Gold), worth.GetValue(CurrencyType.Cash));
        _worth.Object.IsActive = gold + cash + content.RareBuildings > 0;
        Show(_gold, gold, Localization.Integer(gold));
        Show(_cash, cash, Localization.Integer(cash));
        Show(_rare, content.RareBuildings, Localization.Format(Localization.Key("chest_rare"), Localization.Integer(content.RareBuildings)));
        UpdateLook();
        _group.BlocksPointers = false;
        _openTweener.PlayFromStart();
        this.Invoke(AcceptClicks, IgnoreClicksSeconds, realTime: true);
    }

    public void Deinitialize()
    {
        StopListening();
        _rewards = null;
    }

    private void AcceptClicks() => _group.BlocksPointers = true;

    private static void Show(IconLabel chip, long amount, ILocalizedString text)
    {
        chip.Object.IsActive = amount > 0;
        chip.Words!.LocalizedString = text;
    }

    private static void ShowCurrencies(List<ChestCurrencyItem> items, Stack row, Currencies currencies, float size)
    {
        row.Object.IsActive = !currencies.IsEmpty;
        Fill(items, row, [.. currencies], () => new ChestCurrencyItem(size), static (view, currency) => view.Show(currency));
    }

    private static void Fill<TView, T>(List<TView> views, Stack row, IReadOnlyList<T> shown, Func<TView> create, Action<TView, T> show)
        where TView : Component
    {
        while (views.Count < shown.Count)
        {
            views.Add(create());
            views[^1].Object.SetParent(row.Object);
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
            item.Multiply(TreasureChestRewards.Multiplier);
    }

    private void UpdateLook()
    {
        var canDouble = _rewards is { TreasureChestType: TreasureChestType.Wooden, IsDoubled: false };
        _watch.IsOffered = canDouble;
        if (_rewards is { IsDoubled: true })
            _multiplier.ShowMultiplier(TreasureChestRewards.Multiplier, animated: true);
        else
            _multiplier.Hide();
        CollectButton.SetInteractableStyle(_watch.Object.IsActive ? ButtonStyleType.RectangleLarge_Blue : ButtonStyleType.RectangleLarge_Green);
    }
}
