using Harborside.Game.Buildings;
using Harborside.Game.Economy;
using Harborside.Game.UI;

namespace Harborside.Game.CityLife;

/// <summary>Adds the balloons that walkers carry to the view of a road agent.</summary>
public sealed class WalkerView : Component, IRoadAgentExtras<Walker>
{
    private readonly GridTileIconManager _icons;
    private readonly PlingManager _plings;
    private readonly OverlayManager _overlayManager;

    private WalkerView(RoadAgentView view, Walker walker, OverlayManager overlayManager)
    {
        _overlayManager = overlayManager;
        _plings = view.Object.Add(new PlingManager(view.MainRenderer));
        _icons = view.Object.Add(new GridTileIconManager(overlayManager));
        Listen(OnWalkerBalloonChanged, on => walker.WalkerBalloonChangedEvent += on, on => walker.WalkerBalloonChangedEvent -= on);
        KeepListening();
        view.Object.Add(this);
        OnWalkerBalloonChanged(walker.WalkerBalloon, walker);
    }

    public static void Add(RoadAgentView view, RoadAgent agent, OverlayManager overlayManager) =>
        _ = new WalkerView(view, (Walker)agent, overlayManager);

    private void OnWalkerBalloonChanged(WalkerBalloon? walkerBalloon, Walker walker)
    {
        StopListening();
        if (walkerBalloon == null)
        {
            _icons.RemoveIcon(GridTileIconType.WalkerBalloon);
            return;
        }
        Listen<Action<Currency, decimal, Clip>>(
            OnCollected, on => walkerBalloon.CurrenciesCollectedEvent += on, on => walkerBalloon.CurrenciesCollectedEvent -= on);
        _icons.SetIcon<WalkerBalloonView>(GridTileIconType.WalkerBalloon, withPriority: true).Initialize(walkerBalloon);
    }

    private void OnCollected(Currency currency, decimal multiplier, Clip clip) =>
        _plings.ShowCurrencyPlings(_overlayManager.Object, currency, multiplier, clip);
}
