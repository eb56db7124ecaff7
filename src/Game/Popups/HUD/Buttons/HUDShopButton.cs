using Harborside.Game.Buildings;
using Harborside.Game.Shop;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Its badge counts the buildings in the shop that the player hasn't seen yet.</summary>
public sealed class HUDShopButton : Component
{
    private BuildingsManager? _buildingsManager;

    public required QVBButton Button { get; init; }

    public required BadgeView NewBuildingsCountBadge { get; init; }

    public required CurrencyAnimationTarget CurrencyAnimationTarget { get; init; }

    public static HUDShopButton Create()
    {
        var (button, badge) = (Build.Round("shop", Tone.Green, 124), Build.Badge());
        return button.With(badge, 0.87f, 0.12f).Object.Add(new HUDShopButton
        {
            Button = button,
            NewBuildingsCountBadge = badge,
            CurrencyAnimationTarget = CurrencyAnimationTarget.Create(button, button),
        });
    }

    public void Initialize(PopupManager popupManager, BuildingsManager buildingsManager)
    {
        _buildingsManager = buildingsManager;
        Button.Clicked += () => popupManager.RequestSinglePopup(new ShopPopupRequest());
        buildingsManager.ViewedShopBuildingHistoryChangedEvent += UpdateBadge;
        UpdateBadge();
    }

    protected override void OnDestroyed()
    {
        if (_buildingsManager != null)
            _buildingsManager.ViewedShopBuildingHistoryChangedEvent -= UpdateBadge;
    }

    private void UpdateBadge() => NewBuildingsCountBadge.SetAmount(_buildingsManager!.GetNewBuildingCount(BuildingType.All));
}
