using System.Numerics;
using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.World;

/// <summary>
/// Shows the trader's tent and boat. The tent is grey until the trader is unlocked, and the boat is only there while there is an offer.
/// </summary>
public sealed class TraderTentView : Component
{
    private const float SecondsToSail = 2;

    // Relative to the tent, in the direction of the bow.
    private static readonly Vector2 OutAtSea = new(110, -55);

    private readonly CurrenciesTrader _trader;

    // From 0, when the boat is away, to 1.
    private float _arrival;

    /// <param name="onClicked">Called when the player clicks a balloon.</param>
    public TraderTentView(SceneObject parent, CurrenciesTrader trader, OverlayManager overlayManager, Action onClicked)
    {
        _trader = trader;
        (Tent, Boat) = (GridObjectRendererGroup.CreateTappable(parent, "currenciesTraderBuilding"), GridObjectRendererGroup.Create(parent));
        Boat.Show("tradersBoat");
        parent.Add(this);
        parent.IsActive = trader.IsCurrenciesTraderEnabled;
        if (!trader.IsCurrenciesTraderEnabled)
            return;
        _ = new CurrenciesTraderIconManager(Tent.Object, trader, overlayManager, onClicked);
        Listen(UpdateLook, on => trader.UnlockStateChangedEvent += on, on => trader.UnlockStateChangedEvent -= on);
        UpdateLook(trader.UnlockState);
        MoveBoat(share: 1);
    }

    public GridObjectRendererGroup Tent { get; }

    public GridObjectRendererGroup Boat { get; }

    protected override void OnUpdate()
    {
        if (_arrival != (_trader.CurrentOffer == null ? 0 : 1))
            MoveBoat(Application.Current.Clock.Delta / SecondsToSail);
    }

    private void UpdateLook(CurrenciesTrader.UnlockStateType state) => Tent.SetMaterial(
        state is CurrenciesTrader.UnlockStateType.Unlocked ? MaterialType.Sprite_Transparent : MaterialType.Sprite_GreyScale);

    /// <param name="share">The share of the way that the boat sails now.</param>
    private void MoveBoat(float share)
    {
        _arrival = Math.Clamp(_arrival + (_trader.CurrentOffer == null ? -share : share), 0, 1);
        Boat.Object.IsActive = _arrival > 0;
        Boat.Transform.Shift = OutAtSea * (1 - Ease.InOut(_arrival));
        Boat.SetAlpha(MathF.Min(1, 2 * _arrival));
    }
}
