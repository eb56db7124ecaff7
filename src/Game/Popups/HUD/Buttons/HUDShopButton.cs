using Harborside.Game.Buildings;
using Harborside.Game.Shop;
using Harborside.Game.UI;

namespace Harborside.Game.Popups;

/// <summary>Its badge counts the buildings in the shop that the player hasn't seen yet.</summary>
public sealed class HUDShopButton : Component
{
    public required QVBButton Button { get; init; }

    public required ShopNewBuildingsCountBadge NewBuildingsCountBadge { get; init; }

    public required CurrencyAnimationTarget CurrencyAnimationTarget { get; init; }

    public static HUDShopButton Create()
    {
        var (button, badge) = (Build.Round("shop", Tone.Green, 124), ShopNewBuildingsCountBadge.Create(BuildingType.All));
        return button.With(badge, 0.87f, 0.12f).Object.Add(new HUDShopButton
        {
            Button = button,
            NewBuildingsCountBadge = badge,
            CurrencyAnimationTarget = CurrencyAnimationTarget.Create(button, button),
        });
    }

    public void Initialize(PopupManager popupManager, BuildingsManager buildingsManager)
    {
        Button.Clicked += () => popupManager.RequestSinglePopup(new ShopPopupRequest());
        NewBuildingsCountBadge.Initialize(buildingsManager);
    }
}
