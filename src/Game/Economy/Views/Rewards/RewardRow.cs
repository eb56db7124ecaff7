using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>All that is in a reward, side by side. Equal buildings are counted.</summary>
public sealed class RewardRow : Component
{
    // Buildings that come without anything else share the room.
    private const float ItemSize = 150, LargestBuilding = 330, RoomForBuildings = 800;

    private readonly List<RewardView> _items = [];

    public RewardRow() => Build.Row(Build.Edge).Object.Add(this);

    /// <inheritdoc cref="RewardView.ShowInfo"/>
    public Action<BuildingReward>? ShowInfo { get; set; }

    /// <param name="balance">Knows which currencies the player can hold at the moment; others aren't shown.</param>
    /// <returns>How many things stand side by side.</returns>
    public int Show(Reward reward, Balance balance)
    {
        var used = 0;
        var buildings = reward.Buildings.GroupBy(item => (item.BuildingProperties, item.BuildingImageData.AccessoryIndex)).ToList();
        var buildingSize = reward is { Buildings.Count: > 0, Roads.Count: 0, Currencies.IsEmpty: true }
            ? Math.Clamp(RoomForBuildings / buildings.Count, ItemSize, LargestBuilding)
            : ItemSize;
        foreach (var building in buildings)
        {
            var item = GetItem(used++);
            item.Initialize(building.First(), building.Count());
            item.BuildingImage.Wide(buildingSize).High(buildingSize);
        }
        foreach (var road in reward.Roads)
            GetItem(used++).Initialize(road);
        foreach (var currency in reward.Currencies.Where(currency => balance.IsCurrencyRegistered(currency.Name)))
            GetItem(used++).Initialize(currency);
        for (var index = 0; index < _items.Count; index++)
            _items[index].Object.IsActive = index < used;
        return used;
    }

    private RewardView GetItem(int index)
    {
        if (index == _items.Count)
        {
            var item = new RewardView(ItemSize);
            item.ShowInfo = ShowInfo;
            item.Object.SetParent(Object);
            _items.Add(item);
        }
        return _items[index];
    }
}
