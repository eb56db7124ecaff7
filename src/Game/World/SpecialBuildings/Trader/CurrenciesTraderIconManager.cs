using Harborside.Game.Buildings;
using Harborside.Game.Economy;

namespace Harborside.Game.World;

/// <summary>What floats above the trader's place: why he isn't there yet, or how long he stays.</summary>
public sealed class CurrenciesTraderIconManager : Component
{
    private CurrenciesTrader? _currenciesTrader;
    private Action _onClicked = null!;

    public required GridTileIconManager GridTileIconManager { get; init; }

    /// <param name="onClicked">What a tap on an icon does.</param>
    public void Initialize(CurrenciesTrader currenciesTrader, OverlayManager overlayManager, Action onClicked)
    {
        (_currenciesTrader, _onClicked) = (currenciesTrader, onClicked);
        GridTileIconManager.Initialize(overlayManager);
        currenciesTrader.UnlockStateChangedEvent += UpdateIcons;
        currenciesTrader.CurrentOfferChangedEvent += OnCurrentOfferChanged;
        currenciesTrader.AttentionRequiredChangedEvent += OnAttentionRequiredChanged;
        UpdateIcons(currenciesTrader.UnlockState);
    }

    protected override void OnDestroyed()
    {
        if (_currenciesTrader == null)
            return;
        _currenciesTrader.UnlockStateChangedEvent -= UpdateIcons;
        _currenciesTrader.CurrentOfferChangedEvent -= OnCurrentOfferChanged;
        _currenciesTrader.AttentionRequiredChangedEvent -= OnAttentionRequiredChanged;
    }

    private void UpdateIcons(CurrenciesTrader.UnlockStateType state)
    {
        if (state is CurrenciesTrader.UnlockStateType.LevelLocked)
            Set<UnlockAtLevelBalloon>(GridTileIconType.UnlockLevelBalloon).Initialize(_onClicked, _currenciesTrader!.UnlockAtLevel);
        else
            GridTileIconManager.RemoveIcon(GridTileIconType.UnlockLevelBalloon);
        if (state is CurrenciesTrader.UnlockStateType.ExpansionLocked)
            Set<ButtonGridTileIcon>(GridTileIconType.ExpansionBalloon).Initialize(_onClicked);
        else
            GridTileIconManager.RemoveIcon(GridTileIconType.ExpansionBalloon);
        UpdateTimer();
    }

    private void OnCurrentOfferChanged(CurrenciesTraderOffer? offer) => UpdateTimer();

    private void OnAttentionRequiredChanged(bool isRequired) => UpdateTimer();

    private void UpdateTimer()
    {
        if (_currenciesTrader is { UnlockState: CurrenciesTrader.UnlockStateType.Unlocked, CurrentOffer: { } offer })
        {
            Set<CurrenciesTraderBalloon>(GridTileIconType.CurrenciesTraderBalloon)
                .Initialize(_onClicked, offer.EndTime, _currenciesTrader.RequiresAttention);
        }
        else
        {
            GridTileIconManager.RemoveIcon(GridTileIconType.CurrenciesTraderBalloon);
        }
    }

    private T Set<T>(GridTileIconType type)
        where T : GridTileIcon =>
        GridTileIconManager.SetIcon<T>(type, withPriority: true);
}
