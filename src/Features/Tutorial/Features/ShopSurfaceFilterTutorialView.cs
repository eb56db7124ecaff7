using Harborside.Game.Shop;
using static Harborside.Game.Tutorial.ShopSurfaceFilterTutorial;

namespace Harborside.Game.Tutorial;

public sealed class ShopSurfaceFilterTutorialView(TutorialViewDependencies dependencies)
    : TutorialView<ShopSurfaceFilterTutorial, TutorialState>(dependencies)
{
    protected override void OnUpdate()
    {
        if (TopPopup is ShopPopup { IsOpened: true } shop)
            Tutorial.OnTabChanged(shop.LastOpenedTab);
    }

    protected override AdvisorPositionType GetAdvisorPositionForState(TutorialState state) =>
        state is TutorialState.HighlightSurfaceFilter ? AdvisorPositionType.BottomRight : AdvisorPositionType.Left;

    protected override bool CanShowState(TutorialState state) =>
        CanShowOnIsland && (state > TutorialState.OpenShopPopup ? TopPopup is ShopPopup : TopPopup == null);

    protected override void ShowState(TutorialState state)
    {
        switch (state)
        {
            case TutorialState.FoundNewFeature:
                Explain(Format("tutorial_qvb_variations_found_new_feature", QVBUtilities.GameTitleLocalization));
                break;
            case TutorialState.OpenShopPopup:
                PointTo(Find<HUDShopButton>());
                break;
            case TutorialState.OpenBuildingTab when TopPopup is ShopPopup shop:
                PointTo(shop.BuildingTabTutorialMask);
                break;
            case TutorialState.HighlightSurfaceFilter when TopPopup is ShopPopup shop:
                PointTo(shop.SurfaceFilterTutorialMask);
                Explain("tutorial_surface_filter");
                break;
        }
    }
}
