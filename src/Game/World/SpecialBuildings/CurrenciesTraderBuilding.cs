using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>The place of the trader on an island. The trader comes once the player has unlocked the land under it.</summary>
public sealed class CurrenciesTraderBuilding(
    StorageDictionary storage, CurrenciesTraderBuildingProperties properties, BuildingDependencies dependencies, GridIndex index)
    : GridTile<IExpansionIsland>(storage, properties, index), IIslandSetupBuilding
{
    /// <summary>Raised once, when all land under the building is unlocked.</summary>
    public event Action? ExpansionUnlockedEvent;

    public override void OnPressed() => dependencies.CurrenciesTrader.ShowOffer();

    protected override void OnIslandChanged(IExpansionIsland? previous, IExpansionIsland? current)
    {
        previous?.ExpansionManager.ExpansionUnlockedEvent -= OnExpansionUnlocked;
        current?.ExpansionManager.ExpansionUnlockedEvent += OnExpansionUnlocked;
        CheckIsUnlocked();
    }

    private void OnExpansionUnlocked(IExpansionBlock block, Currency spent) => CheckIsUnlocked();

    private void CheckIsUnlocked()
    {
        if (Island?.IsAreaUnlocked(Area) != true)
            return;
        Island.ExpansionManager.ExpansionUnlockedEvent -= OnExpansionUnlocked;
        dependencies.CurrenciesTrader.SetExpansionUnlocked();
        ExpansionUnlockedEvent?.Invoke();
    }
}
