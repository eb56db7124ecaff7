using Harborside.Game.Buildings;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>The card of a building or a type of road that a level unlocks.</summary>
public sealed class LevelUpPopupRewardView : Component
{
    private readonly PopupManager _popupManager;
    private readonly BuildingImage _building = BuildingImage.Create(action: null, showsRarity: false);
    private readonly Image _roadPicture = Build.Picture(null, 260, 260);
    private readonly FrameViewWithHeader _road;
    private readonly Component _newFlag = Build.Flag("new");
    private (BuildingProperties Properties, IBuildingImageData ImageData)? _shown;

    public LevelUpPopupRewardView(PopupManager popupManager)
    {
        _popupManager = popupManager;
        _road = Build.Card(default, Tone.Blue, _roadPicture);

        // The celebration is scaled down to fit into the window.
        foreach (var name in (ReadOnlySpan<QVBText>)[_building.Card.Name, _road.Name])
            name.ApplyFontSize(30);
        var info = Build.IconButton("info", size: 52);
        info.Clicked += OnInfoClicked;
        Build.Row(0, _building.Card.With(info, 0.88f, 0.90f).Grow(), _road.Grow()).Align(CrossAlignment.Fill).With(_newFlag, 0.17f, 0.19f)
            .Object.Add(this);
    }

    public void Initialize(BuildingProperties building, IBuildingImageData imageData, bool isNew)
    {
        _shown = (building, imageData);
        _building.Initialize(building, imageData);
        Show(isRoad: false, isNew);
    }

    public void Initialize(RoadType road)
    {
        var settings = RoadTileAssetCollection.GetAsset(road);
        _roadPicture.Sprite = settings.IconSprite;
        _road.Name.LocalizedString = settings.LocalizedName;
        _road.ApplyStyle(road);
        Show(isRoad: true, isNew: true);
    }

    private void Show(bool isRoad, bool isNew)
    {
        _building.Card.Object.IsActive = !isRoad;
        _road.Object.IsActive = isRoad;
        _newFlag.Object.IsActive = isNew;
    }

    private void OnInfoClicked()
    {
        if (_shown is var (building, imageData))
            _popupManager.RequestInActiveSequence(new InfoBuildingPopupRequest(building, imageData, building.GetShopObtainSource()));
    }
}
