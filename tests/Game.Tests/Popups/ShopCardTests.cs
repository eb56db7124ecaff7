using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Shop;
using Harborside.Game.Tests.LiveOps;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Popups;

public sealed class ShopCardTests
{
    [Fact]
    public void Only_the_first_chest_card_cycles_through_possible_contents()
    {
        using var stage = new PopupStage();
        stage.Popups.RequestSinglePopup(new ShopPopupRequest(ShopMenuTabs.Chests));
        stage.Window.Frames(2);
        var chests = stage.View.TopPopup!.Object.GetInChildren<TreasureChestIconView>()
            .Select(static view => (Picture: view.Object.Get<Image>()!, Seen: new HashSet<Sprite?>())).ToList();
        for (var frame = 0; frame < 150; frame++)
        {
            stage.Window.Frames(1, seconds: 0.1);
            chests.ForEach(static chest => chest.Seen.Add(chest.Picture.Sprite));
        }
        stage.Window.Show("shop-chests");
        Assert.InRange(chests[0].Seen.Count, 3, 10);
        Assert.All(chests.Skip(1), static chest => Assert.Single(chest.Seen));
    }

    [Fact]
    public void Contents_of_chests_can_be_seen_even_if_a_click_on_the_card_buys_them()
    {
        using var stage = new PopupStage(hasServer: true, changes: "featureFlags.instantlyBuyTreasureChestEnabled = true");
        stage.Popups.RequestSinglePopup(new ShopPopupRequest(ShopMenuTabs.Chests));
        stage.Window.Show("shop-chests-info");
        var card = stage.View.TopPopup!.Object.GetInChildren<RegularTreasureChestShopItemView>().First();
        stage.Window.Press(card.Object.GetInChildren<QVBButton>().Single(static button => button.Icons.Count == 1 && button.Texts.Count == 0));
        Assert.IsType<TreasureChestContentsPopup>(stage.View.TopPopup);
    }

    [Fact]
    public void Chest_cards_have_room_for_presents_in_every_language()
    {
        using var stage = new PopupStage(1024, 768, hasServer: true);
        EventStarter.StartPresents(stage);
        stage.Popups.CloseAllPopups(instant: true);
        stage.Popups.RequestSinglePopup(new ShopPopupRequest(ShopMenuTabs.Chests));
        foreach (var culture in Localization.AvailableCultures)
        {
            Localization.CurrentCulture = culture;
            stage.Window.Show($"shop-chests-presents-{culture.Identifier}");
            stage.AssertFits();
        }
    }

    [Fact]
    public void Enter_does_not_collect_the_only_available_cash_pack()
    {
        using var stage = new PopupStage();
        var (balance, days) = (stage.Game.Balance, 0);
        stage.Popups.RequestSinglePopup(new ShopPopupRequest(ShopMenuTabs.Cash));
        var packs = stage.View.TopPopup!.Object.GetInChildren<CurrencyIapShopItemView>().Where(static view => view.Object.IsActiveInScene).ToList();
        while (CountReady() == 0 && ++days < 100)
            stage.Window.Frames(2, seconds: 43200);
        Assert.Equal(1, CountReady());
        stage.Window.Frames(60);
        var cash = balance.GetValue(CurrencyType.Cash);
        stage.Window.Press(Key.Enter);
        stage.Window.Frames(60);
        Assert.Equal((cash, stage.Popups.OpenedPopupRequests[0]), (balance.GetValue(CurrencyType.Cash), stage.Popups.TopPopupRequest));

        int CountReady() => packs.Count(static view => view.Object.GetInChildren<IAPButton>().Any(static button => button.Button.IsUsable));
    }

