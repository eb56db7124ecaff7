using Harborside.Game.Buildings;

namespace Harborside.Game.LiveOps;

/// <summary>The buildings that can still be put into one chest, separated by rarity.</summary>
public sealed class BuildingsCollection(
    List<BuildingProperties> common, List<BuildingProperties> rare, List<BuildingProperties> landmarks)
{
    public bool HasBuildings(BuildingRarity rarity) => GetList(rarity).Count > 0;

    /// <summary>Removes the first building of a rarity and returns it; null if there is none.</summary>
    public BuildingProperties? Pop(BuildingRarity rarity) => GetList(rarity).Pop(0);

    /// <summary>Adds a building behind the others of its rarity.</summary>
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
