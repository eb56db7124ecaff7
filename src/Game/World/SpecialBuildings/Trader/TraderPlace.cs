using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>The trader's tent, grey until he comes, and his boat, there only while he has an offer.</summary>
public sealed class TraderPlace : Component
{
    private CurrenciesTrader? _currenciesTrader;

    public required GridObjectRendererGroup Tent { get; init; }

    public required GridObjectRendererGroup Boat { get; init; }

    public required CurrenciesTraderIconManager IconManager { get; init; }

    public static TraderPlace Create(SceneObject parent)
    {
        var tent = GridObjectRendererGroup.CreateTappable(parent, "currenciesTraderBuilding");
        var boat = GridObjectRendererGroup.Create(parent);
        boat.Show("tradersBoat");
        return parent.Add(new TraderPlace
        {
            Tent = tent,
            Boat = boat,
            IconManager = tent.Object.Add(
                new CurrenciesTraderIconManager { GridTileIconManager = tent.Object.Add(new GridTileIconManager()) }),
        });
    }

    /// <param name="onClicked">What a tap on an icon does.</param>
    public void Initialize(CurrenciesTrader currenciesTrader, OverlayManager overlayManager, Action onClicked)
    {
        Object.IsActive = currenciesTrader.IsCurrenciesTraderEnabled;
        if (!currenciesTrader.IsCurrenciesTraderEnabled)
            return;
        _currenciesTrader = currenciesTrader;
        IconManager.Initialize(currenciesTrader, overlayManager, onClicked);
        currenciesTrader.UnlockStateChangedEvent += UpdateLook;
        currenciesTrader.CurrentOfferChangedEvent += UpdateBoat;
        UpdateLook(currenciesTrader.UnlockState);
        UpdateBoat(currenciesTrader.CurrentOffer);
    }

    protected override void OnDestroyed()
    {
        if (_currenciesTrader == null)
            return;
        _currenciesTrader.UnlockStateChangedEvent -= UpdateLook;
        _currenciesTrader.CurrentOfferChangedEvent -= UpdateBoat;
    }

    private void UpdateLook(CurrenciesTrader.UnlockStateType state) => Tent.SetMaterial(
        state is CurrenciesTrader.UnlockStateType.Unlocked ? MaterialType.Sprite_Transparent : MaterialType.Sprite_GreyScale);

    private void UpdateBoat(CurrenciesTraderOffer? offer) => Boat.Object.IsActive = offer != null;
}
