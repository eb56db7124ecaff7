using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.Shop;
using Harborside.Game.UI;
using static Harborside.Game.Tutorial.BuildTutorial.TutorialState;

namespace Harborside.Game.Tutorial;

/// <summary>Guides the player through the shop, until a building is placed.</summary>
public abstract class BuildingTutorialView<TTutorial>(TutorialViewDependencies dependencies)
    : TutorialView<TTutorial, BuildTutorial.TutorialState>(dependencies)
    where TTutorial : BuildTutorial
{
    private ShopPopupBuildingContent? _locked;

    /// <summary>The advisor's text: why the town needs the building.</summary>
    protected abstract UIText Text { get; }

    /// <summary>The tab of the shop that contains the building.</summary>
    protected abstract ShopMenuTabs ShopMenuTab { get; }

    protected virtual bool ShowRoadsButton => true;

    public override void Deinitialize(bool isDestroyed)
    {
        if (!isDestroyed)
            LockScrolling(null);
        base.Deinitialize(isDestroyed);
    }

    protected override void OnUpdate()
    {
        if (TopPopup is { IsOpened: false })
            ShowBuildDuration();

        // The shop opens with the tab that was used last, and the player can change tabs at any time.
        if (TopPopup is not ShopPopup { IsOpened: true } shop)
            return;
        if (shop.LastOpenedTab != ShopMenuTab && Tutorial.CurrentState is not SelectTab)
            Tutorial.ShopPopupWrongTabOpened();
        else if (shop.LastOpenedTab == ShopMenuTab && Tutorial.CurrentState is not SelectBuilding)
            Tutorial.ShopPopupCorrectTabOpened();
    }

    protected override HUDRegionFlags GetHUDRegionFlagsForState(BuildTutorial.TutorialState state) => state switch
    {
        OpenShop => ~new HUDRegionFlags(
            HUDRegionType.ShopButton, HUDRegionType.HUDBottomBar, ShowRoadsButton ? HUDRegionType.RoadsButton : HUDRegionType.ShopButton),
        ConfirmBuild => HUDRegionFlags.All,
        _ => HUDRegionFlags.None,
    };

    protected override bool CanShowState(BuildTutorial.TutorialState state) => CanShowOnIsland && state switch
    {
        OpenShop => TopPopup == null,
        SelectTab or SelectBuilding => TopPopup is ShopPopup,
        ConfirmBuilding => TopPopup is BuildingPopup,
        ConfirmBuild => TopPopup is BuildConfirmPopup,
        _ => false,
    };

    protected override void ShowState(BuildTutorial.TutorialState state)
    {
        LockScrolling(state is SelectBuilding ? FindContent() : null);
        (TopPopup as ShopPopup)?.HideCurrencyBars();
        switch (state)
        {
            case OpenShop:
                PointTo(Find<HUDShopButton>());
                Ask(Text);
                break;
            case SelectTab when TopPopup is ShopPopup shop:
                PointTo(shop.GetTutorialTabTarget(ShopMenuTab));
                break;
            case SelectBuilding when FindContent()?.ScrollToBuilding(Tutorial.BuildingToBuild) is { } card:
                PointTo(card);
                break;
        }
    }

    // These buildings are ready sooner than usual.
    private void ShowBuildDuration()
    {
        switch (TopPopup, Stage.Game.PopupManager.TopPopupRequest)
        {
            case (BuildingPopup popup, PurchaseBuildingPopupRequest request) when IsRightKind(request.BuildingProperties):
                popup.OverrideCashBuildTime(BuildTutorial.BuildDuration);
                break;
            case (BuildConfirmPopup popup, BuildConfirmPopupRequest request) when IsRightKind(request.BuildingBuilderRequest.BuildingProperties):
                popup.OverrideCashBuildTime(BuildTutorial.BuildDuration);
                break;
        }
    }

    private bool IsRightKind(IBuildingProperties? building) => building?.BuildingType == Tutorial.BuildingToBuild.BuildingType;

    private ShopPopupBuildingContent? FindContent() => (TopPopup as ShopPopup)?.GetShopContent<ShopPopupBuildingContent>(ShopMenuTab);

    // Disables scrolling, so that the card to which the hand points doesn't move.
    private void LockScrolling(ShopPopupBuildingContent? content)
    {
        _locked?.ToggleScrolling(true);
        _locked = content;
        _locked?.ToggleScrolling(false);
    }
}

public sealed class BuildResidentialTutorialView(TutorialViewDependencies dependencies)
    : BuildingTutorialView<BuildResidentialTutorial>(dependencies)
{
    protected override UIText Text => "tutorial.first_residential_building_korv2";

    protected override ShopMenuTabs ShopMenuTab => ShopMenuTabs.Residential;

    protected override bool ShowRoadsButton => false;
}

public sealed class BuildCommercialTutorialView(TutorialViewDependencies dependencies)
    : BuildingTutorialView<BuildCommercialTutorial>(dependencies)
{
    protected override UIText Text => "tutorial_build_commercial";

    protected override ShopMenuTabs ShopMenuTab => ShopMenuTabs.Commercial;
}

public sealed class BuildCommunityTutorialView(TutorialViewDependencies dependencies)
    : BuildingTutorialView<BuildCommunityTutorial>(dependencies)
{
    protected override bool BeginsWithPause => true;

    protected override UIText Text => "tutorial.community_building_attract_citizens_town";

    protected override ShopMenuTabs ShopMenuTab => ShopMenuTabs.Community;
}
