using Harborside.Game.CityLife;
using Harborside.Game.EventIsland;
using Harborside.Game.UI;
using static Harborside.Game.Tutorial.EventIslandEventClassicProfitTutorial;

namespace Harborside.Game.Tutorial;

public sealed class EventIslandEventClassicProfitTutorialView(TutorialViewDependencies dependencies)
    : TutorialView<EventIslandEventClassicProfitTutorial, TutorialState>(dependencies)
{
    // Shows all of the last expansion above the speech balloon.
    private const float LastExpansionZoom = 480;

    private const float TourStep = 1;

    public override void Deinitialize(bool isDestroyed)
    {
        if (!isDestroyed)
            IslandView?.CameraOperatorView.StopAllAnimations();
        base.Deinitialize(isDestroyed);
    }

    protected override InputHandlerFlags GetInputHandlerFlagsForState(TutorialState state) =>
        state is TutorialState.WarehouseText ? InputHandlerFlags.All & ~InputHandlerFlags.HUD : InputHandlerFlags.All;

    // The smaller advisor leaves the main reward in the middle of the screen visible, and the buildings in the warehouse.
    protected override AdvisorPositionType GetAdvisorPositionForState(TutorialState state) =>
        state is TutorialState.ShowExpansions or TutorialState.FinalReward or TutorialState.InvestText
            ? AdvisorPositionType.BottomRight
            : base.GetAdvisorPositionForState(state);

    protected override bool CanShowState(TutorialState state) =>
        CanShowOnIsland && IslandView!.Island is EventIsland.EventIsland && Tutorial.CachedEventIslandTutorialData != null
        && (TopPopup == null
            || (state is TutorialState.InvestText && Stage.Game.PopupManager.TopPopupRequest is EventIslandBuildingWarehousePopupRequest));

    protected override void ShowState(TutorialState state)
    {
        var sights = Tutorial.CachedEventIslandTutorialData!;
        switch (state)
        {
            case TutorialState.WelcomeText:
                Explain(Format("event_island_tutorial_welcome_to_x", sights.EventName));
                break;
            case TutorialState.ShowExpansions:
                PointToGridArea(sights.LastExpansionBlock.GridArea, showPointer: false, LastExpansionZoom);
                Explain("event_island_tutorial_work_towards_reward");
                break;
            case TutorialState.SoundEasyText:
                Explain("event_island_tutorial_sounds_easy");
                break;
            case TutorialState.TemporaryIslandText:
                Explain(Format("event_island_tutorial_temporary_island_disappears_in_x", Localization.Days(sights.TimeLeftInDays)));
                break;
            case TutorialState.StartFromScratchText:
                Explain("event_island_tutorial_starting_from_scratch");
                break;
            case TutorialState.XpLevelText:
                Explain("event_island_tutorial_xp_level_does_not_matter");
                break;
            case TutorialState.SupplyBuildings:
                EventIslandHUDWarehouseButton.ShowArrivals(sights.StartingWarehouseBuildings);
                Explain("event_island_tutorial_supply_buildings");
                break;
            case TutorialState.WarehouseText:
                PointTo(Find<EventIslandHUDWarehouseButton>());
                Ask("event_island_tutorial_use_the_building_warehouse");
                break;
            case TutorialState.InvestText:
                Explain("event_island_tutorial_invest_wisely");
                break;
            case TutorialState.AvailableRewards:
                ShowRewards(sights);
                Explain("event_island_tutorial_earn_reward_unlock_expansions");
                break;
            case TutorialState.FinalReward:
                PointToGridArea(sights.LastExpansionBlock.GridArea, showPointer: false);
                ShowLastReward(sights);
                Explain("event_island_tutorial_big_reward_final_expansion");
                break;
            case TutorialState.UnlockBeforeEndText:
                PointTo(Find<EventIslandHUDBanner>());
                ShowLastReward(sights);
                Explain("event_island_tutorial_unlock_before_end");
                break;
            case TutorialState.MoveToStartExpansion:
                PointToGridArea(
                    sights.FirstExpansionBlock.GridArea, showPointer: false, IslandCameraOperatorView.CenterZoom,
                    onArrived: Tutorial.CameraMovedToStartExpansion);
                KeepAdvisor();
                break;
            case TutorialState.GoodLuckText:
                Explain("tutorial_arena_good_luck");
                break;
        }
    }

    // Farther away than the other rewards, because it is larger.
    private void ShowLastReward(CachedEventIslandTutorialData sights) =>
        ScrollToGridArea(sights.LastRewardExpansionChest.Area, IslandCameraOperatorView.CenterZoom, TourStep, isAboveWords: true);

    private void ShowRewards(CachedEventIslandTutorialData sights)
    {
        var isQueued = false;
        foreach (var chest in sights.EarlyRewardExpansionChests)
        {
            // The second step doesn't move the camera, but gives the player time to look at the chest.
            ScrollToGridArea(chest.Area, IslandCameraOperatorView.TutorialMaxZoom, TourStep, isQueued, isAboveWords: true);
            ScrollToGridArea(chest.Area, IslandCameraOperatorView.TutorialMaxZoom, TourStep, isQueued: true, isAboveWords: true);
            isQueued = true;
        }
    }
}
