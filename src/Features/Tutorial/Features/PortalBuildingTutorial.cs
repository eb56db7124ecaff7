using System.Diagnostics.CodeAnalysis;
using Harborside.Game.CityLife;
using Harborside.Game.Core;
using Harborside.Game.Popups;
using Harborside.Game.World;

namespace Harborside.Game.Tutorial;

/// <summary>Explains how to unlock other islands through the ports of the first island, and ends on the world map.</summary>
[Tutorial(TutorialType.PortalBuilding)]
public sealed class PortalBuildingTutorial(TutorialDependencies dependencies)
    : Tutorial<LevelTutorialProperties, PortalBuildingTutorial.TutorialState, Island>(dependencies), IBuildingInputFilter
{
    public enum TutorialState
    {
        None = 0,
        OpenPopup = 1,
        PopupAlreadyOpen = 2,
        UnlockAnotherIsland = 3,
        ClosePopupAndShowIsland = 4,
        OneOfXPortsText = 5,
        DifferentSurfacesText = 6,
        CheckWorldmapButton = 7,
        GoBackToCity = 8,
    }

    /// <summary>The port on an unlocked expansion, which the player can use already.</summary>
    public PortalBuilding? PortalBuilding { get; private set; }

    /// <summary>All ports of the island.</summary>
    public IReadOnlyList<PortalBuilding> PortalBuildings { get; private set; } = [];

    protected override bool HasMetSoftStartRequirements =>
        PopupManager.IsPopupRequested<IslandPopupRequest>()
        || (Game.XPLevel.LastRewardedLevel >= Properties.Level && TutorialManager.IsTutorialFinished(TutorialType.Expansion));

    protected override bool HasMetHardStartRequirements => base.HasMetHardStartRequirements && FindPortalBuilding(out _);

    public override void TextDismissed()
    {
        switch (CurrentState)
        {
            case TutorialState.GoBackToCity:
                Finish();
                break;
            case TutorialState.OpenPopup or TutorialState.ClosePopupAndShowIsland or TutorialState.CheckWorldmapButton:
                SetState(CurrentState);
                break;
            default:
                SetState(CurrentState + 1);
                break;
        }
    }

    /// <summary>Finds the ports of the first island, and the one that the player can use already. Finds nothing elsewhere.</summary>
    public bool FindPortalBuilding([NotNullWhen(true)] out PortalBuilding? portalBuilding)
    {
        PortalBuildings = CurrentIsland is { IslandId: IslandId.IslandA } island
            ? island.GridObjectCollection.FindSpecialBuildings<PortalBuilding>(portal => portal.IsMainBuilding)
            : [];
        portalBuilding = PortalBuilding = PortalBuildings.FirstOrDefault(portal => portal.IsOnUnlockedExpansion);
        return portalBuilding != null;
    }

    public bool CanInteractWithGrid() => true;

    public bool CanInteractWithBuilding(IGridObject gridObject) => gridObject == PortalBuilding && CurrentState is TutorialState.OpenPopup;

    protected override void OnBegun() =>
        SetState(PopupManager.IsPopupRequested<IslandPopupRequest>() ? TutorialState.PopupAlreadyOpen : TutorialState.OpenPopup);

    // No island means the world map, where the tutorial ends.
    protected override bool CanBeActiveOnIsland(Island? island) => Game.IslandsManager.CurrentIsland is null or Island { IslandId: IslandId.IslandA };

    // The last text only says how to return from the map, so it isn't needed any more.
    protected override void OnIslandOpened(Island island)
    {
        if (CurrentState is TutorialState.GoBackToCity)
            Finish();
    }

    protected override void OnIslandClosed(Island island)
    {
        if (IsRunning)
            SetState(TutorialState.GoBackToCity);
    }

    protected override void OnPopupOpened(PopupRequest request)
    {
        if (request is IslandPopupRequest)
            SetState(TutorialState.UnlockAnotherIsland);
    }

    protected override void OnPopupClosed(PopupRequest request, bool instant)
    {
        if (request is IslandPopupRequest && CurrentState <= TutorialState.ClosePopupAndShowIsland)
            SetState(CurrentState is TutorialState.ClosePopupAndShowIsland ? TutorialState.OneOfXPortsText : TutorialState.OpenPopup);
    }
}
