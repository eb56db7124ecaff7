using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.Persistence;

namespace Harborside.Game.World;

/// <summary>The place of the trader on an island. The trader comes once the player has unlocked the land under it.</summary>
public sealed class CurrenciesTraderBuilding(
    StorageDictionary storage, CurrenciesTraderBuildingProperties properties, BuildingDependencies dependencies, GridIndex index)
    : GridTile<IExpansionIsland>(storage, properties, index), IIslandSetupBuilding
{
    public override void OnPressed() => dependencies.CurrenciesTrader.ShowOffer();

    protected override void OnIslandChanged(IExpansionIsland? previous, IExpansionIsland? current)
    {
        if (previous != null)
            previous.ExpansionManager.ExpansionUnlockedEvent -= OnExpansionUnlocked;
        if (current == null || TryUnlock(current))
            return;
        current.ExpansionManager.ExpansionUnlockedEvent += OnExpansionUnlocked;
    }

    private void OnExpansionUnlocked(IExpansionBlock block, Currency spent)
    {
        if (Island is { } island && TryUnlock(island))
            island.ExpansionManager.ExpansionUnlockedEvent -= OnExpansionUnlocked;
    }

    private bool TryUnlock(IExpansionIsland island)
    {
        if (!island.IsAreaUnlocked(Area))
            return false;
        dependencies.CurrenciesTrader.SetExpansionUnlocked();
        return true;
    }
}
