using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.LiveOps;

/// <summary>A building that was in a chest, and a way to learn more about it.</summary>
public sealed class TreasureChestBuildingItemView : Component
{
    private BuildingReward? _building;
    private Action<BuildingReward>? _showInfo;

    public required BuildingImage Image { get; init; }

    public static TreasureChestBuildingItemView Create()
    {
        var (image, info) = (BuildingImage.Create(null, showsRarity: false), Build.Tool("info", size: 60));
        var view = image.Card.Object.Add(new TreasureChestBuildingItemView { Image = image });
        info.Clicked += () =>
        {
            if (view._building != null)
                view._showInfo?.Invoke(view._building);
        };
        return view.With(info, 1, 0, -44, 88);
    }

    public void Initialize(BuildingReward building, Action<BuildingReward> showInfo)
    {
        (_building, _showInfo) = (building, showInfo);
        Image.Initialize(building.BuildingProperties, building.BuildingImageData);
    }
}
