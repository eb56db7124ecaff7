using Harborside.Game.Economy;
using Harborside.Game.Shop;
using Harborside.Game.UI;

namespace Harborside.Game.Tests.Popups;

public sealed class ShopCardTests
{
    [Fact]
    public void Only_the_best_chest_shows_in_turn_what_can_be_in_it()
    {
        using var stage = new PopupStage();
        stage.Popups.RequestSinglePopup(new ShopPopupRequest(ShopMenuTabs.Chests));
        stage.Look.Frames(2);
        var chests = stage.View.TopPopup!.Object.GetInChildren<TreasureChestIconView>()
            .Select(static view => (Picture: view.Object.Get<Image>()!, Seen: new HashSet<Sprite?>())).ToList();
        for (var frame = 0; frame < 150; frame++)
        {
            stage.Look.Frames(1, seconds: 0.1);
            chests.ForEach(static chest => chest.Seen.Add(chest.Picture.Sprite));
        }
        stage.Look.Show("shop-chests");
        Assert.InRange(chests[0].Seen.Count, 3, 10);
        Assert.All(chests.Skip(1), static chest => Assert.Single(chest.Seen));
    }
}
