using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Shop;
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
    public void Free_chest_is_grey_until_it_can_be_opened()
    {
        using var stage = new PopupStage();
        var chests = stage.Game.Get<TreasureChestManager>();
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
