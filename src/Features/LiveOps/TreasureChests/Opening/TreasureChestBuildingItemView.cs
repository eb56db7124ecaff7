using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UI;
using Harborside.Game.World;

namespace Harborside.Game.LiveOps;

/// <summary>A building from a chest, with an info button.</summary>
public sealed class TreasureChestBuildingItemView : Component
{
    private readonly IslandsManager _islands;
    private readonly BuildingImage _image = BuildingImage.Create(null, showsRarity: false);
    private BuildingReward? _building;
    private Action<BuildingReward>? _showInfo;

    /// <param name="isAlone">Whether the building is the only one on the screen.</param>
    public TreasureChestBuildingItemView(IslandsManager islands, bool isAlone = false)
    {
        _islands = islands;
        if (isAlone)
            _image.Alone(isPrize: true);
        var info = Build.IconButton("info", size: 60);
        info.Clicked += () =>
        {
            if (_building != null)
                _showInfo?.Invoke(_building);
        };
        _image.Card.With(info, 1, 0, -44, 88).Object.Add(this);
    }

    public void Initialize(BuildingReward building, Action<BuildingReward> showInfo)
    {
        (_building, _showInfo) = (building, showInfo);
        _image.Initialize(building);
        _image.WarnAboutSurface(building.BuildingProperties, _islands);
    }
}
