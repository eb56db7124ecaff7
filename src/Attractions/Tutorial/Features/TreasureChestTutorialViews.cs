using Harborside.Game.Economy;
using Harborside.Game.LiveOps;
using Harborside.Game.Shop;
using static Harborside.Game.Tutorial.TreasureChestTutorial;

namespace Harborside.Game.Tutorial;

public abstract class TreasureChestTutorialView<TTutorial>(TutorialViewDependencies dependencies, string news, string openChest)
    : TutorialView<TTutorial, TutorialState>(dependencies)
    where TTutorial : TreasureChestTutorial
{
    protected override void OnUpdate()
    {
        if (TopPopup is ShopPopup { IsOpened: true } shop)
            Tutorial.OnTabChanged(shop.LastOpenedTab);
    }

    protected override AdvisorPositionType GetAdvisorPositionForState(TutorialState state) =>
        state is TutorialState.OpenChest && Tutorial.TreasureChest is TreasureChestType.Wooden or TreasureChestType.Silver
            ? AdvisorPositionType.Left
            : AdvisorPositionType.Right;

    protected override bool CanShowState(TutorialState state) =>
        CanShowOnIsland && (state is TutorialState.Intro ? TopPopup == null : TopPopup is ShopPopup);

    protected override void ShowState(TutorialState state)
    {
        if (TopPopup is not ShopPopup shop)
        {
            PointTo(Find<HUDShopButton>());
            Ask(news);
        }
        else if (state is TutorialState.OpenChestTab)
        {
            PointTo(shop.TabController.GetTab(ShopMenuTabs.Chests)!);
        }
        else
        {
            if (shop.Contents.OfType<ShopPopupTreasureChestContent>().First().GetChestItem(Tutorial.TreasureChest) is { } chest)
                PointTo(chest);
            else
                Log.Error("No openable chest could be found.");
            Explain(openChest);
        }
    }
}

public sealed class WoodenTreasureChestTutorialView(TutorialViewDependencies dependencies)
    : TreasureChestTutorialView<WoodenTreasureChestTutorial>(dependencies, "tutorial.treasure_chest_openable", "tutorial.treasure_chest_click");

public sealed class PaidTreasureChestTutorialView(TutorialViewDependencies dependencies)
    : TreasureChestTutorialView<PaidTreasureChestTutorial>(dependencies, "tutorial.paid_treasure_chest_openable", "tutorial.paid_treasure_chest_click");
