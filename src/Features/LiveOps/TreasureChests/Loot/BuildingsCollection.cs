using Harborside.Game.Buildings;

namespace Harborside.Game.LiveOps;

/// <summary>The buildings from which one chest still takes, those of each rarity in an order of their own.</summary>
public sealed class BuildingsCollection(
    List<BuildingProperties> common, List<BuildingProperties> rare, List<BuildingProperties> landmarks)
{
    public bool HasBuildings(BuildingRarity rarity) => GetList(rarity).Count > 0;

    /// <summary>Takes out the first one.</summary>
    public BuildingProperties? Pop(BuildingRarity rarity)
    {
        var list = GetList(rarity);
        var building = list.First();
        if (building != null)
            list.RemoveAt(0);
        return building;
    }

    /// <summary>Puts it back behind all others.</summary>
    public void Push(BuildingProperties building) => GetList(building.BuildingRarity).Add(building);

    private List<BuildingProperties> GetList(BuildingRarity rarity)
    {
        switch (rarity)
        {
            case BuildingRarity.Common:
                return common;
            case BuildingRarity.Rare:
                return rare;
            case BuildingRarity.Legendary:
                return landmarks;
            default:
                Log.Error($"Unexpected {nameof(BuildingRarity)}: {rarity}");
                return common;
        }
    }
}
