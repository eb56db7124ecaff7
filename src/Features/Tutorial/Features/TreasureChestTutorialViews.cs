using Harborside.Game.Economy;
using Harborside.Game.Shop;
using static Harborside.Game.Tutorial.TreasureChestTutorial;

namespace Harborside.Game.Tutorial;

public abstract class TreasureChestTutorialView<TTutorial>(TutorialViewDependencies dependencies, string introText, string openChestText)
    : TutorialView<TTutorial, TutorialState>(dependencies)
    where TTutorial : TreasureChestTutorial
{
    private bool _reactsToTabs;

    // If the shop was already open when the tutorial began, the player first reads the intro. Only then does the tutorial react to the
    // tabs.
    protected override void OnUpdate()
    {
        _reactsToTabs |= TopPopup is not ShopPopup || Tutorial.CurrentState is not TutorialState.Intro;
        if (_reactsToTabs && TopPopup is ShopPopup { IsOpened: true } shop)
            Tutorial.ShopPopupOpened(shop.LastOpenedTab is ShopMenuTabs.Chests);
    }

    protected override void OnContinueClicked()
    {
        _reactsToTabs = true;
        base.OnContinueClicked();
    }

    // The cheaper chests are on the right.
    protected override AdvisorPositionType GetAdvisorPositionForState(TutorialState state) => state switch
    {
        TutorialState.OpenChest when Tutorial.TreasureChest is TreasureChestType.Wooden or TreasureChestType.Silver => AdvisorPositionType.Left,
        TutorialState.OpenChestTab => AdvisorPositionType.BottomRight,
        _ => AdvisorPositionType.Right,
    };

    protected override bool CanShowState(TutorialState state) =>
        CanShowOnIsland && (TopPopup is ShopPopup || (state is TutorialState.Intro && TopPopup == null));

    protected override void ShowState(TutorialState state)
    {
        if (TopPopup is not ShopPopup shop)
        {
            PointTo(Find<HUDShopButton>());
            Ask(introText);
        }
        else if (state is TutorialState.Intro)
        {
            if (!_reactsToTabs)
                Tell(introText);
        }
        else if (state is TutorialState.OpenChestTab)
        {
            PointTo(shop.GetTutorialTabTarget(ShopMenuTabs.Chests));
            Ask(introText);
        }
        else
        {
            // The balloon may hide other chests, but not the buttons of this one.
            var chest = shop.GetShopContent<ShopPopupTreasureChestContent>(ShopMenuTabs.Chests)?.GetChestItem(Tutorial.TreasureChest);
            if (chest != null)
                PointTo(chest);
            else
                Log.Error("No openable chest could be found.");
            Explain(openChestText, about: chest);
        }
    }
}

public sealed class WoodenTreasureChestTutorialView(TutorialViewDependencies dependencies)
    : TreasureChestTutorialView<WoodenTreasureChestTutorial>(dependencies, "tutorial.treasure_chest_openable", "tutorial.treasure_chest_openable");

public sealed class PaidTreasureChestTutorialView(TutorialViewDependencies dependencies)
    : TreasureChestTutorialView<PaidTreasureChestTutorial>(dependencies, "tutorial.paid_treasure_chest_openable", "tutorial.paid_treasure_chest_click");
