using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>
/// Shows the trader's tent and boat. The tent is grey until the trader is unlocked, and the boat is only there while there is an offer.
/// </summary>
public sealed class TraderTentView : Component
{
    /// <param name="onClicked">Called when the player clicks a balloon.</param>
    public TraderTentView(SceneObject parent, CurrenciesTrader trader, OverlayManager overlayManager, Action onClicked)
    {
        (Tent, Boat) = (GridObjectRendererGroup.CreateTappable(parent, "currenciesTraderBuilding"), GridObjectRendererGroup.Create(parent));
        Boat.Show("tradersBoat");
        parent.Add(this);
        parent.IsActive = trader.IsCurrenciesTraderEnabled;
        if (!trader.IsCurrenciesTraderEnabled)
            return;
        _ = new CurrenciesTraderIconManager(Tent.Object, trader, overlayManager, onClicked);
        Listen(UpdateLook, on => trader.UnlockStateChangedEvent += on, on => trader.UnlockStateChangedEvent -= on);
        Listen(UpdateBoat, on => trader.CurrentOfferChangedEvent += on, on => trader.CurrentOfferChangedEvent -= on);
        UpdateLook(trader.UnlockState);
        UpdateBoat(trader.CurrentOffer);
    }

    public GridObjectRendererGroup Tent { get; }

    public GridObjectRendererGroup Boat { get; }

    private void UpdateLook(CurrenciesTrader.UnlockStateType state) => Tent.SetMaterial(
        state is CurrenciesTrader.UnlockStateType.Unlocked ? MaterialType.Sprite_Transparent : MaterialType.Sprite_GreyScale);

    private void UpdateBoat(CurrenciesTraderOffer? offer) => Boat.Object.IsActive = offer != null;
}
