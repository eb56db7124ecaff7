using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>Explains the filter of the shop that hides buildings for other surfaces.</summary>
[Tutorial(TutorialType.ShopSurfaceFilter)]
public sealed class ShopSurfaceFilterTutorial(TutorialDependencies dependencies)
    : Tutorial<LevelTutorialProperties, ShopSurfaceFilterTutorial.TutorialState, Island>(dependencies)
{
    public enum TutorialState
    {
        None = 0,
        FoundNewFeature = 1,
        OpenShopPopup = 2,
        OpenBuildingTab = 3,
        HighlightSurfaceFilter = 4,
    }

    protected override bool HasMetSoftStartRequirements =>
        Game.XPLevel.Level >= Properties.Level && Game.Properties.FeatureFlagProperties.ShopPopupFilterToggleEnabled;

    public override void TextDismissed()
    {
        if (CurrentState is TutorialState.HighlightSurfaceFilter)
            Finish();
        else
            SetState(TutorialState.OpenShopPopup);
    }

    /// <summary>Called while the shop is open, with its present tab.</summary>
    public void OnTabChanged(ShopMenuTabs tab)
    {
        // The filter is explained with buildings. After that, the player can also look at it among the decorations.
        var tabs = CurrentState is TutorialState.HighlightSurfaceFilter
            ? ShopMenuTabs.AllBuildings | ShopMenuTabs.Decorations
            : ShopMenuTabs.AllBuildings;
        var state = tabs.HasFlag(tab) ? TutorialState.HighlightSurfaceFilter : TutorialState.OpenBuildingTab;
        if (state != CurrentState)
            SetState(state);
    }

    protected override void OnBegun() => SetState(TutorialState.FoundNewFeature);

    protected override void OnPopupClosed(PopupRequest request, bool instant)
    {
        if (request is ShopPopupRequest && CurrentState > TutorialState.OpenShopPopup)
            SetState(TutorialState.OpenShopPopup);
    }
}
