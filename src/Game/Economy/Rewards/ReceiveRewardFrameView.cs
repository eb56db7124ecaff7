using Harborside.Game.Buildings;
using Harborside.Game.Popups;
using Harborside.Game.UI;

namespace Harborside.Game.Economy;

/// <summary>An item of a received reward in a frame, whose style follows the item.</summary>
public sealed class ReceiveRewardFrameView : Component
{
    private const float PictureSize = 340;

    private readonly PopupManager _popupManager;
    private readonly RewardView _rewardView = new(PictureSize);
    private readonly FrameViewWithHeader _frame;
    private readonly QVBButton _infoButton = Build.IconButton("info", size: 64);
    private readonly RewardScrollRectItem _appearance;
    private BuildingReward? _building;
    private BuildingObtainSource _source;

    public ReceiveRewardFrameView(PopupManager popupManager)
    {
        _popupManager = popupManager;
        _frame = Build.Card(default, Tone.Blue, _rewardView).With(_infoButton, 0.87f, 0.12f);
        _infoButton.Clicked += OnInfoClicked;
        _appearance = new RewardScrollRectItem(_frame.Object);
        _frame.Object.Add(this);
    }

    /// <param name="amount">The number of equal buildings.</param>
    public void Initialize(BuildingReward building, BuildingObtainSource source, int amount)
    {
        _frame.ApplyStyle(building.BuildingProperties, isLocked: false);
        _rewardView.Initialize(building, amount);
        _source = source;
        Show(building.BuildingProperties.LocalizedName, building);
    }

    public void Initialize(Currency currency)
    {
        _frame.ApplyStyle(currency);
        _rewardView.Initialize(currency);
        Show(Localization.FirstCharToUpper(CurrencySpriteAssetCollection.GetAsset(currency).GetLocalization(currency.Value)));
    }

    public void Initialize(RoadType road)
    {
        _frame.ApplyStyle(road);
        _rewardView.Initialize(road);
        Show(name: null);
    }

    public void Hide() => _appearance.ResetAnimation(resetToEnd: false);

    public void SlideIn() => _appearance.AnimateIn();

    // A view that was hidden may be reused before it has appeared.
    private void Show(ILocalizedString? name, BuildingReward? building = null)
    {
        _frame.Name.LocalizedString = name;
        _building = building;
        _infoButton.Object.IsActive = building != null;
        _appearance.ResetAnimation(resetToEnd: true);
    }

    private void OnInfoClicked()
    {
        if (_building != null)
            _popupManager.RequestInActiveSequence(new InfoBuildingPopupRequest(_building, _source));
    }
}
