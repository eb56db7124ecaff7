using Harborside.Game.Core;
using Harborside.Game.Economy;
using Harborside.Game.EventIsland;
using Harborside.Game.Popups;

namespace Harborside.Game.Tutorial;

/// <summary>Introduces an event island: how long it exists, what the player can build there, and where the main reward is.</summary>
[Tutorial(TutorialType.EventIslandClassicProfit)]
public sealed class EventIslandEventClassicProfitTutorial(TutorialDependencies dependencies)
    : Tutorial<TutorialProperties, EventIslandEventClassicProfitTutorial.TutorialState, EventIsland.EventIsland>(dependencies)
{
    public enum TutorialState
    {
        None = 0,
        WelcomeText = 1,
        ShowExpansions = 2,
        SoundEasyText = 4,
        TemporaryIslandText = 5,
        StartFromScratchText = 6,
        XpLevelText = 7,
        SupplyBuildings = 8,
        WarehouseText = 9,
        InvestText = 10,
        AvailableRewards = 11,
        FinalReward = 12,
        UnlockBeforeEndText = 13,
        MoveToStartExpansion = 14,
        GoodLuckText = 15,
    }

    /// <summary>What the tutorial shows. It is found when the start requirements are checked.</summary>
    public CachedEventIslandTutorialData? CachedEventIslandTutorialData { get; private set; }

    protected override IGameplayEventManager Events => Game.EventIslandEventManager;

    protected override bool HasMetHardStartRequirements => base.HasMetHardStartRequirements && FindSights();

    public override void OnGameStarted()
    {
        base.OnGameStarted();
        Game.IslandsManager.IslandChangedEvent += _ => TutorialManager.TryStartTutorial();
    }

    public override void TextDismissed()
    {
        switch (CurrentState)
        {
            case TutorialState.GoodLuckText:
                Finish();
                break;
            case TutorialState.WarehouseText or TutorialState.MoveToStartExpansion:
                SetState(CurrentState);
                break;
            case TutorialState.ShowExpansions:
                SetState(TutorialState.SoundEasyText);
                break;
            case TutorialState.InvestText:
                PopupManager.CloseOpenPopupsOfType<EventIslandBuildingWarehousePopupRequest>();
                SetState(TutorialState.AvailableRewards);
                break;
            default:
                SetState(CurrentState + 1);
                break;
        }
    }

    /// <summary>Called when the camera has returned to the expansion where the player can build.</summary>
    public void CameraMovedToStartExpansion()
    {
        if (CurrentState is TutorialState.MoveToStartExpansion)
            SetState(TutorialState.GoodLuckText);
    }

    protected override void OnBegun() => SetState(TutorialState.WelcomeText);

    protected override void OnPopupOpened(PopupRequest request)
    {
        if (request is EventIslandBuildingWarehousePopupRequest && CurrentState is TutorialState.WarehouseText)
            SetState(TutorialState.InvestText);
    }

    protected override void OnPopupClosed(PopupRequest request, bool instant)
    {
        if (request is EventIslandBuildingWarehousePopupRequest && CurrentState is TutorialState.InvestText)
            SetState(TutorialState.AvailableRewards);
    }

    private bool FindSights()
    {
        CachedEventIslandTutorialData = Game.EventIslandEventManager.CurrentEvent is { } islandEvent
            ? CachedEventIslandTutorialData.TryCacheTutorialData(islandEvent)
            : null;
        return CachedEventIslandTutorialData != null;
    }
}
