using Harborside.Game.Buildings;
using Harborside.Game.World;

namespace Harborside.Game.Popups;

/// <summary>Lets the picture of a building fly back to where it came from when the player has cancelled the placement.</summary>
public sealed class IslandCurrencyAnimationTrigger : CurrencyAnimatorTrigger
{
    private readonly IslandsManagerView _islandsManagerView;
    private BuildingBuilderView? _buildingBuilderView;

    public IslandCurrencyAnimationTrigger(IslandsManagerView islandsManagerView)
    {
        _islandsManagerView = islandsManagerView;
        islandsManagerView.IslandChangedEvent += OnIslandChanged;
        OnIslandChanged(islandsManagerView.CurrentIslandView);
    }

    public override void Release()
    {
        _islandsManagerView.IslandChangedEvent -= OnIslandChanged;
        OnIslandChanged(null);
    }

    private void OnIslandChanged(BaseIslandView? islandView)
    {
        if (_buildingBuilderView != null)
            _buildingBuilderView.BuilidCancelledEvent -= OnBuildCancelled;
        _buildingBuilderView = (islandView as IslandView)?.BuildingBuilderView;
        if (_buildingBuilderView != null)
            _buildingBuilderView.BuilidCancelledEvent += OnBuildCancelled;
    }

    private void OnBuildCancelled(BuildingPreview preview)
    {
        if (preview.BuildingSource != BuildingSource.Moving)
            Show(new FlyingBuildingData(preview.BuildingProperties, preview.BuildingImageData, preview.BuildingSource, Amount: 0, preview));
    }
}