    [Fact]
    public void Pack_on_sale_shows_the_usual_waiting_time_only_until_its_boat_arrives()
    {
        using var stage = new PopupStage();
        var store = stage.Game.Get<IAPStore>();
        var packs = store.Catalog.GetProducts(static pack => pack.Category is StoreProductCategory.Shop).OrderBy(static pack => pack.DollarPrice).ToList();
        var (normal, sale) = (packs[^1], packs.First(pack => !store.HasArrived(pack))!);
        var button = new IAPSaleButton(isExplained: true);
        stage.Window.Put(button, 100, 100, 300, 120);
        button.Initialize(store, normal, sale, isOnSale: true, IapSource.ShopPopup);
        stage.Window.Frames(2);
        Assert.Equal([$"{normal.DollarPrice:0} days", $"{sale.DollarPrice:0} days by boat"], GetTerms());
        Assert.True(button.Object.GetInChildren<TextBadge>().Single().Object.IsActive);
        stage.Window.Show("sale-button");

        stage.Window.Frames(2, seconds: (store.GetArrivalTime(sale) - AntiCheatDateTime.UtcNow).TotalSeconds);
        Assert.Equal(["Here now"], GetTerms());
        Assert.False(button.Object.GetInChildren<TextBadge>().Single().Object.IsActive);
        store.Purchase(sale);
        stage.Window.Frames(2);
        Assert.Equal([$"{normal.DollarPrice:0} days", $"{sale.DollarPrice:0} days by boat"], GetTerms());

        IEnumerable<string> GetTerms() => button.Button.Terms.Object.Parent!.GetInChildren<QVBText>()
            .Where(static text => text.Object.IsActiveInScene).Select(static text => text.Text);
    }

    [Fact]
    public void Card_of_a_pack_shows_everything_that_a_sale_adds()
    {
        using var stage = new PopupStage(hasServer: true);
        stage.Game.Get<IAPStore>().UpdatePricePoints(
            """
            a.name = a
            a.available = true
            a.game_category = Shop
            a.dollar = 1
            a.properties = game_product_name:gold_1,currencies:Gold=10&SilverKey=3
            b.name = b
            b.available = true
            b.game_category = ShopSale
            b.dollar = 1
            b.properties = game_product_name:gold_1,currencies:Gold=12&SilverKey=4&GoldKey=2
            """);
        Assert.Equal(["3"], OpenAndRead());
        EventStarter.Start(stage.Game, "MultiCurrencyIAPSaleEvent", new DateTime(2027, 2, 26), days: 1);
        stage.Await(() => stage.Game.ShopManager.GoldBundles[0].IsOnSale);
        Assert.Equal(["4", "2"], OpenAndRead());

        IEnumerable<string> OpenAndRead()
        {
            stage.Popups.CloseAllPopups(instant: true);
            stage.Popups.RequestSinglePopup(new ShopPopupRequest(ShopMenuTabs.Gold));
            stage.Window.Show("shop-pack-extras");
            return stage.View.TopPopup!.Object.GetInChildren<CurrencyIapShopItemView>().Single().Object.GetInChildren<CurrencyView>()
                .Select(static view => view.Object.GetInChildren<QVBText>().Single().Text);
        }
    }

    [Fact]
    public void Free_chest_is_grey_until_it_can_be_opened()
    {
        using var stage = new PopupStage();
        var chests = stage.Game.TreasureChestManager;
        stage.Popups.RequestSinglePopup(new ShopPopupRequest(ShopMenuTabs.Chests));
        stage.Window.Frames(2);
        var picture = stage.View.TopPopup!.Object.GetInChildren<TreasureChestIconView>().Last().Object.Get<Image>()!;
        Assert.Equal((false, false), (chests.HasOpenableWoodenChest, picture.Material == Material.Plain));
        stage.Window.Show("shop-free-chest-grey");
        stage.Window.Frames(1, seconds: chests.WoodenChestTimeRemaining.TotalSeconds + 1);
        stage.Window.Frames(2);
        Assert.Equal((true, true), (chests.HasOpenableWoodenChest, picture.Material == Material.Plain));
    }
}
