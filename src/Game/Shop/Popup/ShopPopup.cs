using Harborside.Game.Buildings;
using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.UI;
using static Harborside.Game.Shop.ShopMenuTabs;

namespace Harborside.Game.Shop;

/// <summary>Everything that the player can buy, on a tab for each kind. It opens where it was left.</summary>
public sealed class ShopPopup : Popup<ShopPopupRequest>, IPopupTemplate
{
    private FeatureFlagProperties _featureFlagProperties = null!;
    private Balance _balance = null!;
    private ShopPopupContentBase? _activeContent;

    public required TabController<ShopPopupTabView, ShopMenuTabs> TabController { get; init; }

    public required IReadOnlyList<ShopPopupContentBase> Contents { get; init; }

    public required IReadOnlyList<BalanceCurrencyView> CurrencyBars { get; init; }

    public ShopMenuTabs LastOpenedTab { get; private set; } = Residential;

    public override string AnalyticsScreenName => _activeContent == null ? "" : $"shop_{_activeContent.AnalyticsName}";

    public static Popup Create()
    {
        ShopPopupTabView[] tabs =
        [
            ShopPopupTabView.Create(Residential, "home", "shop_residential"),
            ShopPopupTabView.Create(Commercial, "shop", "shop_commercial"),
            ShopPopupTabView.Create(Community, "park", "shop_community"),
            ShopPopupTabView.Create(Decorations, "flowers", "shop_decorations"),
            ShopPopupTabView.Create(RareDecorations, "monument", "shop_rare_decorations"),
        ];
        ShopPopupContentBase[] contents =
        [
            ShopPopupBuildingContent.Create(Residential, "shop_residential", "Shop_residential"),
            ShopPopupBuildingContent.Create(Commercial, "shop_commercial", "Shop_commercial"),
            ShopPopupBuildingContent.Create(Community, "shop_community", "Shop_community"),
            ShopPopupBuildingContent.Create(Decorations, "shop_decorations", "Shop_decorations"),
            ShopPopupBuildingContent.Create(RareDecorations, "shop_rare_decorations", "Shop_rare_decorations"),
        ];
        BalanceCurrencyView[] bars =
        [
            BalanceCurrencyView.Create(CurrencyType.Cash, "cash", 224),
            BalanceCurrencyView.Create(CurrencyType.Gold, "gold", 168),
        ];
        var side = Build.Tabs(tabs);
        var popup = new ShopPopup
        {
            TabController = side.Object.Add(new TabController<ShopPopupTabView, ShopMenuTabs> { Tabs = tabs }),
            Contents = contents,
            CurrencyBars = bars,
        };
        var content = Build.Column(0, contents).High(730);

        // The lists scroll by themselves where the window is low.
        Placement.Of(content).MinHeight = 0;
        return popup.In(Build.Window(default, Tone.Blue, content, tabs: side, width: Build.Full))
            .Over(Build.Row(Build.Edge, bars), 0, 0, Build.Edge, 24);
    }

    public override void Initialize(Model model, PopupViewModel viewModel)
    {
        base.Initialize(model, viewModel);
        var game = model.Game!;
        (_featureFlagProperties, _balance) = (game.Properties.FeatureFlagProperties, game.Balance);
        foreach (var tab in TabController.Tabs)
            tab.Initialize(game.BuildingsManager);
        foreach (var content in Contents)
            content.Initialize(game, Window!.Header);
        TabController.Initialize();
        TabController.TabChangedEvent += OnTabChanged;
    }

    protected override void OnPopupOpen(ShopPopupRequest request)
    {
        FPSLimiter.PushUnlimitedFPSRequest(FPSLimitRequestSource.ShopPopup);
        foreach (var bar in CurrencyBars)
            bar.Initialize(_balance);
        TabController.ToggleVisibility(RareDecorations, _featureFlagProperties.RareDecorationsEnabled);
        var tab = request.Tab ?? LastOpenedTab;
        if (TabController.SelectedTabId == tab)
            Show(tab);
        else
            TabController.SelectTab(tab);
    }

    protected override void OnPopupClosed()
    {
        FPSLimiter.PopUnlimitedFPSRequest(FPSLimitRequestSource.ShopPopup);
        _activeContent?.SetVisible(false);
        _activeContent = null;
        base.OnPopupClosed();
    }

    protected override void OnDestroyed()
    {
        FPSLimiter.PopUnlimitedFPSRequest(FPSLimitRequestSource.ShopPopup);
        base.OnDestroyed();
    }

    private void OnTabChanged(ShopMenuTabs tab)
    {
        Show(tab);
        PushScreenView();
    }

    private void Show(ShopMenuTabs tab)
    {
        LastOpenedTab = tab;
        _activeContent = null;
        foreach (var content in Contents)
        {
            content.SetVisible(content.Tab == tab);
            if (content.Tab == tab)
                _activeContent = content;
        }
    }
}
