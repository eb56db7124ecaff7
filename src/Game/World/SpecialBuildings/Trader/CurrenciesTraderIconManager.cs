using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.World;

/// <summary>
/// Shows a balloon above the trader's tent, either with the reason why the trader hasn't come yet, or with the remaining time of the offer.
/// </summary>
public sealed class CurrenciesTraderIconManager : Component
{
    private readonly CurrenciesTrader _currenciesTrader;
    private readonly Action? _onClicked;
    private readonly GridTileIconManager _icons;

    /// <param name="onClicked">Called when the player clicks a balloon. If null, the balloons can't be clicked.</param>
    public CurrenciesTraderIconManager(SceneObject tent, CurrenciesTrader trader, OverlayManager overlayManager, Action? onClicked)
    {
        _currenciesTrader = trader;
        _onClicked = onClicked;
        _icons = tent.Add(new GridTileIconManager(overlayManager));
        Listen(UpdateIcons, on => trader.UnlockStateChangedEvent += on, on => trader.UnlockStateChangedEvent -= on);
        Listen<Action<CurrenciesTraderOffer?>>(
            _ => UpdateTimer(), on => trader.CurrentOfferChangedEvent += on, on => trader.CurrentOfferChangedEvent -= on);
        Listen<Action<bool>>(
            _ => UpdateTimer(), on => trader.AttentionRequiredChangedEvent += on, on => trader.AttentionRequiredChangedEvent -= on);
        UpdateIcons(trader.UnlockState);
        tent.Add(this);
    }

    private void UpdateIcons(CurrenciesTrader.UnlockStateType state)
    {
        if (state is CurrenciesTrader.UnlockStateType.LevelLocked)
            Set<UnlockAtLevelBalloon>(GridTileIconType.UnlockLevelBalloon).Initialize(_onClicked, _currenciesTrader.UnlockAtLevel);
        else
            _icons.RemoveIcon(GridTileIconType.UnlockLevelBalloon);
        if (state is CurrenciesTrader.UnlockStateType.ExpansionLocked)
            Set<ButtonGridTileIcon>(GridTileIconType.ExpansionBalloon).Initialize(_onClicked);
        else
            _icons.RemoveIcon(GridTileIconType.ExpansionBalloon);
        UpdateTimer();
    }

    private void UpdateTimer()
    {
        if (_currenciesTrader is { UnlockState: CurrenciesTrader.UnlockStateType.Unlocked, CurrentOffer: { } offer })
        {
            Set<CurrenciesTraderBalloon>(GridTileIconType.CurrenciesTraderBalloon)
                .Initialize(_onClicked, offer.EndTime, _currenciesTrader.RequiresAttention);
        }
        else
        {
            _icons.RemoveIcon(GridTileIconType.CurrenciesTraderBalloon);
        }
    }

    private T Set<T>(GridTileIconType type)
        where T : GridTileIcon =>
        _icons.SetIcon<T>(type, withPriority: true);
}
