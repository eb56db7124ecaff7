using Harborside.Game.Buildings;
using Harborside.Game.Core;

namespace Harborside.Game.Tutorial;

/// <summary>
/// Checks whether a tutorial can begin each time something has changed in the town. Tutorials that depend on other features subscribe to
/// their events in <see cref="ITutorial.OnGameStarted"/>.
/// </summary>
internal sealed class TutorialTriggers
{
    private readonly Action _tryStart;

    public TutorialTriggers(Game game, Action tryStart)
    {
        _tryStart = tryStart;
        game.Balance.BalanceChangedEvent += (_, _, _) => tryStart();
        game.IslandsManager.BuildingAddedEvent += (_, _) => tryStart();
        Building.AnyStateChangedEvent += OnBuildingChanged;
        game.BuildingWarehouseManager.WarehouseBuildingAddedEvent += (_, _, _) => tryStart();
        game.CraneManager.BuildCountChangedEvent += tryStart;
        game.IslandsManager.AnyExpansionUnlockedEvent += tryStart;
        game.XPLevel.LevelUpEvent += _ => tryStart();
        game.PopupManager.PopupOpenedEvent += _ => tryStart();
        game.PopupManager.PopupClosedEvent += (_, _) => tryStart();
        game.WorldMap.VisibilityChangedEvent += _ => tryStart();
    }

    // The only static event. The others belong to the game and end with it.
    public void Release() => Building.AnyStateChangedEvent -= OnBuildingChanged;

    private void OnBuildingChanged(BuildingState state) => _tryStart();
}
